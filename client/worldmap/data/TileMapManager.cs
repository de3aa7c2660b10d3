namespace Ordovan.GameLogic.Scene.World;

/// <summary>A reader for tiles from the pages of the map. It caches a few pages.</summary>
public static class TileMapManager
{
    /// <summary>The side of a page, in tiles.</summary>
    public const int RegionDataPageSize = 256;

    public const int RegionWCountPerPage = RegionDataPageSize / Regin.Side;
    const int PageDataHash = 9999;
    const int CacheMaxCount = 10;
    const string VersionStrFlag = "Version";

    static readonly Dictionary<int, RegionPageData?> pageDataCache = [];

    static TileMapManager() => StaticState.OnReset(pageDataCache.Clear);

    public static RegionPageData? GetPageData(int pageX, int pageY)
    {
        var key = pageX + pageY * PageDataHash;
        if (pageDataCache.TryGetValue(key, out var page))
            return page;
        page = DelegateProxy.Instance.OnLoadAsset($"MapData/{pageX}_{pageY}") as RegionPageData;
        if (pageDataCache.Count > CacheMaxCount)
            pageDataCache.Clear();
        return pageDataCache[key] = page;
    }

    /// <summary>
    /// Returns the id of the area to which a tile belongs. Rivers and lakes return <see cref="Realm.River"/>, and
    /// places outside of the map 0.
    /// </summary>
    /// <param name="regionRow">The number of rows of blocks on the map.</param>
    public static ushort GetAreaIndex(int dataX, int dataY, int regionRow)
    {
        if (dataX < 0 || dataY < 0)
            return 0;
        var column = dataX / Regin.Side;
        var row = regionRow - 1 - dataY / Regin.Side;
        if (row < 0 || column >= regionRow)
            return 0;
        var tile = dataX % Regin.Side + Regin.Side * (dataY % Regin.Side);
        return GetPageData(column / RegionWCountPerPage, row / RegionWCountPerPage)
            ?.GetIndex(GetBlockIndex(column, row), tile)
            ?? 0;
    }

    /// <summary>Returns what lies on a tile, and its terrain. Also works for tiles that aren't shown.</summary>
    public static (ushort Resource, ulong Terrain) GetTile(int dataX, int dataY, int regionRow)
    {
        var column = dataX / Regin.Side;
        var row = regionRow - 1 - dataY / Regin.Side;
        if (dataX < 0 || dataY < 0 || row < 0 || column >= regionRow)
            return default;
        if (GetPageData(column / RegionWCountPerPage, row / RegionWCountPerPage) is not { } page)
            return default;
        var block = page.data[GetBlockIndex(column, row)];
        var tile = dataX % Regin.Side + Regin.Side * (dataY % Regin.Side);
        return (block.resBuffer[tile], block.splatBuffer[tile]);
    }

    /// <summary>
    /// Creates, on a background thread, the tiles of blocks that are about to come into view. This includes the blocks
    /// around them, which borders and paths depend on.
    /// </summary>
    public static void Prepare(IReadOnlyList<Regin> blocks)
    {
        const int margin = 2;
        var items = new HashSet<(IReadOnlyList<RegionPageDataItem> Page, int Item)>();
        foreach (var block in blocks)
            for (
                var column = Math.Max(0, block.regionX - margin);
                column <= Math.Min(block.regionX + margin, block.map.regionCol - 1);
                column++
            )
            for (
                var row = Math.Max(0, block.regionY - margin);
                row <= Math.Min(block.regionY + margin, block.map.regionRow - 1);
                row++
            )
                if (GetPageData(column / RegionWCountPerPage, row / RegionWCountPerPage) is { } page)
                    items.Add((page.data, GetBlockIndex(column, row)));
        ThreadPool.UnsafeQueueUserWorkItem(
            static items =>
            {
                // Reading an item creates it.
                foreach (var (page, item) in items)
                    _ = page[item];
            },
            items,
            preferLocal: false
        );
    }

    /// <summary>Lets a block use the tiles of its page without copying them.</summary>
    public static void GetRegionBuff(int regionX, int regionY, int w, int h, Regin reg)
    {
        reg.dataBuffer ??= new() { resBuffer = new ushort[w * h], splatBuffer = [.. new ulong[w * h]] };
        if (GetPageData(regionX / RegionWCountPerPage, regionY / RegionWCountPerPage) is not { } page)
            return;
        var item = page.data[GetBlockIndex(regionX, regionY)];
        reg.dataBuffer.resBuffer = item.resBuffer;
        reg.dataBuffer.splatBuffer = item.splatBuffer;
    }

    /// <summary>Reads all areas of the map.</summary>
    public static void LoadAreasData(TextAsset? data, TileMapData tmd)
    {
        if (data is null)
        {
            Log.Warning("map data missing...");
            return;
        }
        using var br = new BinaryReader(new MemoryStream(data.Bytes));
        tmd.AreaDataVersion = CheckVersion(br);
        var areas = new Dictionary<ushort, Area>();
        var provinces = new Dictionary<int, List<Area>>();
        for (var count = br.ReadInt32(); count > 0; count--)
        {
            var area = ReadArea(br, tmd);
            areas[area.index] = area;
            if (!provinces.TryGetValue(area.parent, out var province))
                provinces[area.parent] = province = [];
            province.Add(area);
        }
        tmd.areas = areas;
        tmd.subRegion2Areas = provinces;
    }

    /// <summary>Reads the version at the start of a file. Returns 0 when it has none.</summary>
    public static int CheckVersion(BinaryReader br)
    {
        var start = br.BaseStream.Position;
        if (br.ReadString() == VersionStrFlag)
            return br.ReadInt32();
        br.BaseStream.Position = start;
        return 0;
    }

    /// <summary>Writes the start of a file with the given number of areas.</summary>
    public static void WriteHead(BinaryWriter writer, int version, int areas)
    {
        writer.Write(VersionStrFlag);
        writer.Write(version);
        writer.Write(areas);
    }

    /// <summary>Writes the data of one area.</summary>
    /// <param name="side">The side length of the square map in tiles.</param>
    public static void WriteArea(
        BinaryWriter writer,
        int side,
        int index,
        int province,
        int region,
        byte kind,
        Climate climate,
        Ground ground,
        IntVector2 center,
        ReadOnlySpan<ushort> neighbours
    )
    {
        writer.Write((ushort)index);
        writer.Write((ushort)province);
        writer.Write((byte)region);
        writer.Write(kind);
        writer.Write((byte)climate);
        writer.Write((byte)ground);
        // Write the middle of the tile, so that rounding the fraction can't move it to the next tile.
        writer.Write((center.x + .5f) / side);
        writer.Write((center.y + .5f) / side);
        writer.Write(neighbours.Length);
        foreach (var neighbour in neighbours)
            writer.Write(neighbour);
    }

    static Area ReadArea(BinaryReader br, TileMapData tmd)
    {
        var area = new Area
        {
            index = br.ReadUInt16(),
            parent = br.ReadUInt16(),
            regionID = br.ReadByte(),
            type = (AreaType)br.ReadByte(),
            climate = (Climate)br.ReadByte(),
            layer = (LayerSetting.TypeEnum)br.ReadByte(),
            center = new(br.ReadSingle() * tmd.mapWidth, br.ReadSingle() * tmd.mapHeight),
        };
        for (var count = br.ReadInt32(); count > 0; count--)
            area.neightbors.Add(br.ReadUInt16());
        return area;
    }

    static int GetBlockIndex(int column, int row) =>
        column % RegionWCountPerPage + RegionWCountPerPage * (row % RegionWCountPerPage);
}
