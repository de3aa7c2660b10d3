/*
 * Writes the inherited wave's value into the alpha of the graphic on the same object, leaving its
 * other colour channels alone.
 */
namespace VexaEngine.UI.Extends;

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

    /// <summary>
    /// A quarter wave stops at the sine's peak, so it settles on maxScale, while half a wave
    /// settles on minScale.
    /// </summary>
    protected override void ApplyEnd(bool half) => Apply(half ? minScale : maxScale);

    public static void StartScaleAnimation(SceneObject? obj, float _roundT, float _maxScale, float _minScale) =>
        StartScaleAnimation(obj, ContinueTime.FOREVER, _roundT, _maxScale, _minScale);

    public static void StartScaleAnimation(
        SceneObject? obj,
        ContinueTime continueT,
        float _roundT,
        float _maxScale,
        float _minScale
    ) => GetOrAdd<AutoAlphaMono>(obj, _roundT)?.StartAni(_roundT, _maxScale, _minScale, continueT);

    /// <summary>
    /// Ignores maxScale, and a wave that is still running overwrites it in the next frame.
    /// </summary>
    public void SetMaxAlpha() => Apply(1);
}
