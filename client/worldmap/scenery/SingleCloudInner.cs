namespace Ordovan.GameLogic.Scene.World;

/// <summary>A cloud over the city, where distances have other units.</summary>
public sealed class SingleCloudInner(string name, CloudPools pool)
    : BaseCloud(name, pool, life: 300, range: 11, minScale: 5, maxScale: 9);
