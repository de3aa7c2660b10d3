using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// One man who can be seen. He keeps beside the others of his figure, turns to the nearest enemy, and falls or runs when his time comes.
/// Nothing that he does decides anything.
/// </summary>
public sealed class Soldier
{
    enum Fate { Stands, Falls, Flees }

    /// <summary>Battlefield units a second: the fastest he closes up, at which he is seen to walk, and when he has had enough.</summary>
    const float MostPace = 1.9f, WalkingPace = 0.16f, FleeingPace = 1.15f;
    /// <summary>How hard he strives for his place, and how soon he is seen to have changed his pace.</summary>
    const float Eagerness = 6, Inertia = 8;
    const float ThrownPace = 0.9f, ThrownSeconds = 0.3f, FlinchSeconds = 0.16f, Flinch = 0.035f;
    /// <summary>Whoever lies there slowly becomes a part of the field.</summary>
    const float BrightSeconds = 0.5f, DustySeconds = 7, FleeingSeconds = 2.6f;
    const float Lunge = 0.07f, LungeSpeed = 16, StepsOfUnit = 15, StepHeight = 0.035f;
    /// <summary>The moment of a blow at which he is farthest ahead.</summary>
    const int BlowFrame = 1;

    static readonly Color inTheDust = new(0.62f, 0.58f, 0.5f, 0.72f), struck = new(1, 0.6f, 0.48f);

    /// <summary>The ways to look in which somebody falls across the picture and not into it; backwards, where he stands on the left or the right.</summary>
    static readonly Direction[][] falls = [[Direction.Down, Direction.Down_Right, Direction.Down_Left], [Direction.Up, Direction.Up_Left, Direction.Up_Right]];

    readonly int coefficient, number;
    readonly ScreenSide side;
    readonly PrefabPools pool;
    readonly SceneObject model;
    readonly SpriteAnimation? animation;
    readonly ActorController controller;
    readonly float size;
    readonly Color own;
    Vector2 before, thrown, ahead;
    float pace, steps, lunge, since, waits, flinches;
    Fate fate;

    /// <param name="slot">Where he stands beside the middle of his figure, on the battlefield.</param>
    /// <param name="number">No two look or move quite alike.</param>
    public Soldier(PrefabPools pool, Transform parent, Vector2 place, Vector2 slot, int coefficient, ScreenSide side, bool rides, int number)
    {
        (this.pool, this.coefficient, this.side, this.number) = (pool, coefficient, side, number);
        model = pool.PopItem()!;
        (Slot, Place, Goal, before, Rides) = (slot, place + slot, place + slot, place + slot, rides);
        model.Transform.SetParent(parent, false);
        model.Layer = Layers.Of(FightScene.Layer);
        model.SetActive(true);
        animation = model.Get<SpriteAnimation>();
        var data = model.Get<MultidireData>();
        data?.RandomIndex();
        controller = new(data);
        controller.Init();
        var (tint, tall) = (number * 37 % 11 / 10f, number * 53 % 13 / 12f);
        (own, size) = (Colors.Blend(new(0.88f, 0.87f, 0.86f), new(1, 1, 1), tint), 0.95f + 0.1f * tall);
        ahead = new(side == ScreenSide.Left_Blue ? 1 : -1, 0);
        controller.SetColor(own);
        controller.SetSortingLayerName("Normal");
        controller.Play(Vector3.Zero, new Vector3(ahead, 0));
        controller.Play(ActorController.CHARACTER_STAND);
        Show(0);
    }

    /// <summary>On the battlefield: across it, and into its depth.</summary>
    public Vector2 Place { get; set; }
    public Vector2 Slot { get; }
    /// <summary>Where his figure wants him.</summary>
    public Vector2 Goal { get; set; }
    public bool Rides { get; }
    public bool Stands => fate == Fate.Stands;
    bool Lies => fate == Fate.Falls && since > waits + BrightSeconds;
    public ScreenSide Side => side;
    /// <summary>From him to the nearest enemy, if one is near.</summary>
    public Vector2? Foe { get; set; }
    public Vector3 ShowPosition => model.Transform.Position;
    public float ShowScale => model.Transform.LocalScale.X;

    /// <summary>Towards his place. The crowd may push him off it.</summary>
    public void Walk(float seconds)
    {
        before = Place;
        Foe = null;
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
        var moved = Place - before;
        pace = float.Lerp(pace, seconds > 0 ? moved.Length() / seconds : 0, Math.Min(1, Inertia * seconds));
        steps += moved.Length() * StepsOfUnit;
        if (flinches > 0 && (flinches -= seconds) <= 0) controller.SetColor(own);
        var fights = action is ActorController.CHARACTER_ATTACK or ActorController.CHARACTER_REMOTE_ATTACK or ActorController.CHARACTER_MOVE_ATTACK;
        if (fights && action != ActorController.CHARACTER_REMOTE_ATTACK && Foe is null && pace > WalkingPace) fights = false;
        if (fights) Face(action == ActorController.CHARACTER_REMOTE_ATTACK ? target : Foe ?? target);
        else if (pace > WalkingPace) Face(moved);
        controller.Play(fights ? action : pace > WalkingPace ? ActorController.CHARACTER_RUN : ActorController.CHARACTER_STAND);
        var strikes = fights && action != ActorController.CHARACTER_REMOTE_ATTACK && animation?.frameIndex == BlowFrame;
        lunge = float.Lerp(lunge, strikes ? Lunge : 0, Math.Min(1, LungeSpeed * seconds));
    }

    void Face(Vector2 way)
    {
        if (way.LengthSquared() < 1e-8f) return;
        ahead = Vector2.Normalize(way);
        controller.Play(Vector3.Zero, new Vector3(ahead.X * coefficient, ahead.Y, 0));
    }

    /// <summary>Somebody hit him, and he still stands.</summary>
    public void Suffer()
    {
        if (!Stands) return;
        flinches = FlinchSeconds;
        controller.SetColor(struck);
        Place -= ahead * Flinch;
    }

    /// <param name="after">Seconds: men who fall at once do not fall in step.</param>
    public void Fall(float after)
    {
        if (fate == Fate.Falls) return;
        (fate, since, waits, thrown) = (Fate.Falls, 0, after, -ahead * ThrownPace);
    }

    /// <summary>He has seen enough, and runs home.</summary>
    public void Flee()
    {
        if (Stands) (fate, since) = (Fate.Flees, 0);
    }

    public void StandUp()
    {
        if (Stands) return;
        (fate, Place) = (Fate.Stands, Goal);
        model.SetActive(true);
        controller.SetColor(own);
        controller.SetSortingLayerName("Normal");
        controller.Play(ActorController.CHARACTER_STAND);
    }

    public void Cheer()
    {
        if (Stands) controller.Play(ActorController.CHARACTER_CHEER);
    }

    void Lie(float seconds)
    {
        if (since < waits) return;
        if (controller.AnimationName != ActorController.CHARACTER_DEATH)
        {
            since = waits;
            lunge = 0;
            controller.Play(ActorController.CHARACTER_DEATH);
            controller.SetSortingLayerName("Low");
        }
        // Who has just turned can't do so again at once.
        var fall = falls[(int)side][number % falls[0].Length];
        if (controller.direction != fall) controller.Play(fall);
        var lies = since - waits;
        if (lies < ThrownSeconds) Place += thrown * ((1 - lies / ThrownSeconds) * seconds);
        if (lies < DustySeconds) controller.SetColor(Colors.Blend(own, inTheDust, Math.Clamp((lies - BrightSeconds) / (DustySeconds - BrightSeconds), 0, 1)));
    }

    void Flee(float seconds)
    {
        var home = new Vector2(side == ScreenSide.Left_Blue ? -coefficient : coefficient, 0);
        Place += home * (FleeingPace * (Rides ? 1.5f : 1) * seconds);
        steps += FleeingPace * seconds * StepsOfUnit;
        Face(home);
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
        model.Transform.LocalPosition = shown;
        model.Transform.LocalScale = new(scale);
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
        controller.Destroy();
        pool.PushItem(model);
    }
}
