namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The server's tiles by packed coordinate. A record that covers several tiles is stored under each of them.
/// </summary>
public sealed partial class WorldTileInfoManager
{
    // The number of tiles that a record covers.
    public const int OneTile = 1;
    public const int NineTiles = 9;

    /// <summary>The server's data about each tile, by packed coordinate.</summary>
    public Dictionary<uint, TileInfo> WorldTileInfos { get; } = [];

    public bool AddTileInfo(uint coord, TileInfo? tileInfo)
    {
        if (tileInfo is null)
            return false;
        WorldTileInfos[coord] = tileInfo;
        return true;
    }

    /// <summary>Stores what the server has sent about one tile, or about the nine tiles of a building.</summary>
    /// <param name="gridType"><see cref="OneTile"/>, or <see cref="NineTiles"/> for the tile and the eight around
    /// it.</param>
    /// <returns>The packed coordinates of all covered tiles.</returns>
    public List<uint> AddTileInfo(TileInfo? tileInfo, int gridType)
    {
        var coords = new List<uint>();
        if (tileInfo is null)
            return coords;
        if (gridType == OneTile)
            coords.Add(tileInfo.Coord);
        else if (gridType == NineTiles)
            for (var x = -1; x <= 1; x++)
            for (var y = -1; y <= 1; y++)
                coords.Add(PackedTile.Pack(tileInfo.ServerX + x, tileInfo.ServerY + y));
        foreach (var coord in coords)
            AddTileInfo(coord, tileInfo);
        return coords;
    }

    public TileInfo? GetTileInfo(uint coord) => WorldTileInfos.GetValueOrDefault(coord);

    public TileInfo? GetTileInfo(int x, int y) => GetTileInfo(PackedTile.Pack(x, y));

    public void Clear() => WorldTileInfos.Clear();
}

/// <summary>The server's buildings by the packed coordinate of their middle tile.</summary>
public sealed partial class WorldBuildInfoManager(WorldTileInfoManager tiles)
{
    readonly Dictionary<uint, WorldBuildInfo> mWorldBuildInfos = [];

    /// <summary>
    /// Adds a building, or replaces the data of the one at that place. Values that aren't passed are reset.
    /// </summary>
    public WorldBuildInfo AddBuildInfo(
        uint coord,
        CityType type,
        string nativeBuildName,
        string alliance,
        int level,
        string playerUID,
        string allianceShort
    )
    {
        if (mWorldBuildInfos.TryGetValue(coord, out var building))
            building.SetData(coord, type, nativeBuildName, alliance, allianceShort, level, playerUID);
        else
            mWorldBuildInfos[coord] = building = new(
                coord,
                type,
                nativeBuildName,
                alliance,
                allianceShort,
                level,
                playerUID
            );
        return building;
    }

    public void RemoveBuildInfo(uint coord) => mWorldBuildInfos.Remove(coord);

    /// <summary>Returns the building that covers a tile, or null.</summary>
    public WorldBuildInfo? GetBuildInfo(uint coord) =>
        mWorldBuildInfos.GetValueOrDefault(coord)
        ?? (tiles.GetTileInfo(coord) is { BuildId: > 0 and var id } ? mWorldBuildInfos.GetValueOrDefault(id) : null);

    /// <summary>Returns the building that covers a tile, or null.</summary>
    public WorldBuildInfo? GetBuildInfo(int x, int y) => GetBuildInfo(PackedTile.Pack(x, y));

    /// <summary>Returns a building only if its middle tile is at the given place.</summary>
    public WorldBuildInfo? FindBuildingByMiddle(int x, int y) =>
        mWorldBuildInfos.GetValueOrDefault(PackedTile.Pack(x, y));

    public void Clear() => mWorldBuildInfos.Clear();
}
