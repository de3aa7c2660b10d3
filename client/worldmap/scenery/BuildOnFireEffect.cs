namespace Ordovan.GameLogic.Scene.World;

/// <summary>Fire on a building that is nearly destroyed.</summary>
public sealed class BuildOnFireEffect(string id, Vector3 scale)
    : PooledEffect(id, Endless, Helper.Pool.Create<BuildOnFirePool>(nameof(BuildOnFirePool)), scale);
