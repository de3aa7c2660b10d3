namespace Ordovan.GameLogic.Service;

/// <summary>A fort of the alliance from within. Opened with its x and y, a number that nobody needs, and its <see cref="WorldBuildInfo"/>.</summary>
public sealed class AllianceFortMainPanelService : AllianceWindowService<AllianceFortMain>
{
    public enum CS_SUB_MSG { CS_SUB_MSG_BUILD_FORT = 0, CS_SUB_MSG_DISTORY_FORT = 1, CS_SUB_MSG_FORT_LEVEL_UP = 5, CS_SUB_MSG_FORT_LEVEL_INFO = 6,
        CS_SUB_MSG_FORT_CANCEL_LEVELUP = 7 }
    public enum SC_SUB_MSG { SC_SUB_MSG_BUILD_FORT = 0, SC_SUB_MSG_DESTORY_FORT = 4, SC_SUB_MSG_FORT_LEVEL_INFO = 6, SC_SUB_MSG_BUILD_RETREAT = 7 }
    public enum CS_SUB_MSG_UNION { CS_SUB_MSG_QUERY_ARMIES = 4, CS_SUB_MSG_QUERY_RES = 5, CS_SUB_MSG_QUERY_LOG_REC = 7 }
    public enum SC_SUB_MSG_UNION { SC_SUB_MSG_QUERY_ARMIES = 1, SC_SUB_MSG_QUERY_RES = 2, SC_SUB_MSG_QUERY_LOG_REC = 6, SC_SUB_MSG_REMOVE_TRANSFER = 8 }

    const int SubAt = 2, First = 3;

    int mnDataX, mnDataY;

    public static void Ask(CS_SUB_MSG what, int x, int y) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_FORT, VarStores.Of((int)what, x, y));
    public static void Ask(CS_SUB_MSG_UNION what, int x, int y) =>
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_UNION, VarStores.Of((int)what, x, y));

    protected override void OnStart(VarStore? varStore)
    {
        (mnDataX, mnDataY) = (varStore?.GetInt(0) ?? 0, varStore?.GetInt(1) ?? 0);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_UNION, OnUnionHandler);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_FORT, OnFortHandler);
        About(mnDataX, mnDataY, Query);
        // Armies of all members fight, march, come home and bring goods.
        RequestOften(Query);
    }

    public void Query()
    {
        UpdateArmyList();
        Ask(CS_SUB_MSG.CS_SUB_MSG_FORT_LEVEL_INFO, mnDataX, mnDataY);
    }

    /// <summary>After somebody has changed one of them.</summary>
    public void UpdateArmyList() => Ask(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_ARMIES, mnDataX, mnDataY);

    protected override void OnPanel(AllianceFortMain panel)
    {
        panel.AddEventListener(AllianceFortMain.OPEN_LOG, _ => API.UIService.Open<AllianceBuildLogPanelService>(VarStores.Of(mnDataX, mnDataY)));
        panel.AddEventListener(AllianceFortMain.CLICK_UPGRADE,
            _ => API.UIService.Open<AllianceBuildUPanelSvr>(VarStores.Of((int)AllianceBuildUPanelSvr.UIType.UpgradeBuild, mnDataX, mnDataY, panel.Kind)));
        panel.AddEventListener(AllianceFortMain.WORK_ENDS, _ => Query());
        panel.AddEventListener(AllianceFortMain.CLICK_CANCELUPGRADE, _ => Ask(CS_SUB_MSG.CS_SUB_MSG_FORT_CANCEL_LEVELUP, mnDataX, mnDataY));
    }

    void OnFortHandler(VarStore args)
    {
        if ((SC_SUB_MSG)args.GetInt(SubAt) != SC_SUB_MSG.SC_SUB_MSG_FORT_LEVEL_INFO) return;
        Shown?.ShowLevelInfo(args.GetInt64(First), args.GetInt(First + 1), args.GetInt(First + 2));
        // Whoever has begun or ended a work has paid for it, or got some of it back.
        Ask(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, mnDataX, mnDataY);
    }

    void OnUnionHandler(VarStore args)
    {
        switch ((SC_SUB_MSG_UNION)args.GetInt(SubAt))
        {
            case SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_ARMIES:
                args.Position = First;
                var (name, places, count, founder) = (args.GetWideStr(), args.GetInt(), args.GetInt(), args.GetWideStr());
                count = Math.Clamp(count, 0, (args.GetCount() - args.Position) / RepatriateArmyData.Values);
                List<RepatriateArmyData> armies = [.. Enumerable.Range(0, count).Select(_ => RepatriateArmyData.Read(args))];
                var guards = args.Position < args.GetCount() ? args.GetInt() : 0;
                Shown?.ShowArmyList(API.ChatDataTool.ProcessBuildName(name), places, armies, guards, founder);
                break;
            case SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES: Shown?.ShowResList(ReadStock(args)); break;
            case SC_SUB_MSG_UNION.SC_SUB_MSG_REMOVE_TRANSFER: UpdateArmyList(); break;
        }
    }

    /// <summary>What a fort has of each kind, and how much of it finds room.</summary>
    public static Dictionary<int, (long Held, long Most)> ReadStock(VarStore args)
    {
        const int values = 3;
        var stock = new Dictionary<int, (long, long)>();
        for (var at = First + 1; at + values <= args.GetCount(); at += values)
            stock.TryAdd(args.GetInt(at), (args.GetInt64(at + 1), args.GetInt64(at + 2)));
        return stock;
    }
}
