namespace VexaEngine.UI.Extends;

/// <summary>The component that rocks its object about one axis. The angles of the other two are set to 0.</summary>
public sealed class AutoRotateMono : AutoWave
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
