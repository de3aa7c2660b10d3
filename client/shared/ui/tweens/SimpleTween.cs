namespace VexaEngine.UI.Extends;

/// <summary>
/// A change of an object over time, such as a movement. <see cref="TweenMono"/> updates it in each frame.
/// </summary>
public class SimpleTween(SceneObject? obj, float dur, float delay)
{
    /// <summary>The easing of a tween.</summary>
    public enum SpeedType
    {
        /// <summary>The speed is constant.</summary>
        Normal,

        /// <summary>The movement starts slowly.</summary>
        EasyIn,

        /// <summary>The movement ends slowly.</summary>
        EasyOut,

        /// <summary>The movement starts and ends slowly.</summary>
        EasyInOut,

        /// <summary>The movement starts slowly, with a constant acceleration.</summary>
        EasyIn2,

        /// <summary>The movement starts very fast and becomes slower.</summary>
        EasyOut2,
    }

    protected SceneObject? obj = obj;
    protected float factor;
    float count;

    public SceneObject? Target => obj;

    /// <summary>The easing. All tweens use the default so far.</summary>
    public SpeedType changetype { get; set; } = SpeedType.Normal;

    /// <summary>
    /// Called at the end of the tween, but not when another one replaces it or its object is destroyed.
    /// </summary>
    public Action? ChangeFinishCall { get; set; }

    public bool Finished { get; private set; }

    protected virtual void UpdateSet() { }

    /// <summary>Sets the final state. Returns false if the tween must go on.</summary>
    protected virtual bool FinishSet() => true;

    public virtual void clearData()
    {
        obj = null;
        ChangeFinishCall = null;
    }

    public void Update(float deltTime)
    {
        count += deltTime;
        if (count > dur + delay)
        {
            if (!FinishSet())
                return;
            Finished = true;
            ChangeFinishCall?.Invoke();
        }
        else if (count > delay)
        {
            factor = GetFactor(dur, count - delay, changetype);
            UpdateSet();
        }
    }

    /// <summary>Returns the progress of the change from 0 to 1, with easing.</summary>
    /// <param name="cost">The duration in seconds.</param>
    /// <param name="count">The seconds that have passed.</param>
    public static float GetFactor(float cost, float count, SpeedType type)
    {
        if (count <= 0)
            return 0;
        if (count >= cost)
            return 1;
        var t = count / cost;
        return type switch
        {
            SpeedType.Normal => t,
            SpeedType.EasyIn => 1 - MathF.Cos(t * MathF.PI / 2),
            SpeedType.EasyOut => MathF.Sin(t * MathF.PI / 2),
            SpeedType.EasyInOut => (1 - MathF.Cos(t * MathF.PI)) / 2,
            SpeedType.EasyIn2 => t * t,
            SpeedType.EasyOut2 => MathF.Sqrt(t),
            _ => 0,
        };
    }
}
