namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. A component that makes the map's camera follow an object. Assign another target to switch.
/// </summary>
public sealed class FollowHelper : Component
{
    [Saved]
    public SceneObject? FollowTarget { get; set; }

    /// <summary>Whether the camera jumps to the target instead of gliding there.</summary>
    [Saved]
    public bool Snap { get; set; } = true;

    RtsCamera? _rtsCamera;
    SceneObject? _prevFollowTarget;

    public void SetTarget()
    {
        if (_rtsCamera is not { Alive: true })
            _rtsCamera = Camera.Main?.Owner.Get<RtsCamera>();
        if (_rtsCamera is null || FollowTarget is not { Alive: true })
            return;
        _rtsCamera.Follow(FollowTarget, Snap);
        _prevFollowTarget = FollowTarget;
    }

    protected override void WhenStarted() => SetTarget();

    protected override void WhenFrame()
    {
        if (!ReferenceEquals(FollowTarget, _prevFollowTarget))
            SetTarget();
    }
}
