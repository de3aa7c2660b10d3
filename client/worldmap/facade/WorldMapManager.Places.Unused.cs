/*
 * Looks up areas, provinces and cities by id or tile, and converts between the eight directions
 * around a fort and the tiles there. The area lookups go through MapData, and those for regions
 * also need GetRegionClass. GetNeighbourTile holds the one rule for directions: GetExtendDir
 * searches it for a matching tile, and GetExtendTileByFortPos applies it directly, so both must
 * keep using it.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The directions in which a fort can be extended. The numbers follow the tiles around it column by column, so the
/// names don't match the directions on the screen.
/// </summary>
public enum ComponentDirection
{
    /// <summary>
    /// GetNeighbourTile calculates with these numbers, 0 to 7, so a new order would move the
    /// directions to other tiles.
    /// </summary>
    Top_Left,
    Top,
    Top_Right,
    Left,
    Right,
    Bot_Left,
    Bot,
    Bot_Right,
}

// Other names for members, and members that nothing calls yet.
public sealed partial class WorldMapManager
{
    public static int GetRegionProvinceId(int nRegion) => ProvinceOf(nRegion);

    public List<Area> GetSubRegion(int nRegion) => AreasOf(nRegion);

    public string GetRegionCityName(int dataX, int dataY) => ProvinceKeyAt(dataX, dataY);

    public static string GetRegionCityName2(int dataX, int dataY) => ProvinceKeyAt(dataX, dataY);

    /// <summary>
    /// Without map data this is a new, empty area instead of null, so a result doesn't prove that
    /// the id exists.
    /// </summary>
    public Area? GetArea(ushort areaId) => MapData is { } map ? map.GetAreaByIndex(areaId) : new();

    /// <summary>Returns the kinds of cities by the centre of their areas.</summary>
    public Dictionary<IntVector2, AreaType> GetNormalCityArea() =>
        FindCities(static type => type is >= AreaType.C_1 and <= AreaType.C_4);

    public Dictionary<IntVector2, AreaType> GetAllCityArea() =>
        FindCities(static type => type is >= AreaType.C_0 and <= AreaType.E or >= AreaType.E_1 and <= AreaType.E_30);

    Dictionary<IntVector2, AreaType> FindCities(Func<AreaType, bool> isWanted)
    {
        var cities = new Dictionary<IntVector2, AreaType>();
        // Areas with the same centre share a key, so the last one replaces the others.
        foreach (var area in GetAllAreas().Values)
            if (isWanted(area.type))
                cities[area.center] = area.type;
        return cities;
    }

    public List<IntVector2> GetOutEdgePoints(ushort areaId) =>
        MapData?.GetAreaByIndex(areaId)?.GetOutEdgePoints() ?? [];

    public List<IntVector2> GetAreaPoints(ushort areaId) => GetAreaTiles(areaId);

    public List<IntVector2> GetAreaTiles(ushort areaId) => MapData?.GetAreaByIndex(areaId)?.GetTilesData() ?? [];

    public List<IntVector2> GetAreaTiles(int dataX, int dataY) => GetAreaTiles(GetAreaId(dataX, dataY));

    /// <summary>
    /// The region comes from the area's regionID, whereas GetAreaSubRegionType uses its parent.
    /// Null if the map, the area or the region data is missing.
    /// </summary>
    public RegionType? GetAreaRegionType(ushort areaId) =>
        MapData?.GetAreaByIndex(areaId) is { } area ? GetRegionClass()?.GetRegion(area.regionID) : null;

    public SubRegionType? GetAreaSubRegionType(ushort areaId) =>
        MapData?.GetAreaByIndex(areaId) is { } area ? GetRegionClass()?.GetSubRegion(area.parent) : null;

    public int GetClimateID(int dataX, int dataY) => (int)(GetArea(dataX, dataY)?.climate ?? 0);

    public TypeOfRegion GetTypeOfRegion(int nRegion) =>
        GetRegionClass()?.GetSubRegionType(nRegion) ?? TypeOfRegion.None;

    static IntVector2 GetNeighbourTile(int x, int y, ComponentDirection direction)
    {
        // Skip the fort's own place in the middle of the three by three tiles.
        var index = (int)direction + (direction >= ComponentDirection.Right ? 1 : 0);
        // The quotient picks the column and the remainder the row, from y + 1 down to y - 1. For
        // example, Right is 4, becomes 5 and gives (x, y - 1).
        return new(x + index / 3 - 1, y + 1 - index % 3);
    }

    /// <summary>
    /// Bot_Right isn't tested but is the result when the other seven don't match, so 7 is also
    /// returned for a tile that isn't a neighbour.
    /// </summary>
    public int GetExtendDir(int nDataX, int nDataY, Tile tile)
    {
        for (var direction = ComponentDirection.Top_Left; direction < ComponentDirection.Bot_Right; direction++)
            if (GetNeighbourTile(nDataX, nDataY, direction) == new IntVector2(tile.dataX, tile.dataY))
                return (int)direction;
        return (int)ComponentDirection.Bot_Right;
    }

    /// <summary>
    /// Numbers outside of 0 to 7 give null before any coordinate is calculated.
    /// </summary>
    Tile? GetExtendTileByFortPos(int nDataX, int nDataY, int dir) =>
        (ComponentDirection)dir is >= ComponentDirection.Top_Left and <= ComponentDirection.Bot_Right and var direction
        && GetNeighbourTile(nDataX, nDataY, direction) is var at
            ? GetTileByDataCoord(at.x, at.y)
            : null;
}
