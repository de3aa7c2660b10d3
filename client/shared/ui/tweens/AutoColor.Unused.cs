/*
 * Turns the inherited wave's value into a blend factor between two saved colours and writes the
 * result, alpha included, to the graphic on the same object.
 */
namespace VexaEngine.UI.Extends;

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

    /// <summary>
    /// The bounds may lie outside 0 to 1, so the value is clamped: the default maxScale of 1.06
    /// holds the factor at 1 around the peak.
    /// </summary>
    protected override void Apply(float value)
    {
        if (mGraphic is not null)
            mGraphic.Color = Colors.Blend(FormColor, ToColor, Math.Clamp(value, 0, 1));
    }

    public static void StartScaleAnimation(SceneObject? obj, float _roundT, float _maxScale, float _minScale) =>
        StartScaleAnimation(obj, ContinueTime.FOREVER, _roundT, _maxScale, _minScale);

    /// <summary>
    /// A null object or a _roundT under 0.001 in size starts nothing.
    /// </summary>
    public static void StartScaleAnimation(
        SceneObject? obj,
        ContinueTime continueT,
        float _roundT,
        float _maxScale,
        float _minScale
    ) => GetOrAdd<AutoColor>(obj, _roundT)?.StartAni(_roundT, _maxScale, _minScale, continueT);

    public void SetMaxAlpha() => Apply(1);
}
