namespace Ordovan.GameLogic.Scene.World;

/// <summary>How a tile's holder stands to the player.</summary>
public enum TileAds
{
    GRID_BELONG_NULL, GRID_BELONG_SELF, GRID_BELONG_ALLIANCE, GRID_BELONG_FRIEND_ALLIANCE, GRID_BELONG_EMENY_ALLIANCE,
    GRID_BELONG_OTHER, GRID_BELONG_NOT_IN_ALLIANCE, GRID_BELONG_NEUTRAL_ALLIANCE,
}

/// <summary>What a city is to its owner.</summary>
public enum eCitySort { None, MainCity, SubCity, FuShuCity, PersonalBuild }

/// <summary>A tile as the server knows it.</summary>
public sealed class TileInfo
{
    public int ServerX, ServerY, Level;
    public long AbandonTime, OccupiedRestTime;
    public List<ArmyPosBase> armyPosList = [];
    public CityType CityType = CityType.CONF_CITY_TYPE_BLOCK;
    /// <summary>The building that covers the tile, by its packed place; 0 for none.</summary>
    public uint BuildId;
    public string PlayerName = "", PlayerUID = "", AllianceName = "", AllianceShort = "";
    public TileAds Ads;
}

/// <summary>A city or another building as the server knows it.</summary>
public sealed class WorldBuildInfo
{
    public uint Coord;
    public CityType CityType;
    public eCitySort CitySort;
    public string NativeName = "", PlayerName = "", PlayerUID = "", AllianceName = "", AllianceShort = "";
    public int Level, Style, AvoidState;
    public bool bShowLowDurationEffect;
    public long lDeclareRestTime, AvoidWarTime, lAbandonTime;

    public int ServerX => (int)(Coord >> 16);
    public int ServerY => (int)(Coord & 0xFFFF);
}

/// <summary>The server's tiles by packed place: x in the upper half, y in the lower one.</summary>
public sealed class WorldTileInfoManager
{
    readonly Dictionary<uint, TileInfo> tiles = [];

    public static uint Pack(int x, int y) => (uint)(ushort)x << 16 | (ushort)y;

    public TileInfo? GetTileInfo(uint coord) => tiles.GetValueOrDefault(coord);
    public TileInfo? GetTileInfo(int x, int y) => GetTileInfo(Pack(x, y));

    /// <summary>The record answers for the square of tiles around its own.</summary>
    public void AddTileInfo(TileInfo tile, int reach)
    {
        for (var x = -reach; x <= reach; x++)
            for (var y = -reach; y <= reach; y++) tiles[Pack(tile.ServerX + x, tile.ServerY + y)] = tile;
    }

    /// <summary>Forgets what a rectangle holds, both corners included.</summary>
    public void Remove(IntVector2 topLeft, IntVector2 botRight)
    {
        foreach (var coord in tiles.Keys.Where(coord => Within(coord, topLeft, botRight)).ToList()) tiles.Remove(coord);
    }

    public static bool Within(uint coord, IntVector2 topLeft, IntVector2 botRight) =>
        (int)(coord >> 16) is var x && (int)(coord & 0xFFFF) is var y && x >= topLeft.x && x <= botRight.x && y >= topLeft.y && y <= botRight.y;

    public void Clear() => tiles.Clear();
}

/// <summary>The server's buildings by the packed place of their middle.</summary>
public sealed class WorldBuildInfoManager(WorldTileInfoManager tiles)
{
    readonly Dictionary<uint, WorldBuildInfo> buildings = [];

    public IEnumerable<WorldBuildInfo> All => buildings.Values;

    /// <summary>The building that covers a tile.</summary>
    public WorldBuildInfo? GetBuildInfo(uint coord) =>
        buildings.GetValueOrDefault(coord) ?? (tiles.GetTileInfo(coord) is { BuildId: > 0 and var id } ? buildings.GetValueOrDefault(id) : null);
    public WorldBuildInfo? GetBuildInfo(int x, int y) => GetBuildInfo(WorldTileInfoManager.Pack(x, y));

    public void AddBuildInfo(WorldBuildInfo building) => buildings[building.Coord] = building;
    public void RemoveBuildInfo(uint coord) => buildings.Remove(coord);
    public void Clear() => buildings.Clear();
}
