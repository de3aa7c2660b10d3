namespace Ordovan.GameLogic.Tools;

/// <summary>A piece of the map in the pool, with its number and the time when it was last used.</summary>
public sealed class MapPoolItem(int number, SceneObject obj)
{
    public int mObjectNo { get; } = number;
    public SceneObject mGameobj { get; } = obj;
    public float mUseTime { get; set; } = Time.RealNow;
}
