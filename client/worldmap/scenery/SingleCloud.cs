namespace Ordovan.GameLogic.Scene.World;

/// <summary>A single cloud that drifts over the map.</summary>
public sealed class SingleCloud(string name, CloudPools pool) : BaseCloud(name, pool, 300, 2200, 1.5f, 4)
{
    /// <summary>The size of the cloud. One in five is huge.</summary>
    protected override float Scale => SkyTools.RandomBetween(0, 100) > 80 ? SkyTools.RandomBetween(4, 6) : base.Scale;
}
