namespace Ordovan.GameLogic.Scene.World;

/// <summary>One block: what lies on each tile, its terrain and its area.</summary>
public sealed class RegionPageDataItem
{
    public ushort[] resBuffer = [];
    public ushort[] indexBuffer = [];
    public List<ulong> splatBuffer = [];
}
