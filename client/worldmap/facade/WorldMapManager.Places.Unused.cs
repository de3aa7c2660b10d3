namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class WorldMapManager
{
    public Area? GetArea(ushort areaId) => MapData is { } map ? map.GetAreaByIndex(areaId) : new();

    /// <summary>Returns the kinds of cities by the centre of their areas.</summary>
    public Dictionary<IntVector2, AreaType> GetNormalCityArea() =>
        FindCities(static type => type is >= AreaType.C_1 and <= AreaType.C_4);

    public Dictionary<IntVector2, AreaType> GetAllCityArea() =>
        FindCities(static type => type is >= AreaType.C_0 and <= AreaType.E or >= AreaType.E_1 and <= AreaType.E_30);

    public List<IntVector2> GetOutEdgePoints(ushort areaId) =>
        MapData?.GetAreaByIndex(areaId)?.GetOutEdgePoints() ?? [];

    public List<IntVector2> GetAreaPoints(ushort areaId) => GetAreaTiles(areaId);

    public List<IntVector2> GetAreaTiles(ushort areaId) => MapData?.GetAreaByIndex(areaId)?.GetTilesData() ?? [];

    public List<IntVector2> GetAreaTiles(int dataX, int dataY) => GetAreaTiles(GetAreaId(dataX, dataY));

    public RegionType? GetAreaRegionType(ushort areaId) => MapData?.GetAreaByIndex(areaId)?.regClass;

    public SubRegionType? GetAreaSubRegionType(ushort areaId) => MapData?.GetAreaByIndex(areaId)?.subRegClass;

    public int GetClimateID(int dataX, int dataY) => (int)(GetArea(dataX, dataY)?.climate ?? 0);

    public TypeOfRegion GetTypeOfRegion(int nRegion) =>
        GetRegionClass()?.GetSubRegionType(nRegion) ?? TypeOfRegion.None;

    public int GetExtendDir(int nDataX, int nDataY, Tile tile)
    {
        for (var direction = ComponentDirection.Top_Left; direction < ComponentDirection.Bot_Right; direction++)
            if (GetNeighbourTile(nDataX, nDataY, direction) == new IntVector2(tile.dataX, tile.dataY))
                return (int)direction;
        return (int)ComponentDirection.Bot_Right;
    }

    Tile? GetExtendTileByFortPos(int nDataX, int nDataY, int dir) =>
        (ComponentDirection)dir is >= ComponentDirection.Top_Left and <= ComponentDirection.Bot_Right and var direction
        && GetNeighbourTile(nDataX, nDataY, direction) is var at
            ? GetTileByDataCoord(at.x, at.y)
            : null;
}
