namespace Ordovan.GameLogic.UI;

/// <summary>Talent books beside what the chosen one teaches, whom, and who knows it already.</summary>
public abstract class TalentBooksPanel(string layout) : IPanel(layout)
{
    [Child("Mask")] CButton mMaskBtn = null!;
    [Child("UI/BtnClose")] CButton mbtnClose = null!;
    [Child("UI/ToLearn/IconScroll")] LoopVerticalScrollRect mIconScroll = null!;
    [Child("UI/ToLearn/TipNone")] SceneObject mTipsNoneTxt = null!;
    [Child("UI/Detail")] SceneObject mDetailObj = null!;
    [Child("UI/Detail/Icon")] PropItemBase mSelIcon = null!;
    [Child("UI/Detail/Title")] CText mDetailTitleTxt = null!;
    [Child("UI/Detail/stars")] Transform mStarsObj = null!;
    [Child("UI/Detail/ContentScroll")] LoopVerticalScrollRect mDetailScroll = null!;
    [Child("UI/Detail/Known")] SceneObject mKnown = null!;
    [Child("UI/Detail/HeroScroll")] LoopHorizontalScrollRect mHeroScroll = null!;

    string selected = "";

    /// <summary>The book that the player looks at.</summary>
    protected FreeTalentPointCellData? mSelTalentCellData { get; private set; }

    public override void OnStart()
    {
        base.OnStart();
        mMaskBtn.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        SetCellClass(mIconScroll);
        mIconScroll.On<FreeTalentPointCellData>(FreeTalentPointCell.ON_CLICK, book =>
        {
            selected = book.dfreeItemInfo?.ID ?? "";
            Refresh();
        });
        mDetailScroll.SetCellClass<TalentLearnDetailCell>();
        mHeroScroll.SetCellClass<HeroIconCell>();
    }

    public abstract void Refresh();

    protected abstract void SetCellClass(LoopVerticalScrollRect list);

    protected void ShowIcons(List<FreeTalentPointCellData> books)
    {
        mSelTalentCellData = books.Find(book => book.dfreeItemInfo?.ID == selected) ?? books.FirstOrDefault();
        mIconScroll.SelectedIndex = books.IndexOf(mSelTalentCellData!);
        mIconScroll.SetObjectsToFill(books);
        mIconScroll.RefillCells();
        mTipsNoneTxt.SetActive(books.Count == 0);
        mDetailObj.SetActive(mSelTalentCellData is not null);
        if (mSelTalentCellData is not { dfreeItemInfo: { } talent } book) return;
        mSelIcon.Init(static () => { });
        mSelIcon.SetData(talent.ID, 0);
        mSelIcon.SetOnlyShowIcon(true);
        mDetailTitleTxt.text = book.Name;
        HeroManager.Instance.SetHereStar(mStarsObj, book.color, 0, HeroManager.Card_Type.TalentBook);
        mDetailScroll.SetObjectsToFill(LinesOf(book));
        mDetailScroll.RefillCells();
        var heroes = API.DataService.Running<HeroTalentDataService>()?.HeroesWhoKnow(talent.ID) ?? [];
        mKnown.SetActive(heroes.Count > 0);
        mHeroScroll.SetObjectsToFill(heroes);
        mHeroScroll.RefillCells();
    }

    public static List<TalentLearnDetailData> LinesOf(FreeTalentPointCellData book) =>
    [
        new(TextLine.Type.Title, API.Text.GetUIString("UI_FreeTalent_01")),
        new(TextLine.Type.Desc, API.Text.GetUIString(book.dfreeItemInfo!.Des)),
        new(TextLine.Type.Title, API.Text.GetUIString("UI_FreeTalent_02")),
        .. ((string[])[book.learnLvCondStr, book.soldierTypeCondStr, book.learnAmountCondStr, book.learntSameTypeOrColor5Cond ? "" : book.learntSameTypeOrColor5CondStr])
            .Where(static line => line.Length > 0).Select(static line => new TalentLearnDetailData(TextLine.Type.Desc, line)),
    ];

    public override void OnDestroy()
    {
        foreach (var list in (LoopScrollRect?[])[mIconScroll, mDetailScroll, mHeroScroll]) list?.ClearCells(true);
        mSelIcon?.Destroy();
        base.OnDestroy();
    }
}

/// <summary>A hero fills one of his places with a talent from a book.</summary>
[Layout("TalentTreeLearnPanel")]
public sealed class TalentTreeLearnPanel() : TalentBooksPanel("TalentTreeLearnPanel"), IFollowsPurse
{
    public const int ON_CLICK_FREE_LEARN = 1110;

    /// <summary>Which books the list shows: the numbers of its toggles.</summary>
    enum ShowTalentLearnStyle { COULD_LEARN = 0, HAS = 1, ALL = 2 }

    [Child("UI/ToLearn/ToggleGroup")] CToggleGroup mShowToggleGroup = null!;
    [Child("UI/ToLearn/ToggleGroup/ToggleCouldLearn/Text")] CText mShowCouldLearnTxt = null!;
    [Child("UI/ToLearn/ToggleGroup/ToggleShowHas/Text")] CText mShowHasTxt = null!;
    [Child("UI/ToLearn/ToggleGroup/ToggleShowAll/Text")] CText mShowAllTxt = null!;
    [Child("UI/Detail/btnUpgrade")] CButton mUpgardeBtn = null!;
    [Child("UI/Detail/Amount")] CText mUpgradeAmountTxt = null!;

    General? mGeneral;
    int mPointIndex;

    static ShowTalentLearnStyle Style => (ShowTalentLearnStyle)API.Setting.ShowTalentLearnStyle;

    public override void OnStart()
    {
        base.OnStart();
        mUpgardeBtn.Clicked.Add(() =>
        {
            if (mGeneral is { } hero && mSelTalentCellData?.dfreeItemInfo is { } talent) DispatchEvent(new BubbleEvent(ON_CLICK_FREE_LEARN, VarStores.Of(hero.strUID, mPointIndex, talent.ID)));
        });
        mShowToggleGroup.OnNotifyToggleOnEvent.Add(tab =>
        {
            API.Setting.ShowTalentLearnStyle = tab.ToggleIndex;
            Refresh();
        });
    }

    /// <param name="varStore">The hero, and his place for the talent.</param>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        (mGeneral, mPointIndex) = (varStore?.GetObject(0) as General, varStore?.GetInt(1) ?? 0);
        // Who has none that fits him sees what there is.
        if (Style == ShowTalentLearnStyle.COULD_LEARN && mGeneral is { } hero && !FreeTalentPointCellData.ForHero(hero).Exists(static book => book.couldShow))
            API.Setting.ShowTalentLearnStyle = (int)ShowTalentLearnStyle.ALL;
        mShowToggleGroup.SelectedIndex((int)Style);
        Refresh();
    }

    public override void Refresh()
    {
        if (mGeneral is null) return;
        mGeneral = API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(mGeneral.strUID) ?? mGeneral;
        var books = FreeTalentPointCellData.ForHero(mGeneral);
        List<FreeTalentPointCellData> fitting = books.FindAll(static book => book.couldShow), had = books.FindAll(static book => book.restBookAmount > 0);
        Label(mShowCouldLearnTxt, "UI_FreeTalent_21", fitting);
        Label(mShowHasTxt, "UI_FreeTalent_22", had);
        Label(mShowAllTxt, "UI_FreeTalent_19", books);
        ShowIcons([.. (Style switch { ShowTalentLearnStyle.COULD_LEARN => fitting, ShowTalentLearnStyle.HAS => had, _ => books })
            .OrderByDescending(static book => book.couldLearnCond).ThenByDescending(static book => book.color).ThenByDescending(static book => book.couldLearntAmount)]);
        mUpgradeAmountTxt.text = mSelTalentCellData?.priceCondStr ?? "";
        mUpgardeBtn.Interactable = mSelTalentCellData?.couldLearnCond == true;

        static void Label(CText text, string key, List<FreeTalentPointCellData> books) => text.text = $"{API.Text.GetUIString(key)} ({books.Count})";
    }

    protected override void SetCellClass(LoopVerticalScrollRect list) => list.SetCellClass<FreeTalentPointCell>();
}

/// <summary>The talent books that something can hold.</summary>
[Layout("TalentTreePreviewPanel")]
public sealed class TalentTreePreviewPanel() : TalentBooksPanel("TalentTreePreviewPanel")
{
    List<FreeTalentPointCellData> books = [];

    /// <param name="varStore">How many may come, then those of them that are books.</param>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        books = [.. Enumerable.Range(1, Math.Max(0, (varStore?.GetCount() ?? 0) - 1)).Select(at => varStore!.GetObject(at)).OfType<FreeTalentPointCellData>()
            .Where(static book => book.dfreeItemInfo is not null).Select(Told).OrderByDescending(static book => book.color)];
        Refresh();
    }

    public override void Refresh() => ShowIcons(books);

    protected override void SetCellClass(LoopVerticalScrollRect list) => list.SetCellClass<FreeTalentPreviewPointCell>();

    static FreeTalentPointCellData Told(FreeTalentPointCellData offered)
    {
        var book = FreeTalentPointCellData.Of(offered.dfreeItemInfo!, hero: null);
        (book.weightPercent, book.learnAmountCondStr) = (offered.weightPercent, "");
        return book;
    }
}

/// <summary>A line of what a talent does, or whom it suits.</summary>
public sealed class TalentLearnDetailData(TextLine.Type type, string content) : TextLine(type, content);

[Layout("TalentLearnDetailCell")]
public sealed class TalentLearnDetailCell : TextLineCell;
