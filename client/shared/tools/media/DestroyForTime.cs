namespace Ordovan.Launch.Binders;

/// <summary>The component that destroys its object after some game time. Enabling it again restarts the time.</summary>
public sealed class DestroyForTime : Component
{
    float fStartTime;

    /// <summary>The game time in seconds after which the object is destroyed.</summary>
    [Saved]
    public float time { get; set; } = 0.1f;

    /// <summary>Restarts the time until the object is destroyed.</summary>
    public void Reset() => fStartTime = Time.Now;

    protected override void WhenEnabled() => Reset();

    protected override void WhenStarted() => Reset();

    protected override void WhenFrame()
    {
        if (Time.Now - fStartTime > time)
            EngineObject.Destroy(Owner);
    }
}
