namespace VexaEngine.UI.Extends;

/// <summary>Not in use. Makes the map's camera follow an object. Setting another one is enough.</summary>
public sealed class FollowHelper : Component
{
    [Saved] public SceneObject? FollowTarget { get; set; }
    /// <summary>Jumps onto it instead of gliding there.</summary>
    [Saved] public bool Snap { get; set; } = true;

    RtsCamera? _rtsCamera;
    SceneObject? _prevFollowTarget;

    public void SetTarget()
    {
        if (_rtsCamera is not { Alive: true }) _rtsCamera = Camera.Main?.Owner.Get<RtsCamera>();
        if (_rtsCamera is null || FollowTarget is not { Alive: true }) return;
        _rtsCamera.Follow(FollowTarget, Snap);
        _prevFollowTarget = FollowTarget;
    }

    protected override void WhenStarted() => SetTarget();

    protected override void WhenFrame()
    {
        if (!ReferenceEquals(FollowTarget, _prevFollowTarget)) SetTarget();
    }
}

/// <summary>Destroys its object a while after it was switched on; 0: never.</summary>
public sealed class DelayDestroySelf : Component
{
    [Saved] public float Delay { get; set; }
    float EnableTime;

    protected override void WhenEnabled() => EnableTime = Time.Now;

    protected override void WhenFrame()
    {
        if (Delay > 0 && Time.Now - EnableTime >= Delay) Destroy(Owner);
    }
}
