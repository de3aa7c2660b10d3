namespace Ordovan.GameLogic.Scene.World;

/// <summary>Ways of marches over the map. Places are data coordinates.</summary>
public sealed partial class WorldMapManager
{
    /// <summary>From tile to tile by the middles of the areas between; empty when there is no way.</summary>
    public List<IntVector2> FindPath(IntVector2 form, IntVector2 to, MarchType marchType) => TileMap?.RequestPathClosest(form, to, IsTrade(marchType)) ?? [];

    /// <summary>The same on another thread. The answer comes on this one, in a later frame.</summary>
    public void FindPath(IntVector2 form, IntVector2 to, MarchType marchType, Action<List<IntVector2>> found)
    {
        if (TileMap is null) found([]);
        else RouteJob.Start(TileMap.mapData, form, to, IsTrade(marchType), found);
    }

    public List<Area> FindPath(ushort formAreaId, ushort toAreaId) => TileMap?.RequestPath(formAreaId, toAreaId, false) ?? [];

    public bool PathComplete(List<IntVector2> path, IntVector2 target) => TileMap is not null && TileMap.PathComplete(path, target);
    public int CalulateDistance(List<IntVector2> path) => TileMap is null ? 0 : TileMap.CalulateDistance(path);

    /// <summary>Closes an area to routes, or opens it.</summary>
    public void SetAreaSmooth(ushort areaId, bool block) => TileMap?.SetAreaBlock(areaId, block);

    /// <summary>
    /// Not in use. Ports and bridges of the provinces where players of this nation begin let everybody pass; no others do.
    /// </summary>
    public void SetAllPortAndBridgeSmoothInNewplayerProtectArea_()
    {
        if (API.Role.NoviceRegion.Count == 0 || API.Serial.GetXmlSerializer<AncientCountrySerializer>() is not { } countries
            || API.DataService.Running<WorldRegionService>() is null)
            return;
        foreach (var area in (List<Area>)[.. mPortAreaList, .. mBridgeAreaList])
        {
            var province = countries.GetLandType(area.parent, out var land);
            TileMap?.SetAreaForceLink(area.index, land.Contains(LandType.NewPlayer) && province!.AncientID.Contains(API.Role.AncientID));
        }
    }

    /// <summary>Whether routes avoid an area. A port is closed when no ship may leave it.</summary>
    public bool GetAreaBlock(ushort index) =>
        TileMap?.mapData.GetAreaByIndex(index) is not { } area || !(area.type == AreaType.N ? area.linkOcean : area.link);

    static bool IsTrade(MarchType marchType) => marchType is >= MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC and <= MarchType.PURPOSE_TYPE_TRADE_DST_TO_SRC;
}
