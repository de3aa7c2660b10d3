namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A page of the map: 32 by 32 blocks of 8 by 8 tiles. Blocks count from the bottom left, the tiles of a block from its
/// top left.
/// </summary>
public sealed class RegionPageData
{
    public int Version;
    public IReadOnlyList<RegionPageDataItem> data = [];

    /// <summary>
    /// Returns the id of a tile's area, or <see cref="Realm.River"/>, by the number of its block and its own number in
    /// the block.
    /// </summary>
    public ushort GetIndex(int index, int offsetIndex) =>
        (uint)index < (uint)data.Count && (uint)offsetIndex < (uint)data[index].indexBuffer.Length
            ? data[index].indexBuffer[offsetIndex]
            : (ushort)0;
}
