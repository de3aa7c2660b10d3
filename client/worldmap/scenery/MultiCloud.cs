namespace Ordovan.GameLogic.Scene.World;

/// <summary>A group of clouds that drifts over the map.</summary>
public sealed class MultiCloud(string name, CloudPools pool)
    : BaseCloud(name, pool, life: 300, range: 1800, minScale: 1.5f, maxScale: 3);
