using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>The look of a soldier on the battlefield, either from flat pictures or as a 3D model.</summary>
public abstract class SoldierLook
{
    public static SoldierLook Of(SceneObject model) =>
        model.GetBelow<ClipPlayer>() is { } animator ? new RoundLook(model, animator) : new FlatLook(model);

    public abstract string AnimationName { get; }
    public abstract Direction direction { get; }
    public abstract bool isPlaying { get; }

    /// <summary>Whether the figure can turn. Machines can't, because they are drawn only from the side.</summary>
    public abstract bool CanTurn { get; }

    /// <summary>
    /// Whether the attack animation is at the moment of the blow, when the soldier must be farthest ahead.
    /// </summary>
    public abstract bool IsStriking { get; }

    public abstract void Play(string animation);

    /// <summary>Turns the soldier. Returns false when he has only just turned and can't turn again yet.</summary>
    public abstract bool Face(Direction way);
    public abstract void Face(Vector3 way);
    public abstract void SetColor(Color color);
    public abstract void SetAlpha(float alpha);
    public abstract void SetSortingLayerName(string layer);
    public abstract void SetSpeed(float speed);
    public abstract void Pause();
    public abstract void Start();
    public abstract void Destroy();
}

/// <summary>A soldier who is drawn with flat pictures.</summary>
sealed class FlatLook : SoldierLook
{
    const int BlowFrame = 1;

    readonly SpriteAnimation? animation;
    readonly ActorController controller;

    public FlatLook(SceneObject model)
    {
        animation = model.Get<SpriteAnimation>();
        var data = model.Get<MultidireData>();
        data?.RandomIndex();
        CanTurn = data?.supportDirection > 2;
        controller = new(data);
        controller.Init();
    }

    public override string AnimationName => controller.AnimationName;
    public override Direction direction => controller.direction;
    public override bool isPlaying => controller.isPlaying;
    public override bool CanTurn { get; }
    public override bool IsStriking => animation?.frameIndex == BlowFrame;

    /// <summary>
    /// Plays an animation. The blow of a charge has no pictures of its own, so it looks like any other.
    /// </summary>
    public override void Play(string animation) =>
        controller.Play(
            animation == ActorController.CHARACTER_FORCE_ATTACK ? ActorController.CHARACTER_ATTACK : animation
        );

    public override bool Face(Direction way) => controller.Play(way);

    public override void Face(Vector3 way) => controller.Play(Vector3.Zero, way);

    public override void SetColor(Color color) => controller.SetColor(color);

    public override void SetAlpha(float alpha) => controller.SetAlpha(alpha);

    public override void SetSortingLayerName(string layer) => controller.SetSortingLayerName(layer);

    public override void SetSpeed(float speed) => controller.SetSpeed(speed);

    public override void Pause() => controller.Pause();

    public override void Start() => controller.Start();

    public override void Destroy() => controller.Destroy();
}

/// <summary>A soldier who is drawn as a 3D model.</summary>
sealed class RoundLook : SoldierLook
{
    readonly SceneObject model;
    readonly BattleActorController3D controller;
    readonly float turnsIn;

    public RoundLook(SceneObject model, ClipPlayer animator)
    {
        this.model = model;
        controller = new(animator);
        controller.Init();
        var data = animator.Owner.Get<CharacterData3D>();
        turnsIn = data?.DireRate ?? 1;
        if (data?.autoPlay != false)
            controller.AutoPlay();
        if (animator.Owner.Get<ActorAnimatorEventMono>() is not { } events)
            return;
        events.OnKey = TriggerAniKey;
        events.OnSound = TriggerSoundKey;
    }

    public override string AnimationName => controller.AnimationName;
    public override Direction direction => controller.direction;
    public override bool isPlaying => controller.isPlaying;
    public override bool CanTurn => true;

    /// <summary>
    /// Whether the soldier must be moved ahead for a blow. Always false, because a 3D model moves ahead in its own
    /// animation.
    /// </summary>
    public override bool IsStriking => false;

    public override void Play(string animation) => controller.Play(animation);

    /// <summary>
    /// Returns true without turning the soldier. A 3D model can fall in any direction, so it needn't turn before.
    /// </summary>
    public override bool Face(Direction way) => true;

    public override void Face(Vector3 way) => controller.Play(Vector3.Zero, way, turnsIn, "");

    public override void SetColor(Color color) => controller.SetColor(color);

    public override void SetAlpha(float alpha) => controller.SetAlpha(alpha);

    public override void SetSortingLayerName(string layer) => controller.SetSortingLayerName(layer);

    public override void SetSpeed(float speed) => controller.SetSpeed(speed);

    /// <summary>
    /// Does nothing when the battle is paused, because the animation of a 3D model already halts at speed 0. Switching
    /// it off and on would restart it with the first clip.
    /// </summary>
    public override void Pause() { }

    public override void Start() => controller.Start();

    public override void Destroy()
    {
        controller.Reset();
        controller.Destroy();
    }

    /// <summary>
    /// Sets how visible the soldier is at this moment of his animation. The arrows that he shoots are handled by the
    /// battle.
    /// </summary>
    void TriggerAniKey(string key)
    {
        if (Tables.Get<DAnimationKeyTriggerSer>()?.GetByAnimation(RoundSoldiers.Name, key) is { } row)
            controller.SetAlpha(row.Color.A);
    }

    void TriggerSoundKey(string key)
    {
        if (
            model.Alive
            && Tables.Get<DAnimationSoundSer>()?.GetData(RoundSoldiers.Name, key) is { SoundId.Length: > 0 } row
        )
            API.Sound.PlayObjectAudio(row.SoundId, model);
    }
}
