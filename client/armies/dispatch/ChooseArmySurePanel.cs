namespace Ordovan.GameLogic.UI;

/// <summary>
/// The confirmation window before a march: the army's heroes, the travel time and the chances of winning.
/// </summary>
[Layout("ChooseArmySurePanel")]
public sealed partial class ChooseArmySurePanel : IPanel
{
    /// <summary>
    /// Raised when the player sends the army. The value says whether to fill it with soldiers first.
    /// </summary>
    public const int ONSURECHOOSEARMY = 1006;

    /// <summary>Raised when the player wants to fill the army with soldiers from the reserves.</summary>
    public const int CLICK_RECRUIT = 1007;

    /// <summary>Raised when the player opens the army in its editor.</summary>
    public const int CLICK_FORMATION = 1008;

    [Child("UI/BGMask")]
    CButton mBtnCloseBG = null!;

    [Child("UI/SurePanel/CloseBtn")]
    CButton mBtnClose = null!;

    [Child("UI/SurePanel/BtnSureChuZheng")]
    CButton mSure = null!;

    [Child("UI/SurePanel/BtnSureChuZheng/Text")]
    CText mSureText = null!;

    [Child("UI/SurePanel/BtnSureChuZheng2")]
    CButton mSure2 = null!;

    [Child("UI/SurePanel/BtnSureChuZheng2/Text")]
    CText mSure2Text = null!;

    [Child("UI/SurePanel/BtnRecruit")]
    CButton mRecruit = null!;

    [Child("UI/SurePanel/BtnOpenFormationPanel")]
    CButton mFormation = null!;

    [Child("UI/SurePanel/NotCloseChooseArmyPanelToggle/Toggle")]
    CToggle mKeepOpen = null!;

    [Child("UI/SurePanel/View/Land")]
    CRawImage mLand = null!;

    [Child("UI/SurePanel/View/Thing")]
    CImage mThing = null!;

    [Child("UI/SurePanel/View/Column")]
    CImage mColumn = null!;

    [Child("UI/SurePanel/Frame/txtTitle")]
    CText mTitle = null!;

    [Child("UI/SurePanel/Tip")]
    CText mTip = null!;

    [Child("UI/SurePanel/Warn")]
    CText mWarn = null!;

    [Child("UI/SurePanel/GeneralList/{0}", From = 0, To = 4)]
    SceneObject[] mSlots = null!;

    [Child("UI/SurePanel/ArmyInfoLeft/FormationName/FormationName")]
    CText mFormationName = null!;

    [Child("UI/SurePanel/ArmyInfoLeft/ArmyNum/ArmyNum")]
    CText mArmyNum = null!;

    [Child("UI/SurePanel/ArmyInfoLeft/ArmySpeed/ArmySpeed")]
    CText mArmySpeed = null!;

    [Child("UI/SurePanel/ArmyInfoLeft/PowerCost/PowerCost")]
    CText mPowerCost = null!;

    [Child("UI/SurePanel/ArmyInfoLeft/ArmyWeight/ArmyWeight")]
    CText mArmyWeight = null!;

    [Child("UI/SurePanel/CityInfoRight/StartPoint/StartPoint")]
    CText mStart = null!;

    [Child("UI/SurePanel/CityInfoRight/EndPoint/EndPoint")]
    CText mEnd = null!;

    [Child("UI/SurePanel/CityInfoRight/AtkCity/Title")]
    CText mAtkCityTitle = null!;

    [Child("UI/SurePanel/CityInfoRight/AtkCity/Value")]
    CText mAtkCity = null!;

    [Child("UI/SurePanel/CityInfoRight/CostTime/CostTime")]
    CText mCostTime = null!;

    [Child("UI/SurePanel/CityInfoRight/ReachTime/ReachTime")]
    CText mReachTime = null!;

    [Child("UI/SurePanel/CityInfoRight/CostTime/Title")]
    CText mCostTimeTitle = null!;

    [Child("UI/SurePanel/CityInfoRight/ReachTime/Title")]
    CText mReachTimeTitle = null!;

    const float ButtonOffset = 150;

    ChooseArmySureItem[] mArmyGeneralInfo = [];

    /// <summary>A warning from the server. In a fight it replaces the usual hints.</summary>
    string warning = "";

    /// <summary>Whether this kind of march always refills the army first, so that there is no choice.</summary>
    bool mustRefill;

    /// <summary>Whether the army has its full number of soldiers.</summary>
    bool isFull;

    /// <summary>The reason why the army can't be sent; empty when it can.</summary>
    string obstacle = "";

    /// <summary>The buttons that are blocked together until the server has answered.</summary>
    public SceneObject[] MarchButtons => [mSure.Owner, mSure2.Owner];

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnCloseBG.Clicked.Add(Close);
        mSure.Clicked.Add(() => RaiseMarch(mustRefill));
        mSure2.Clicked.Add(() => RaiseMarch(isRefilled: true));
        mRecruit.Clicked.Add(() =>
        {
            if (isFull)
                API.CommonUI.ShowSystemText(API.Text.GetSysString(Recruits.RanksAreFull));
            else
                Raise(CLICK_RECRUIT);
        });
        mFormation.Clicked.Add(() => Raise(CLICK_FORMATION));
        mKeepOpen.Set(API.Setting.NotCloseChoArmyPanel);
        mKeepOpen.onValueChanged.Add(static toggle => API.Setting.NotCloseChoArmyPanel = toggle.isOn);
        mArmyGeneralInfo = Array.ConvertAll(mSlots, static slot => new ChooseArmySureItem(slot));
    }

    void RaiseMarch(bool isRefilled)
    {
        if (obstacle.Length > 0)
            API.CommonUI.ShowSystemText(obstacle);
        else if (isRefilled && isFull && !mustRefill)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(Recruits.RanksAreFull));
        else
            Raise(ONSURECHOOSEARMY, isRefilled);
    }

    public void ShowArmy(ArmyItem row)
    {
        var plan = row.Plan;
        var heroes = row.Heroes;
        mTitle.text = API.Text.GetUIString(plan.Kind.Title);
        ShowHeroes(plan, heroes);
        isFull = row.army.nSoldiers >= heroes.Sum(static hero => hero.nMaxSoldiers);
        var forbiddenReason = GetForbiddenReason(row, heroes);
        var fighters = heroes.FindAll(plan.TakesPart);
        ShowArmyValues(row, fighters);
        ShowRoute(row);
        ShowTarget(row);
        var canPay = ShowMarchValue(row);
        var isRested = ShowPower(row, fighters);
        if (!canPay)
            obstacle = API.Text.GetStringPlus(MarchRefusals.NoOrders);
        else if (!isRested)
            obstacle = API.Text.GetStringPlus(MarchRefusals.Tired);
        else if (fighters.Sum(static hero => hero.nCurSoldiers) < GetRequiredBuilders(plan))
            obstacle = API.Text.GetStringPlus(MarchRefusals.TooFewBuilders);
        else
            obstacle = "";
        ShowButtons(row.bInnerCity ? MarchKind.MarchButtons.March : plan.Kind.Buttons, plan.Kind);
        var hasNoSoldiers = fighters.TrueForAll(static hero => hero.nCurSoldiers == 0);
        mRecruit.LooksDisabled = isFull;
        mSure2.LooksDisabled = obstacle.Length > 0 || isFull;
        mSure.LooksDisabled = obstacle.Length > 0 || forbiddenReason.Length > 0 || hasNoSoldiers && !mustRefill;
        ShowTexts(row, fighters, forbiddenReason);
    }

    void ShowArmyValues(ArmyItem row, List<General> fighters)
    {
        var formation = API.Text.GetUIString(
            Tables.Get<DFormationSer>()?.GetFormationById(row.army.nFormationID)?.Name ?? ""
        );
        mFormationName.text =
            row.ArmyForbidden?.Forbids(row.army.nFormationID) == true
                ? API.Text.GetUIString("StaticsFontColorRed2", formation)
                : formation;
        mArmyNum.text = Wording.FullAmount(fighters.Sum(static hero => hero.nCurSoldiers));
        mArmySpeed.text = Wording.Decimal(row.army.Speed);
        // On a trading voyage the ships carry the goods, not the soldiers.
        mArmyWeight.text = row.MarchT
            is MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC
                or MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST
            ? Wording.FullAmount(API.Role.TradeCap)
            : Wording.Amount(ArmyStrength.GetCapacity(row.Heroes));
    }

    /// <summary>Shows where the march starts and leads and, unless it stays in the city, how long it takes.</summary>
    void ShowRoute(ArmyItem row)
    {
        mStart.text = GetHarbour(row.army) is { } harbour
            ? Wording.Place(TradePlaces.HouseName(harbour), row.army.nCurPosX, row.army.nCurPosY)
            : $"{row.ArmyPos} {row.army.HomePlace}";
        mEnd.text = row.bInnerCity
            ? row.Plan.TargetName
            : Island.WritePlace(row.Plan.TargetName, row.TargetPos.x, row.TargetPos.y);
        mCostTime.text = row.Way.TimeText;
        // Travel time, speed and costs don't matter inside the city.
        foreach (var value in new CText[] { mAtkCity, mCostTime, mReachTime, mArmySpeed, mArmyWeight, mPowerCost })
            value.Transform.Parent!.Owner.SetActive(!row.bInnerCity);
        // An army on watch marches only when the place is attacked, so it has no time of arrival.
        if (row.MarchT == MarchType.PURPOSE_TYPE_AUTO_DEFEND)
            mReachTime.Transform.Parent!.Owner.SetActive(false);
        mKeepOpen.Transform.Parent!.Owner.SetActive(!row.bInnerCity);
        // A trading fleet returns to the trade house that sent it: show the time until then.
        var isReturning = row.MarchT == MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST;
        mCostTimeTitle.text = API.Text.GetUIString(isReturning ? "UIToBackTime" : "UIMarch_Time");
        mReachTimeTitle.text = API.Text.GetUIString(isReturning ? "UIPredictArrive" : "UIMarch_Arrival");
    }

    /// <summary>Shows a picture of the target, and of the soldiers or ships that go there.</summary>
    void ShowTarget(ArmyItem row)
    {
        var tile = row.bInnerCity
            ? null
            : WorldMapManager.Instance?.GetTileByDataCoord(row.TargetPos.x, row.TargetPos.y);
        // A distant harbour has no tile, because the map hasn't loaded it.
        if (tile is null && TradePlaces.FindAt(row.TargetPos) is not null)
            TilePicture.Show(mLand, mThing, CityType.CONF_CITY_TYPE_TRADE_HOUSE, "March");
        else
            TilePicture.Show(mLand, mThing, tile, "March");
        var isVoyage =
            row.MarchT
                is MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC
                    or MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST
                    or MarchType.PURPOSE_TYPE_SEA_DEFEND
            || tile is not null && TilePicture.IsWater(tile);
        mColumn.ChangeSprite(isVoyage ? "MarchFleet" : "MarchColumn");
    }

    /// <summary>
    /// Returns the trade house where the fleet is, and to which it will return; null for other armies.
    /// </summary>
    static DTradeHouseBaseDataInfo? GetHarbour(ArmyInfo army) => TradePlaces.FindAt(new(army.nCurPosX, army.nCurPosY));

    /// <summary>
    /// Shows when the army would arrive if it marched now. The time moves on while the window is open.
    /// </summary>
    /// <param name="timer">The travel time in seconds.</param>
    public void ShowArrival(long timer) => mReachTime.text = Wording.Clock(GameTime.GetServerTimestamp + timer);

    // ---------- heroes, costs and buttons

    /// <summary>
    /// Shows a value that depends on the kind of march: the trade capacity, an additional cost, or the damage to walls.
    /// </summary>
    /// <returns>False when the player can't pay for it.</returns>
    bool ShowMarchValue(ArmyItem row)
    {
        switch (row.MarchT)
        {
            case MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST:
                mAtkCityTitle.text = API.Text.GetUIString("UI_Trade09"); // "Cargo"
                mAtkCity.text = Wording.FullAmount(API.Role.TradeCap);
                return true;
            case MarchType.PURPOSE_TYPE_SEA_DEFEND:
                var allianceOrders = MaterialInfoService.Count(ItemIds.AllianceOrder);
                mAtkCityTitle.text = API.Text.GetNameString(ItemIds.AllianceOrder);
                mAtkCity.text = MarchKind.FormatCost(MarchPrice.OrdersOfSeaWatch, allianceOrders);
                return allianceOrders >= MarchPrice.OrdersOfSeaWatch;
            default:
                mAtkCityTitle.text = API.Text.GetUIString("UIFormation_Siege");
                mAtkCity.text = Wording.Amount(Math.Max(1, row.Siege));
                return true;
        }
    }

    /// <summary>Shows the stamina that the march costs.</summary>
    /// <returns>Whether all heroes have enough.</returns>
    bool ShowPower(ArmyItem row, List<General> heroes)
    {
        if (row.bInnerCity)
            return true;
        var lowestStamina = heroes.Select(static hero => hero.nStamina).DefaultIfEmpty().Min();
        var cost = MarchKind.GetStaminaCost(row, Math.Max(1, FieldTraining.Rounds(lowestStamina)));
        mPowerCost.text = MarchKind.FormatCost(cost, lowestStamina);
        return lowestStamina >= cost;
    }

    void ShowHeroes(MarchPlan plan, List<General> heroes)
    {
        for (var i = 0; i < mArmyGeneralInfo.Length; i++)
        {
            var hero = heroes.Find(hero => hero.nArmyIndex == i + 1);
            var state = "";
            if (hero is not null && plan.ArmyForbidden?.Forbids(hero) == true)
                state = API.Text.GetUIString("ArmyDynamicStatus_IncongruentSoldier");
            else if (hero is { nCurSoldiers: 0 })
                state = API.Text.GetUIString("March_Alone");
            mArmyGeneralInfo[i].Show(hero, state, onlyWatches: hero is not null && !plan.TakesPart(hero));
        }
    }

    void ShowButtons(MarchKind.MarchButtons buttons, MarchKind kind)
    {
        var canChoose = buttons == MarchKind.MarchButtons.MarchOrRefill;
        mustRefill = buttons == MarchKind.MarchButtons.Refill;
        mSure2.Owner.SetActive(canChoose);
        mRecruit.Owner.SetActive(buttons == MarchKind.MarchButtons.March);
        SetX(mSure, canChoose || mRecruit.Owner.ActiveSelf ? ButtonOffset : 0);
        SetX(mSure2, -ButtonOffset);
        SetX(mRecruit, -ButtonOffset);
        mSureText.text = API.Text.GetUIString(mustRefill ? kind.Refill : kind.March);
        mSure2Text.text = API.Text.GetUIString(kind.Refill);

        static void SetX(CButton button, float x)
        {
            if (button.Transform is CanvasRect box)
                box.AnchoredPosition = box.AnchoredPosition with { X = x };
        }
    }

    public override void OnDestroy()
    {
        foreach (var item in mArmyGeneralInfo)
            item.Destroy();
        base.OnDestroy();
    }
}
