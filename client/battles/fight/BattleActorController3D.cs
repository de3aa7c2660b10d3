namespace Ordovan.Launch.Utils.Character;

/// <summary>The controller of a 3D soldier, who stands until another animation is started.</summary>
public sealed class BattleActorController3D(ClipPlayer? animator) : CharacterController3D(animator)
{
    public override void AutoPlay()
    {
        base.AutoPlay();
        Play(ActorController.CHARACTER_STAND);
    }

    public override void Start()
    {
        base.Start();
        if (AnimationName.Length == 0)
            Play(ActorController.CHARACTER_STAND);
    }
}
