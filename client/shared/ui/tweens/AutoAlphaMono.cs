namespace VexaEngine.UI.Extends;

/// <summary>Not in use. Pulses the opacity of a canvas graphic.</summary>
public sealed partial class AutoAlphaMono : AutoScaledWave
{
    Graphic? mGraphic;

    protected override void WhenStarted() => mGraphic = Owner.Get<Graphic>();

    protected override void Apply(float value)
    {
        if (mGraphic is not null)
            mGraphic.Color = mGraphic.Color with { A = value };
    }

    protected override void ApplyEnd(bool half) => Apply(half ? minScale : maxScale);
}
