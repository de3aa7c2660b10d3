/*
 * Lists hero cards in a scroll view for three uses: the book of all heroes, a letter's possible
 * guests, and a reward preview whose cards come with the arguments. OnShow works out the use from
 * the arguments and sets the texts. The cards reach the list through Fill, which OnShow calls
 * itself except for a letter, where the service calls it when the server has answered. Fill and
 * the filter toggles both end in Show, which applies the current filter to the stored list and
 * redraws the cells.
 */
using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>The window with the cards that the player can get, each with its chance.</summary>
[Layout("HeroDropCardsPanel")]
public sealed class HeroDropCardsPanel : IPanel
{
    /// <summary>
    /// These are positions in the arguments. Position 2 holds either the letter or the number of
    /// cards, and in the second case the cards start at position 3.
    /// </summary>
    const int Mode = 1;
    const int What = 2;
    const int FirstCard = 3;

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

    /// <summary>
    /// This keeps the full list as it was given. Show filters it into a separate variable, so
    /// switching back to another filter loses no cards.
    /// </summary>
    List<General> mHandBookGeneralList = [];
    GeneralInfoService.General_Filter filter;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mPreviewRect.SetCellClass<HeroDropCell>();
        mHandBookToggles.OnNotifyToggleOnEvent.Add(toggle =>
        {
            // The toggle's index is cast straight to the filter, so the toggles in the layout must
            // keep the numbering of General_Filter.
            filter = (GeneralInfoService.General_Filter)toggle.ToggleIndex;
            Show();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // With null arguments the comparison is false and the letter is null. The count is checked
        // first so that a short argument list isn't read past its end.
        var pack = varStore?.GetCount() > What ? varStore.GetObject(What) as PubCardPack : null;
        var book = varStore?.GetCount() > Mode && varStore.GetInt(Mode) == HeroDropCardsPanelService.HANDBOOKTAB;
        mTitle.text = API.Text.GetUIString(
            book ? "UICard_YingXiongTuJian"
            : pack is null ? "UI_RewardPreview"
            : "UICard014"
        );
        // A missing letter and a source not named here both give null, which leaves out the extra
        // line of the tips.
        var from = (CARD_PACK_SOURCE?)pack?.nSource switch
        {
            CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE => "UI_HeroCard_Tips2",
            CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE or CARD_PACK_SOURCE.CARD_PACK_GUILD_REGION => "UI_HeroCard_Tips3",
            _ => null,
        };
        mTips.text = pack is null
            ? ""
            : (from is null ? "" : API.Text.GetUIString(from) + "\n") + API.Text.GetUIString("UI_HeroCard_Tips");
        mNoneText.text =
            book || pack is not null
                ? API.Text.GetUIString("UIFormation_Nobody")
                : API.Text.GetSysString("UI_CannotSelectItem");
        // A reward preview has no filter toggles; its cards are shown as they were given.
        mHandBookToggles.Owner.SetActive(book || pack is not null);
        // For a letter nothing is filled in here, because its cards are not in the arguments. In
        // the other uses, a missing service or missing cards lead to an empty list.
        if (pack is null)
            Fill(book ? API.DataService.Running<GeneralInfoService>()?.GetHandBookCards ?? [] : Given(varStore));
    }

    /// <summary>Shows the cards. Those of a letter arrive from the server after the window has opened.</summary>
    public void Fill(List<General> cards)
    {
        mHandBookGeneralList = cards;
        Show();
    }

    void Show()
    {
        // Soldier filters are turned into a class number by their distance from SOLDIER0, so
        // SOLDIER0 itself gives 0. Filters without a case show the whole list.
        var cards = filter switch
        {
            GeneralInfoService.General_Filter.SOLDIER0
            or GeneralInfoService.General_Filter.SOLDIER1
            or GeneralInfoService.General_Filter.SOLDIER2 => GeneralInfoService.GetGeneralsBySoldierType(
                filter - GeneralInfoService.General_Filter.SOLDIER0,
                mHandBookGeneralList
            ),
            GeneralInfoService.General_Filter.COLOR6 => GeneralInfoService.GetGeneralsByColor(
                6,
                mHandBookGeneralList,
                false
            ),
            GeneralInfoService.General_Filter.COLOR5 => GeneralInfoService.GetGeneralsByColor(
                5,
                mHandBookGeneralList,
                false
            ),
            GeneralInfoService.General_Filter.COLOR4 => GeneralInfoService.GetGeneralsByColor(
                4,
                mHandBookGeneralList,
                false
            ),
            GeneralInfoService.General_Filter.COLOR3 => GeneralInfoService.GetGeneralsByColor(
                3,
                mHandBookGeneralList,
                false
            ),
            _ => mHandBookGeneralList,
        };
        // This counts the filtered cards, so the text also appears when the list has cards but
        // none match the filter.
        mNoneText.Owner.SetActive(cards.Count == 0);
        // The cells are refilled from these objects, so the objects must be set first.
        mPreviewRect.SetObjectsToFill(cards);
        mPreviewRect.RefillCells();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        API.UITools.LetGoOfPictures();
    }

    static List<General> Given(VarStore? args)
    {
        var cards = new List<General>();
        // The loop runs to the end of the arguments and doesn't use the count at position 2. With
        // five arguments it reads positions 3 and 4. Null arguments make the condition false and
        // give an empty list.
        for (var i = FirstCard; i < args?.GetCount(); i++)
            if (args.GetObject(i) is General card)
                cards.Add(card);
        return cards;
    }
}

/// <summary>A card in the list. A tap shows its details.</summary>
[Layout("HeroCardsCell")]
public sealed class HeroDropCell : ScrollCellBase
{
    [Child("HeroItem")]
    SceneObject place = null!;

    HeroItem? mHeroItem;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not General card)
            return;
        // The item is fetched once and reused when the cell gets another card. It can be null,
        // hence the checks below.
        mHeroItem ??= API.CommonUI.PopHeroItem(place.Transform);
        mHeroItem?.Init(null);
        mHeroItem?.SetData(card, false);
    }

    public override void Destroy()
    {
        // The item is handed back to the shared UI, and the field is cleared so that this cell
        // doesn't keep using it.
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.Destroy();
    }
}
