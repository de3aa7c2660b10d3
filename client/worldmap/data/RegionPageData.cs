using System.Collections;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A page of the map: 32 by 32 blocks of 8 by 8 tiles. Blocks count from the bottom left, the tiles of a block from its
/// top left.
/// </summary>
public sealed class RegionPageData
{
    public int Version;
    public IReadOnlyList<RegionPageDataItem> data = [];

    public ushort GetIndex(int index, int offsetIndex) =>
        (uint)index < (uint)data.Count && (uint)offsetIndex < (uint)data[index].indexBuffer.Length
            ? data[index].indexBuffer[offsetIndex]
            : (ushort)0;
}

/// <summary>One block: what lies on each tile, its terrain and its area.</summary>
public sealed class RegionPageDataItem
{
    public ushort[] resBuffer = [];
    public ushort[] indexBuffer = [];
    public List<ulong> splatBuffer = [];
}

/// <summary>
/// The blocks of a page. Each is created when it is first read, on any thread, so that no frame has to wait for a whole
/// page.
/// </summary>
sealed class LateBlocks(Func<int, RegionPageDataItem> make) : IReadOnlyList<RegionPageDataItem>
{
    readonly RegionPageDataItem?[] blocks = new RegionPageDataItem?[
        TileMapManager.RegionWCountPerPage * TileMapManager.RegionWCountPerPage
    ];

    public int Count => blocks.Length;
    public RegionPageDataItem this[int index] => blocks[index] ??= make(index);

    public IEnumerator<RegionPageDataItem> GetEnumerator() =>
        Enumerable.Range(0, Count).Select(at => this[at]).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
