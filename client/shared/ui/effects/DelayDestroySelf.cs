namespace VexaEngine.UI.Extends;

/// <summary>
/// The component that destroys its object <see cref="Delay"/> seconds after it was activated, or never if that is 0.
/// </summary>
public sealed class DelayDestroySelf : Component
{
    [Saved]
    public float Delay { get; set; }
    float EnableTime;

    protected override void WhenEnabled() => EnableTime = Time.Now;

    protected override void WhenFrame()
    {
        if (Delay > 0 && Time.Now - EnableTime >= Delay)
            Destroy(Owner);
    }
}
