namespace Ordovan.GameLogic.Scene.World;

/// <summary>A reader for tiles from the pages of the map. It caches a few pages.</summary>
public static partial class TileMapManager
{
    /// <summary>The side of a page, in tiles.</summary>
    public const int RegionDataPageSize = 256;

    /// <summary>The side of a page, in blocks.</summary>
    public const int RegionWCountPerPage = RegionDataPageSize / Regin.Side;
    const int PageDataHash = 9999;
    const int CacheMaxCount = 10;

    static readonly Dictionary<int, RegionPageData?> pageDataCache = [];

    static TileMapManager() => StaticState.OnReset(pageDataCache.Clear);

    /// <summary>Returns a page of the map, or null if there is no such page.</summary>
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
        if (FindTile(dataX, dataY, regionRow) is not var (page, block, tile))
            return 0;
        return page.GetIndex(block, tile);
    }

    /// <summary>Returns what lies on a tile, and its terrain. Also works for tiles that aren't shown.</summary>
    public static (ushort Resource, ulong Terrain) GetTile(int dataX, int dataY, int regionRow)
    {
        if (FindTile(dataX, dataY, regionRow) is not var (page, block, tile))
            return default;
        return (page.data[block].resBuffer[tile], page.data[block].splatBuffer[tile]);
    }

    /// <summary>
    /// Returns the page of a tile, the number of its block in the page, and its own number in the block. Null outside
    /// of the map.
    /// </summary>
    static (RegionPageData Page, int Block, int Tile)? FindTile(int dataX, int dataY, int regionRow)
    {
        if (dataX < 0 || dataY < 0)
            return null;
        var column = dataX / Regin.Side;
        var row = regionRow - 1 - dataY / Regin.Side;
        if (row < 0 || column >= regionRow || GetPageOfBlock(column, row) is not { } page)
            return null;
        return (page, GetBlockIndex(column, row), dataX % Regin.Side + Regin.Side * (dataY % Regin.Side));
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
                if (GetPageOfBlock(column, row) is { } page)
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
        if (GetPageOfBlock(regionX, regionY) is not { } page)
            return;
        var item = page.data[GetBlockIndex(regionX, regionY)];
        reg.dataBuffer.resBuffer = item.resBuffer;
        reg.dataBuffer.splatBuffer = item.splatBuffer;
    }

    static RegionPageData? GetPageOfBlock(int column, int row) =>
        GetPageData(column / RegionWCountPerPage, row / RegionWCountPerPage);

    /// <summary>Returns the number of a block in its page.</summary>
    static int GetBlockIndex(int column, int row) =>
        column % RegionWCountPerPage + RegionWCountPerPage * (row % RegionWCountPerPage);
}
