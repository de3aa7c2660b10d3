using System.Collections;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The blocks of a page. Each is created when it is first read, on any thread, so that no frame has to wait for a whole
/// page.
/// </summary>
sealed class LazyBlocks(Func<int, RegionPageDataItem> createBlock) : IReadOnlyList<RegionPageDataItem>
{
    readonly RegionPageDataItem?[] blocks = new RegionPageDataItem?[
        TileMapManager.RegionWCountPerPage * TileMapManager.RegionWCountPerPage
    ];

    public int Count => blocks.Length;
    public RegionPageDataItem this[int index] => blocks[index] ??= createBlock(index);

    public IEnumerator<RegionPageDataItem> GetEnumerator() =>
        Enumerable.Range(0, Count).Select(index => this[index]).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
