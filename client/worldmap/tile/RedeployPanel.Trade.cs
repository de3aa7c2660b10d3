namespace Ordovan.GameLogic.UI;

// The commands at a trade house.
public sealed partial class RedeployPanel
{
    DTradeHouseBaseDataInfo? TradeHouse =>
        mBuildInfo is { } build ? TradePlaces.FindAt(new((int)build.ServerX, (int)build.ServerY)) : null;

    /// <summary>Whether the place is a trade house.</summary>
    public bool IsTradeHouse => TradeHouse is not null;

    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    /// <summary>The player's armies at the trade house.</summary>
    List<ArmyInfo> Fleets =>
        mBuildInfo is { } build
            ? API.DataService.Running<ArmyInfoService>()
                ?.GetArmyBySeaborneTradePos((int)build.ServerX, (int)build.ServerY)
                ?? []
            : [];

    /// <summary>Whether a fleet of the player waits at the trade house, so that they can talk to its keeper.</summary>
    bool HasTradeFleet =>
        mBuildInfo is { } build && TradePlaces.FindFleetAt((int)build.ServerX, (int)build.ServerY) is not null;

    static bool LacksMoney(ArmyInfo army) =>
        Trade?.tradeHouseTaskRecord.GetDataByArmyUID(army.strUID)?.TaskState == TaskState.TH_TASK_STATE_NO_MONEY;

    void OnClickTrade_HomeToSrc()
    {
        if (GetTradeObstacle() is { } obstacle)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(obstacle));
        else
            ChooseArmyFor(MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC);
    }

    /// <summary>
    /// Returns why the player can't send a fleet to this trade house now, as a text key, or null if they can.
    /// </summary>
    string? GetTradeObstacle()
    {
        if (TradeHouse is not { } house || Trade is not { } trade)
            return null;
        var obstacle = SeaTrade.ReasonNotToSail(
            API.Role.TradeShipyardLevelUpCap,
            isKnown: trade.mTradeHouseExchangeRecord.GetDataBySourceTradeID(house.TradeID) is not null,
            trade.FreeFleets,
            isTaken: trade.tradeHouseTaskRecord.GetDataBySourceTradeUID(house.TradeID) is not null
                || TradePlaces.HasFleetFor(house)
        );
        return obstacle == SeaTrade.AllAtSea && API.Role is { HasMonthCard: true, HasQuarterCard: true }
            ? "tips_trade_house_error_9" // "All your fleets are at sea."
            : obstacle;
    }
}
