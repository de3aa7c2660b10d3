namespace Ordovan.GameLogic.Service;

/// <summary>The window with a trade house's offers. Its argument is the id of the house.</summary>
public sealed class BoursePanelService : WindowService<BoursePanel>
{
    int mTradeID;

    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        mTradeID = varStore?.Get<int>() ?? 0;
        FollowAll(
            ShowOffers,
            RolePropertyManager.TRADES_TODAY,
            RolePropertyManager.MAX_TRADES_A_DAY,
            RolePropertyManager.MAX_FLEETS,
            RolePropertyManager.TRADESHIPYARDLEVELUPCAP,
            RolePropertyManager.TRADEBOATCAP
        );
        Keep(new TradeHouseTaskRecord(), ShowOffers);
        Request(() => Trade?.QueryTradeInfo(mTradeID));
    }

    protected override void OnPanel(BoursePanel panel) =>
        panel.On<TradeInfo>(BoursePanel.OnClickTaskEvent, OnOfferClicked);

    protected override void OnShown(BoursePanel panel) => ShowOffers();

    /// <summary>Shows the last known offers until the server sends new ones.</summary>
    void ShowOffers() => Shown?.UpdateUI(mTradeID, Trade?.tradeInfoDic.GetValueOrDefault(mTradeID));

    public void ReceiveTradeInfo(TradeInfoArrData offers)
    {
        if (offers.srcTradeID == mTradeID)
            ShowOffers();
    }

    // ---------- accepting an offer

    /// <summary>
    /// Lets the player accept an offer, or opens the window for unloading the fleet that has returned from it.
    /// </summary>
    static void OnOfferClicked(TradeInfo offer)
    {
        if (Trade is not { } service)
            return;
        var trade = service.tradeHouseTaskRecord.GetDataBySTTradeUID(offer.targetTradeID, offer.srcTradeID);
        if (trade is null)
            AcceptOffer(offer);
        else if (trade.IsBack)
            API.UIService.Open<EquipLotteryPanelService>(VarStores.Of(offer.srcTradeID));
    }

    /// <summary>Returns why no fleet can accept an offer now, as a text key, or null if one can.</summary>
    public static string? GetObstacle(TradeInfo offer)
    {
        var role = API.Role;
        var obstacle = SeaTrade.ReasonNotToAccept(
            offer.othersCantReceive,
            freeFleets: Trade?.FreeFleets ?? 0,
            role.TradesLeft,
            hasRoom: role.TradeCap >= offer.capacity,
            timesLeft: offer.remainCount
        );
        // Players who have both cards can't raise the limit any more. Their message has its own key, but the same text.
        return obstacle == SeaTrade.NoTradesLeft && role is { HasMonthCard: true, HasQuarterCard: true }
            ? "tips_trade_house_error_11" // "No more trades today."
            : obstacle;
    }

    /// <summary>Asks the player to confirm that the fleet at this house sails for the goods.</summary>
    static void AcceptOffer(TradeInfo offer)
    {
        if (GetObstacle(offer) is { } obstacle)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString(obstacle));
            return;
        }
        if (
            TradePlaces.Find(offer.srcTradeID) is not { } source
            || TradePlaces.Find(offer.targetTradeID) is not { } goal
        )
            return;
        if (!WorldMapManager.Instance.IsExplored(goal.PosX, goal.PosZ))
        {
            WorldMapManager.Instance.ShowFogMessage(goal.PosX, goal.PosZ);
            return;
        }
        if (TradePlaces.FindFleetAt(source.PosX, source.PosZ) is not { } army)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString(SeaTrade.NobodyThere));
            return;
        }
        API.UIService.Open<ChooseArmySurePanelService>(
            new ChooseArmySurePanelService.Arguments(VivuzovedTradeDataService.PlanVoyage(army, goal), offer)
        );
    }
}
