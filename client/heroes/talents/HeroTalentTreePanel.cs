namespace Ordovan.GameLogic.UI;

/// <summary>
/// The talents of a hero: three trees, where the player spends the points that come with stars, the inborn talents, and
/// those from books.
/// </summary>
[Layout("HeroTalentTreePanel")]
public sealed class HeroTalentTreePanel : IPanel, IFollowsPurse
{
    /// <summary>Raised when the player raises a talent. Value: the order for the server.</summary>
    public const int ON_CLICK_UPGRADE = 1010;

    /// <summary>Raised when the player takes back all points. Value: the hero's UID.</summary>
    public const int ON_CLEAR_TREE = 1012;

    /// <summary>
    /// Raised when the player wants a book for an empty slot. Values: the hero and the index of the slot.
    /// </summary>
    public const int ON_CLICK_FREE_TALENT_ITEM = 1109;

    /// <summary>
    /// Raised when the player has confirmed that a hero forgets a talent. Values: the hero's UID and the index of the
    /// slot. <see cref="FreeDetailSubUI"/> raises it before the confirmation, with the slot's data.
    /// </summary>
    public const int ON_FORGET_FREE_TREE = 1112;

    // The numbers of the inborn talents, the three trees and the books.
    public const int TREESPE = TalentRules.InbornTree;
    public const int TREE01 = 1;
    public const int TREE03 = 3;
    public const int TREE04 = 4;

    const int NoSlot = -1;

    [Child("Mask")]
    CButton mMaskBtn = null!;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/BtnToggles")]
    CToggleGroup mBtnToggles = null!;

    [Child("UI/BtnToggles/Tree04/redpoint")]
    SceneObject mFreeTalentRedPoint = null!;

    [Child("UI/Tree")]
    SceneObject mTree = null!;

    [Child("UI/Books")]
    SceneObject mBooks = null!;

    [Child("UI/Special")]
    SceneObject mSpecial = null!;

    [Child("UI/Detail")]
    SceneObject mDetail = null!;

    [Child("UI/FreeTalentDetail")]
    SceneObject mFreeDetail = null!;

    [Child("UI/Overview")]
    SceneObject mOverview = null!;

    [Child("UI/PointValue")]
    CText mPointValue = null!;

    [Child("UI/Sum")]
    CText mSum = null!;

    [Child("UI/btnReset")]
    CButton mBtnReset = null!;

    [Child("UI/btnOverview")]
    CButton mBtnOverview = null!;

    TalentTreeGroup mTalentTreeGroup = null!;
    FreeTalentGroup mFreeTalentGroup = null!;
    TalentSpecialGroup mTalentSpecialGroup = null!;
    PointDetailSubUI mDetailSubUI = null!;
    FreeDetailSubUI mFreeDetailSubUI = null!;
    PropOverViewSubUI mOverviewSubUI = null!;
    General? mGeneral;

    /// <summary>
    /// The selection that the right side describes: a talent in a tree, or a slot for a book. Without any, there is an
    /// overview of all talents.
    /// </summary>
    (int Tree, int Id) selectedTalent;

    int selectedSlot = NoSlot;

    public General? Hero => mGeneral;

    /// <summary>The number of the tree that is shown, or <see cref="TREE04"/> for the books.</summary>
    public int TabState { get; private set; } = TREE01;

    static HeroTalentDataService? Talents => API.DataService.Running<HeroTalentDataService>();

    public override void OnStart()
    {
        base.OnStart();
        mMaskBtn.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnReset.Clicked.Add(OnClickResetHandler);
        mBtnOverview.Clicked.Add(() => Select(default));
        mTalentTreeGroup = new(mTree);
        mTalentSpecialGroup = new(mSpecial);
        mFreeTalentGroup = new(mBooks);
        mDetailSubUI = new(mDetail);
        mFreeDetailSubUI = new(mFreeDetail);
        mOverviewSubUI = new(mOverview);
        mTalentTreeGroup.On<int, int>(TalentPointCell.ON_CLICK, (tree, point) => Select((tree, point)));
        mTalentSpecialGroup.On<int, int>(TalentPointCell.ON_CLICK, (tree, point) => Select((tree, point)));
        mFreeTalentGroup.On<FreeTalentPointCellData>(FreeTalentPointCell.ON_CLICK, OnClickFreeTalentPointCell);
        Forward(mDetailSubUI, ON_CLICK_UPGRADE);
        mFreeDetailSubUI.On<FreeTalentPointCellData>(ON_FORGET_FREE_TREE, Forget);
        mBtnToggles.OnNotifyToggleOnEvent.Add(tab =>
        {
            TabState = tab.ToggleIndex;
            Select(TabState == TREE04 ? default : (TabState, TalentTreeGroup.GetFirstPoint(TabState)));
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var arguments = varStore?.Get<HeroTalentTreePanelService.Arguments>();
        mGeneral = arguments?.Hero;
        mBtnToggles.SelectedIndex(Math.Clamp(arguments?.Tree ?? TREE01, TREE01, TREE04));
        API.DataService.Running<GuideDataService>()?.Visit("Talents");
    }

    public void Refresh()
    {
        if (mGeneral is null)
            return;
        var hero = GeneralInfoService.GetLatest(mGeneral);
        mGeneral = hero;
        // "Points {0} / {1}"
        mPointValue.text = API.Text.GetUIString("HeroTalentTree011", hero.TalentPoint, hero.AllTalentPoint);
        mTree.SetActive(TabState != TREE04);
        mBooks.SetActive(TabState == TREE04);
        if (TabState == TREE04)
            mFreeTalentGroup.Show(hero, selectedSlot);
        else
            mTalentTreeGroup.Show(hero, TabState, selectedTalent.Id);
        mTalentSpecialGroup.Show(hero, selectedTalent.Id);
        ShowDetail(hero);
        var bonuses = (Talents?.GetTalentProp(hero.objIndex) ?? [])
            .Concat(Talents?.GetFreeTalentProp(HeroTalentDataService.GetRecordIndex(hero)) ?? [])
            .GroupBy(static bonus => bonus.Key, static bonus => bonus.Value)
            // A non-breaking space keeps each value on the line of its name.
            .Select(static bonus => $"{API.Text.GetUIString("UIPropName_" + bonus.Key)}\u00A0+{bonus.Sum():0}");
        mSum.text = string.Join("   ", bonuses);
        mBtnReset.Owner.SetActive(hero.InGeneralData && HeroTalent.GetResetPrice(hero).Count > 0);
        mFreeTalentRedPoint.SetActive(hero.InGeneralData && TalentBooks.CanLearnAny(hero));
    }

    /// <summary>Plays the effect for the selected talent after the hero has learned it.</summary>
    public void ShowLearned()
    {
        if (mGeneral is not { } hero)
            return;
        if (TabState == TREE04 && selectedSlot != NoSlot)
            mFreeTalentGroup.Show(hero, selectedSlot, isNew: true);
        mTalentTreeGroup.PlayLearnEffect(selectedTalent.Id);
        mTalentSpecialGroup.PlayLearnEffect(selectedTalent.Id);
    }

    public override void OnDestroy()
    {
        foreach (
            var subUI in new ISubUI[]
            {
                mTalentTreeGroup,
                mTalentSpecialGroup,
                mFreeTalentGroup,
                mDetailSubUI,
                mFreeDetailSubUI,
                mOverviewSubUI,
            }
        )
            subUI.OnDestroy();
        base.OnDestroy();
    }

    void ShowDetail(General hero)
    {
        var talent = selectedTalent.Id == 0 ? null : HeroTalent.Of(hero, selectedTalent.Tree, selectedTalent.Id);
        var book =
            selectedSlot == NoSlot
                ? null
                : FreeTalentGroup
                    .GetSlots(hero)
                    .Find(slot => slot.pointIndex == selectedSlot && slot.dfreeItemInfo is not null);
        mDetail.SetActive(talent is not null);
        mFreeDetail.SetActive(book is not null);
        mOverview.SetActive(talent is null && book is null);
        mBtnOverview.Owner.SetActive(!mOverview.ActiveSelf);
        if (talent is not null)
            mDetailSubUI.Show(hero, talent);
        else if (book is not null)
            mFreeDetailSubUI.Show(book);
        else
            mOverviewSubUI.SetData(hero);
    }

    void Select((int Tree, int Id) talent, int slot = NoSlot)
    {
        selectedTalent = talent;
        selectedSlot = slot;
        Refresh();
    }

    void OnClickFreeTalentPointCell(FreeTalentPointCellData slot)
    {
        // After a reset the hero keeps the talents in slots that need a higher level, so these can still be selected.
        if (slot.dfreeItemInfo is null && (slot.heroLv < slot.needHeroLv || !slot.mayLearn))
            return;
        Select(default, slot.pointIndex);
        if (slot.dfreeItemInfo is null && mGeneral is { InGeneralData: true } hero)
            Raise(ON_CLICK_FREE_TALENT_ITEM, hero, slot.pointIndex);
    }

    void Forget(FreeTalentPointCellData slot)
    {
        if (mGeneral is not { } hero)
            return;
        SingleRequest.Ask(
            "UI_FreeTalent_10", // "Forget"
            API.Text.GetUIString("UI_FreeTalent_11", slot.Name), // "Forget {0}? You won't get the book back."
            () => Talents?.GetFreeTalentData(hero.objIndex)?.Find(book => book.nodeID == slot.pointIndex)?.talentBookID,
            () => Raise(ON_FORGET_FREE_TREE, hero.strUID, slot.pointIndex)
        );
    }

    void OnClickResetHandler()
    {
        if (mGeneral is not { } hero)
            return;
        var question = API.Text.GetUIString("HeroTalentTree020"); // "Take back all points and spend them again?"
        foreach (var (money, price) in HeroTalent.GetResetPrice(hero))
            question += "\n" + HeroCosts.FormatPrice(money, price);
        // The question closes when the hero's free talent points or the price change.
        SingleRequest.Ask(
            "HeroCardInfoPanel_Reset",
            question,
            () =>
                GeneralInfoService.FindByUID(hero.strUID) is { } currentHero
                    ? (currentHero.TalentPoint, HeroTalent.GetResetPrice(currentHero).Values.Sum())
                    : default,
            () => Raise(ON_CLEAR_TREE, hero.strUID)
        );
    }
}
