namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the last confirmation before a march. The windows close when the army marches. After a refusal the
/// player can choose again.
/// </summary>
public sealed class ChooseArmySurePanelService : WindowService<ChooseArmySurePanel>
{
    const int LongMarchSeconds = 3600;
    const int NoOrder = 101;
    const int Places = 6;
    const int Limit = 12;
    const int SubAt = 2;
    const int ValueAt = 3;
    const int OfAlliance = 3;

    readonly PlayerGridRecord land = new();

    ArmyItem? mArmyInfo;
    ChooseArmyLogicBase? logic;

    /// <summary>The trade order that the army is to carry out; null for other marches.</summary>
    TradeInfo? trade;

    /// <summary>
    /// The player's last order: 1 to refill the army first, 0 to send it as it is, -1 before any order.
    /// </summary>
    int mAutoRecruit = -1;
    int answers;

    /// <summary>
    /// Whether the player is waiting to hear if there is room for the army. After a double-click only the first answer
    /// counts.
    /// </summary>
    bool isCheckingRoom;

    ArmyInfo? Army => API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(mArmyInfo?.army.strUID);

    /// <summary>
    /// Whether the army has begun to carry out the order. An army on watch does so without marching. A trading fleet
    /// isn't idle before the order either, because it is in a harbour.
    /// </summary>
    bool HasStartedOrder =>
        trade is not null
            ? Army?.GetMoveStatus() == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_SRC_TO_DST
            : Army is { } army
                && (
                    army.GetMoveStatus() != ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL
                    || logic?.MarchT == MarchType.PURPOSE_TYPE_AUTO_DEFEND
                        && API.DataService.Running<ArmyInfoService>()?.GetArmyAutoState(army.strUID)
                            == AutoArmyState.AS_DEFEND
                );

    /// <param name="varStore">The army's <see cref="ArmyItem"/>, the <see cref="ChooseArmyLogicBase"/>, and optionally
    /// a trade order.</param>
    protected override void OnStart(VarStore? varStore)
    {
        (mArmyInfo, logic) = (varStore?.GetObject(0) as ArmyItem, varStore?.GetObject(1) as ChooseArmyLogicBase);
        trade = varStore?.GetCount() > 2 ? varStore.GetObject(2) as TradeInfo : null;
        Keep(land, static () => { });
        if (logic is ChooseArmyLogicWorldMap goal)
            FollowRoute(goal.TargetX, goal.TargetY, Refresh);
        if (HasGuards)
            RequestOften(() =>
            {
                if (logic is { } order)
                    Helper.Net.Send(MapOrders.CS_SUB_MSG_QUERY_GRID, order.TargetX, order.TargetY);
            });
        Listen(EventDefine.ArmyInfoDataView_Change, e =>
        {
            if (API.DataService.Running<ArmyInfoService>()?.IsGone(e, mArmyInfo?.army.strUID) == true)
                Dismiss();
            else
                Refresh();
        });
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.AutoArmyRecord_Change, _ => Refresh());
        if (trade is not null)
            Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Receive(ArmyAnswers.SC_SUB_MSG_ARMY_RECRUIT_MARCH, OnRefilled);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_MAP, OnMap);
        Receive(AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_LIMIT_INFO, args =>
        {
            if (args.GetInt(ValueAt) == 1)
                Shown?.OnShowWarn(OfAlliance, isNoBetter: false);
        });
        Helper.Timer.CreateRepeatTimer(nameof(ChooseArmySurePanelService), 1, _ => ShowArrival());
        AtEnd(static () => Helper.Timer.DestroyTimer(nameof(ChooseArmySurePanelService)));
        Request(AskForLimits);
    }

    protected override void OnPanel(ChooseArmySurePanel panel)
    {
        panel.On(ChooseArmySurePanel.ONSURECHOOSEARMY, data => Ask(data.GetInt(0)));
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
        if (mAutoRecruit >= 0 && HasStartedOrder)
            OnSureChooseArmy();
        else if (
            Shown is { } panel
            && mArmyInfo is { } row
            && logic is { } order
            && Army is { } army
            && API.DataService.Running<GeneralInfoService>() is { } owned
        )
        {
            // The player may have added slower heroes: calculate the travel time again.
            if (row.army.Speed != army.Speed && order is ChooseArmyLogicWorldMap march)
                mArmyInfo = row = march.Reach(army, row);
            var heroes = owned.GetGeneralByArmyUID(
                army.strUID,
                row.TargetPos.x,
                row.TargetPos.y,
                out var weight,
                out var siege,
                realArmy: true
            );
            panel.ShowArmy(row with { army = army }, order, heroes, weight, siege);
            if (trade is not null && API.DataService.Running<CapitalService>() is { } purse)
                panel.ShowPriceOfGoods(purse.Copprer, (long)trade.purchasePrice * API.Role.TradeCap);
            ShowArrival();
        }
    }

    /// <summary>Whether the army attacks a place with NPC guards.</summary>
    bool HasGuards => logic is ChooseArmyLogicWorldMap { MarchT: MarchType.PURPOSE_TYPE_FIGHT, Back.Troops: > 0 };

    /// <summary>
    /// Updates the number of guards, because another army may have beaten some of them in the meantime.
    /// </summary>
    public void UpdateTileDetail(TileDetailInfo detail)
    {
        if (
            !HasGuards
            || logic is not { } order
            || (detail.ServerX, detail.ServerY) != (order.TargetX, order.TargetY)
            || detail.nDefendersCount == 0
        )
            return;
        var left = order.Back.Troops / detail.nDefendersCount * detail.nGuardLeaveCount;
        if (left == order.Troops && detail.nDefendersTime == order.Back.Time)
            return;
        (order.Troops, order.Back) = (left, order.Back with { Time = detail.nDefendersTime });
        Refresh();
    }

    void ShowArrival()
    {
        if (mArmyInfo is { bInnerCity: false } row)
            Shown?.ShowArrival(row.Timer);
    }

    /// <summary>Returns the name of the building or resource field at a place.</summary>
    public static string NameOf(IntVector2 place)
    {
        if (TradePlaces.At(place) is { } house)
            return TradePlaces.House(house);
        var map = WorldMapManager.Instance;
        if (map.WorldBuild.GetBuildInfo(place.x, place.y) is { } building)
            return RedeployPanel.TitleOf(building);
        return map.GetTileByDataCoord(place.x, place.y) is { } tile
            ? RedeployPanel.TitleOf(tile)
            : API.Text.GetUIString("Redeploy_Tip_ResourceDesc4");
    }

    /// <summary>
    /// Asks the server, before an attack on a field, whether the player or the alliance can hold another one.
    /// </summary>
    void AskForLimits()
    {
        if (logic is not ChooseArmyLogicWorldMap { MarchT: MarchType.PURPOSE_TYPE_FIGHT } order || mArmyInfo is null)
            return;
        if (WorldMapManager.Instance?.GetTileByDataCoord(order.TargetX, order.TargetY) is not { resId: > 0 } field)
            return;
        // Fetching a treasure doesn't conquer the field.
        if (WorldMapManager.Instance.WorldTile.GetTileInfo(order.TargetX, order.TargetY)?.bTreasureBox() == true)
            return;
        if (field.resId == GreatPlaces.Gold)
            Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_GUILD_LITMI_INFO);
        // Fields for alliances don't count towards the player's limit.
        else if (
            Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(field.resId, field.resLevel)?.IsForAlliances
            != true
        )
            Helper.Net.Send(MapOrders.CS_SUB_MSG_RESGRID_REACH_LIMIT, order.TargetX, order.TargetY);
    }

    void OnMap(VarStore args)
    {
        if (logic is not { } order)
            return;
        var what = args.GetInt(SubAt);
        var value = args.GetInt(ValueAt);
        if (what == Limit)
        {
            var field = WorldMapManager.Instance?.GetTileByDataCoord(order.TargetX, order.TargetY);
            var same = land
                .Data.Where(held => held.mResType == field?.resId)
                .Select(static held => (int)held.mLevel)
                .DefaultIfEmpty()
                .Min();
            Shown?.OnShowWarn(value, same >= field?.resLevel);
        }
        else if (what == Places && isCheckingRoom)
        {
            isCheckingRoom = false;
            if (value > 0)
                Confirm();
            else
                API.CommonUI.ShowSystemText(API.Text.GetSysString("UIChooseArmy24"));
        }
    }

    // ---------- order

    void Ask(int autoRecruit)
    {
        if (logic is not { } order || mArmyInfo is not { } row)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("mChooseLogic_error", NoOrder));
            return;
        }
        mAutoRecruit = autoRecruit;
        isCheckingRoom = order.MarchT == MarchType.PURPOSE_TYPE_TRANSFER;
        if (isCheckingRoom)
            Helper.Net.Send(MapOrders.CS_SUB_MSG_QUERY_ARMY_COUNT, row.TargetPos.x, row.TargetPos.y);
        else if (order.MarchT == MarchType.PURPOSE_TYPE_TRAIN && Rounds < 1)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("culti_msg_info_33"));
        else
            Confirm();
    }

    int Rounds =>
        ChooseArmySurePanel.RoundsOf(
            API.DataService.Running<GeneralInfoService>()?.GetGeneralByArmyUID(mArmyInfo?.army.strUID) ?? []
        );

    /// <summary>
    /// Sends the army. If there are warnings, the player first has to confirm them all in one question.
    /// </summary>
    void Confirm()
    {
        if (mArmyInfo is not { } row)
            return;
        var isLong = row.Timer > LongMarchSeconds && row.MarchT != MarchType.PURPOSE_TYPE_AUTO_DEFEND;
        string[] doubts =
        [
            Shown?.WarningToConfirm ?? "",
            isLong ? API.Text.GetUIString("UIChooseArmy41", Wording.Work(row.Timer)) : "",
        ];
        if (string.Join("\n", doubts.Where(static doubt => doubt.Length > 0)) is { Length: > 0 } question)
            Spending.Ask(question, () => (HasStartedOrder, Shown is null), Send);
        else
            Send();
    }

    void Send()
    {
        if (Shown is not { } panel || mArmyInfo is not { } row || logic is not { } order)
            return;
        var values =
            order.MarchT == MarchType.PURPOSE_TYPE_TRAIN
                ? VarStores.Of(row, (int)order.MarchT, mAutoRecruit, 1, Rounds)
                : VarStores.Of(row, (int)order.MarchT, mAutoRecruit);
        foreach (var button in panel.MarchButtons)
            Spending.Send(button, () => (HasStartedOrder, answers), static () => { });
        if (trade is null)
            order.OnSendChooseArmy(values);
        // The fleet sails when the trade house has accepted the order.
        else
            API.DataService.Running<VivuzovedTradeDataService>()
                ?.SendReceiveTaskData(trade.srcTradeID, trade.targetTradeID, trade.taskUID, row.army);
    }

    /// <summary>
    /// Handles the answer to refilling the army. If that failed, the army stays and the player can recruit soldiers for
    /// it.
    /// </summary>
    void OnRefilled(VarStore args)
    {
        answers++;
        if (args.GetInt(ValueAt) == 1)
            OnSureChooseArmy();
        else if (Army is { } army)
            RecruitFirst(army);
    }

    public static void RecruitFirst(ArmyInfo army)
    {
        API.UIService.Open<RecruitPanelService>(VarStores.Of(army.strCityUID, army.strUID));
        API.CommonUI.ShowSystemText(API.Text.GetSysString("March_NotFull"));
    }

    void Recruit()
    {
        if (Army is { } army)
            API.UIService.Open<RecruitPanelService>(VarStores.Of(army.strCityUID, army.strUID));
    }

    /// <summary>Closes the windows after the army has set out.</summary>
    void OnSureChooseArmy()
    {
        if (logic is { } order)
            API.Sound.PlayUIAudio(order.Kind.Sound);
        API.UIService.Close(this);
        // Inside the city no other army can go to the same target now, so close the list in any case.
        if (
            (!API.Setting.NotCloseChoArmyPanel || mArmyInfo?.bInnerCity == true)
            && API.UIService.StateRunning<ChooseArmyPanelService>()
        )
            API.UIService.Close<ChooseArmyPanelService>();
        API.UIService.OpenGround<MainPanelService>(VarStores.Of(true));
    }
}
