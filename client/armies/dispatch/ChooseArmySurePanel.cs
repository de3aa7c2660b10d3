namespace Ordovan.GameLogic.UI;

/// <summary>
/// The confirmation window before a march: the army's heroes, the travel time and the chances of winning.
/// </summary>
[Layout("ChooseArmySurePanel")]
public sealed partial class ChooseArmySurePanel : IPanel
{
    public const int ONSURECHOOSEARMY = 1006;
    public const int CLICK_RECRUIT = 1007;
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

    /// <summary>Whether this kind of march always refills the army first. The main button then does so.</summary>
    bool onlyFilled;

    /// <summary>Whether the army has its full number of soldiers.</summary>
    bool isFull;

    /// <summary>The reason why neither button can send the army; empty when it can march.</summary>
    string obstacle = "";

    /// <summary>The buttons that are blocked together until the server has answered.</summary>
    public SceneObject[] MarchButtons => [mSure.Owner, mSure2.Owner];

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnCloseBG.Clicked.Add(Close);
        mSure.Clicked.Add(() => March(onlyFilled));
        mSure2.Clicked.Add(() => March(filled: true));
        mRecruit.Clicked.Add(() =>
        {
            if (isFull)
                API.CommonUI.ShowSystemText(API.Text.GetSysString("March_Full"));
            else
                Raise(CLICK_RECRUIT);
        });
        mFormation.Clicked.Add(() => Raise(CLICK_FORMATION));
        mKeepOpen.Set(API.Setting.NotCloseChoArmyPanel);
        mKeepOpen.onValueChanged.Add(static toggle => API.Setting.NotCloseChoArmyPanel = toggle.isOn);
        mArmyGeneralInfo = Array.ConvertAll(mSlots, static slot => new ChooseArmySureItem(slot));
    }

    void March(bool filled)
    {
        if (obstacle.Length > 0)
            API.CommonUI.ShowSystemText(obstacle);
        else if (filled && isFull && !onlyFilled)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("March_Full"));
        else
            Raise(ONSURECHOOSEARMY, filled ? 1 : 0);
    }

    public void ShowArmy(ArmyItem row, ChooseArmyLogicBase order, List<General> heroes, long weight, long siege)
    {
        var army = row.army;
        var kind = order.Kind;
        var target = order.Goal;
        var formation = API.Text.GetUIString(
            Tables.Get<DFormationSer>()?.GetFormationById(army.nFormationID)?.Name ?? ""
        );
        var unfit = GetForbiddenReason(row, heroes);
        mTitle.text = API.Text.GetUIString(kind.Title);
        mFormationName.text =
            row.ArmyForbidden?.Forbids(army.nFormationID) == true
                ? API.Text.GetUIString("StaticsFontColorRed2", formation)
                : formation;
        ShowHeroes(order, heroes);
        isFull = army.nSoldiers >= heroes.Sum(static hero => hero.nMaxSoldiers);
        heroes = heroes.FindAll(order.TakesPart);
        mArmyNum.text = Wording.Whole(heroes.Sum(static hero => hero.nCurSoldiers));
        mArmySpeed.text = Wording.Decimal(army.Speed);
        // On a trading voyage the ships carry the goods, not the soldiers.
        mArmyWeight.text = order.MarchT
            is MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC
                or MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST
            ? Wording.Whole(API.Role.TradeCap)
            : Wording.Amount(weight);
        mStart.text = HarbourOf(army) is { } harbour
            ? Wording.Place(TradePlaces.House(harbour), army.nCurPosX, army.nCurPosY)
            : $"{row.ArmyPos} {army.HomePlace}";
        mEnd.text = row.bInnerCity ? target : RuinsBattleDataService.Write(target, row.TargetPos.x, row.TargetPos.y);
        var mayPay = ShowMarchValue(order, siege);
        var goal = row.bInnerCity
            ? null
            : WorldMapManager.Instance?.GetTileByDataCoord(row.TargetPos.x, row.TargetPos.y);
        // The map hasn't loaded distant harbours.
        if (goal is null && TradePlaces.At(row.TargetPos) is not null)
            TilePicture.Show(mLand, mThing, CityType.CONF_CITY_TYPE_TRADE_HOUSE, "March");
        else
            TilePicture.Show(mLand, mThing, goal, "March");
        var isVoyage =
            order.MarchT
                is MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC
                    or MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST
                    or MarchType.PURPOSE_TYPE_SEA_DEFEND
            || goal is not null && TilePicture.IsWater(goal);
        mColumn.ChangeSprite(isVoyage ? "MarchFleet" : "MarchColumn");
        mCostTime.text = row.StrTimer;
        // Travel time, speed and costs don't matter inside the city.
        foreach (var part in (CText[])[mAtkCity, mCostTime, mReachTime, mArmySpeed, mArmyWeight, mPowerCost])
            part.Transform.Parent!.Owner.SetActive(!row.bInnerCity);
        // An army on watch marches only when the place is attacked, so it has no time of arrival.
        if (order.MarchT == MarchType.PURPOSE_TYPE_AUTO_DEFEND)
            mReachTime.Transform.Parent!.Owner.SetActive(false);
        mKeepOpen.Transform.Parent!.Owner.SetActive(!row.bInnerCity);
        // A trading fleet returns to the trade house that sent it: show the time until then.
        var isReturning = order.MarchT == MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST;
        mCostTimeTitle.text = API.Text.GetUIString(isReturning ? "UIToBackTime" : "UIMarch_Time");
        mReachTimeTitle.text = API.Text.GetUIString(isReturning ? "UIPredictArrive" : "UIMarch_Arrival");
        var rested = ShowPower(row, order, heroes);
        obstacle =
            !mayPay ? API.Text.GetUIString("UIAlliance_NoOrders")
            : !rested ? API.Text.GetSysString("March_Tired")
            : heroes.Sum(static hero => hero.nCurSoldiers) < GetRequiredBuilders(order)
                ? API.Text.GetSysString("March_FewBuilders")
            : "";
        ShowButtons(row.bInnerCity ? MarchKind.Orders.March : kind.Buttons, kind);
        mRecruit.LooksDisabled = isFull;
        mSure2.LooksDisabled = obstacle.Length > 0 || isFull;
        mSure.LooksDisabled =
            obstacle.Length > 0
            || unfit.Length > 0
            || !onlyFilled && heroes.TrueForAll(static hero => hero.nCurSoldiers == 0);
        ShowTexts(row, order, heroes, unfit);
    }

    /// <summary>
    /// Returns the trade house where the fleet is, and to which it will return; null for other armies.
    /// </summary>
    static DTradeHouseBaseDataInfo? HarbourOf(ArmyInfo army) => TradePlaces.At(new(army.nCurPosX, army.nCurPosY));

    /// <summary>Shows the time of arrival, which moves on while the window is open.</summary>
    public void ShowArrival(long timer) => mReachTime.text = Wording.Clock(GameTime.GetServerTimestamp + timer);

    // ---------- heroes, costs and buttons

    /// <summary>
    /// Shows the value that matters only for this kind of march: the trade capacity, an additional cost, or the damage
    /// to walls.
    /// </summary>
    /// <returns>False when the player can't pay for it.</returns>
    bool ShowMarchValue(ChooseArmyLogicBase order, long siege)
    {
        var orders = API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(ItemIds.AllianceOrder) ?? 0;
        (mAtkCityTitle.text, mAtkCity.text) = order.MarchT switch
        {
            MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST => (
                API.Text.GetUIString("UI_Trade09"),
                Wording.Whole(API.Role.TradeCap)
            ),
            MarchType.PURPOSE_TYPE_SEA_DEFEND => (
                API.Text.GetNameString(ItemIds.AllianceOrder),
                MarchKind.WritePrice(1, orders)
            ),
            _ => (API.Text.GetUIString("UIFormation_Siege"), Wording.Amount(Math.Max(1, siege))),
        };
        return order.MarchT != MarchType.PURPOSE_TYPE_SEA_DEFEND || orders > 0;
    }

    bool ShowPower(ArmyItem row, ChooseArmyLogicBase order, List<General> heroes)
    {
        if (row.bInnerCity)
            return true;
        var least = heroes.Select(static hero => hero.nStamina).DefaultIfEmpty().Min();
        var cost = MarchKind.PriceOf(row, Math.Max(1, Training.Rounds(least)));
        mPowerCost.text = MarchKind.WritePrice(cost, least);
        return least >= cost;
    }

    void ShowHeroes(ChooseArmyLogicBase order, List<General> heroes)
    {
        for (var i = 0; i < mArmyGeneralInfo.Length; i++)
        {
            var hero = heroes.Find(hero => hero.nArmyIndex == i + 1);
            var barred = hero is not null && order.ArmyForbidden?.Forbids(hero) == true;
            mArmyGeneralInfo[i]
                .Show(
                    hero,
                    barred ? API.Text.GetUIString("ArmyDynamicStatus_IncongruentSoldier")
                        : hero is { nCurSoldiers: 0 } ? API.Text.GetUIString("March_Alone")
                        : "",
                    unfit: hero is not null && !order.TakesPart(hero)
                );
        }
    }

    void ShowButtons(MarchKind.Orders buttons, MarchKind kind)
    {
        var both = buttons == MarchKind.Orders.MarchOrRefill;
        onlyFilled = buttons == MarchKind.Orders.Refill;
        mSure2.Owner.SetActive(both);
        mRecruit.Owner.SetActive(buttons == MarchKind.Orders.March);
        Place(mSure, both || mRecruit.Owner.ActiveSelf ? ButtonOffset : 0);
        Place(mSure2, -ButtonOffset);
        Place(mRecruit, -ButtonOffset);
        mSureText.text = API.Text.GetUIString(onlyFilled ? kind.Refill : kind.March);
        mSure2Text.text = API.Text.GetUIString(kind.Refill);

        static void Place(CButton button, float x)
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
