using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>What the men of one team share.</summary>
/// <param name="Coefficient">1, or -1 to mirror the battlefield.</param>
public sealed record TeamLook(Transform Root, int Coefficient, ScreenSide Side, Dust Dust, Crowd Crowd)
{
    /// <summary>The colour that a skill gives all men. White leaves them as they are.</summary>
    public Color Tint { get; set; } = new(1, 1, 1);
    /// <summary>How visible all men are, from 0 to 1.</summary>
    public float Alpha { get; set; } = 1;
    public Color Look => Tint with { A = Tint.A * Alpha };
    /// <summary>The animation that a skill gives the men who aren't fighting, or empty for none.</summary>
    public string Gesture { get; set; } = "";
}

/// <summary>
/// One soldier on the screen. He stays beside the others of his unit, turns to the nearest enemy, and finally falls or flees. He is for
/// show only and doesn't influence the outcome.
/// </summary>
public sealed class Soldier
{
    enum Fate { Stands, Falls, Flees }

    /// <summary>
    /// In battlefield units per second: the highest speed at which a man catches up, the speed from which the walking animation plays, and
    /// the speed of flight.
    /// </summary>
    const float MaxSpeed = 1.9f, WalkingPace = 0.16f, FleeingPace = 1.15f;
    const float ChargingPace = 0.6f, ChargeFrom = 2.2f, ChargeSeconds = 0.6f;
    /// <summary>How strongly a man is drawn to his place, and how quickly a new speed shows in his animation.</summary>
    const float PullStrength = 6, SmoothingSpeed = 8;
    const float SinkSeconds = 1.5f;
    /// <summary>The largest angle in degrees by which a fallen man is turned at random, so that they don't lie in rows.</summary>
    const int MaxFallAngle = 26;
    const float ThrownPace = 0.9f, ThrownSeconds = 0.3f, FlinchSeconds = 0.16f, Flinch = 0.035f;
    /// <summary>
    /// Seconds until a fallen man starts to take the colour of the ground, until he has it, and until a fleeing man has disappeared.
    /// </summary>
    const float BrightSeconds = 0.4f, DustySeconds = 4, FleeingSeconds = 2.6f;
    const float Lunge = 0.07f, LungeSpeed = 16, StepsOfUnit = 15, StepHeight = 0.035f, DustySteps = 4;
    /// <summary>
    /// The factor that makes most men look left or right rather than into the picture, so that both sides are easy to recognise.
    /// </summary>
    const float AsideOnly = 0.45f, RiderAsideOnly = 0.4f;
    /// <summary>A man who is nearer than this to his place was only pushed by others, and doesn't turn towards it.</summary>
    const float PushedDistance = 0.12f;

    static readonly Color dustyColor = new(0.7f, 0.64f, 0.56f, 0.8f), struck = new(1, 0.76f, 0.66f);

    /// <summary>
    /// Directions in which a man falls backwards across the picture, not into it. The first row is for the left side, the second for the
    /// right side.
    /// </summary>
    static readonly Direction[][] falls = [[Direction.Down, Direction.Down_Right, Direction.Down_Left], [Direction.Up, Direction.Up_Left, Direction.Up_Right]];

    readonly TeamLook teamLook;
    readonly int coefficient, number;
    readonly ScreenSide side;
    readonly PrefabPools pool;
    readonly SceneObject model;
    readonly SoldierLook controller;
    readonly float size;
    readonly Color baseColor;
    Color shownTint = new(1, 1, 1);
    /// <summary>The direction of the enemy's side.</summary>
    readonly Vector2 forward;
    Vector2 lastPlace, throwVelocity, heading;
    SceneObject? shadow;
    HeroHead? head;
    float altitude, targetAltitude, climbSeconds;
    float speed, steps, lunge, fateSeconds, fallDelay, flinchLeft, chargeLeft;
    Fate fate;
    bool isCheering;

    /// <returns>The pool of figures with that name, or null when there is no picture of them.</returns>
    public static PrefabPools? PoolOf(string name)
    {
        var pool = Helper.Pool.OfAsset(ResourceDefine.SoldierModel, name);
        if (pool is null) LogHelper.LogWarning("Create ", name, " soldier Pools failure");
        return pool;
    }

    /// <param name="slot">His position on the battlefield relative to the middle of his unit.</param>
    /// <param name="number">Varies colour, size and movement, so that no two men look quite alike.</param>
    public Soldier(PrefabPools pool, TeamLook teamLook, Vector2 place, Vector2 slot, bool isRider, int number)
    {
        (this.pool, this.teamLook, coefficient, side, this.number) = (pool, teamLook, teamLook.Coefficient, teamLook.Side, number);
        model = pool.PopItem()!;
        (Slot, Place, Goal, lastPlace, IsRider) = (slot, place + slot, place + slot, place + slot, isRider);
        model.Transform.SetParent(teamLook.Root, false);
        model.Layer = Layers.Of(FightScene.Layer);
        model.SetActive(true);
        controller = SoldierLook.Of(model);
        var (tint, tall) = (number * 37 % 11 / 10f, number * 53 % 13 / 12f);
        (baseColor, size) = (Colors.Blend(new(0.88f, 0.87f, 0.86f), new(1, 1, 1), tint), 0.95f + 0.1f * tall);
        forward = heading = new(side == ScreenSide.Left_Blue ? coefficient : -coefficient, 0);
        controller.SetColor(baseColor);
        controller.SetSortingLayerName("Normal");
        Face(forward);
        controller.Play(ActorController.CHARACTER_STAND);
        Show(0);
    }

    /// <summary>The position on the battlefield: across it, and into its depth.</summary>
    public Vector2 Place { get; set; }
    public Vector2 Slot { get; }
    /// <summary>The position at which his unit wants him.</summary>
    public Vector2 Goal { get; set; }
    public bool IsRider { get; }
    public bool IsMachine => !controller.CanTurn;
    public bool IsStanding => fate == Fate.Stands;
    bool IsLying => fate == Fate.Falls && fateSeconds > fallDelay + BrightSeconds;
    public ScreenSide Side => side;
    /// <summary>The way from him to the nearest enemy, or null when none is near.</summary>
    public Vector2? WayToEnemy { get; set; }
    public Direction Facing => controller.direction;
    public Vector3 ShowPosition => model.Transform.Position;
    /// <summary>The same position on the ground. It differs when he is in the air.</summary>
    public Vector2 GroundPosition => new(ShowPosition.X, ShowPosition.Y - altitude * ShowScale);
    public float ShowScale => model.Transform.LocalScale.X;

    /// <summary>Moves him towards his place. After that, <see cref="Crowd"/> may push him away from it.</summary>
    public void Walk(float seconds)
    {
        lastPlace = Place;
        var depth = BattleUtils.BattleBounds.Y / 2;
        Goal = Goal with { Y = Math.Clamp(Goal.Y, -depth, depth) };
        var way = Goal - Place;
        var far = way.Length();
        if (far > 0) Place += way * Math.Min(1, Math.Min(far * PullStrength, MaxSpeed) * seconds / far);
    }

    /// <param name="action">The animation for what his unit does.</param>
    public void Update(string action, Vector2 target, float seconds)
    {
        fateSeconds += seconds;
        if (fate == Fate.Stands) Fight(action, target, seconds);
        else if (fate == Fate.Falls) Lie(seconds);
        else Flee(seconds);
        if (model.ActiveSelf) Show(seconds);
    }

    void Fight(string action, Vector2 target, float seconds)
    {
        if (isCheering) action = ActorController.CHARACTER_CHEER;
        else if (action == ActorController.CHARACTER_STAND && teamLook.Gesture.Length > 0) action = teamLook.Gesture;
        var moved = Place - lastPlace;
        speed = float.Lerp(speed, seconds > 0 ? moved.Length() / seconds : 0, Math.Min(1, SmoothingSpeed * seconds));
        March(moved.Length());
        if (flinchLeft > 0) flinchLeft -= seconds;
        else if (shownTint != teamLook.Look)
        {
            shownTint = teamLook.Look;
            controller.SetColor(new(baseColor.R * shownTint.R, baseColor.G * shownTint.G, baseColor.B * shownTint.B, baseColor.A * shownTint.A));
        }
        var shoots = action is ActorController.CHARACTER_REMOTE_ATTACK or ActorController.CHARACTER_MOVE_BACK;
        var fights = shoots || action is ActorController.CHARACTER_ATTACK or ActorController.CHARACTER_MOVE_ATTACK;
        if (fights && !shoots && WayToEnemy is null && speed > WalkingPace) fights = false;
        if (chargeLeft > 0)
        {
            chargeLeft -= seconds;
            if (fights && !shoots) action = ActorController.CHARACTER_FORCE_ATTACK;
        }
        if (fights) Face(shoots ? target : WayToEnemy ?? target);
        else Face(speed > WalkingPace && (Goal - Place).LengthSquared() > PushedDistance * PushedDistance ? Goal - Place : forward);
        // Riders lower their lances shortly before they reach the enemy.
        var charges = IsRider && controller.CanTurn && speed > ChargingPace && target.Length() is > 0 and < ChargeFrom;
        var (marches, rejoices) = (speed > WalkingPace, action == ActorController.CHARACTER_CHEER);
        controller.Play(fights ? action : charges ? ActorController.CHARACTER_MOVE_ATTACK
            : marches ? rejoices ? ActorController.CHARACTER_MOVE_CHEER : ActorController.CHARACTER_RUN
            : rejoices ? action : ActorController.CHARACTER_STAND);
        var strikes = fights && !shoots && controller.IsStriking;
        lunge = float.Lerp(lunge, strikes ? Lunge : 0, Math.Min(1, LungeSpeed * seconds));
    }

    /// <summary>Raises dust under horses, and now and then under a man on foot.</summary>
    void March(float far)
    {
        var before = (int)(steps / DustySteps);
        steps += far * StepsOfUnit;
        if (IsStanding && (int)(steps / DustySteps) != before && (IsRider || (number + before) % 3 == 0)) teamLook.Dust.Rise(ShowPosition, IsRider ? 3 : 1);
    }

    void Face(Vector2 way)
    {
        if (way.LengthSquared() < 1e-8f) return;
        heading = Vector2.Normalize(way);
        // Riders are never shown from the front, because their horses can't be recognised that way.
        var across = IsRider && MathF.Abs(heading.X) < RiderAsideOnly ? forward.X : heading.X;
        controller.Face(new Vector3(across * coefficient, heading.Y * AsideOnly, 0));
    }

    /// <summary>Gives the rider the head of this hero.</summary>
    public void SetHead(string hero) => head = new(hero, model);

    /// <summary>Makes the first blow of a charge a wide one.</summary>
    public void Charge() => chargeLeft = ChargeSeconds;

    /// <summary>Shows that he was hit and is still standing.</summary>
    public void ShowHit()
    {
        if (!IsStanding) return;
        flinchLeft = FlinchSeconds;
        shownTint = default;
        controller.SetColor(struck);
        teamLook.Dust.Clash(ShowPosition, ShowScale);
        Place -= heading * Flinch;
    }

    /// <summary>Raises dust where something heavy has hit him.</summary>
    public void RaiseDust(int clouds) => teamLook.Dust.Rise(ShowPosition, clouds);

    /// <param name="after">Delay in seconds. It keeps men who die together from falling at the same moment.</param>
    public void Fall(float after)
    {
        if (fate == Fate.Falls) return;
        // A flying unit must reach the ground first, so it falls later.
        var aside = new Vector2(-heading.Y, heading.X) * (number * 29 % 9 / 4f - 1);
        (fate, fateSeconds, fallDelay, throwVelocity) = (Fate.Falls, 0, targetAltitude > 0 ? Math.Max(after, SinkSeconds) : after, (aside - heading) * ThrownPace);
        if (targetAltitude > 0) Fly(0, SinkSeconds);
    }

    /// <summary>Moves him up or down to this height above the ground, in the scale of his figure.</summary>
    public void Fly(float to, float within)
    {
        (targetAltitude, climbSeconds) = (to, within);
        shadow ??= teamLook.Dust.Shadow();
        if (within == 0) altitude = to;
        controller.SetSortingLayerName(to > 0 ? "High" : "Normal");
    }

    /// <summary>Makes him run away from the battle.</summary>
    public void Flee()
    {
        if (IsStanding) (fate, fateSeconds) = (Fate.Flees, 0);
    }

    public void StandUp()
    {
        if (IsStanding) return;
        fate = Fate.Stands;
        model.Transform.LocalRotation = Quaternion.Identity;
        model.SetActive(true);
        controller.SetColor(baseColor);
        shownTint = new(1, 1, 1);
        controller.SetSortingLayerName("Normal");
        controller.Play(ActorController.CHARACTER_STAND);
    }

    /// <summary>Makes him cheer until the battle is removed.</summary>
    public void Cheer() => isCheering = true;

    void Lie(float seconds)
    {
        if (fateSeconds < fallDelay) return;
        // Machines break without turning. A man who has just turned can't turn again at once, so wait for the next frame.
        var fall = falls[(int)side][number % falls[0].Length];
        if (controller.CanTurn && controller.direction != fall && !controller.Face(fall)) return;
        if (controller.AnimationName != ActorController.CHARACTER_DEATH)
        {
            fateSeconds = fallDelay;
            lunge = 0;
            controller.Play(ActorController.CHARACTER_DEATH);
            controller.SetSortingLayerName("Low");
            teamLook.Dust.Rise(ShowPosition, 3);
        }
        var lies = fateSeconds - fallDelay;
        if (lies < ThrownSeconds) Place += throwVelocity * ((1 - lies / ThrownSeconds) * seconds);
        if (controller.CanTurn && lies < 2 * ThrownSeconds)
            model.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ,
                (number * 71 % (2 * MaxFallAngle) - MaxFallAngle) * Math.Min(1, lies / ThrownSeconds) * MathF.PI / 180);
        if (lies < DustySeconds) controller.SetColor(Colors.Blend(baseColor, dustyColor,
            Math.Clamp((lies - BrightSeconds) / (DustySeconds - BrightSeconds), 0, 1)));
    }

    void Flee(float seconds)
    {
        Place -= forward * (FleeingPace * (IsRider ? 1.5f : 1) * seconds);
        March(FleeingPace * seconds);
        Face(-forward);
        controller.Play(ActorController.CHARACTER_RUN);
        controller.SetAlpha(Math.Clamp(2 * (1 - fateSeconds / FleeingSeconds), 0, 1));
        if (fateSeconds > FleeingSeconds) model.SetActive(false);
    }

    void Show(float seconds)
    {
        var at = Place + heading * lunge;
        var scale = BattleUtils.TransformShowScale(at.Y) * size;
        var shown = BattleUtils.TransformShowPos(at, coefficient);
        if (fate != Fate.Falls && speed > WalkingPace) shown.Y += MathF.Abs(MathF.Sin(steps)) * StepHeight * scale * (IsRider ? 2 : 1);
        if (altitude != targetAltitude) altitude = climbSeconds <= 0 ? targetAltitude : float.Lerp(altitude, targetAltitude, Math.Min(1, seconds / climbSeconds * SmoothingSpeed / 2));
        if (shadow is not null)
        {
            shadow.Transform.LocalPosition = shown;
            shadow.SetActive(altitude > 0.05f);
        }
        shown.Y += altitude * scale;
        model.Transform.LocalPosition = shown;
        model.Transform.LocalScale = new(scale);
        head?.Turn(controller.direction);
    }

    /// <param name="speed">The playback speed. At 0 he stands still.</param>
    public void SetSpeed(float speed)
    {
        if (speed == 0) controller.Pause();
        else if (!controller.isPlaying && !IsLying) controller.Start();
        controller.SetSpeed(speed);
    }

    public void Destroy()
    {
        controller.SetSpeed(1);
        controller.SetColor(new(1, 1, 1));
        model.Transform.LocalRotation = Quaternion.Identity;
        controller.Destroy();
        head?.Destroy();
        pool.PushItem(model);
    }
}
