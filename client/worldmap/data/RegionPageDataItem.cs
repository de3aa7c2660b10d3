namespace Ordovan.GameLogic.Scene.World;

/// <summary>The resource, the terrain and the area of each tile in a block.</summary>
public sealed class RegionPageDataItem
{
    /// <summary>The land of each tile: its kind in the upper byte, then 3 bits of climate and 5 of level.</summary>
    public ushort[] resBuffer = [];

    /// <summary>The id of each tile's area, or <see cref="Realm.River"/> for rivers and lakes.</summary>
    public ushort[] indexBuffer = [];

    /// <summary>The terrain of each tile: 4 bits for each layer, which say which corners it covers.</summary>
    public List<ulong> splatBuffer = [];
}
