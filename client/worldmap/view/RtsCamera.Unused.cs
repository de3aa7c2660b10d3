/*
 * Takes the camera back to the view that WhenStarted stored in initial, gliding or at once.
 */
namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class RtsCamera
{
    public void ResetToInitialValues(bool includePosition, bool snap)
    {
        var (lookAt, distance, rotation, tilt) = initial;
        if (includePosition)
            LookAt = lookAt;
        Distance = distance;
        Rotation = rotation;
        Tilt = tilt;
        if (!snap)
            return;
        // Approach starts from these values, so once they equal their targets nothing is left to
        // glide.
        _currDistance = Distance;
        _currRotation = Rotation;
        _currTilt = Tilt;
        if (CameraTarget is { } target)
            target.Position = LookAt;
    }

    /// <summary>
    /// Can still return a transform that is no longer alive; IsFollowing is false then.
    /// </summary>
    public Transform? FollowTarget => _followTarget;
}
