namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public partial class Area
{
    /// <summary>
    /// The region to which the area belongs, as set by <see cref="TileMapData.MappingArea2ReginClass"/>. Null for
    /// bridges and ports.
    /// </summary>
    public RegionType? regClass;

    public bool IsNeightbor(ushort value) => neightbors.Contains(value);

    public void AddNeighbor(ushort id)
    {
        if (!IsNeightbor(id))
            neightbors.Add(id);
    }

    public void RemoveNeighbor(ushort id) => neightbors.Remove(id);

    /// <summary>
    /// Covers the area's visible tiles with fog, or uncovers them. The second argument has no effect.
    /// </summary>
    public void SetFog(bool value, float alpha) => SetFog(value);
}
