/*
 * Moves an object in a straight line, scaled by the factor that the base class computes.
 */
namespace VexaEngine.UI.Extends;

/// <summary>Moves an object to a position.</summary>
public sealed class SimpleTweenPos(SceneObject obj, Vector3 end, float dur, float delay) : SimpleTween(obj, dur, delay)
{
    /// <summary>
    /// Read when the tween is created, so movement during the delay doesn't change it.
    /// </summary>
    public Vector3 Start { get; set; } = obj.Transform.LocalPosition;

    protected override void UpdateSet()
    {
        if (obj is { Alive: true })
            obj.Transform.LocalPosition = Start + (end - Start) * factor;
    }

    protected override bool FinishSet()
    {
        // The last update skips UpdateSet, so the exact end is set here.
        if (obj is { Alive: true })
            obj.Transform.LocalPosition = end;
        return true;
    }
}
