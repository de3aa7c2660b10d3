namespace Ordovan.GameLogic.Scene.World;

/// <summary>A group of clouds that drifts over the map.</summary>
public sealed class MultiCloud(string name, CloudPools pool) : BaseCloud(name, pool, 300, 1800, 1.5f, 3);
