namespace Ordovan.Launch.Binders;

/// <summary>Takes its object away after a while of game time. Switching it on begins anew.</summary>
public sealed class DestroyForTime : Component
{
    float fStartTime;

    /// <summary>Seconds.</summary>
    [Saved] public float time { get; set; } = 0.1f;

    public void Reset() => fStartTime = Time.Now;

    protected override void WhenEnabled() => Reset();
    protected override void WhenStarted() => Reset();

    protected override void WhenFrame()
    {
        if (Time.Now - fStartTime > time) EngineObject.Destroy(Owner);
    }
}
