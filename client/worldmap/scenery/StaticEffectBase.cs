namespace Ordovan.GameLogic.Scene.World;

/// <summary>A cloud or a flock of birds. It drifts for a limited time, even while it is out of view.</summary>
/// <param name="life">The lifetime in seconds.</param>
/// <param name="range">The distance within which no other effect of the same kind is created.</param>
public abstract class StaticEffectBase(string name, float life, float range) : EffectBase(name)
{
    readonly float creationTime = Time.RealNow;

    /// <summary>Whether the cloud or flock hasn't been in view yet. It then fades in.</summary>
    protected bool IsNew { get; private set; } = true;

    protected abstract Vector2 Speed { get; }

    /// <summary>Whether the player's settings allow effects of this kind.</summary>
    protected virtual bool IsAllowed => true;

    /// <summary>Returns whether a place is too near to this effect for a new one of the same kind.</summary>
    public bool CheckMutex(Vector3 cameraPos) => Vector3.Distance(localPosition, cameraPos) < range;

    public override void Update(float time)
    {
        if (time - creationTime > life)
        {
            Dead();
            return;
        }
        // Move by the elapsed time, so that the speed doesn't depend on the frame rate.
        const float framesPerSecond = 60;
        gameObject.Transform.Move(new(Speed * (Time.Delta * framesPerSecond), 0));
        var visible = IsAllowed && CheckVisible();
        if (visible == actived)
            return;
        if (visible)
            Actived();
        else
            Disabled();
        actived = visible;
        IsNew = false;
    }
}
