namespace VexaEngine.UI.Extends;

/// <summary>
/// Base of pulsing animations. The value swings between two bounds, and first rises from the middle. Activating the
/// object again restarts the wave.
/// </summary>
public abstract class AutoWave : Component
{
    /// <summary>Durations below this number of seconds count as 0.</summary>
    protected const float TooShort = 0.001f;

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
        FOREVER,
        QUARTER,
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

    public void FreshValue()
    {
        if (Math.Abs(roundT) < TooShort)
            return;
        count = ahead;
        bUpdate = true;
    }

    protected override void WhenEnabled() => FreshValue();

    protected override void WhenFrame()
    {
        if (!bUpdate || Math.Abs(roundT) < TooShort)
            return;
        var (a, b) = Bounds;
        Apply(Math.Min(a, b) + Math.Abs(a - b) * (MathF.Sin(count * MathF.Tau / roundT) + 1) / 2);
        count += Time.Delta;
        if (mContinue == ContinueTime.FOREVER || count * (mContinue == ContinueTime.HALF ? 2 : 4) <= roundT)
            return;
        bUpdate = false;
        ApplyEnd(mContinue == ContinueTime.HALF);
    }

    /// <summary>
    /// Returns the object's animation, which is added if necessary. Returns null without an object, or when the
    /// duration is too short.
    /// </summary>
    protected static T? GetOrAdd<T>(SceneObject? obj, float _roundT)
        where T : AutoWave, new() => obj is null || Math.Abs(_roundT) < TooShort ? null : obj.Get<T>() ?? obj.Add<T>();
}

/// <summary>Base of waves whose upper and lower bound can be set by code.</summary>
public abstract class AutoScaledWave : AutoWave
{
    [Saved]
    public float maxScale { get; set; } = 1.06f;

    [Saved]
    public float minScale { get; set; } = 0.1f;

    protected override (float, float) Bounds => (maxScale, minScale);

    public void StartAni(float _roundT, float _maxScale, float _minScale, ContinueTime cnt)
    {
        roundT = _roundT;
        maxScale = _maxScale;
        minScale = _minScale;
        mContinue = cnt;
        FreshValue();
    }
}

/// <summary>Not in use. Pulses the opacity of a canvas graphic.</summary>
public sealed class AutoAlphaMono : AutoScaledWave
{
    Graphic? mGraphic;

    protected override void WhenStarted() => mGraphic = Owner.Get<Graphic>();

    protected override void Apply(float value)
    {
        if (mGraphic is not null)
            mGraphic.Color = mGraphic.Color with { A = value };
    }

    protected override void ApplyEnd(bool half) => Apply(half ? minScale : maxScale);

    // ---------- not in use

    public static void StartScaleAnimation(SceneObject? obj, float _roundT, float _maxScale, float _minScale) =>
        StartScaleAnimation(obj, ContinueTime.FOREVER, _roundT, _maxScale, _minScale);

    public static void StartScaleAnimation(
        SceneObject? obj,
        ContinueTime continueT,
        float _roundT,
        float _maxScale,
        float _minScale
    ) => GetOrAdd<AutoAlphaMono>(obj, _roundT)?.StartAni(_roundT, _maxScale, _minScale, continueT);

    public void SetMaxAlpha() => Apply(1);
}

/// <summary>Not in use. Swings a canvas graphic between two colours.</summary>
public sealed class AutoColor : AutoScaledWave
{
    Graphic? mGraphic;

    [Saved]
    public Color FormColor { get; set; }

    [Saved]
    public Color ToColor { get; set; }

    protected override void WhenStarted() => mGraphic = Owner.Get<Graphic>();

    protected override void ApplyEnd(bool half) => Apply(half ? 0 : 1);

    protected override void Apply(float value)
    {
        if (mGraphic is not null)
            mGraphic.Color = Colors.Blend(FormColor, ToColor, Math.Clamp(value, 0, 1));
    }

    // ---------- not in use

    public static void StartScaleAnimation(SceneObject? obj, float _roundT, float _maxScale, float _minScale) =>
        StartScaleAnimation(obj, ContinueTime.FOREVER, _roundT, _maxScale, _minScale);

    public static void StartScaleAnimation(
        SceneObject? obj,
        ContinueTime continueT,
        float _roundT,
        float _maxScale,
        float _minScale
    ) => GetOrAdd<AutoColor>(obj, _roundT)?.StartAni(_roundT, _maxScale, _minScale, continueT);

    public void SetMaxAlpha() => Apply(1);
}

/// <summary>The component that pulses the size of its object.</summary>
public sealed class AutoScaleMono : AutoScaledWave
{
    public AutoScaleMono()
    {
        roundT = 0.6f;
        minScale = 1;
    }

    public static void StartScaleAnimation(SceneObject? obj, float _roundT, float _maxScale, float _minScale) =>
        StartScaleAnimation(obj, ContinueTime.FOREVER, _roundT, _maxScale, _minScale);

    public static void StartScaleAnimation(
        SceneObject? obj,
        ContinueTime continueT,
        float _roundT,
        float _maxScale,
        float _minScale
    ) => GetOrAdd<AutoScaleMono>(obj, _roundT)?.StartAni(_roundT, _maxScale, _minScale, continueT);

    protected override void Apply(float value) => Transform.LocalScale = new(value);

    protected override void ApplyEnd(bool half) => Apply(half ? 1 : maxScale);
}

/// <summary>The component that rocks its object about one axis. The angles of the other two are set to 0.</summary>
public sealed class AutoRotateMono : AutoWave
{
    public enum RotateLine
    {
        X,
        Y,
        Z,
    }

    public AutoRotateMono() => roundT = 0.16f;

    [Saved]
    public float maxAngle { get; set; } = 32;

    [Saved]
    public float minAngle { get; set; } = 16;

    [Saved]
    public RotateLine rotateLine { get; set; } = RotateLine.Z;

    protected override (float, float) Bounds => (maxAngle, minAngle);

    protected override void Apply(float value) =>
        Transform.LocalAngles = rotateLine switch
        {
            RotateLine.X => new(value, 0, 0),
            RotateLine.Y => new(0, value, 0),
            RotateLine.Z => new(0, 0, value),
            _ => Vector3.Zero,
        };

    // ---------- not in use

    public static void StartRotateAnimation(
        SceneObject? obj,
        float _roundT,
        float _maxAngle,
        float _minAngle,
        RotateLine _line
    ) => GetOrAdd<AutoRotateMono>(obj, _roundT)?.StartAni(_roundT, _maxAngle, _minAngle, _line);

    public static void StopRotateAnimation(SceneObject? obj) => obj?.Get<AutoRotateMono>()?.StopUpdate();

    public void StartAni(float _roundT, float _maxAngle, float _minAngle, RotateLine _line)
    {
        roundT = _roundT;
        maxAngle = _maxAngle;
        minAngle = _minAngle;
        rotateLine = _line;
        FreshValue();
    }

    public void StopUpdate() => bUpdate = false;
}
