namespace Ordovan.GameLogic.UI;

/// <summary>The formations that can replace one of a hero's formations, with the price.</summary>
[Layout("NewHeroFormationInfoPanel", "UI/FormationList")]
public sealed class NewFormationUpgradeSubPanel(SceneObject go) : ISubUI(go)
{
    public const int OnCloseFormationUp = 1567;
    public const int OnSwitchFormation = 1568;
    public const int OnResetFormation = 1569;

    [Child("FormationScroll")]
    LoopVerticalScrollRect formationScroll = null!;

    [Child("BtnClose")]
    CButton mCloseBtn = null!;

    [Child("Material")]
    CText materialTxt = null!;

    [Child("Cost")]
    CText mSilverTxt = null!;

    [Child("HeroLevelCond")]
    CText mLevelCondTxt = null!;

    [Child("UpgradeBtn")]
    CButton mUpgradeBtn = null!;

    [Child("ResetBtn")]
    CButton mResetBtn = null!;

    General? mGeneral;
    DFormationInfo? mSelFormationInfo;
    int mGeneralCurrentFormationId;

    static DFormationUpSer? UpgradeTable => Tables.Get<DFormationUpSer>();

    public override void OnStart()
    {
        base.OnStart();
        formationScroll.SetCellClass<FormationCellClass>();
        formationScroll.On<DFormationInfo>(FormationCellClass.SEL_FORMATION, formation =>
        {
            mSelFormationInfo = formation;
            Refresh();
        });
        mCloseBtn.Clicked.Add(() => Raise(OnCloseFormationUp));
        mUpgradeBtn.Clicked.Add(() => Ask(mUpgradeBtn, OnSwitchFormation));
        mResetBtn.Clicked.Add(() => Ask(mResetBtn, OnResetFormation));
    }

    /// <param name="formation">The formation that the hero knows now.</param>
    public void Show(General hero, int formation)
    {
        if (mGeneralCurrentFormationId != formation)
            mSelFormationInfo = null;
        mGeneral = hero;
        mGeneralCurrentFormationId = formation;
        Refresh();
    }

    void Refresh()
    {
        var all = (Tables.Get<DFormationSer>()?.GetShowFormation(mGeneralCurrentFormationId) ?? [])
            .OfType<DFormationInfo>()
            .ToList();
        mSelFormationInfo ??= all.FirstOrDefault();
        formationScroll.SelectedIndex = all.IndexOf(mSelFormationInfo!);
        formationScroll.SetObjectsToFill(all);
        formationScroll.RefillCells();
        if (mSelFormationInfo is not { } formation || mGeneral is not { } hero)
            return;
        var current = formation.ID == mGeneralCurrentFormationId;
        var up = UpgradeTable?.GetInfoByUpFormation(formation.ID);
        mUpgradeBtn.Owner.SetActive(!current && up is not null);
        mResetBtn.Owner.SetActive(!current && up is null);
        var price = new II_ItemInfo
        {
            ItemName = (int)CapitalType.CAPITAL_COPPRE,
            ItemVaule = up?.ConsumeSilver ?? UpgradeTable?.GetResetSilver() ?? 0,
        };
        mSilverTxt.text = current ? "" : HeroCosts.Price(price);
        materialTxt.text = current
            ? ""
            : string.Join(
                "\n",
                (up?.ConsumeItem ?? []).Select(static item =>
                    API.Text.GetNameString(item.ItemName) + "  " + Wording.Cost(Held(item), item.ItemVaule)
                )
            );
        var ready = up is null || hero.nLevel >= up.HeroLevel;
        var away = GeneralInfoService.GetArmyActivity(hero);
        mLevelCondTxt.text =
            current ? ""
            : away is not null ? API.Text.GetUIString("StaticsFontColorRed2", away)
            : up is null ? ""
            : ready ? API.Text.GetUIString("HeroSoldierUnLockPanel_UpgradeLimitAchieve", up.HeroLevel)
            : API.Text.GetUIString(
                "StaticsFontColorRed2",
                API.Text.GetUIString("HeroSoldierUnLockPanel_UpgradeLimitNotAchieve", up.HeroLevel)
            );
        mUpgradeBtn.Interactable =
            away is null
            && ready
            && HeroCosts.CanPay(price)
            && up?.ConsumeItem.TrueForAll(static item => Held(item) >= item.ItemVaule) == true;
        mResetBtn.Interactable = away is null && HeroCosts.CanPay(price);
        Raise(FormationCellClass.SEL_FORMATION, formation);
    }

    static int Held(SI_ItemInfo item) =>
        API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(item.ItemName) ?? 0;

    void Ask(CButton button, int what)
    {
        if (mGeneral is { } hero && mSelFormationInfo is { } formation)
            Spending.Send(button.Owner, () => mGeneral?.strFormationID, () => Raise(what, hero, formation.ID));
    }
}

/// <summary>A row with a formation.</summary>
[Layout("FormationCell")]
public sealed class FormationCellClass : ScrollCellBase
{
    public const int SEL_FORMATION = 1234;

    [Child("BtnAction")]
    CButton mActionBtn = null!;

    [Child("Name")]
    CText nameTxt = null!;

    [Child("Icon")]
    CRawImage mIcon = null!;

    [Child("Select")]
    SceneObject mSelect = null!;

    public override void Init()
    {
        base.Init();
        mActionBtn.Clicked.Add(() => Raise(SEL_FORMATION, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DFormationInfo formation)
            return;
        nameTxt.text = API.Text.GetUIString(formation.Name);
        API.UITools.SetRawImage(mIcon, ResourceDefine.FormationPath, formation.TextureName, "default");
        mSelect.SetActive(Selected);
    }
}
