namespace Ordovan.GameLogic.UI;

/// <summary>The talents of a hero: three trees, on which he spends the points that his stars bring.</summary>
[Layout("HeroTalentTreePanel")]
public sealed class HeroTalentTreePanel() : IPanel("HeroTalentTreePanel")
{
    public const int ON_CLICK_UPGRADE = 1010, ON_CLEAR_TREE = 1012;

    const int TREE01 = 1, TREE03 = 3;

    [Child("Mask")] CButton mMaskBtn = null!;
    [Child("UI/BtnClose")] CButton mBtnClose = null!;
    [Child("UI/BtnToggles")] CToggleGroup mBtnToggles = null!;
    [Child("UI/Tree")] SceneObject mTree = null!;
    [Child("UI/Detail")] SceneObject mDetail = null!;
    [Child("UI/PointValue")] CText mPointValue = null!;
    [Child("UI/Overview")] CText mOverview = null!;
    [Child("UI/btnReset")] CButton mBtnReset = null!;

    TalentTreeGroup mTalentTreeGroup = null!;
    PointDetailSubUI mDetailSubUI = null!;
    General? mGeneral;
    int mChosenCellId;

    /// <summary>The tree that shows.</summary>
    public int TabState { get; private set; } = TREE01;

    public override void OnStart()
    {
        base.OnStart();
        mMaskBtn.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnReset.Clicked.Add(OnClickResetHandler);
        mTalentTreeGroup = new(mTree);
        mTalentTreeGroup.On(TalentPointCell.ON_CLICK, about => Choose(about.GetInt(0)));
        mDetailSubUI = new(mDetail);
        mDetailSubUI.AddEventListener(ON_CLICK_UPGRADE, e => DispatchEvent(e));
        mBtnToggles.OnNotifyToggleOnEvent.Add(tab =>
        {
            TabState = tab.ToggleIndex;
            Choose(TalentTreeGroup.FirstOf(TabState));
        });
    }

    /// <param name="varStore">The hero, and the tree to begin with.</param>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mGeneral = varStore?.GetObject(0) as General;
        mBtnToggles.SelectedIndex(varStore?.GetCount() > 1 ? Math.Clamp(varStore.GetInt(1), TREE01, TREE03) : TREE01);
    }

    public void Refresh()
    {
        if (mGeneral is null) return;
        // A hero who changed is a new object.
        var hero = mGeneral = API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(mGeneral.strUID) ?? mGeneral;
        var learned = API.DataService.Running<HeroTalentDataService>();
        if (hero.InGeneralData) learned?.QueryHeroTalentRecordData(hero.objIndex);
        mPointValue.text = API.Text.GetUIString("HeroTalentTree011", hero.TalentPoint, hero.AllTalentPoint);
        mTalentTreeGroup.Show(hero, TabState, mChosenCellId);
        if (HeroTalent.Of(hero, TabState, mChosenCellId) is { } talent) mDetailSubUI.Show(hero, talent);
        mOverview.text = string.Join("   ", (learned?.GetTalentProp(hero.objIndex) ?? []).Select(static sum => $"{API.Text.GetUIString("UIPropName_" + sum.Key)} +{sum.Value:0}"));
        mBtnReset.Owner.SetActive(hero.InGeneralData && HeroTalent.ResetPrice(hero).Count > 0);
    }

    public override void OnDestroy()
    {
        if (UIPrefab is not null)
        {
            mTalentTreeGroup.OnDestroy();
            mDetailSubUI.OnDestroy();
        }
        base.OnDestroy();
    }

    void Choose(int point)
    {
        mChosenCellId = point;
        Refresh();
    }

    void OnClickResetHandler()
    {
        if (mGeneral is not { } hero) return;
        var question = API.Text.GetUIString("HeroTalentTree020");
        foreach (var (money, price) in HeroTalent.ResetPrice(hero))
        {
            var owned = HeroCosts.Owned(money);
            question += API.Text.GetUIString(owned < price ? "HeroTalentTree023" : "HeroTalentTree022", API.Text.GetUIString(money == 1 ? "MailPanel20" : "MailPanel21"),
                API.Tools.CurrencyToString((ulong)price), API.Tools.CurrencyToString((ulong)Math.Max(0, owned)));
        }
        Spending.Ask(question, () => API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(hero.strUID)?.TalentPoint,
            () => DispatchEvent(new BubbleEvent(ON_CLEAR_TREE, VarStores.Of(hero.strUID))));
    }
}
