namespace Ordovan.GameLogic.Scene.World;

// The search for the routes of marches on the map. All places are data coordinates.
public sealed partial class WorldMapManager
{
    /// <summary>
    /// Returns the route between two tiles, by the centres of the areas between them. Empty when there is none.
    /// </summary>
    public List<IntVector2> FindPath(IntVector2 from, IntVector2 to, MarchType marchType) =>
        TileMap?.RequestPathClosest(from, to, IsTrade(marchType)) ?? [];

    /// <summary>
    /// Searches the route between two tiles on another thread. The result arrives on the calling thread in a later
    /// frame.
    /// </summary>
    public void FindPath(IntVector2 from, IntVector2 to, MarchType marchType, Action<List<IntVector2>> onFound)
    {
        if (TileMap is null)
            onFound([]);
        else
            RouteJob.Start(TileMap.mapData, from, to, IsTrade(marchType), onFound);
    }

    public bool PathComplete(List<IntVector2> path, IntVector2 target) =>
        TileMap is not null && TileMap.PathComplete(path, target);

    /// <summary>Closes an area to routes, or opens it.</summary>
    public void SetAreaSmooth(ushort areaId, bool block) => TileMap?.SetAreaBlock(areaId, block);

    /// <summary>Returns whether routes avoid an area. A port counts as closed when ships can't leave it.</summary>
    public bool GetAreaBlock(ushort index) =>
        TileMap?.mapData.GetAreaByIndex(index) is not { } area
        || !(area.type == AreaType.N ? area.linkOcean : area.link);

    static bool IsTrade(MarchType marchType) =>
        marchType is >= MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC and <= MarchType.PURPOSE_TYPE_TRADE_DST_TO_SRC;

    // ---------- not in use

    public List<Area> FindPath(ushort formAreaId, ushort toAreaId) =>
        TileMap?.RequestPath(formAreaId, toAreaId, isTrade: false) ?? [];

    public int CalulateDistance(List<IntVector2> path) => TileMap is null ? 0 : TileMap.CalulateDistance(path);

    /// <summary>
    /// Not in use. Opens the ports and bridges in the provinces where players of this nation start, and ends this
    /// exception for all others.
    /// </summary>
    public void SetAllPortAndBridgeSmoothInNewplayerProtectArea_()
    {
        if (
            API.Role.NoviceRegion.Count == 0
            || Tables.Get<AncientCountrySerializer>() is not { } countries
            || API.DataService.Running<WorldRegionService>() is null
        )
            return;
        foreach (var area in (List<Area>)[.. mPortAreaList, .. mBridgeAreaList])
        {
            var province = countries.GetLandType(area.parent, out var land);
            TileMap?.SetAreaForceLink(
                area.index,
                land.Contains(LandType.NewPlayer) && province!.AncientID.Contains(API.Role.AncientID)
            );
        }
    }
}
