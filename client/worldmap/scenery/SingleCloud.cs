namespace Ordovan.GameLogic.Scene.World;

/// <summary>A single cloud that drifts over the map.</summary>
public sealed class SingleCloud(string name, CloudPools pool)
    : BaseCloud(name, pool, life: 300, range: 2200, minScale: 1.5f, maxScale: 4)
{
    /// <summary>The size of the cloud. One in five is huge.</summary>
    protected override float Scale => Random.Shared.Next(5) == 0 ? SkyTools.RandomBetween(4, 6) : base.Scale;
}
