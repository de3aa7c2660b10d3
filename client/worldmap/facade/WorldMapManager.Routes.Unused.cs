namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class WorldMapManager
{
    /// <summary>The areas that are bridges.</summary>
    public List<Area> mBridgeAreaList => GetAreas().FindAll(static area => area.type == AreaType.M);

    /// <summary>The areas that are ports.</summary>
    public List<Area> mPortAreaList => GetAreas().FindAll(static area => area.type == AreaType.N);

    /// <summary>Closes an area to routes, or opens it.</summary>
    public void SetAreaSmooth(ushort areaId, bool block) => SetAreaBlock(areaId, block);

    public List<Area> FindPath(ushort formAreaId, ushort toAreaId) =>
        TileMap?.RequestPath(formAreaId, toAreaId, isTrade: false) ?? [];

    public int CalulateDistance(List<IntVector2> path) => TileMap is null ? 0 : TileMap.CalulateDistance(path);

    /// <summary>
    /// Opens the ports and bridges in the provinces where players of this nation start, and ends this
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
