namespace Ordovan.GameLogic.Scene.World;

/// <summary>The usual distances of the camera from the map.</summary>
public enum RtsCameraDistance
{
    /// <summary>Not in use: farther away than usual.</summary>
    Far,
    Normal,
    Near,
}

/// <summary>The camera over the map: it looks at a point, from a distance, and goes there smoothly.</summary>
public sealed partial class RtsCamera : Component
{
    /// <summary>The camera's distance for each unit of half the picture's height.</summary>
    const float DistancePerSize = 3.5f;

    const float StillDistance = 0.001f;
    const float NoBound = 9999999;

    // The values that the camera has again after Init.
    const float UsualTilt = -22;
    const float UsualMoveDampening = 7;
    const float UsualTurnDampening = 5;

    /// <summary>The point at which the camera looks.</summary>
    public Vector3 LookAt;

    /// <summary>The distance of the camera from the point at which it looks.</summary>
    public float Distance = 8.5f;

    // The camera's angles in degrees.
    public float Rotation;
    public float Tilt = UsualTilt;

    public float DistanceNormal = 8.5f;
    public float DistanceFar = 11;
    public float DistanceNear = 5;
    public bool Smoothing = true;

    // How quickly the camera approaches its new position and angles. Higher values are quicker.
    public float MoveDampening = UsualMoveDampening;
    public float RotationDampening = UsualTurnDampening;
    public float TiltDampening = UsualTurnDampening;

    [Saved]
    public float ZoomDampening = 7;

    // The limits of the point at which the camera looks.
    public Vector3 MinBounds = new(-NoBound);
    public Vector3 MaxBounds = new(NoBound);

    [Saved]
    public float MinDistance = 4;
    public float MaxDistance = 11;
    public float MinTilt = -45;
    public float MaxTilt = 45;
    public float LookAtHeightOffset;

    /// <summary>
    /// The function that moves a position to the nearest one that the camera may look at. Null for no limit.
    /// </summary>
    public Func<Vector3, Vector3>? LimitPosition;

    /// <summary>Not in use: called when the camera begins to follow an object.</summary>
    public Action<Transform>? OnBeginFollow;

    /// <summary>Not in use: called when the camera stops following an object.</summary>
    public Action<Transform>? OnEndFollow;

    SceneObject? _target;
    Transform? _followTarget;
    Vector3 _moveVector;
    float _currDistance;
    float _currRotation;
    float _currTilt;
    Camera? view;
    (Vector3, float, float, float) initial;

    public bool moving { get; private set; }
    public Transform? CameraTarget => _target is { Alive: true } ? _target.Transform : null;
    public bool IsFollowing => _followTarget is { Alive: true };

    /// <summary>Half the height of the picture at the greatest distance.</summary>
    public float MaxSize => MaxDistance / DistancePerSize;

    /// <summary>The size of a pixel in units of the world.</summary>
    public float UnitsPerPixel => 2 * _currDistance / DistancePerSize / Math.Max(1, Screen.Height);

    public void Init()
    {
        Distance = DistanceNormal;
        Rotation = 0;
        Tilt = UsualTilt;
        Smoothing = true;
        MoveDampening = UsualMoveDampening;
        RotationDampening = UsualTurnDampening;
        TiltDampening = UsualTurnDampening;
        LookAtHeightOffset = 0;
        MinBounds = new(-NoBound);
        MaxBounds = new(NoBound);
    }

    public void SetCameraDistance(RtsCameraDistance distance) =>
        Distance = distance switch
        {
            RtsCameraDistance.Far => DistanceFar,
            RtsCameraDistance.Normal => DistanceNormal,
            RtsCameraDistance.Near => DistanceNear,
            _ => Distance,
        };

    /// <summary>Lets the camera look at another position.</summary>
    /// <param name="snap">Whether to go there immediately instead of gliding.</param>
    public void JumpTo(Vector3 toPosition, bool snap)
    {
        EndFollow();
        toPosition = LimitPosition?.Invoke(toPosition) ?? toPosition;
        LookAt = toPosition;
        if (!snap || CameraTarget is not { } target)
            return;
        target.Position = toPosition;
        // Update the camera now, so that the middle of the picture is right for the rest of this frame.
        UpdateCamera();
    }

    public void JumpTo(Transform to, bool snap) => JumpTo(to.Position, snap);

    public void JumpTo(SceneObject to, bool snap) => JumpTo(to.Transform.Position, snap);

    /// <summary>Lets the camera follow an object until it is told otherwise. Null ends this.</summary>
    public void Follow(Transform? followTarget, bool snap)
    {
        if (IsFollowing)
            OnEndFollow?.Invoke(_followTarget!);
        _followTarget = followTarget;
        if (followTarget is null)
            return;
        if (snap)
            LookAt = followTarget.Position;
        OnBeginFollow?.Invoke(followTarget);
    }

    public void Follow(SceneObject? followTarget, bool snap) => Follow(followTarget?.Transform, snap);

    public void EndFollow() => Follow((Transform?)null, snap: false);

    /// <summary>Moves the camera by this distance in its next update, unless it follows an object.</summary>
    public void AddToPosition(float dx, float dy, float dz) => _moveVector += new Vector3(dx, dy, dz);

    /// <summary>Changes the distance so that the place under a point of the screen stays there.</summary>
    public void ZoomAt(Vector2 screen, float distance)
    {
        distance = Math.Clamp(distance, MinDistance, MaxDistance);
        if (view is not null && !IsFollowing)
        {
            var offset =
                (screen - new Vector2(Screen.Width, Screen.Height) / 2)
                * (2 / DistancePerSize / Math.Max(1, Screen.Height))
                * (Distance - distance);
            LookAt += new Vector3(offset.X, offset.Y / MathF.Cos(float.DegreesToRadians(_currTilt)), 0);
        }
        Distance = distance;
    }

    protected override void WhenStarted()
    {
        view = Owner.Get<Camera>();
        initial = (LookAt, Distance, Rotation, Tilt);
        _currDistance = Distance;
        _currRotation = Rotation;
        _currTilt = Tilt;
        _target = new SceneObject(nameof(CameraTarget));
        _target.Transform.Position = LookAt;
        UpdateCamera();
    }

    protected override void WhenDestroyed() => Destroy(_target);

    protected override void WhenLate()
    {
        if (CameraTarget is not { } target)
            return;
        if (IsFollowing)
            LookAt = _followTarget!.Position;
        else
            LookAt += Vector3.Transform(_moveVector with { Z = 0 }, Space.FromAngles(new(0, 0, Rotation)));
        _moveVector = default;
        LookAt.Z += LookAtHeightOffset;
        Tilt = Math.Clamp(Tilt, MinTilt, MaxTilt);
        Distance = Math.Clamp(Distance, MinDistance, MaxDistance);
        LookAt = Vector3.Clamp(LookAt, MinBounds, MaxBounds);
        if (LimitPosition is not null)
            LookAt = LimitPosition(LookAt);

        _currRotation = Approach(_currRotation, Rotation, RotationDampening);
        _currDistance = Approach(_currDistance, Distance, ZoomDampening);
        _currTilt = Approach(_currTilt, Tilt, TiltDampening);
        var targetPosition = Smoothing
            ? Vector3.Lerp(target.Position, LookAt, Math.Clamp(Time.Delta * MoveDampening, 0, 1))
            : LookAt;
        if (targetPosition != target.Position)
            target.Position = targetPosition;
        UpdateCamera();
    }

    float Approach(float current, float target, float rate) =>
        Smoothing ? current + (target - current) * Math.Clamp(Time.Delta * rate, 0, 1) : target;

    void UpdateCamera()
    {
        if (CameraTarget is not { } target)
            return;
        var rotation = Space.FromAngles(new(_currTilt, _currRotation, 0));
        var position = target.Position + Vector3.Transform(new(0, 0, -_currDistance), rotation);
        if (view is { Orthographic: true })
            view.Size = _currDistance / DistancePerSize;
        moving = Vector3.Distance(Transform.Position, position) > StillDistance;
        if (Transform.Position != position)
            Transform.Position = position;
        if (Transform.Rotation != rotation)
            Transform.Rotation = rotation;
    }
}
