namespace Ordovan.GameLogic.UI;

// The commands at a trade house.
public sealed partial class RedeployPanel
{
    DTradeHouseBaseDataInfo? Harbour =>
        mBuildInfo is { } build ? TradePlaces.FindAt(new((int)build.ServerX, (int)build.ServerY)) : null;

    /// <summary>Whether the place is a trade house.</summary>
    public bool IsHarbour => Harbour is not null;

    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();
    static TradeHouseTaskRecord? Orders => Trade?.tradeHouseTaskRecord;

    /// <summary>The player's armies in the harbour.</summary>
    List<ArmyInfo> Fleets =>
        mBuildInfo is { } build
            ? API.DataService.Running<ArmyInfoService>()
                ?.GetArmyBySeaborneTradePos((int)build.ServerX, (int)build.ServerY)
                ?? []
            : [];

    bool HasTradeFleet =>
        mBuildInfo is { } build && TradePlaces.FindFleetAt((int)build.ServerX, (int)build.ServerY) is not null;

    static bool LacksMoney(ArmyInfo army) =>
        Orders?.GetDataByArmyUID(army.strUID)?.TaskState == TaskState.TH_TASK_STATE_NO_MONEY;

    void OnClickTrade_HomeToSrc()
    {
        if (GetTradeObstacle() is { } obstacle)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(obstacle));
        else
            ChooseArmyFor(MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC);
    }

    /// <summary>
    /// Returns the key of the text that says why no fleet can trade at this trade house now, or null if one can.
    /// </summary>
    string? GetTradeObstacle()
    {
        if (Harbour is not { } house || Orders is not { } orders)
            return null;
        var isTaken =
            orders.GetDataBySourceTradeUID(house.TradeID) is not null
            || HasTradeFleet
            || API.DataService.Running<ArmyInfoService>()
                ?.ArmyList.Values.Any(army => army.TradeHouseSrcID == house.TradeID) == true;
        var obstacle = SeaTrade.ReasonNotToSail(
            API.Role.TradeShipyardLevelUpCap,
            isKnown: Trade?.mTradeHouseExchangeRecord.GetDataBySourceTradeID(house.TradeID) is not null,
            orders.GetTradeCount(),
            API.Role.TradeHouseTaskMaxDispatchCount,
            isTaken
        );
        return obstacle == SeaTrade.AllAtSea && API.Role is { HasMonthCard: true, HasQuarterCard: true }
            ? "tips_trade_house_error_9" // "All your fleets are at sea."
            : obstacle;
    }
}
