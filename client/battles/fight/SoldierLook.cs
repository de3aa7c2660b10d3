using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>How a man on the battlefield is drawn: from flat pictures, or in the round.</summary>
public abstract class SoldierLook
{
    public static SoldierLook Of(SceneObject model) => model.GetBelow<ClipPlayer>() is { } animator ? new RoundLook(model, animator) : new FlatLook(model);

    public abstract string AnimationName { get; }
    public abstract Direction direction { get; }
    public abstract bool isPlaying { get; }
    /// <summary>Machines are only seen from their side.</summary>
    public abstract bool Turns { get; }
    /// <summary>It is the moment of a blow at which he is farthest ahead.</summary>
    public abstract bool Strikes { get; }

    public abstract void Play(string animation);
    /// <summary>False when he has just turned, and can't do so again at once.</summary>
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
        Turns = data?.supportDirection > 2;
        controller = new(data);
        controller.Init();
    }

    public override string AnimationName => controller.AnimationName;
    public override Direction direction => controller.direction;
    public override bool isPlaying => controller.isPlaying;
    public override bool Turns { get; }
    public override bool Strikes => animation?.frameIndex == BlowFrame;

    /// <summary>The blow of a charge is drawn like any other.</summary>
    public override void Play(string animation) =>
        controller.Play(animation == ActorController.CHARACTER_FORCE_ATTACK ? ActorController.CHARACTER_ATTACK : animation);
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
        if (data?.autoPlay != false) controller.AutoPlay();
        if (animator.Owner.Get<ActorAnimatorEventMono>() is not { } events) return;
        events.OnKey = TriggerAniKey;
        events.OnSound = TriggerSoundKey;
    }

    public override string AnimationName => controller.AnimationName;
    public override Direction direction => controller.direction;
    public override bool isPlaying => controller.isPlaying;
    public override bool Turns => true;
    /// <summary>His own body moves ahead.</summary>
    public override bool Strikes => false;

    public override void Play(string animation) => controller.Play(animation);

    /// <summary>He falls as he stands.</summary>
    public override bool Face(Direction way) => true;

    public override void Face(Vector3 way) => controller.Play(Vector3.Zero, way, turnsIn, "");
    public override void SetColor(Color color) => controller.SetColor(color);
    public override void SetAlpha(float alpha) => controller.SetAlpha(alpha);
    public override void SetSortingLayerName(string layer) => controller.SetSortingLayerName(layer);
    public override void SetSpeed(float speed) => controller.SetSpeed(speed);
    /// <summary>Without speed he halts by himself. Whoever is switched off and on begins with his first clip.</summary>
    public override void Pause() { }
    public override void Start() => controller.Start();

    public override void Destroy()
    {
        controller.Reset();
        controller.Destroy();
    }

    /// <summary>What he shoots flies as the battle says; the row tells how clearly he is seen meanwhile.</summary>
    void TriggerAniKey(string key)
    {
        if (API.Serial.GetXmlSerializer<DAnimationKeyTriggerSer>()?.GetByAnimation(RoundSoldiers.Name, key) is { } row) controller.SetAlpha(row.Color.A);
    }

    void TriggerSoundKey(string key)
    {
        if (model.Alive && API.Serial.GetXmlSerializer<DAnimationSoundSer>()?.GetData(RoundSoldiers.Name, key) is { SoundId.Length: > 0 } row)
            API.Sound.PlayObjectAudio(row.SoundId, model);
    }
}
