namespace Ordovan.GameLogic.Service;

/// <summary>
/// The last confirmation before a march. The window closes when the army has set out, and stays open if the server
/// refuses the order.
/// </summary>
public sealed partial class ChooseArmySurePanelService : WindowService<ChooseArmySurePanel>
{
    /// <param name="Row">The chosen army, with the plan of the march.</param>
    /// <param name="Trade">The trade order that the army is to carry out; null for other marches.</param>
    public sealed record Arguments(ArmyItem Row, TradeInfo? Trade = null);

    readonly PlayerGridRecord ownedLand = new();

    /// <summary>The row of the chosen army, with the plan of the march.</summary>
    ArmyItem? chosen;

    TradeInfo? trade;

    /// <summary>
    /// Whether the player's last order fills the army with soldiers first; null before the first order.
    /// </summary>
    bool? mAutoRecruit;

    /// <summary>The number of answers to orders that refill the army and send it.</summary>
    int refillAnswers;

    /// <summary>
    /// Whether the client has asked the server if the target has room for the army. After a double-click, only the
    /// first answer counts.
    /// </summary>
    bool isCheckingCapacity;

    MarchPlan? Plan => chosen?.Plan;

    ArmyInfo? Army => API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(chosen?.army.strUID);

    /// <summary>
    /// Whether the army has begun to carry out the order. Most armies are no longer idle then. An army on watch stays
    /// idle, and a trading fleet wasn't idle before, so these two have checks of their own.
    /// </summary>
    bool HasStartedOrder
    {
        get
        {
            if (Army is not { } army)
                return false;
            var status = army.GetMoveStatus();
            if (trade is not null)
                return status == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_SRC_TO_DST;
            return status != ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL
                || Plan?.MarchT == MarchType.PURPOSE_TYPE_AUTO_DEFEND && IsOnWatch(army);
        }
    }

    static bool IsOnWatch(ArmyInfo army) =>
        API.DataService.Running<ArmyInfoService>()?.GetArmyAutoState(army.strUID) == AutoArmyState.AS_DEFEND;

    protected override void OnStart(VarStore? varStore)
    {
        var arguments = varStore?.Get<Arguments>();
        chosen = arguments?.Row;
        trade = arguments?.Trade;
        Keep(ownedLand, static () => { });
        if (Plan is MapMarch march)
            FollowRoute(march.TargetX, march.TargetY, Refresh);
        Listen(WorldMapManager.Instance.DetailsReceived, UpdateTileDetail);
        if (HasGuards)
            RequestOften(() =>
            {
                if (Plan is { } plan)
                    Helper.Net.Send(
                        MapOrders.CS_SUB_MSG_QUERY_GRID,
                        new MapPoint { X = plan.TargetX, Y = plan.TargetY }
                    );
            });
        Listen(EventDefine.ArmyInfoDataView_Change, e =>
        {
            if (API.DataService.Running<ArmyInfoService>()?.IsGone(e, chosen?.army.strUID) == true)
                RequestClose();
            else
                Refresh();
        });
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.AutoArmyRecord_Change, _ => Refresh());
        if (trade is not null)
            Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Receive<bool>(ArmyAnswers.SC_SUB_MSG_ARMY_RECRUIT_MARCH, OnRefilled);
        Receive<LandLimit>(MapAnswers.SC_SUB_MSG_RESGRID_REACH_LIMIT, OnLandLimit);
        Receive<int>(MapAnswers.SC_SUB_MSG_QUERY_ARMY_COUNT, OnCapacity);
        Receive<bool>(AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_LIMIT_INFO, hasEnoughLand =>
        {
            if (hasEnoughLand)
                Shown?.OnShowWarn(LandLimit.AllianceHasEnoughLand, isNoBetter: false);
        });
        Helper.Timer.CreateRepeatTimer(nameof(ChooseArmySurePanelService), 1, _ => ShowArrival());
        AtEnd(static () => Helper.Timer.DestroyTimer(nameof(ChooseArmySurePanelService)));
        Request(AskForLimits);
    }

    protected override void OnPanel(ChooseArmySurePanel panel)
    {
        panel.On<bool>(ChooseArmySurePanel.ONSURECHOOSEARMY, CheckOrder);
        panel.On(ChooseArmySurePanel.CLICK_RECRUIT, Recruit);
        panel.On(ChooseArmySurePanel.CLICK_FORMATION, () =>
        {
            if (Army is { } army)
                ArmyPanelService.Edit(army);
        });
    }

    protected override void OnShown(ChooseArmySurePanel panel) => Refresh();

    // ---------- display

    void Refresh()
    {
        if (mAutoRecruit is not null && HasStartedOrder)
            ReturnToMap();
        else if (Shown is { } panel && chosen is { } row && Army is { } army)
        {
            // The player may have added slower heroes: calculate the travel time again.
            if (row.army.Speed != army.Speed && row.Plan is MapMarch march)
            {
                row = march.PlanRoute(army, row);
                chosen = row;
            }
            panel.ShowArmy(row with { army = army });
            if (trade is not null)
                panel.ShowPriceOfGoods(CapitalService.OwnCopper, (long)trade.purchasePrice * API.Role.TradeCap);
            ShowArrival();
        }
    }

    /// <summary>Whether the army attacks a place with NPC guards.</summary>
    bool HasGuards => Plan is MapMarch { MarchT: MarchType.PURPOSE_TYPE_FIGHT, Returning.Troops: > 0 };

    /// <summary>
    /// Updates the number of guards, because another army may have beaten some of them in the meantime.
    /// </summary>
    public void UpdateTileDetail(TileDetailInfo detail)
    {
        if (
            !HasGuards
            || Plan is not { } plan
            || (detail.ServerX, detail.ServerY) != (plan.TargetX, plan.TargetY)
            || detail.AllGuards == 0
        )
            return;
        var soldiersOfArmy = plan.Returning.Troops / detail.AllGuards;
        var soldiersLeft = soldiersOfArmy * detail.Guards;
        if (soldiersLeft == plan.Troops && detail.GuardsReturn == plan.Returning.Time)
            return;
        plan.Troops = soldiersLeft;
        plan.Returning = plan.Returning with { Time = detail.GuardsReturn };
        Refresh();
    }

    void ShowArrival()
    {
        if (chosen is { bInnerCity: false } row)
            Shown?.ShowArrival(row.Way.Seconds);
    }

    /// <summary>
    /// Asks the server, before an attack on a field, whether the player or the alliance can hold another one.
    /// </summary>
    void AskForLimits()
    {
        if (Plan is not MapMarch { MarchT: MarchType.PURPOSE_TYPE_FIGHT } plan)
            return;
        if (WorldMapManager.Instance?.GetTileByDataCoord(plan.TargetX, plan.TargetY) is not { resId: > 0 } field)
            return;
        // Fetching a treasure doesn't conquer the field.
        if (WorldMapManager.Instance.WorldTile.GetTileInfo(plan.TargetX, plan.TargetY)?.bTreasureBox() == true)
            return;
        if (field.resId == GreatPlaces.Gold)
            Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_GUILD_LITMI_INFO);
        // Fields for alliances don't count towards the player's limit.
        else if (
            Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(field.resId, field.resLevel)?.IsForAlliances
            != true
        )
            Helper.Net.Send(
                MapOrders.CS_SUB_MSG_RESGRID_REACH_LIMIT,
                new MapPoint { X = plan.TargetX, Y = plan.TargetY }
            );
    }

    /// <summary>Warns the player if they can't hold another field, or if the field isn't worth it.</summary>
    void OnLandLimit(LandLimit limit)
    {
        if (Plan is not { } plan)
            return;
        var field = WorldMapManager.Instance?.GetTileByDataCoord(plan.TargetX, plan.TargetY);
        var lowestLevel = ownedLand
            .Data.Where(ownedField => ownedField.mResType == field?.resId)
            .Select(static ownedField => (int)ownedField.mLevel)
            .DefaultIfEmpty()
            .Min();
        Shown?.OnShowWarn(limit, isNoBetter: lowestLevel >= field?.resLevel);
    }

    // ---------- order

    /// <summary>Checks whether the army can go, and then continues with the order.</summary>
    void CheckOrder(bool refill)
    {
        if (chosen is not { } row)
        {
            const int noOrder = 101;
            API.CommonUI.ShowSystemText(API.Text.GetSysString("mChooseLogic_error", noOrder));
            return;
        }
        mAutoRecruit = refill;
        isCheckingCapacity = row.MarchT == MarchType.PURPOSE_TYPE_TRANSFER;
        if (isCheckingCapacity)
            Helper.Net.Send(MapOrders.CS_SUB_MSG_QUERY_ARMY_COUNT, row.TargetPos.ToMapPoint());
        else if (row.MarchT == MarchType.PURPOSE_TYPE_TRAIN && Rounds < 1)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(MarchRefusals.TooTiredToTrain));
        else
            Confirm();
    }

    /// <summary>Continues with the order if the target has room for the army.</summary>
    /// <param name="armies">The number of armies for which the target still has room.</param>
    void OnCapacity(int armies)
    {
        if (!isCheckingCapacity)
            return;
        isCheckingCapacity = false;
        if (armies > 0)
            Confirm();
        else
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(MarchRefusals.NoFreeSlot));
    }

    /// <summary>The number of rounds that the army can train.</summary>
    int Rounds => ChooseArmySurePanel.GetRounds(chosen?.Heroes ?? []);

    /// <summary>
    /// Sends the army. If there are warnings, the player first has to confirm them all in one question.
    /// </summary>
    void Confirm()
    {
        if (chosen is not { } row)
            return;
        var warnings = new List<string>();
        if (Shown?.WarningToConfirm is { Length: > 0 } warning)
            warnings.Add(warning);
        if (row.Way.IsLong && row.MarchT != MarchType.PURPOSE_TYPE_AUTO_DEFEND)
            // "The journey takes {0}. Set out?"
            warnings.Add(API.Text.GetUIString("UIChooseArmy41", Wording.PreciseDuration(row.Way.Seconds)));
        if (warnings.Count > 0)
            SingleRequest.Ask(
                "UIChooseArmy6", // "March"
                string.Join("\n", warnings),
                () => (HasStartedOrder, Shown is null),
                Send
            );
        else
            Send();
    }

    void Send()
    {
        if (Shown is not { } panel || chosen is not { } row)
            return;
        foreach (var button in panel.MarchButtons)
            SingleRequest.Send(button, () => (HasStartedOrder, refillAnswers), static () => { });
        if (trade is null)
            row.Plan.Send(new(row, Refill: mAutoRecruit == true) { Rounds = Rounds });
        // The fleet sails when the trade house has accepted the order.
        else
            API.DataService.Running<VivuzovedTradeDataService>()
                ?.SendReceiveTaskData(trade.srcTradeID, trade.targetTradeID, trade.taskUID, row.army);
    }

    /// <summary>
    /// Handles the answer to an order that refills and sends the army. If too few soldiers could join, the army stays at
    /// home. The window then stays open, so that the player can send the army as it is.
    /// </summary>
    void OnRefilled(bool hasSetOut)
    {
        refillAnswers++;
        if (hasSetOut)
            ReturnToMap();
        else
            ExplainShortage();
    }

    /// <summary>
    /// Opens the window for an army that was sent without it, but couldn't be filled. There the player can send it as it
    /// is.
    /// </summary>
    public static void OpenForUnfilled(ArmyItem row)
    {
        API.UIService.Open<ChooseArmySurePanelService>(new Arguments(row));
        ExplainShortage();
    }

    static void ExplainShortage() => API.CommonUI.ShowSystemText(API.Text.GetSysString("March_NotFull"));

    void Recruit()
    {
        if (Army is { } army)
            API.UIService.Open<RecruitPanelService>(new RecruitPanelService.Arguments(army.strCityUID, army.strUID));
    }

    /// <summary>
    /// Closes the window after the army has set out, and also the list of armies, unless the player has chosen to keep
    /// it open.
    /// </summary>
    void ReturnToMap()
    {
        if (Plan is { } plan)
            API.Sound.PlayUIAudio(plan.Kind.Sound);
        API.UIService.Close(this);
        // Inside the city no other army can go to the same target now, so close the list in any case.
        if (
            (!API.Setting.NotCloseChoArmyPanel || chosen?.bInnerCity == true)
            && API.UIService.StateRunning<ChooseArmyPanelService>()
        )
            API.UIService.Close<ChooseArmyPanelService>();
        API.UIService.OpenGround<MainPanelService>();
    }
}
