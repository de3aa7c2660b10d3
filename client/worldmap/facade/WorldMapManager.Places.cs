namespace Ordovan.GameLogic.Scene.World;

/// <summary>Directions round a fort.</summary>
public enum ComponentDirection { Top_Left, Top, Top_Right, Left, Right, Bot_Left, Bot, Bot_Right }

/// <summary>What lies where: areas, provinces and their names. Before the world is read there is nothing anywhere.</summary>
public sealed partial class WorldMapManager
{
    /// <summary>These provinces go by their numbers.</summary>
    const int FirstNumbered = 1001, LastNumbered = 10029;

    /// <summary>Read once; windows in the city and in a battle ask for places too.</summary>
    TileMapData? MapData => TileMap?.mapData ?? MapResInitManager.INSTANCE.GetTileMapData();

    // ---------- areas

    /// <summary>The area that a tile belongs to; rivers and bridges lie in that of their land.</summary>
    public static ushort GetAreaId(int dataX, int dataY) => Instance.GetArea(dataX, dataY)?.index ?? 0;
    public Area? GetArea(int dataX, int dataY) => MapData?.AreaUnder(new(dataX, dataY));
    public Area? GetArea(ushort areaId) => MapData is { } map ? map.GetAreaByIndex(areaId) : new();
    public Dictionary<ushort, Area> GetAllAreas() => MapData?.areas ?? [];
    public List<Area> GetAreas() => [.. GetAllAreas().Values];

    /// <summary>Kinds of cities by the middle of their areas.</summary>
    public Dictionary<IntVector2, AreaType> GetNormalCityArea() => Cities(static type => type is >= AreaType.C_1 and <= AreaType.C_4);
    public Dictionary<IntVector2, AreaType> GetAllCityArea() =>
        Cities(static type => type is >= AreaType.C_0 and <= AreaType.E or >= AreaType.E_1 and <= AreaType.E_30);
    Dictionary<IntVector2, AreaType> Cities(Func<AreaType, bool> wanted)
    {
        var found = new Dictionary<IntVector2, AreaType>();
        foreach (var area in GetAllAreas().Values)
            if (wanted(area.type)) found[area.center] = area.type;
        return found;
    }

    public IntVector2 GetAreaCenter(ushort areaId) => MapData is { } map ? map.GetAreaByIndex(areaId)?.center ?? IntVector2.NONE : default;
    public List<IntVector2> GetOutEdgePoints(ushort areaId) => MapData?.GetAreaByIndex(areaId)?.GetOutEdgePoints() ?? [];
    public List<IntVector2> GetAreaPoints(ushort areaId) => GetAreaTiles(areaId);
    public List<IntVector2> GetAreaTiles(ushort areaId) => MapData?.GetAreaByIndex(areaId)?.GetTilesData() ?? [];
    public List<IntVector2> GetAreaTiles(int dataX, int dataY) => GetAreaTiles(GetAreaId(dataX, dataY));
    public RegionType? GetAreaRegionType(ushort areaId) => MapData?.GetAreaByIndex(areaId)?.regClass;
    public SubRegionType? GetAreaSubRegionType(ushort areaId) => MapData?.GetAreaByIndex(areaId)?.subRegClass;
    public int GetClimateID(int dataX, int dataY) => (int)(GetArea(dataX, dataY)?.climate ?? 0);

    // ---------- provinces

    public RegionClass? GetRegionClass() => MapResInitManager.INSTANCE.GetRegionClass();

    /// <summary>The province that an area belongs to.</summary>
    public static int GetRegionProvinceId(int nRegion)
    {
        if (Instance.MapData?.GetAreaByIndex((ushort)nRegion)?.parent is > 0 and var parent) return parent;
        return Instance.GetRegionClass()?.GetAreaParent((ushort)nRegion) ?? 0;
    }
    public List<Area> GetSubRegion(int nRegion) => MapData?.GetSubRegionAreas(nRegion) ?? [];
    public TypeOfRegion GetTypeOfRegion(int nRegion) => GetRegionClass()?.GetSubRegionType(nRegion) ?? TypeOfRegion.None;

    /// <summary>Whether a number is that of a province whose name goes by it.</summary>
    static bool IsProvince(int id) => id is >= FirstNumbered and <= LastNumbered;

    /// <summary>The text key of the province of a tile.</summary>
    public string GetRegionCityName(int dataX, int dataY) => GetArea(dataX, dataY) is { } area ? ProvinceOf(area)?.name ?? "" : "";

    /// <summary>The same; bridges, ports and places to explore are named after the land beside them.</summary>
    public static string GetRegionCityName2(int dataX, int dataY)
    {
        const int beside = 2;
        if (Instance.GetArea(dataX, dataY) is not { } area) return "";
        if (area.type is AreaType.K or AreaType.M or AreaType.N) area = Instance.GetArea(dataX + beside, dataY + beside) ?? area;
        var province = GetRegionProvinceId(area.index);
        if (IsProvince(province)) return PlaceNames.Province(province);
        return ProvinceOf(area)?.name ?? "";
    }

    static SubRegionType? ProvinceOf(Area area) => area.subRegClass ?? Instance.GetRegionClass()?.GetSubRegion(GetRegionProvinceId(area.index));

    // ---------- near the main city

    /// <summary>The nearest place that fits, ring after ring.</summary>
    /// <param name="first">The first ring that counts.</param>
    public static IntVector2? NearestToHome(Func<IntVector2, bool> fits, int first = 1)
    {
        const int last = 40;
        var home = WorldSceneService.Home();
        for (var ring = first; ring <= last; ring++)
            for (var x = -ring; x <= ring; x++)
                // Only the first and the last column of a ring have all its tiles.
                for (var y = -ring; y <= ring; y += Math.Abs(x) == ring ? 1 : 2 * ring)
                    if (new IntVector2(home.x + x, home.y + y) is var at && Instance.GetArea(at.x, at.y) is not null && fits(at)) return at;
        return null;
    }

    /// <summary>Whether a tile lies clear of fog and, as far as the player knows, nobody holds it, and neither building nor treasure stands there.</summary>
    public static bool IsFree(IntVector2 at) => Instance.bFogWarTile(at.x, at.y) && Instance.WorldBuild.StandingAt(at.x, at.y) is null
        && (GetTileInfo(at.x, at.y) is not { } known || known is { Adscription: TileAds.GRID_BELONG_NULL, BuildId: 0 } && !known.bTreasureBox());

    // ---------- round a fort

    public int GetExtendDir(int nDataX, int nDataY, Tile tile)
    {
        for (var direction = ComponentDirection.Top_Left; direction < ComponentDirection.Bot_Right; direction++)
            if (Beside(nDataX, nDataY, direction) == new IntVector2(tile.dataX, tile.dataY)) return (int)direction;
        return (int)ComponentDirection.Bot_Right;
    }

    Tile? GetExtendTileByFortPos(int nDataX, int nDataY, int dir) =>
        (ComponentDirection)dir is >= ComponentDirection.Top_Left and <= ComponentDirection.Bot_Right and var direction
        && Beside(nDataX, nDataY, direction) is var at ? GetTileByDataCoord(at.x, at.y) : null;

    static IntVector2 Beside(int x, int y, ComponentDirection direction)
    {
        // The fort itself stands between the fourth and the fifth.
        var place = (int)direction + (direction >= ComponentDirection.Right ? 1 : 0);
        return new(x + place / 3 - 1, y + 1 - place % 3);
    }

    /// <summary>The middle of the building that covers a tile; a free tile stays itself.</summary>
    public void GetBuildPosByPos(ref int nPosX, ref int nPosY)
    {
        if (WorldBuild.GetBuildInfo(nPosX, nPosY) is { } build) (nPosX, nPosY) = (build.ServerX, build.ServerY);
    }

    /// <summary>What the server has said of a tile in sight.</summary>
    public static TileInfo? GetTileInfo(int dataX, int dataY) => Instance.WorldTile.GetTileInfo(dataX, dataY);
}
