namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's trade fleets, the houses' orders and the exchanges. The service also sends the requests of the trade
/// windows. The records change only when the server changes them.
/// </summary>
public sealed class VivuzovedTradeDataService : BaseService
{
    const int SubCommand = 2;
    const int First = 3;
    const int Accepted = 1;
    const int OfferValues = 8;
    const int HouseValues = 3;
    const int ExchangeValues = 4;
    const int TotalValues = 4;
    const int Talk = 4;

    public TradeHouseExchangeRecord mTradeHouseExchangeRecord { get; } = new();
    public TradeHousePlayerExchangedRecord mTradeHousePlayerExchangedRecord { get; } = new();
    public TradeHouseNewTaskUIDRec mTradeHouseNewTaskUIDRec { get; } = new();
    public TradeHouseTaskRecord tradeHouseTaskRecord { get; } = new();

    /// <summary>The last known orders by house.</summary>
    public Dictionary<int, TradeInfoArrData> tradeInfoDic { get; } = [];
    public InnerTradeData? mInnerTradeData { get; private set; }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Keep(mTradeHouseExchangeRecord);
        Keep(mTradeHousePlayerExchangedRecord);
        Keep(mTradeHouseNewTaskUIDRec);
        Keep(tradeHouseTaskRecord);
        Listen(EventDefine.Scene_Switch, OnSwitchScene);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_TRADE_HOUSE, OnTradeMsgHandler);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        tradeInfoDic.Clear();
        mInnerTradeData = null;
        return true;
    }

    /// <summary>
    /// Drops the list of harbours outside the city, because it would be outdated when it is next needed.
    /// </summary>
    void OnSwitchScene(ObjectEvent e)
    {
        switch ((SceneType)(e.data?.GetInt(0) ?? 0))
        {
            case SceneType.LoginScene or SceneType.MainScene or SceneType.CreatScene:
                mInnerTradeData = null;
                break;
            case SceneType.MainCityScene when API.Role.TradeShipyardLevelUpCap > SeaTrade.LeastLoad:
                QueryInnerTrade();
                break;
        }
    }

    // ---------- requests

    public void QueryTradeInfo(int srcTrade) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, srcTrade);

    /// <summary>Takes an order, if the fleet can reach the house where the goods are bought.</summary>
    public void SendReceiveTaskData(int srcTradeID, int targetTradeID, string taskUID, ArmyInfo armyInfo)
    {
        const int anySpeed = 100;
        if (House(srcTradeID) is null || House(targetTradeID) is not { } goal)
            return;
        if (Way(armyInfo, goal, anySpeed).Reach < FighterHelper.Reachable)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("ChooseArmyPanel_PathBlock"));
        else
            Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, srcTradeID, taskUID, armyInfo.strUID);
    }

    public void SendSubmitReward(int srcTradeID, string taskUID, string armyUID) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, srcTradeID, taskUID, armyUID);

    public void SendRepay(int targetTradeID, string taskUID, string armyUID) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, targetTradeID, taskUID, armyUID);

    public void SendGiveupRepay(int targetTradeID, string taskUID, string armyUID) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, targetTradeID, taskUID, armyUID);

    public void SendObtainReward(int srcTradeID, string taskUID, int slot) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD, srcTradeID, taskUID, slot);

    public void SendDelTask(int srcTradeID, string taskUID) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD, srcTradeID, taskUID);

    public void QueryInnerTrade() => Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY);

    public void QueryTradeExchange(int tradeID) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, tradeID);

    public void SendDoTradeExchange(int tradeID, int row) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, tradeID, row);

    // ---------- answers

    static DTradeHouseBaseDataInfo? House(int id) => Tables.Get<DTradeHouseBaseDataSer>()?.GetByTradeID(id);

    void OnTradeMsgHandler(VarStore args)
    {
        switch ((SeaborneTradeS2C)args.GetInt(SubCommand))
        {
            case SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO:
                OnOffers(args);
                break;
            case SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_ACCECT_TASK when args.GetInt(First + 2) == Accepted:
                OnAccepted(args.GetString(First), args.GetString(First + 1));
                break;
            case SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_DEL_TASK
                when args.GetInt(First + 2) == Accepted && API.UIService.StateRunning<BourseRepayPanelService>():
                API.UIService.Close<BourseRepayPanelService>();
                break;
            case SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY_RET:
                OnOverview(args);
                break;
            case SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO
            or SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID:
                OnExchanges(args);
                break;
        }
    }

    void OnOffers(VarStore args)
    {
        var count = LimitCount(args, args.GetInt(First + 4), First + 5, OfferValues);
        var offers = new TradeInfoArrData
        {
            dailyTradeCount = args.GetInt(First),
            maxTradeCount = args.GetInt(First + 1),
            srcTradeID = args.GetInt(First + 2),
            srcPurchasePrice = args.GetInt(First + 3),
            dstTradeInfoCount = count,
        };
        var at = First + 5;
        for (var i = 0; i < count; i++, at += OfferValues)
            offers.tradeInfoList.Add(
                new()
                {
                    taskUID = args.GetString(at),
                    srcTradeID = offers.srcTradeID,
                    targetTradeID = args.GetInt(at + 1),
                    buyPrice = args.GetInt(at + 2),
                    purchasePrice = args.GetInt(at + 3),
                    capacity = args.GetInt(at + 4),
                    remainCount = args.GetInt(at + 5),
                    completedCount = args.GetInt(at + 6),
                    colorType = (TradeInfo.ColorType)args.GetInt(at + 7),
                }
            );
        // Always list the order that a fleet is carrying out, even if the server has left it out.
        if (
            tradeHouseTaskRecord.GetDataBySourceTradeUID(offers.srcTradeID) is { } task
            && !offers.tradeInfoList.Exists(offer => offer.targetTradeID == task.TargetTradeID)
        )
            offers.tradeInfoList.Add(
                new()
                {
                    taskUID = task.TaskUID,
                    srcTradeID = offers.srcTradeID,
                    targetTradeID = task.TargetTradeID,
                    buyPrice = task.TaskSrcBuyPrice,
                    purchasePrice = task.TargetSalePrice,
                    capacity = task.TaskShopCap,
                    completedCount = 5,
                }
            );
        if (args.GetInt(at) == 1)
        {
            offers.armyUID = args.GetString(at + 1);
            offers.taskBeginTime = args.GetInt64(at + 2);
            offers.taskState = (TaskState)args.GetInt(at + 3);
        }
        tradeInfoDic[offers.srcTradeID] = offers;
        API.UIService.Get<BoursePanelService>()?.ReceiveTradeInfo(offers);
        API.UIService.Get<EquipLotteryPanelService>()?.ReceiveTradeInfo(offers);
    }

    /// <summary>Limits a count from the server to the values that the message really contains.</summary>
    static int LimitCount(VarStore args, int count, int from, int values) =>
        Math.Clamp(count, 0, Math.Max(0, args.GetCount() - from) / values);

    /// <summary>Sends the fleet off after the server has accepted the order.</summary>
    void OnAccepted(string taskUID, string armyUID)
    {
        if (tradeHouseTaskRecord.GetDataByTaskUID(taskUID) is not { } task || House(task.TargetTradeID) is not { } goal)
            return;
        if (API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(armyUID) is not { } army)
            return;
        var voyage = PlanVoyage(army, goal);
        if (voyage.CanReach != FighterHelper.Reachable)
            return;
        voyage.logic.OnSendChooseArmy(new(voyage, Refill: true));
        if (API.UIService.StateRunning<BoursePanelService>())
            API.UIService.Close<BoursePanelService>();
        if (API.UIService.StateRunning<ChooseArmySurePanelService>())
            API.UIService.Close<ChooseArmySurePanelService>();
        if (API.UIService.StateRunning<CDialogPanelService>())
            API.UIService.Close<CDialogPanelService>();
    }

    /// <summary>Returns the fleet's way from its current place to the house where the goods are bought.</summary>
    public static (int Reach, long Time, List<IntVector2> Way) Way(
        ArmyInfo army,
        DTradeHouseBaseDataInfo goal,
        float speed
    )
    {
        var time = 0L;
        var way = new List<IntVector2>();
        var reach = FighterHelper.Instance.GetReachTime(
            new(army.nCurPosX, army.nCurPosY),
            new(goal.PosX, goal.PosZ),
            MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST,
            speed,
            ref time,
            ref way
        );
        return (reach, time, way);
    }

    /// <summary>Plans the fleet's voyage to the house where the goods are bought.</summary>
    public static ArmyItem PlanVoyage(ArmyInfo army, DTradeHouseBaseDataInfo goal)
    {
        var (reach, time, way) = Way(army, goal, army.Speed);
        var plan = new ChooseArmyLogicWorldMap(MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST, goal.PosX, goal.PosZ);
        return new(army, reach, time, way, new(goal.PosX, goal.PosZ), plan);
    }

    /// <summary>
    /// Reads the list of harbours. The message comes in two forms, and the longer one starts with some totals.
    /// </summary>
    void OnOverview(VarStore args)
    {
        var last = args.GetCount() - 1;
        var isComplete = (last + 1 - First - TotalValues - Talk) % HouseValues == 0;
        if (last + 1 < First + Talk || !isComplete && mInnerTradeData is null)
            return;
        var from = First + (isComplete ? TotalValues : 0);
        var before = mInnerTradeData;
        var data = isComplete
            ? new InnerTradeData(
                args.GetInt(First),
                args.GetInt(First + 1),
                args.GetInt(First + 2),
                args.GetInt(First + 3)
            )
            : new InnerTradeData(before!.completeCount, before.maxCount, before.syncCount, before.tradeCount);
        data.pubPropType = (InnerTradeData.PubPropType)args.GetInt(last - 3);
        data.pubPropSuperRegionID = args.GetInt(last - 2);
        data.pubPropTradeID = args.GetInt(last - 1);
        data.nickName = args.GetWideStr(last);
        for (var i = 0; i < LimitCount(args, data.tradeCount, from, HouseValues); i++)
        {
            var at = from + i * HouseValues;
            var house = House(args.GetInt(from + i * HouseValues));
            data.perDataList.Add(
                new()
                {
                    tradeID = args.GetInt(at),
                    remainCount = args.GetInt(at + 1),
                    maxCount = args.GetInt(at + 2),
                    xmlInfo = house,
                    bHighlight = house is not null && IsHintedAt(data, house),
                }
            );
        }
        mInnerTradeData = data;
        API.UIService.Get<SeaborneTradePanelService>()?.UpdateUI();
    }

    static bool IsHintedAt(InnerTradeData talk, DTradeHouseBaseDataInfo house)
    {
        if (house.TradeID == talk.pubPropTradeID)
            return true;
        if (WorldMapManager.Instance.GetArea(house.PosX, house.PosZ) is { } area && talk.pubPropSuperRegionID > 0)
        {
            var province = WorldMapManager.GetRegionProvinceId(area.index);
            if (
                province == talk.pubPropSuperRegionID
                || province / PlaceNames.ProvincesOfRegion == talk.pubPropSuperRegionID
            )
                return true;
        }
        return talk.nickName.Length > 0 && talk.nickName == WorldMapManager.GetRegionCityName2(house.PosX, house.PosZ);
    }

    static void OnExchanges(VarStore args)
    {
        var house = args.GetInt(First);
        var at = First + 2;
        var list = new List<TradeExchangeItemData>();
        for (var i = LimitCount(args, args.GetInt(First + 1), at, ExchangeValues); i > 0; i--)
            list.Add(new(house, args, ref at));
        API.UIService.Get<TradeExchangePanelService>()?.RefreshExchangeList(house, list);
    }
}
