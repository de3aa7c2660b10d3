namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window about one of the alliance's forts. Its arguments are x, y, an unused number and the fort's <see
/// cref="WorldBuildInfo"/>.
/// </summary>
public sealed class AllianceFortMainPanelService : AllianceWindowService<AllianceFortMain>
{
    const int SubAt = 2;
    const int First = 3;

    int mnDataX;
    int mnDataY;

    protected override void OnStart(VarStore? varStore)
    {
        mnDataX = varStore?.GetInt(0) ?? 0;
        mnDataY = varStore?.GetInt(1) ?? 0;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_UNION, OnUnionHandler);
        Receive(FortAnswers.SC_SUB_MSG_FORT_LEVEL_INFO, OnFortHandler);
        FollowBuilding(mnDataX, mnDataY, Query);
        // Other members' armies change and bring goods all the time.
        RequestOften(Query);
    }

    public void Query()
    {
        UpdateArmyList();
        Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, mnDataX, mnDataY);
    }

    /// <summary>Asks for the armies again, for example after one of them has changed.</summary>
    public void UpdateArmyList() => Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_ARMIES, mnDataX, mnDataY);

    protected override void OnPanel(AllianceFortMain panel)
    {
        panel.On(AllianceFortMain.OPEN_LOG, () =>
            API.UIService.Open<AllianceBuildLogPanelService>(VarStores.Of(mnDataX, mnDataY))
        );
        panel.On(AllianceFortMain.CLICK_UPGRADE, () =>
            API.UIService.Open<AllianceBuildUPanelSvr>(
                VarStores.Of((int)AllianceBuildUPanelSvr.UIType.UpgradeBuild, mnDataX, mnDataY, panel.Kind)
            )
        );
        panel.On(AllianceFortMain.WORK_ENDS, Query);
        panel.On(AllianceFortMain.CLICK_CANCELUPGRADE, () =>
            Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP, mnDataX, mnDataY)
        );
    }

    void OnFortHandler(VarStore args)
    {
        Shown?.ShowLevelInfo(args.GetInt64(First), args.GetInt(First + 1), args.GetInt(First + 2));
        // Starting or cancelling work changes the stores, because it costs or returns goods.
        Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, mnDataX, mnDataY);
    }

    void OnUnionHandler(VarStore args)
    {
        switch ((SC_SUB_MSG_UNION)args.GetInt(SubAt))
        {
            case SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_ARMIES:
                args.Position = First;
                var name = args.GetWideStr();
                var places = args.GetInt();
                var count = args.GetInt();
                var founder = args.GetWideStr();
                count = Math.Clamp(count, 0, (args.GetCount() - args.Position) / RepatriateArmyData.Values);
                List<RepatriateArmyData> armies =
                [
                    .. Enumerable.Range(0, count).Select(_ => RepatriateArmyData.Read(args)),
                ];
                var guards = args.Position < args.GetCount() ? args.GetInt() : 0;
                Shown?.ShowArmyList(API.ChatDataTool.ProcessBuildName(name), places, armies, guards, founder);
                break;
            case SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES:
                Shown?.ShowResList(ReadStock(args));
                break;
            case SC_SUB_MSG_UNION.SC_SUB_MSG_REMOVE_TRANSFER:
                UpdateArmyList();
                break;
        }
    }

    /// <summary>Reads how much a fort holds of each kind, and how much it can hold.</summary>
    public static Dictionary<int, (long Held, long Most)> ReadStock(VarStore args)
    {
        const int values = 3;
        var stock = new Dictionary<int, (long, long)>();
        for (var at = First + 1; at + values <= args.GetCount(); at += values)
            stock.TryAdd(args.GetInt(at), (args.GetInt64(at + 1), args.GetInt64(at + 2)));
        return stock;
    }
}
