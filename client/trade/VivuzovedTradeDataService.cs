namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's trade fleets, the offers and exchanges of the trade houses, and the orders of the trade windows.
/// </summary>
public sealed class VivuzovedTradeDataService : BaseService
{
    public TradeHouseExchangeRecord mTradeHouseExchangeRecord { get; } = new();
    public TradeHousePlayerExchangedRecord mTradeHousePlayerExchangedRecord { get; } = new();
    public TradeHouseNewTaskUIDRec mTradeHouseNewTaskUIDRec { get; } = new();
    public TradeHouseTaskRecord tradeHouseTaskRecord { get; } = new();

    /// <summary>How many more of the player's fleets can trade at the same time.</summary>
    public int FreeFleets => API.Role.MaxFleets - tradeHouseTaskRecord.GetTradeCount();

    /// <summary>The last known offers by house.</summary>
    public Dictionary<int, TradeInfoArrData> tradeInfoDic { get; } = [];

    /// <summary>The overview of all houses, or null before the server has sent it.</summary>
    public InnerTradeData? mInnerTradeData { get; private set; }

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mTradeHouseExchangeRecord);
        Keep(mTradeHousePlayerExchangedRecord);
        Keep(mTradeHouseNewTaskUIDRec);
        Keep(tradeHouseTaskRecord);
        Listen(EventDefine.Scene_Switch, OnSwitchScene);
        OnTradeMsgHandler();
    }

    /// <summary>Registers what happens on each answer about trade houses.</summary>
    void OnTradeMsgHandler()
    {
        Receive<TradeHouseOffers>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO, OnOffers);
        Receive<FleetConfirmation>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, OnAccepted);
        Receive<OfferConfirmation>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_DEL_TASK, static ended =>
        {
            if (ended.IsDone)
                API.UIService.Close<BourseRepayPanelService>();
        });
        Receive(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY_RET, OnOverview);
        Receive<TradeHouseExchanges>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, OnExchanges);
        Receive<TradeHouseExchanges>(SeaborneTradeS2C.SC_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, OnExchanges);
    }

    protected override void OnStop()
    {
        tradeInfoDic.Clear();
        mInnerTradeData = null;
    }

    /// <summary>
    /// Requests the overview when the player enters the city, so that the shipyard's window can show it at once. With
    /// the smallest shipyard for trade, only the window itself requests it. Drops the overview when the player goes to
    /// the world map or to the login, because it would be outdated when they return.
    /// </summary>
    void OnSwitchScene(ObjectEvent e)
    {
        switch (e.data?.Get<SceneType>() ?? default)
        {
            case SceneType.LoginScene or SceneType.MainScene or SceneType.CreatScene:
                mInnerTradeData = null;
                break;
            case SceneType.MainCityScene when API.Role.TradeShipyardLevelUpCap > SeaTrade.MinCapacity:
                QueryInnerTrade();
                break;
        }
    }

    // ---------- orders

    public void QueryTradeInfo(int srcTrade) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, srcTrade);

    /// <summary>Accepts an offer, if the fleet can reach the house where the goods are bought.</summary>
    public void SendReceiveTaskData(int srcTradeID, int targetTradeID, string taskUID, ArmyInfo armyInfo)
    {
        if (TradePlaces.Find(srcTradeID) is null || TradePlaces.Find(targetTradeID) is not { } goal)
            return;
        if (!PlanVoyage(armyInfo, goal).Way.IsOpen)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(MarchRefusals.NoRoute));
        else
            Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK, srcTradeID, taskUID, armyInfo.strUID);
    }

    /// <summary>Unloads a returned fleet, which sells its goods to the house that made the offer.</summary>
    public void SendSubmitReward(int srcTradeID, string taskUID, string armyUID) =>
        Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, srcTradeID, taskUID, armyUID);

    /// <summary>Pays for the goods of a fleet that had too little money when it arrived.</summary>
    public void SendRepay(int targetTradeID, string taskUID, string armyUID) =>
        Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, targetTradeID, taskUID, armyUID);

    /// <summary>Gives up the trade of a fleet that lacks money, and sends it back without goods.</summary>
    public void SendGiveupRepay(int targetTradeID, string taskUID, string armyUID) =>
        Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, targetTradeID, taskUID, armyUID);

    static void Send(SeaborneTradeC2S order, int house, string offer, string army) =>
        Helper.Net.Send(
            order,
            new FleetOffer
            {
                House = house,
                Offer = offer,
                Army = army,
            }
        );

    /// <summary>Opens one of the boxes of a returned fleet.</summary>
    public void SendObtainReward(int srcTradeID, string taskUID, int slot) =>
        Helper.Net.Send(
            SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD,
            new TradeBox
            {
                House = srcTradeID,
                Offer = taskUID,
                Box = slot,
            }
        );

    /// <summary>Ends the trade of a returned fleet after its free boxes have been opened.</summary>
    public void SendDelTask(int srcTradeID, string taskUID) =>
        Helper.Net.Send(
            SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD,
            new EndTrade { House = srcTradeID, Offer = taskUID }
        );

    /// <summary>Asks the server for the overview of all trade houses.</summary>
    public void QueryInnerTrade() => Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY);

    public void QueryTradeExchange(int tradeID) =>
        Helper.Net.Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, tradeID);

    /// <summary>Makes one of a trade house's exchanges.</summary>
    public void SendDoTradeExchange(int tradeID, int row) =>
        Helper.Net.Send(
            SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID,
            new ExchangeAtHouse { House = tradeID, Row = row }
        );

    // ---------- answers

    void OnOffers(TradeHouseOffers answer)
    {
        var offers = new TradeInfoArrData
        {
            dailyTradeCount = answer.TradesToday,
            maxTradeCount = answer.MaxTradesADay,
            srcTradeID = answer.House,
            srcPurchasePrice = answer.OwnPrice,
            dstTradeInfoCount = answer.Offers.Count,
        };
        offers.tradeInfoList.AddRange(answer.Offers.Select(offer => CreateOffer(answer.House, offer)));
        // Always list the offer that a fleet is carrying out, even if the server no longer makes it today.
        if (
            tradeHouseTaskRecord.GetDataBySourceTradeUID(answer.House) is { } trade
            && !offers.tradeInfoList.Exists(offer => offer.targetTradeID == trade.TargetTradeID)
        )
            offers.tradeInfoList.Add(CreateFormerOffer(trade));
        if (answer.Fleets is [var fleet, ..])
        {
            offers.armyUID = fleet.Army;
            offers.taskBeginTime = fleet.Begin;
            offers.taskState = fleet.State;
        }
        tradeInfoDic[answer.House] = offers;
        API.UIService.Running<BoursePanelService>()?.ReceiveTradeInfo(offers);
        API.UIService.Running<EquipLotteryPanelService>()?.ReceiveTradeInfo(offers);
    }

    static TradeInfo CreateOffer(int house, TradeHouseOffer offer) =>
        new()
        {
            taskUID = offer.Id,
            srcTradeID = house,
            targetTradeID = offer.Seller,
            buyPrice = offer.BuyPrice,
            purchasePrice = offer.SalePrice,
            capacity = offer.NeededCapacity,
            remainCount = offer.TimesLeft,
            TimesADay = offer.TimesADay,
            colorType = (TradeInfo.ColorType)offer.Colour,
        };

    /// <summary>Returns the offer that a fleet has accepted on an earlier day.</summary>
    static TradeInfo CreateFormerOffer(TradeHouseTaskData trade)
    {
        // The daily maximum of such an offer isn't known. The window shows "0/5".
        const int unknownTimesADay = 5;
        return new()
        {
            taskUID = trade.TaskUID,
            srcTradeID = trade.SrcTradeID,
            targetTradeID = trade.TargetTradeID,
            buyPrice = trade.TaskSrcBuyPrice,
            purchasePrice = trade.TargetSalePrice,
            capacity = trade.TaskShopCap,
            TimesADay = unknownTimesADay,
        };
    }

    /// <summary>
    /// Sends the fleet off after the server has confirmed that it can carry out the offer. If this doesn't happen, for
    /// example because the game was closed, the server sends the fleet a few seconds later.
    /// </summary>
    void OnAccepted(FleetConfirmation confirmation)
    {
        if (
            !confirmation.IsDone
            || tradeHouseTaskRecord.GetDataByTaskUID(confirmation.Offer) is not { } trade
            || TradePlaces.Find(trade.TargetTradeID) is not { } goal
            || API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(confirmation.Army) is not { } army
        )
            return;
        var voyage = PlanVoyage(army, goal);
        if (!voyage.Way.IsOpen)
            return;
        voyage.Plan.Send(new(voyage, Refill: true));
        API.UIService.Close<BoursePanelService>();
        API.UIService.Close<ChooseArmySurePanelService>();
        API.UIService.Close<CDialogPanelService>();
    }

    /// <summary>Plans a voyage from the fleet's current position to another trade house.</summary>
    public static ArmyItem PlanVoyage(ArmyInfo army, DTradeHouseBaseDataInfo goal)
    {
        var plan = new MapMarch(MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST, goal.PosX, goal.PosZ);
        var start = new IntVector2(army.nCurPosX, army.nCurPosY);
        var target = new IntVector2(goal.PosX, goal.PosZ);
        return new(army, FighterHelper.FindWay(start, target, plan.MarchT, army.Speed), target, plan);
    }

    /// <summary>
    /// Reads the overview of all houses. Other servers can leave out the numbers before the houses when these haven't
    /// changed. This game's own server always sends them.
    /// </summary>
    void OnOverview(VarStore args)
    {
        const int valuesOfHouse = 3;
        const int valuesOfHint = 4;
        var houseValues = args.GetCount() - args.Position - valuesOfHint;
        var isShort = houseValues % valuesOfHouse == 0;
        if (!isShort)
            UpdateOverview(args.Read<TradeOverview>());
        else if (houseValues >= 0 && mInnerTradeData is { } lastOverview)
            UpdateOverview(
                new()
                {
                    TradesToday = lastOverview.completeCount,
                    MaxTradesADay = lastOverview.maxCount,
                    CurrentTrades = lastOverview.syncCount,
                    Houses =
                    [
                        .. Enumerable.Range(0, houseValues / valuesOfHouse).Select(_ => args.Read<TradeHouseSummary>()),
                    ],
                    Hint = args.Read<TradeHint>(),
                }
            );
    }

    void UpdateOverview(TradeOverview overview)
    {
        mInnerTradeData = new(
            overview.TradesToday,
            overview.MaxTradesADay,
            overview.CurrentTrades,
            overview.Houses.Count
        )
        {
            pubPropType = (InnerTradeData.PubPropType)overview.Hint.Kind,
            pubPropSuperRegionID = overview.Hint.Region,
            pubPropTradeID = overview.Hint.House,
            nickName = overview.Hint.Province,
        };
        foreach (var summary in overview.Houses)
        {
            var house = TradePlaces.Find(summary.House);
            mInnerTradeData.perDataList.Add(
                new()
                {
                    tradeID = summary.House,
                    remainCount = summary.TimesLeft,
                    maxCount = summary.TimesADay,
                    xmlInfo = house,
                    bHighlight = house is not null && IsHintedAt(overview.Hint, house),
                }
            );
        }
        API.UIService.Running<SeaborneTradePanelService>()?.UpdateUI();
    }

    /// <summary>Returns whether the merchants' hint is about a house, its region, or the place where it is.</summary>
    static bool IsHintedAt(TradeHint hint, DTradeHouseBaseDataInfo house)
    {
        if (house.TradeID == hint.House)
            return true;
        if (hint.Region > 0 && WorldMapManager.Instance.GetArea(house.PosX, house.PosZ) is { } area)
        {
            var province = WorldMapManager.ProvinceOf(area.index);
            if (province == hint.Region || Realm.RegionOf(province) == hint.Region)
                return true;
        }
        return hint.Province.Length > 0 && hint.Province == WorldMapManager.ProvinceKeyAt(house.PosX, house.PosZ);
    }

    static void OnExchanges(TradeHouseExchanges answer) =>
        API
            .UIService.Running<TradeExchangePanelService>()
            ?.RefreshExchangeList(
                answer.House,
                answer.Exchanges.ConvertAll(exchange => new TradeExchangeItemData(answer.House, exchange))
            );
}
