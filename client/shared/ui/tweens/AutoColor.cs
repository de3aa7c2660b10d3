/*
 * Colours the object's graphic by using the inherited wave's value as a blend factor.
 */
namespace VexaEngine.UI.Extends;

/// <summary>Not in use. Swings a canvas graphic between two colours.</summary>
public sealed partial class AutoColor : AutoScaledWave
{
    Graphic? mGraphic;

    [Saved]
    public Color FormColor { get; set; }

    [Saved]
    public Color ToColor { get; set; }

    protected override void WhenStarted() => mGraphic = Owner.Get<Graphic>();

    /// <summary>
    /// Ends on a pure blend factor, 0 after half a wave and 1 after a quarter, whatever minScale
    /// and maxScale are.
    /// </summary>
    protected override void ApplyEnd(bool half) => Apply(half ? 0 : 1);

    protected override void Apply(float value)
    {
        if (mGraphic is not null)
            mGraphic.Color = Colors.Blend(FormColor, ToColor, Math.Clamp(value, 0, 1));
    }
}
