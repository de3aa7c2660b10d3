namespace Ordovan.GameLogic.Scene.World;

/// <summary>The shield over a building that can't be attacked.</summary>
public sealed class BuildAvoidWarEffect(string id, int time)
    : PooledEffect(id, time, Helper.Pool.Create<BuildAvoidWarPool>(nameof(BuildAvoidWarPool)), Vector3.One);
