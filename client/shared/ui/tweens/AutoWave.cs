namespace VexaEngine.UI.Extends;

/// <summary>
/// Base of pulsing animations. The value swings between two bounds, and first rises from the middle. Activating the
/// object again restarts the wave.
/// </summary>
public abstract class AutoWave : Component
{
    /// <summary>Durations below this number of seconds count as 0.</summary>
    protected const float MinSeconds = 0.001f;

    /// <summary>The length of a whole wave, in seconds.</summary>
    [Saved]
    public float roundT { get; set; } = 1;

    /// <summary>The part of the wave after which the animation ends.</summary>
    [Saved]
    protected ContinueTime mContinue;

    /// <summary>The seconds that have passed in the wave.</summary>
    protected float count;
    float ahead;

    /// <summary>Whether the animation is running.</summary>
    protected bool bUpdate = true;

    /// <summary>The parts of a wave after which an animation can end.</summary>
    public enum ContinueTime
    {
        /// <summary>The animation doesn't end.</summary>
        FOREVER,

        /// <summary>The animation ends after a quarter of a wave.</summary>
        QUARTER,

        /// <summary>The animation ends after half a wave.</summary>
        HALF,
    }

    /// <summary>
    /// The time in the wave at which the animation starts, in seconds. Different values keep neighbouring objects from
    /// swinging in step.
    /// </summary>
    public float Ahead
    {
        set
        {
            count += value - ahead;
            ahead = value;
        }
    }

    /// <summary>The two bounds, in any order.</summary>
    protected abstract (float, float) Bounds { get; }
    protected abstract void Apply(float value);

    /// <summary>Sets the final value of an animation that ends after a quarter or half of the wave.</summary>
    protected virtual void ApplyEnd(bool half) { }

    /// <summary>Restarts the wave.</summary>
    public void FreshValue()
    {
        if (Math.Abs(roundT) < MinSeconds)
            return;
        count = ahead;
        bUpdate = true;
    }

    protected override void WhenEnabled() => FreshValue();

    protected override void WhenFrame()
    {
        if (!bUpdate || Math.Abs(roundT) < MinSeconds)
            return;
        var (firstBound, secondBound) = Bounds;
        var range = Math.Abs(firstBound - secondBound);
        Apply(Math.Min(firstBound, secondBound) + range * (MathF.Sin(count * MathF.Tau / roundT) + 1) / 2);
        count += Time.Delta;
        if (mContinue == ContinueTime.FOREVER)
            return;
        var duration = mContinue == ContinueTime.HALF ? roundT / 2 : roundT / 4;
        if (count <= duration)
            return;
        bUpdate = false;
        ApplyEnd(mContinue == ContinueTime.HALF);
    }

    // ---------- not in use

    /// <summary>
    /// Returns the object's animation, which is added if necessary. Returns null without an object, or when the
    /// duration is too short.
    /// </summary>
    protected static T? GetOrAdd<T>(SceneObject? obj, float _roundT)
        where T : AutoWave, new() =>
        obj is null || Math.Abs(_roundT) < MinSeconds ? null : obj.Get<T>() ?? obj.Add<T>();
}
