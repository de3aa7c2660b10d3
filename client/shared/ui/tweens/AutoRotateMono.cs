namespace VexaEngine.UI.Extends;

/// <summary>The component that rocks its object about one axis. The angles of the other two are set to 0.</summary>
public sealed partial class AutoRotateMono : AutoWave
{
    /// <summary>The axis of the rotation.</summary>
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
}
