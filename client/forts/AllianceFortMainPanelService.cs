namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window about one of the alliance's buildings on the map. Its argument is the building's position.
/// </summary>
public sealed class AllianceFortMainPanelService : AllianceWindowService<AllianceFortMain>
{
    int mnDataX;
    int mnDataY;

    MapPoint Place => new() { X = mnDataX, Y = mnDataY };

    protected override void OnStart(VarStore? varStore)
    {
        (mnDataX, mnDataY) = varStore?.Get<IntVector2>() ?? default;
        Receive<FortArmyList>(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_ARMIES, OnArmies);
        Receive<StoredGoodsList>(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES, stores => Shown?.ShowResList(GetStock(stores)));
        Receive(SC_SUB_MSG_UNION.SC_SUB_MSG_REMOVE_TRANSFER, UpdateArmyList);
        Receive<FortLevel>(FortAnswers.SC_SUB_MSG_FORT_LEVEL_INFO, OnFortHandler);
        FollowBuilding(mnDataX, mnDataY, Query);
        // Other members' armies change and bring goods all the time.
        RequestOften(Query);
    }

    /// <summary>Asks the server for the fort's armies and level.</summary>
    public void Query()
    {
        UpdateArmyList();
        Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, Place);
    }

    /// <summary>Asks for the armies again, for example after one of them has changed.</summary>
    public void UpdateArmyList() => Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_ARMIES, Place);

    protected override void OnPanel(AllianceFortMain panel)
    {
        panel.On(AllianceFortMain.OPEN_LOG, () =>
            API.UIService.Open<AllianceBuildLogPanelService>(new IntVector2(mnDataX, mnDataY))
        );
        panel.On(AllianceFortMain.CLICK_UPGRADE, () =>
            API.UIService.Open<AllianceBuildUPanelSvr>(
                new AllianceBuildUPanelSvr.Arguments(new(mnDataX, mnDataY), panel.Kind)
            )
        );
        panel.On(AllianceFortMain.WORK_ENDS, Query);
        panel.On(AllianceFortMain.CLICK_CANCELUPGRADE, () =>
            Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP, Place)
        );
    }

    void OnFortHandler(FortLevel fort)
    {
        Shown?.ShowLevelInfo(fort.WorkEnd, fort.Level, fort.Kind);
        // Work on the fort is paid from its stores.
        Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, Place);
    }

    void OnArmies(FortArmyList list) =>
        Shown?.ShowArmyList(
            API.ChatDataTool.ProcessBuildName(list.FortName),
            list.Places,
            list.Armies.ConvertAll(RepatriateArmyData.Create),
            list.Guards,
            list.Founder
        );

    /// <summary>Returns the amount and the capacity of each kind of goods in a store.</summary>
    public static Dictionary<int, (long Amount, long Capacity)> GetStock(StoredGoodsList stores)
    {
        var stock = new Dictionary<int, (long, long)>();
        foreach (var goods in stores.Goods)
            stock.TryAdd(goods.Kind, (goods.Amount, goods.Capacity));
        return stock;
    }
}
