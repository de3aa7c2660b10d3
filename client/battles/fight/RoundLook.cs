using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>A soldier who is drawn as a 3D model.</summary>
sealed class RoundLook : SoldierLook
{
    readonly SceneObject model;
    readonly BattleActorController3D controller;
    readonly float turnSeconds;

    public RoundLook(SceneObject model, ClipPlayer animator)
    {
        this.model = model;
        controller = new(animator);
        controller.Init();
        var settings = animator.Owner.Get<CharacterData3D>();
        turnSeconds = settings?.DireRate ?? 1;
        if (settings?.autoPlay != false)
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
    public override bool Face(Direction direction) => true;

    public override void Face(Vector3 direction) =>
        controller.Play(Vector3.Zero, direction, turnSeconds, animationName: "");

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

    /// <summary>Plays the sound that the table has for a moment of an animation.</summary>
    void TriggerSoundKey(string key)
    {
        if (
            model.Alive
            && Tables.Get<DAnimationSoundSer>()?.GetData(RoundSoldiers.Name, key) is { SoundId.Length: > 0 } row
        )
            API.Sound.PlayObjectAudio(row.SoundId, model);
    }
}
