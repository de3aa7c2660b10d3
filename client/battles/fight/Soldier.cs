using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// One soldier on the screen. He stays beside the others of his figure, turns to the nearest enemy, and can fall or
/// flee. He is for show only and doesn't influence the outcome.
/// </summary>
public sealed partial class Soldier
{
    /// <summary>
    /// The highest speed at which a soldier moves to his place. All speeds are in battlefield units per second.
    /// </summary>
    const float MaxSpeed = 1.9f;

    /// <summary>The speed from which the walking animation plays.</summary>
    const float WalkingSpeed = 0.16f;

    /// <summary>
    /// Riders who are faster than this, and nearer to the enemy than <see cref="ChargeDistance"/>, lower their lances.
    /// </summary>
    const float ChargingSpeed = 0.6f;

    const float ChargeDistance = 2.2f;
    const float ChargeSeconds = 0.6f;

    /// <summary>How strongly a soldier is pulled to his place.</summary>
    const float PullStrength = 6;

    /// <summary>How quickly a new speed shows in the animation.</summary>
    const float SmoothingSpeed = 8;

    const float FlinchSeconds = 0.16f;
    const float FlinchDistance = 0.035f;
    const float LungeDistance = 0.07f;
    const float LungeSpeed = 16;
    const float StepsPerUnit = 15;
    const float StepHeight = 0.035f;

    /// <summary>The number of steps after which a soldier can raise dust again.</summary>
    const float StepsPerDust = 4;

    // The factor that makes most soldiers look left or right rather than into the picture, so that both sides are easy
    // to recognise.
    const float DepthTurnFactor = 0.45f;
    const float MinRiderTurn = 0.4f;

    /// <summary>
    /// A soldier who is nearer than this to his place was only pushed by others, and doesn't turn towards it.
    /// </summary>
    const float PushedDistance = 0.12f;

    static readonly Color hitColor = new(1, 0.76f, 0.66f);

    readonly TeamLook teamLook;
    readonly int coefficient;
    readonly int number;
    readonly ScreenSide side;
    readonly PrefabPools pool;
    readonly SceneObject model;
    readonly SoldierLook controller;
    readonly float size;
    readonly Color baseColor;
    Color shownTint = Colors.White;

    /// <summary>The direction of the enemy's side.</summary>
    readonly Vector2 forward;

    /// <summary>The direction in which the soldier looks, with length 1.</summary>
    Vector2 heading;

    Vector2 lastPosition;
    SceneObject? shadow;
    HeroHead? head;
    float altitude;
    float targetAltitude;
    float climbSeconds;
    float speed;
    float steps;
    float lunge;
    float flinchSeconds;
    float chargeSeconds;
    bool isCheering;

    /// <returns>The pool of figures with that name, or null when there is no picture of them.</returns>
    public static PrefabPools? PoolOf(string name)
    {
        var pool = Helper.Pool.OfAsset(ResourceDefine.SoldierModel, name);
        if (pool is null)
            LogHelper.LogWarning("Create ", name, " soldier Pools failure");
        return pool;
    }

    /// <param name="slot">The soldier's position relative to the middle of their figure.</param>
    /// <param name="number">Varies colour, size and movement, so that no two soldiers look quite alike.</param>
    public Soldier(PrefabPools pool, TeamLook teamLook, Vector2 figurePosition, Vector2 slot, bool isRider, int number)
    {
        this.pool = pool;
        this.teamLook = teamLook;
        this.number = number;
        coefficient = teamLook.Coefficient;
        side = teamLook.Side;
        model = pool.PopItem()!;
        Slot = slot;
        Position = figurePosition + slot;
        TargetPosition = figurePosition + slot;
        lastPosition = figurePosition + slot;
        IsRider = isRider;
        model.Transform.SetParent(teamLook.Root, keepWorld: false);
        model.Layer = Layers.Of(FightScene.Layer);
        model.SetActive(true);
        controller = SoldierLook.Create(model);
        var shade = Vary(factor: 37, steps: 11);
        var height = Vary(factor: 53, steps: 13);
        baseColor = Colors.Blend(new(0.88f, 0.87f, 0.86f), Colors.White, shade);
        size = 0.95f + 0.1f * height;
        forward = new(side == ScreenSide.Left_Blue ? coefficient : -coefficient, 0);
        heading = forward;
        controller.SetColor(baseColor);
        controller.SetSortingLayerName("Normal");
        Face(forward);
        controller.Play(ActorController.CHARACTER_STAND);
        UpdateModel(0);
    }

    /// <summary>Returns a value from 0 to 1 that looks random, but is always the same for this soldier.</summary>
    /// <param name="factor">A number that differs between the purposes for which values are needed.</param>
    /// <param name="steps">The number of different values.</param>
    float Vary(int factor, int steps) => number * factor % steps / (steps - 1f);

    /// <summary>The position on the battlefield: across it, and into its depth.</summary>
    public Vector2 Position { get; set; }

    /// <summary>The soldier's place within the figure, relative to the figure's middle.</summary>
    public Vector2 Slot { get; }

    /// <summary>The position on the battlefield to which the soldier moves: their place in the figure.</summary>
    public Vector2 TargetPosition { get; set; }

    public bool IsRider { get; }
    public bool IsMachine => !controller.CanTurn;
    public ScreenSide Side => side;

    /// <summary>The direction and distance from the soldier to the nearest enemy, or null when none is near.</summary>
    public Vector2? OffsetToEnemy { get; set; }

    public Direction Facing => controller.direction;
    public Vector3 ShowPosition => model.Transform.Position;

    /// <summary>
    /// The point on the ground below the soldier, in the battle's scene. It differs from <see cref="ShowPosition"/>
    /// only when he is in the air.
    /// </summary>
    public Vector2 GroundPosition => new(ShowPosition.X, ShowPosition.Y - altitude * ShowScale);

    public float ShowScale => model.Transform.LocalScale.X;

    /// <summary>
    /// Moves the soldier towards <see cref="TargetPosition"/>. After that, <see cref="Crowd"/> may push him away from
    /// it.
    /// </summary>
    public void Walk(float seconds)
    {
        lastPosition = Position;
        var depth = BattleUtils.BattleBounds.Y / 2;
        TargetPosition = TargetPosition with { Y = Math.Clamp(TargetPosition.Y, -depth, depth) };
        var offset = TargetPosition - Position;
        var distance = offset.Length();
        if (distance > 0)
            Position += offset * Math.Min(1, Math.Min(distance * PullStrength, MaxSpeed) * seconds / distance);
    }

    /// <summary>Moves the soldier's animation on.</summary>
    /// <param name="action">The animation for what the soldier's figure does.</param>
    /// <param name="seconds">Seconds since the last call.</param>
    public void Update(string action, Vector2 target, float seconds)
    {
        fateSeconds += seconds;
        if (fate == Fate.Stands)
            Fight(action, target, seconds);
        else if (fate == Fate.Falls)
            UpdateFallen(seconds);
        else
            UpdateFleeing(seconds);
        if (model.ActiveSelf)
            UpdateModel(seconds);
    }

    void Fight(string action, Vector2 target, float seconds)
    {
        if (isCheering)
            action = ActorController.CHARACTER_CHEER;
        else if (action == ActorController.CHARACTER_STAND && teamLook.Gesture.Length > 0)
            action = teamLook.Gesture;
        var distance = (Position - lastPosition).Length();
        speed = float.Lerp(speed, seconds > 0 ? distance / seconds : 0, Math.Min(1, SmoothingSpeed * seconds));
        CountSteps(distance);
        UpdateTint(seconds);
        var isShooting = action is ActorController.CHARACTER_REMOTE_ATTACK or ActorController.CHARACTER_MOVE_BACK;
        var isStriking =
            action is ActorController.CHARACTER_ATTACK or ActorController.CHARACTER_MOVE_ATTACK
            && (OffsetToEnemy is not null || speed <= WalkingSpeed);
        if (chargeSeconds > 0)
        {
            chargeSeconds -= seconds;
            if (isStriking)
                action = ActorController.CHARACTER_FORCE_ATTACK;
        }
        if (isShooting)
            Face(target);
        else if (isStriking)
            Face(OffsetToEnemy ?? target);
        else
            Face(
                speed > WalkingSpeed && (TargetPosition - Position).LengthSquared() > PushedDistance * PushedDistance
                    ? TargetPosition - Position
                    : forward
            );
        controller.Play(isShooting || isStriking ? action : GetMovement(action, target));
        lunge = float.Lerp(
            lunge,
            isStriking && controller.IsStriking ? LungeDistance : 0,
            Math.Min(1, LungeSpeed * seconds)
        );
    }

    /// <summary>Returns the animation for a soldier who isn't attacking at the moment.</summary>
    string GetMovement(string action, Vector2 target)
    {
        // Riders lower their lances shortly before they reach the enemy.
        if (IsRider && controller.CanTurn && speed > ChargingSpeed && target.Length() is > 0 and < ChargeDistance)
            return ActorController.CHARACTER_MOVE_ATTACK;
        var cheers = action == ActorController.CHARACTER_CHEER;
        if (speed > WalkingSpeed)
            return cheers ? ActorController.CHARACTER_MOVE_CHEER : ActorController.CHARACTER_RUN;
        return cheers ? action : ActorController.CHARACTER_STAND;
    }

    /// <summary>Colours the soldier like his team, except for a moment after a hit.</summary>
    void UpdateTint(float seconds)
    {
        if (flinchSeconds > 0)
        {
            flinchSeconds -= seconds;
            return;
        }
        if (shownTint == teamLook.Look)
            return;
        shownTint = teamLook.Look;
        controller.SetColor(
            new(
                baseColor.R * shownTint.R,
                baseColor.G * shownTint.G,
                baseColor.B * shownTint.B,
                baseColor.A * shownTint.A
            )
        );
    }

    /// <summary>Raises dust under horses, and now and then under a soldier on foot.</summary>
    void CountSteps(float distance)
    {
        var lastDustCount = (int)(steps / StepsPerDust);
        steps += distance * StepsPerUnit;
        if (
            IsStanding
            && (int)(steps / StepsPerDust) != lastDustCount
            && (IsRider || (number + lastDustCount) % 3 == 0)
        )
            teamLook.Dust.RaiseDust(ShowPosition, IsRider ? 3 : 1);
    }

    void Face(Vector2 direction)
    {
        if (direction.LengthSquared() < 1e-8f)
            return;
        heading = Vector2.Normalize(direction);
        // Riders are never shown from the front, because their horses can't be recognised that way.
        var across = IsRider && MathF.Abs(heading.X) < MinRiderTurn ? forward.X : heading.X;
        controller.Face(new Vector3(across * coefficient, heading.Y * DepthTurnFactor, 0));
    }

    /// <summary>Gives the rider the head of this hero.</summary>
    public void SetHead(string hero) => head = new(hero, model);

    /// <summary>Makes the soldier swing his weapon wide for a moment, because he rides into the enemy's line.</summary>
    public void Charge() => chargeSeconds = ChargeSeconds;

    /// <summary>Shows that the soldier was hit but is still standing.</summary>
    public void ShowHit()
    {
        if (!IsStanding)
            return;
        flinchSeconds = FlinchSeconds;
        shownTint = default;
        controller.SetColor(hitColor);
        teamLook.Dust.ThrowSparks(ShowPosition, ShowScale);
        Position -= heading * FlinchDistance;
    }

    /// <summary>Raises dust where riders or a stone have hit the soldier.</summary>
    public void RaiseDust(int clouds) => teamLook.Dust.RaiseDust(ShowPosition, clouds);

    /// <summary>Moves the soldier up or down to this height above the ground, in the scale of his figure.</summary>
    public void Fly(float height, float seconds)
    {
        targetAltitude = height;
        climbSeconds = seconds;
        shadow ??= teamLook.Dust.CreateShadow();
        if (seconds == 0)
            altitude = height;
        controller.SetSortingLayerName(height > 0 ? "High" : "Normal");
    }

    /// <summary>Makes the soldier cheer until the battle is removed.</summary>
    public void Cheer() => isCheering = true;

    void UpdateModel(float seconds)
    {
        var position = Position + heading * lunge;
        var scale = BattleUtils.TransformShowScale(position.Y) * size;
        var scenePosition = BattleUtils.TransformShowPos(position, coefficient);
        if (fate != Fate.Falls && speed > WalkingSpeed)
            scenePosition.Y += MathF.Abs(MathF.Sin(steps)) * StepHeight * scale * (IsRider ? 2 : 1);
        if (altitude != targetAltitude)
            altitude =
                climbSeconds <= 0
                    ? targetAltitude
                    : float.Lerp(altitude, targetAltitude, Math.Min(1, seconds / climbSeconds * SmoothingSpeed / 2));
        if (shadow is not null)
        {
            shadow.Transform.LocalPosition = scenePosition;
            shadow.SetActive(altitude > 0.05f);
        }
        scenePosition.Y += altitude * scale;
        model.Transform.LocalPosition = scenePosition;
        model.Transform.LocalScale = new(scale);
        head?.Turn(controller.direction);
    }

    /// <param name="speed">The playback speed. At 0 the soldier stands still.</param>
    public void SetSpeed(float speed)
    {
        if (speed == 0)
            controller.Pause();
        else if (!controller.isPlaying && !IsLying)
            controller.Start();
        controller.SetSpeed(speed);
    }

    public void Destroy()
    {
        controller.SetSpeed(1);
        controller.SetColor(Colors.White);
        model.Transform.LocalRotation = Quaternion.Identity;
        controller.Destroy();
        head?.Destroy();
        pool.PushItem(model);
    }
}
