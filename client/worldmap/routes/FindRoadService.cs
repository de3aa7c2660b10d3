namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that finds routes for the server, no matter who holds the land. A game master starts it with
/// "LocalFind".
/// </summary>
public sealed class FindRoadService : BaseService
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive<RouteToFind>(PathAnswers.SC_SUB_MSG_REQUEST_PATH, FindRoad);
        Helper.Net.Send(PathOrders.CS_SUB_MSG_SET_PATH_HELPER);
        WriteToConsole("Start set Area link waiting !");
        foreach (var area in Areas)
        {
            area.link = true;
            area.linkOcean = true;
        }
        WriteToConsole("Set area link end !");
    }

    protected override void OnStop()
    {
        WriteToConsole("FindRoadService::Stop");
        // Close the land again for the player's own marches.
        foreach (var area in Areas)
            area.linkOcean = area.type == AreaType.J;
        API.DataService.Running<WorldRegionService>()?.Init();
    }

    static IEnumerable<Area> Areas =>
        MapResInitManager.INSTANCE.GetTileMapData()?.areas.Values ?? Enumerable.Empty<Area>();

    /// <summary>Not in use with this server, which never asks the client to find a route.</summary>
    void FindRoad(RouteToFind order)
    {
        IntVector2 from = new(order.From.X, order.From.Y);
        IntVector2 to = new(order.To.X, order.To.Y);
        WorldMapManager.Instance.FindPath(from, to, MarchType.PURPOSE_TYPE_FIGHT, road =>
        {
            WriteToConsole(
                road.Count > 0 ? "FindRoadService::FindRoad Succeed !" : "FindRoadService::FindRoad Failed !"
            );
            Helper.Net.Send(
                PathOrders.CS_SUB_MSG_RESP_PATH,
                new FoundRoute { Exists = road.Count > 0, Points = road.ConvertAll(static point => point.ToMapPoint()) }
            );
        });
    }

    static void WriteToConsole(string text) => API.Event.Send(EventDefine.GM_Command, VarStores.Of(text));
}
