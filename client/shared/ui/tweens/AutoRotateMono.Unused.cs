/*
 * Starts and stops the rocking from other code by setting the saved values and the running flag
 * that the inherited frame update reads.
 */
namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public sealed partial class AutoRotateMono
{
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
        // Must follow the new roundT, because FreshValue does nothing while roundT is under 0.001
        // in size.
        FreshValue();
    }

    /// <summary>
    /// The object keeps its current angle, and enabling it again restarts the wave.
    /// </summary>
    public void StopUpdate() => bUpdate = false;
}
