namespace VexaEngine.UI.Extends;

/// <summary>The component that pulses the size of its object.</summary>
public sealed class AutoScaleMono : AutoScaledWave
{
    public AutoScaleMono()
    {
        roundT = 0.6f;
        minScale = 1;
    }

    protected override void Apply(float value) => Transform.LocalScale = new(value);

    protected override void ApplyEnd(bool half) => Apply(half ? 1 : maxScale);

    // ---------- not in use

    /// <summary>Lets an object pulse between two sizes without end.</summary>
    /// <param name="_roundT">The length of a whole wave in seconds.</param>
    public static void StartScaleAnimation(SceneObject? obj, float _roundT, float _maxScale, float _minScale) =>
        StartScaleAnimation(obj, ContinueTime.FOREVER, _roundT, _maxScale, _minScale);

    /// <summary>Lets an object pulse between two sizes.</summary>
    /// <param name="_roundT">The length of a whole wave in seconds.</param>
    public static void StartScaleAnimation(
        SceneObject? obj,
        ContinueTime continueT,
        float _roundT,
        float _maxScale,
        float _minScale
    ) => GetOrAdd<AutoScaleMono>(obj, _roundT)?.StartAni(_roundT, _maxScale, _minScale, continueT);
}
