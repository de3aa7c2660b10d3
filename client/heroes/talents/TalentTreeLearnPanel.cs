namespace Ordovan.GameLogic.UI;

/// <summary>The window where a hero learns a talent from a book.</summary>
[Layout("TalentTreeLearnPanel")]
public sealed class TalentTreeLearnPanel : TalentBooksPanel, IFollowsPurse
{
    /// <summary>Raised when the player has chosen a book. Value: the order for the server.</summary>
    public const int ON_CLICK_FREE_LEARN = 1110;

    /// <summary>The choice of books in the list. The values are the indices of the toggles.</summary>
    enum ShowTalentLearnStyle
    {
        /// <summary>The books from which the hero can learn, whether or not the player can pay for it.</summary>
        COULD_LEARN = 0,

        /// <summary>The player's books, including those that heroes have already learned from.</summary>
        HAS = 1,

        /// <summary>All books that exist in the player's world.</summary>
        ALL = 2,
    }

    [Child("UI/ToLearn/ToggleGroup")]
    CToggleGroup mShowToggleGroup = null!;

    [Child("UI/ToLearn/ToggleGroup/ToggleCouldLearn/Text")]
    CText mShowCouldLearnTxt = null!;

    [Child("UI/ToLearn/ToggleGroup/ToggleShowHas/Text")]
    CText mShowHasTxt = null!;

    [Child("UI/ToLearn/ToggleGroup/ToggleShowAll/Text")]
    CText mShowAllTxt = null!;

    [Child("UI/Detail/Gray")]
    SceneObject mGray = null!;

    [Child("UI/Detail/btnUpgrade")]
    CButton mUpgardeBtn = null!;

    [Child("UI/Detail/Amount")]
    CText mUpgradeAmountTxt = null!;

    General? mGeneral;
    int mPointIndex;

    public General? Hero => mGeneral;

    /// <summary>The tab that is open. It can differ from the player's last choice, which is a setting.</summary>
    ShowTalentLearnStyle shownStyle;

    public override void OnStart()
    {
        base.OnStart();
        mUpgardeBtn.Clicked.Add(() =>
        {
            if (mGeneral is { } hero && mSelTalentCellData?.dfreeItemInfo is { } talent)
                Raise(
                    ON_CLICK_FREE_LEARN,
                    new LearnTalentBook
                    {
                        Hero = hero.strUID,
                        Slot = mPointIndex,
                        Book = talent.ID,
                    }
                );
        });
        mShowToggleGroup.OnNotifyToggleOnEvent.Add(tab =>
        {
            // The window itself selects a tab when it opens. Only save a choice of the player.
            if (tab.ToggleIndex == (int)shownStyle)
                return;
            shownStyle = (ShowTalentLearnStyle)tab.ToggleIndex;
            API.Setting.ShowTalentLearnStyle = tab.ToggleIndex;
            Refresh();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var arguments = varStore?.Get<TalentTreeLearnPanelService.Arguments>();
        mGeneral = arguments?.Hero;
        mPointIndex = arguments?.Slot ?? 0;
        shownStyle = (ShowTalentLearnStyle)API.Setting.ShowTalentLearnStyle;
        // If there is no book for this hero, show all books.
        if (
            shownStyle == ShowTalentLearnStyle.COULD_LEARN
            && mGeneral is { } hero
            && !TalentBooks.ListFor(hero).Exists(static book => book.couldShow)
        )
            shownStyle = ShowTalentLearnStyle.ALL;
        mShowToggleGroup.SelectedIndex((int)shownStyle);
        Refresh();
    }

    public override void Refresh()
    {
        if (mGeneral is null)
            return;
        mGeneral = GeneralInfoService.GetLatest(mGeneral);
        var books = TalentBooks.ListFor(mGeneral);
        var fittingBooks = books.FindAll(static book => book.couldShow);
        var ownedBooks = books.FindAll(static book => book.restBookAmount > 0);
        ShowLabel(mShowCouldLearnTxt, "UI_FreeTalent_21", fittingBooks); // "Can be learned"
        ShowLabel(mShowHasTxt, "UI_FreeTalent_22", ownedBooks); // "Yours"
        ShowLabel(mShowAllTxt, "UI_FreeTalent_19", books); // "All"
        var selectedBooks = shownStyle switch
        {
            ShowTalentLearnStyle.COULD_LEARN => fittingBooks,
            ShowTalentLearnStyle.HAS => ownedBooks,
            _ => books,
        };
        ShowIcons([
            .. selectedBooks
                .OrderByDescending(static book => book.couldLearnCond)
                .ThenByDescending(static book => book.color)
                .ThenByDescending(static book => book.couldLearntAmount),
        ]);
        mUpgradeAmountTxt.text = mSelTalentCellData?.priceCondStr ?? "";
        mUpgardeBtn.Interactable = mSelTalentCellData?.couldLearnCond == true;
        mGray.SetActive(!mUpgardeBtn.Interactable);

        static void ShowLabel(CText text, string key, List<FreeTalentPointCellData> books) =>
            text.text = $"{API.Text.GetUIString(key)} ({books.Count})";
    }

    protected override void SetCellClass(LoopVerticalScrollRect list) => list.SetCellClass<FreeTalentPointCell>();
}
