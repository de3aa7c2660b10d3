using static Ordovan.GameLogic.Service.GeneralInfoService;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with a list of cards: those that the player can get from something, with their chances, or all heroes of
/// the card book.
/// </summary>
[Layout("HeroDropCardsPanel")]
public sealed class HeroDropCardsPanel : IPanel
{
    // The distances of the list from the top of the window, below the filters or without them.
    const float TopMargin = 184;
    const float TopMarginWithoutFilters = 88;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UI/Close")]
    CButton mClose = null!;

    [Child("UI/Title")]
    CText mTitle = null!;

    [Child("UI/Tips")]
    CText mTips = null!;

    [Child("UI/None")]
    CText mNoneText = null!;

    [Child("UI/Toggles")]
    CToggleGroup mHandBookToggles = null!;

    [Child("UI/Scroll")]
    LoopVerticalScrollRect mPreviewRect = null!;

    /// <summary>The cards that the filter applies to.</summary>
    List<General> mHandBookGeneralList = [];

    General_Filter filter;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mPreviewRect.SetCellClass<HeroDropCell>();
        mHandBookToggles.OnNotifyToggleOnEvent.Add(toggle =>
        {
            filter = (General_Filter)toggle.ToggleIndex;
            ShowCards();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var (letter, cards) = varStore?.Get<HeroDropCardsPanelService.Arguments>() ?? new();
        mTitle.text = API.Text.GetUIString(GetTitle(letter, cards));
        mTips.text = letter is null ? "" : DescribeGuests(letter.nSource);
        mNoneText.text = cards is null
            ? API.Text.GetUIString("UIFormation_Nobody")
            : API.Text.GetSysString("UI_CannotSelectItem");
        mHandBookToggles.Owner.SetActive(cards is null);
        var list = mPreviewRect.Box;
        list.OffsetMax = list.OffsetMax with { Y = -(cards is null ? TopMargin : TopMarginWithoutFilters) };
        if (cards is not null)
            Fill([.. cards]);
        else if (letter is null)
            Fill(CardBooks.Heroes);
    }

    static string GetTitle(PubCardPack? letter, IEnumerable<General>? cards)
    {
        if (letter is not null)
            return "UICard014"; // "Chances"
        return cards is null ? "UICard_YingXiongTuJian" : "UI_RewardPreview";
    }

    /// <summary>Returns a text about the guests whom a letter can bring.</summary>
    static string DescribeGuests(CARD_PACK_SOURCE source)
    {
        var placeText = source switch
        {
            // "These can come when you write to the whole realm. Great names travel far."
            CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE => API.Text.GetUIString("UI_HeroCard_Tips2") + "\n",
            CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE or CARD_PACK_SOURCE.CARD_PACK_GUILD_REGION => API.Text.GetUIString(
                "UI_HeroCard_Tips3" // "These can come from your alliance's land."
            ) + "\n",
            _ => "",
        };
        return placeText + API.Text.GetUIString("UI_HeroCard_Tips");
    }

    /// <summary>Shows the cards. Those of a letter arrive from the server after the window has opened.</summary>
    public void Fill(List<General> cards)
    {
        mHandBookGeneralList = cards;
        ShowCards();
    }

    void ShowCards()
    {
        var cards = filter switch
        {
            General_Filter.SOLDIER0 or General_Filter.SOLDIER1 or General_Filter.SOLDIER2 =>
                mHandBookGeneralList.FindAll(card => card.nColSoldierType == filter - General_Filter.SOLDIER0),
            General_Filter.COLOR6 => GetCardsOfColor(HeroQuality.Best),
            General_Filter.COLOR5 => GetCardsOfColor(HeroQuality.Great),
            General_Filter.COLOR4 => GetCardsOfColor(HeroQuality.Good),
            General_Filter.COLOR3 => GetCardsOfColor(HeroQuality.Fair),
            _ => mHandBookGeneralList,
        };
        mNoneText.Owner.SetActive(cards.Count == 0);
        mPreviewRect.Fill(cards);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        API.UITools.ReleaseUnusedPictures();
    }

    List<General> GetCardsOfColor(int color) => mHandBookGeneralList.FindAll(card => card.nColor == color);

    // ---------- not in use

    /// <summary>The lists that the window can show.</summary>
    public enum TabType
    {
        None = -1,

        /// <summary>The heroes of the card book.</summary>
        HANDBOOKTAB = 2,

        /// <summary>The guests whom a letter of the pub can bring.</summary>
        PREVIEW = 5,

        /// <summary>The cards that the player can get from something, such as an item.</summary>
        PERCENT = 6,
    }
}
