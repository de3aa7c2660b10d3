using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>What the men of one team share.</summary>
/// <param name="Coefficient">-1 turns the battlefield round.</param>
public sealed record Ranks(Transform Root, int Coefficient, ScreenSide Side, Dust Dust, Crowd Crowd)
{
    /// <summary>What a skill does to the look of all; white for nothing.</summary>
    public Color Tint { get; set; } = new(1, 1, 1);
    /// <summary>How clearly all are seen.</summary>
    public float Alpha { get; set; } = 1;
    public Color Look => Tint with { A = Tint.A * Alpha };
    /// <summary>What a skill lets those do who do not fight; empty for nothing.</summary>
    public string Gesture { get; set; } = "";
}

/// <summary>
/// One man who can be seen. He keeps beside the others of his figure, turns to the nearest enemy, and falls or runs when his time comes.
/// Nothing that he does decides anything.
/// </summary>
public sealed class Soldier
{
    enum Fate { Stands, Falls, Flees }

    /// <summary>Battlefield units a second: the fastest he closes up, at which he is seen to walk, and when he has had enough.</summary>
    const float MostPace = 1.9f, WalkingPace = 0.16f, FleeingPace = 1.15f;
    const float ChargingPace = 0.6f, ChargeFrom = 2.2f, ChargeSeconds = 0.6f;
    /// <summary>How hard he strives for his place, and how soon he is seen to have changed his pace.</summary>
    const float Eagerness = 6, Inertia = 8;
    const float SinkSeconds = 1.5f;
    /// <summary>In degrees: men don't lie in rows.</summary>
    const int Crooked = 26;
    const float ThrownPace = 0.9f, ThrownSeconds = 0.3f, FlinchSeconds = 0.16f, Flinch = 0.035f;
    /// <summary>Whoever lies there slowly becomes a part of the field.</summary>
    const float BrightSeconds = 0.4f, DustySeconds = 4, FleeingSeconds = 2.6f;
    const float Lunge = 0.07f, LungeSpeed = 16, StepsOfUnit = 15, StepHeight = 0.035f, DustySteps = 4;
    /// <summary>Most look along the lines, where both sides can be seen.</summary>
    const float AsideOnly = 0.45f, RiderAsideOnly = 0.4f;
    /// <summary>So near his place he was only jostled.</summary>
    const float Pushed = 0.12f;

    static readonly Color inTheDust = new(0.7f, 0.64f, 0.56f, 0.8f), struck = new(1, 0.76f, 0.66f);

    /// <summary>The ways to look in which somebody falls across the picture and not into it; backwards, where he stands on the left or the right.</summary>
    static readonly Direction[][] falls = [[Direction.Down, Direction.Down_Right, Direction.Down_Left], [Direction.Up, Direction.Up_Left, Direction.Up_Right]];

    readonly Ranks ranks;
    readonly int coefficient, number;
    readonly ScreenSide side;
    readonly PrefabPools pool;
    readonly SceneObject model;
    readonly SoldierLook controller;
    readonly float size;
    readonly Color own;
    Color tinted = new(1, 1, 1);
    /// <summary>To the enemy's side.</summary>
    readonly Vector2 forward;
    Vector2 before, thrown, ahead;
    SceneObject? shadow;
    HeroHead? head;
    float flies, height, climbs;
    float pace, steps, lunge, since, waits, flinches, charged;
    Fate fate;
    bool cheers;

    /// <returns>The figures of that name, or nothing when they were not drawn.</returns>
    public static PrefabPools? PoolOf(string name)
    {
        var pool = Helper.Pool.OfAsset(ResourceDefine.SoldierModel, name);
        if (pool is null) LogHelper.LogWarning("Create ", name, " soldier Pools failure");
        return pool;
    }

    /// <param name="slot">Where he stands beside the middle of his figure, on the battlefield.</param>
    /// <param name="number">No two look or move quite alike.</param>
    public Soldier(PrefabPools pool, Ranks ranks, Vector2 place, Vector2 slot, bool rides, int number)
    {
        (this.pool, this.ranks, coefficient, side, this.number) = (pool, ranks, ranks.Coefficient, ranks.Side, number);
        model = pool.PopItem()!;
        (Slot, Place, Goal, before, Rides) = (slot, place + slot, place + slot, place + slot, rides);
        model.Transform.SetParent(ranks.Root, false);
        model.Layer = Layers.Of(FightScene.Layer);
        model.SetActive(true);
        controller = SoldierLook.Of(model);
        var (tint, tall) = (number * 37 % 11 / 10f, number * 53 % 13 / 12f);
        (own, size) = (Colors.Blend(new(0.88f, 0.87f, 0.86f), new(1, 1, 1), tint), 0.95f + 0.1f * tall);
        forward = ahead = new(side == ScreenSide.Left_Blue ? coefficient : -coefficient, 0);
        controller.SetColor(own);
        controller.SetSortingLayerName("Normal");
        Face(forward);
        controller.Play(ActorController.CHARACTER_STAND);
        Show(0);
    }

    /// <summary>On the battlefield: across it, and into its depth.</summary>
    public Vector2 Place { get; set; }
    public Vector2 Slot { get; }
    /// <summary>Where his figure wants him.</summary>
    public Vector2 Goal { get; set; }
    public bool Rides { get; }
    public bool IsMachine => !controller.Turns;
    public bool Stands => fate == Fate.Stands;
    bool Lies => fate == Fate.Falls && since > waits + BrightSeconds;
    public ScreenSide Side => side;
    /// <summary>From him to the nearest enemy, if one is near.</summary>
    public Vector2? Foe { get; set; }
    public Direction Facing => controller.direction;
    public Vector3 ShowPosition => model.Transform.Position;
    /// <summary>The same on the ground, when he flies.</summary>
    public Vector2 Foot => new(ShowPosition.X, ShowPosition.Y - flies * ShowScale);
    public float ShowScale => model.Transform.LocalScale.X;

    /// <summary>Towards his place. The crowd may push him off it.</summary>
    public void Walk(float seconds)
    {
        before = Place;
        var depth = BattleUtils.BattleBounds.Y / 2;
        Goal = Goal with { Y = Math.Clamp(Goal.Y, -depth, depth) };
        var way = Goal - Place;
        var far = way.Length();
        if (far > 0) Place += way * Math.Min(1, Math.Min(far * Eagerness, MostPace) * seconds / far);
    }

    /// <param name="action">What his figure does.</param>
    public void Act(string action, Vector2 target, float seconds)
    {
        since += seconds;
        if (fate == Fate.Stands) Fight(action, target, seconds);
        else if (fate == Fate.Falls) Lie(seconds);
        else Flee(seconds);
        if (model.ActiveSelf) Show(seconds);
    }

    void Fight(string action, Vector2 target, float seconds)
    {
        if (cheers) action = ActorController.CHARACTER_CHEER;
        else if (action == ActorController.CHARACTER_STAND && ranks.Gesture.Length > 0) action = ranks.Gesture;
        var moved = Place - before;
        pace = float.Lerp(pace, seconds > 0 ? moved.Length() / seconds : 0, Math.Min(1, Inertia * seconds));
        March(moved.Length());
        if (flinches > 0) flinches -= seconds;
        else if (tinted != ranks.Look)
        {
            tinted = ranks.Look;
            controller.SetColor(new(own.R * tinted.R, own.G * tinted.G, own.B * tinted.B, own.A * tinted.A));
        }
        var shoots = action is ActorController.CHARACTER_REMOTE_ATTACK or ActorController.CHARACTER_MOVE_BACK;
        var fights = shoots || action is ActorController.CHARACTER_ATTACK or ActorController.CHARACTER_MOVE_ATTACK;
        if (fights && !shoots && Foe is null && pace > WalkingPace) fights = false;
        if (charged > 0)
        {
            charged -= seconds;
            if (fights && !shoots) action = ActorController.CHARACTER_FORCE_ATTACK;
        }
        if (fights) Face(shoots ? target : Foe ?? target);
        else Face(pace > WalkingPace && (Goal - Place).LengthSquared() > Pushed * Pushed ? Goal - Place : forward);
        // Riders level their lances before they are there.
        var charges = Rides && controller.Turns && pace > ChargingPace && target.Length() is > 0 and < ChargeFrom;
        var (marches, rejoices) = (pace > WalkingPace, action == ActorController.CHARACTER_CHEER);
        controller.Play(fights ? action : charges ? ActorController.CHARACTER_MOVE_ATTACK
            : marches ? rejoices ? ActorController.CHARACTER_MOVE_CHEER : ActorController.CHARACTER_RUN
            : rejoices ? action : ActorController.CHARACTER_STAND);
        var strikes = fights && !shoots && controller.Strikes;
        lunge = float.Lerp(lunge, strikes ? Lunge : 0, Math.Min(1, LungeSpeed * seconds));
    }

    /// <summary>Hooves stir up dust, and now and then a foot does.</summary>
    void March(float far)
    {
        var before = (int)(steps / DustySteps);
        steps += far * StepsOfUnit;
        if (Stands && (int)(steps / DustySteps) != before && (Rides || (number + before) % 3 == 0)) ranks.Dust.Rise(ShowPosition, Rides ? 3 : 1);
    }

    void Face(Vector2 way)
    {
        if (way.LengthSquared() < 1e-8f) return;
        ahead = Vector2.Normalize(way);
        // A horse seen from the front looks like none.
        var across = Rides && MathF.Abs(ahead.X) < RiderAsideOnly ? forward.X : ahead.X;
        controller.Face(new Vector3(across * coefficient, ahead.Y * AsideOnly, 0));
    }

    /// <summary>He rides for this hero.</summary>
    public void Wear(string hero) => head = new(hero, model);

    /// <summary>The first blow of a charge is a wide one.</summary>
    public void Charge() => charged = ChargeSeconds;

    /// <summary>Somebody hit him, and he still stands.</summary>
    public void Suffer()
    {
        if (!Stands) return;
        flinches = FlinchSeconds;
        tinted = default;
        controller.SetColor(struck);
        ranks.Dust.Clash(ShowPosition, ShowScale);
        Place -= ahead * Flinch;
    }

    /// <summary>Something heavy landed on him.</summary>
    public void Shatter(int clouds) => ranks.Dust.Rise(ShowPosition, clouds);

    /// <param name="after">Seconds: men who fall at once do not fall in step.</param>
    public void Fall(float after)
    {
        if (fate == Fate.Falls) return;
        // What flies comes down first.
        var aside = new Vector2(-ahead.Y, ahead.X) * (number * 29 % 9 / 4f - 1);
        (fate, since, waits, thrown) = (Fate.Falls, 0, height > 0 ? Math.Max(after, SinkSeconds) : after, (aside - ahead) * ThrownPace);
        if (height > 0) Fly(0, SinkSeconds);
    }

    /// <summary>Rises or comes down to this height, in the scale of his figure.</summary>
    public void Fly(float to, float within)
    {
        (height, climbs) = (to, within);
        shadow ??= ranks.Dust.Shadow();
        if (within == 0) flies = to;
        controller.SetSortingLayerName(to > 0 ? "High" : "Normal");
    }

    /// <summary>He has seen enough, and runs home.</summary>
    public void Flee()
    {
        if (Stands) (fate, since) = (Fate.Flees, 0);
    }

    public void StandUp()
    {
        if (Stands) return;
        fate = Fate.Stands;
        model.Transform.LocalRotation = Quaternion.Identity;
        model.SetActive(true);
        controller.SetColor(own);
        tinted = new(1, 1, 1);
        controller.SetSortingLayerName("Normal");
        controller.Play(ActorController.CHARACTER_STAND);
    }

    /// <summary>Until somebody destroys him.</summary>
    public void Cheer() => cheers = true;

    void Lie(float seconds)
    {
        if (since < waits) return;
        // Machines break where they stand. Who has just turned can't do so again at once.
        var fall = falls[(int)side][number % falls[0].Length];
        if (controller.Turns && controller.direction != fall && !controller.Face(fall)) return;
        if (controller.AnimationName != ActorController.CHARACTER_DEATH)
        {
            since = waits;
            lunge = 0;
            controller.Play(ActorController.CHARACTER_DEATH);
            controller.SetSortingLayerName("Low");
            ranks.Dust.Rise(ShowPosition, 3);
        }
        var lies = since - waits;
        if (lies < ThrownSeconds) Place += thrown * ((1 - lies / ThrownSeconds) * seconds);
        if (controller.Turns && lies < 2 * ThrownSeconds)
            model.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ,
                (number * 71 % (2 * Crooked) - Crooked) * Math.Min(1, lies / ThrownSeconds) * MathF.PI / 180);
        if (lies < DustySeconds) controller.SetColor(Colors.Blend(own, inTheDust, Math.Clamp((lies - BrightSeconds) / (DustySeconds - BrightSeconds), 0, 1)));
    }

    void Flee(float seconds)
    {
        Place -= forward * (FleeingPace * (Rides ? 1.5f : 1) * seconds);
        March(FleeingPace * seconds);
        Face(-forward);
        controller.Play(ActorController.CHARACTER_RUN);
        controller.SetAlpha(Math.Clamp(2 * (1 - since / FleeingSeconds), 0, 1));
        if (since > FleeingSeconds) model.SetActive(false);
    }

    void Show(float seconds)
    {
        var at = Place + ahead * lunge;
        var scale = BattleUtils.TransformShowScale(at.Y) * size;
        var shown = BattleUtils.TransformShowPos(at, coefficient);
        if (fate != Fate.Falls && pace > WalkingPace) shown.Y += MathF.Abs(MathF.Sin(steps)) * StepHeight * scale * (Rides ? 2 : 1);
        if (flies != height) flies = climbs <= 0 ? height : float.Lerp(flies, height, Math.Min(1, seconds / climbs * Inertia / 2));
        if (shadow is not null)
        {
            shadow.Transform.LocalPosition = shown;
            shadow.SetActive(flies > 0.05f);
        }
        shown.Y += flies * scale;
        model.Transform.LocalPosition = shown;
        model.Transform.LocalScale = new(scale);
        head?.Turn(controller.direction);
    }

    /// <param name="speed">0 halts him.</param>
    public void SetSpeed(float speed)
    {
        if (speed == 0) controller.Pause();
        else if (!controller.isPlaying && !Lies) controller.Start();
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
