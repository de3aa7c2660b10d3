namespace Ordovan.GameLogic.Scene.World;

// Functions about areas, provinces and tiles. Until the map's data is loaded, there are no areas.
public sealed partial class WorldMapManager
{
    /// <summary>
    /// The map's data. It doesn't need the map's scene, because windows in the city and in battles look up places too.
    /// </summary>
    TileMapData? MapData => TileMap?.mapData ?? MapResInitManager.INSTANCE.GetTileMapData();

    // ---------- areas

    /// <summary>
    /// Returns the id of a tile's area, or 0 outside of the map. Rivers and bridges belong to the area around them.
    /// </summary>
    public static ushort GetAreaId(int dataX, int dataY) => Instance.GetArea(dataX, dataY)?.index ?? 0;

    /// <summary>Returns the area of a tile, even below a river, a bridge or a pier. Null outside of the map.</summary>
    public Area? GetArea(int dataX, int dataY) => MapData?.GetLandArea(new(dataX, dataY));

    public Dictionary<ushort, Area> GetAllAreas() => MapData?.areas ?? [];

    public List<Area> GetAreas() => [.. GetAllAreas().Values];

    /// <summary>Returns the tile in the middle of an area.</summary>
    public IntVector2 GetAreaCenter(ushort areaId) =>
        MapData is { } map ? map.GetAreaByIndex(areaId)?.center ?? IntVector2.NONE : default;

    // ---------- provinces

    public RegionClass? GetRegionClass() => MapResInitManager.INSTANCE.GetRegionClass();

    /// <summary>Returns the province of an area, or 0 when it has none.</summary>
    public static int ProvinceOf(int area)
    {
        if (Instance.MapData?.GetAreaByIndex((ushort)area)?.parent is > 0 and var parent)
            return parent;
        return Instance.GetRegionClass()?.GetAreaParent((ushort)area) ?? 0;
    }

    /// <summary>Returns the province of a tile, or 0 if it has none.</summary>
    public static int ProvinceAt(int dataX, int dataY) => ProvinceOf(GetAreaId(dataX, dataY));

    /// <summary>Returns the text key of a tile's province, or an empty text if it has none.</summary>
    public static string ProvinceKeyAt(int dataX, int dataY) =>
        ProvinceAt(dataX, dataY) is > 0 and var province ? PlaceNames.Province(province) : "";

    /// <summary>Returns the name of a tile's province, or an empty text if it has none.</summary>
    public static string ProvinceNameAt(int dataX, int dataY) => API.Text.GetRegionString(ProvinceKeyAt(dataX, dataY));

    /// <summary>Returns the areas of a province.</summary>
    public List<Area> AreasOf(int province) => MapData?.GetSubRegionAreas(province) ?? [];

    // ---------- tiles

    /// <summary>Searches the tiles around the main city ring by ring, and returns the first that fits.</summary>
    /// <param name="firstRing">The ring to start with; 1 is next to the city's own tile.</param>
    public static IntVector2? FindNearestToHome(Func<IntVector2, bool> isSuitable, int firstRing = 1)
    {
        const int lastRing = 40;
        var home = WorldSceneService.GetHomeTile();
        for (var ring = firstRing; ring <= lastRing; ring++)
        for (var x = -ring; x <= ring; x++)
        // Between its first and last column, a ring has only two tiles in each column.
        for (var y = -ring; y <= ring; y += Math.Abs(x) == ring ? 1 : 2 * ring)
        {
            var tile = new IntVector2(home.x + x, home.y + y);
            if (Instance.GetArea(tile.x, tile.y) is not null && isSuitable(tile))
                return tile;
        }
        return null;
    }

    /// <summary>
    /// Returns whether a tile is explored and, as far as the client knows, has no holder, building or treasure.
    /// </summary>
    public static bool IsFree(IntVector2 tile) =>
        Instance.IsExplored(tile.x, tile.y)
        && Instance.WorldBuild.FindBuildingByMiddle(tile.x, tile.y) is null
        && (
            GetTileInfo(tile.x, tile.y) is not { } tileInfo
            || tileInfo is { HeldBy: TileAds.GRID_BELONG_NULL, BuildId: 0 } && !tileInfo.bTreasureBox()
        );

    /// <summary>
    /// Changes the coordinates to the middle of the building that covers the tile. Those of a free tile stay the same.
    /// </summary>
    public void GetBuildPosByPos(ref int nPosX, ref int nPosY)
    {
        if (WorldBuild.GetBuildInfo(nPosX, nPosY) is not { } build)
            return;
        nPosX = build.ServerX;
        nPosY = build.ServerY;
    }

    /// <summary>Returns what the server has sent about a tile in view.</summary>
    public static TileInfo? GetTileInfo(int dataX, int dataY) => Instance.WorldTile.GetTileInfo(dataX, dataY);

    /// <summary>
    /// Returns the properties of a tile that decide whether a building can stand there, or null while the tile isn't
    /// loaded.
    /// </summary>
    public static SiteTile? GetSiteTile(int x, int y)
    {
        if (Instance.GetTileByDataCoord(x, y) is not { } tile)
            return null;
        var info = GetTileInfo(x, y);
        return new(
            (Ground)tile.GetTerrainType(),
            IsBuiltOn: Instance.WorldBuild.GetBuildInfo(x, y) is not null || info is { SmallTreasureResID: > 0 },
            IsHeld: info is { HeldBy: not TileAds.GRID_BELONG_NULL },
            IsOwnLand: API.DataService.Running<WorldRegionService>()?.IsHeldByOwnSide(tile.areaID) == true
        );
    }
}
