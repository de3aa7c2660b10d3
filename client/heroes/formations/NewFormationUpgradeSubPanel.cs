namespace Ordovan.GameLogic.UI;

/// <summary>The formations that can replace one of a hero's formations, with the price.</summary>
[Layout("NewHeroFormationInfoPanel", "UI/FormationList")]
public sealed class NewFormationUpgradeSubPanel(SceneObject go) : ISubUI(go)
{
    /// <summary>Raised when the player closes this part.</summary>
    public const int OnCloseFormationUp = 1567;

    /// <summary>
    /// Raised when the player replaces the hero's formation by another one. Values: the hero and the new formation's
    /// ID.
    /// </summary>
    public const int OnSwitchFormation = 1568;

    /// <summary>
    /// Raised when the hero is to return to a basic formation. Values: the hero, and the id of that formation.
    /// </summary>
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
        mUpgradeBtn.Clicked.Add(() => OrderFormation(mUpgradeBtn, OnSwitchFormation));
        mResetBtn.Clicked.Add(() => OrderFormation(mResetBtn, OnResetFormation));
    }

    /// <summary>Lists the formations that can replace one of the hero's formations.</summary>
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
        var formations = (Tables.Get<DFormationSer>()?.GetShowFormation(mGeneralCurrentFormationId) ?? [])
            .OfType<DFormationInfo>()
            .ToList();
        mSelFormationInfo ??= formations.FirstOrDefault();
        formationScroll.SelectedIndex = formations.IndexOf(mSelFormationInfo!);
        formationScroll.Fill(formations);
        if (mSelFormationInfo is not { } formation || mGeneral is not { } hero)
            return;
        ShowTerms(hero, formation);
        Raise(FormationCellClass.SEL_FORMATION, formation);
    }

    /// <summary>Shows the price and the conditions for changing to a formation.</summary>
    void ShowTerms(General hero, DFormationInfo formation)
    {
        var isCurrent = formation.ID == mGeneralCurrentFormationId;
        // Basic formations have no row of their own: the hero can only return to them.
        var terms = UpgradeTable?.GetInfoByUpFormation(formation.ID);
        mUpgradeBtn.Owner.SetActive(!isCurrent && terms is not null);
        mResetBtn.Owner.SetActive(!isCurrent && terms is null);
        var price = new II_ItemInfo
        {
            ItemName = (int)CapitalType.CAPITAL_COPPRE,
            ItemVaule = terms?.ConsumeSilver ?? UpgradeTable?.GetResetSilver() ?? 0,
        };
        var cards = terms?.ConsumeItem ?? [];
        var cardLines = cards.Select(static card =>
            API.Text.GetNameString(card.ItemName)
            + "  "
            + Wording.Cost(MaterialInfoService.Count(card.ItemName), card.ItemVaule)
        );
        mSilverTxt.text = isCurrent ? "" : HeroCosts.FormatPrice(price);
        materialTxt.text = isCurrent ? "" : string.Join("\n", cardLines);
        mLevelCondTxt.text = isCurrent ? "" : DescribeCondition(hero, terms);

        var isHome = GeneralInfoService.GetArmyActivity(hero) is null;
        var canPay =
            HeroCosts.CanPay(price)
            && cards.TrueForAll(static card => MaterialInfoService.Count(card.ItemName) >= card.ItemVaule);
        mUpgradeBtn.Interactable = isHome && canPay && terms is not null && hero.nLevel >= terms.HeroLevel;
        mResetBtn.Interactable = isHome && canPay;
    }

    /// <summary>Returns a text with the level that the hero needs, or what keeps the hero away from home.</summary>
    static string DescribeCondition(General hero, DFormationUpInfo? terms)
    {
        if (GeneralInfoService.GetArmyActivity(hero) is { } activity)
            return API.Text.GetUIString("StaticsFontColorRed2", activity);
        if (terms is null)
            return "";
        return hero.nLevel >= terms.HeroLevel
            ? API.Text.GetUIString("HeroSoldierUnLockPanel_UpgradeLimitAchieve", terms.HeroLevel)
            : API.Text.GetUIString(
                "StaticsFontColorRed2",
                API.Text.GetUIString("HeroSoldierUnLockPanel_UpgradeLimitNotAchieve", terms.HeroLevel)
            );
    }

    void OrderFormation(CButton button, int eventType)
    {
        if (mGeneral is { } hero && mSelFormationInfo is { } formation)
            SingleRequest.Send(
                button.Owner,
                () => mGeneral?.strFormationID,
                () => Raise(eventType, hero, formation.ID)
            );
    }
}
