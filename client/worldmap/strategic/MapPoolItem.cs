namespace Ordovan.GameLogic.Tools;

/// <summary>A piece of the map in the pool, with its number and the time when it was last used.</summary>
public sealed class MapPoolItem(int number, SceneObject obj)
{
    /// <summary>The number of the piece in the map.</summary>
    public int mObjectNo { get; } = number;
    public SceneObject mGameobj { get; } = obj;

    /// <summary>
    /// The time at which the piece was last put into the pool, in seconds since the start of the program.
    /// </summary>
    public float mUseTime { get; set; } = Time.RealNow;
}
