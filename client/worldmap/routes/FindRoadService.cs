namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that finds routes for the server, no matter who holds the land. A game master starts it with
/// "LocalFind".
/// </summary>
public sealed class FindRoadService : BaseService
{
    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(PathAnswers.SC_SUB_MSG_REQUEST_PATH, FindRoad);
        Helper.Net.Send(PathOrders.CS_SUB_MSG_SET_PATH_HELPER);
        Tell("Start set Area link waiting !");
        foreach (var area in Areas)
            area.link = area.linkOcean = true;
        Tell("Set area link end !");
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        Tell("FindRoadService::Stop");
        // Close the land again for the player's own marches.
        foreach (var area in Areas)
            area.linkOcean = area.type == AreaType.J;
        API.DataService.Running<WorldRegionService>()?.Init();
        return true;
    }

    static IEnumerable<Area> Areas =>
        MapResInitManager.INSTANCE.GetTileMapData()?.areas.Values ?? Enumerable.Empty<Area>();

    void FindRoad(VarStore args)
    {
        IntVector2 from = new(args.GetInt(), args.GetInt());
        IntVector2 to = new(args.GetInt(), args.GetInt());
        WorldMapManager.Instance.FindPath(from, to, MarchType.PURPOSE_TYPE_FIGHT, road =>
        {
            Tell(road.Count > 0 ? "FindRoadService::FindRoad Succeed !" : "FindRoadService::FindRoad Failed !");
            Helper.Net.Send(
                PathOrders.CS_SUB_MSG_RESP_PATH,
                [road.Count > 0 ? 1 : 0, .. road.SelectMany(static point => new object[] { point.x, point.y })]
            );
        });
    }

    static void Tell(string text)
    {
        var line = VarStore.CreateVarStore();
        line.AddString(text);
        API.Event.Send(EventDefine.GM_Command, line);
    }
}
