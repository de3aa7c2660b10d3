/*
 * Adapts a soldier's flat pictures to SoldierLook by passing nearly every call on to one
 * ActorController. The constructor looks up the pictures and the sprite animation on the model,
 * and either may be missing: without pictures CanTurn is false, and without an animation
 * IsStriking is.
 */
using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>A soldier who is drawn with flat pictures.</summary>
sealed class FlatLook : SoldierLook
{
    const int BlowFrame = 1;

    readonly SpriteAnimation? animation;
    readonly ActorController controller;

    public FlatLook(SceneObject model)
    {
        animation = model.Get<SpriteAnimation>();
        var pictures = model.Get<MultidireData>();
        pictures?.RandomIndex();
        // Decided once, here: with 2 directions the soldier can't turn, with 3 he can.
        CanTurn = pictures?.supportDirection > 2;
        controller = new(pictures);
        controller.Init();
    }

    public override string AnimationName => controller.AnimationName;
    public override Direction direction => controller.direction;
    public override bool isPlaying => controller.isPlaying;
    public override bool CanTurn { get; }
    /// <summary>
    /// Compares only the frame number and not the name of the animation, so frame 1 of a run would
    /// count as well. Callers that mean a blow must also check what is playing.
    /// </summary>
    public override bool IsStriking => animation?.frameIndex == BlowFrame;

    /// <summary>
    /// Plays an animation. The blow of a charge has no pictures of its own, so it looks like any other.
    /// </summary>
    public override void Play(string animation) =>
        controller.Play(
            animation == ActorController.CHARACTER_FORCE_ATTACK ? ActorController.CHARACTER_ATTACK : animation
        );

    public override bool Face(Direction direction) => controller.Play(direction);

    public override void Face(Vector3 direction) => controller.Play(Vector3.Zero, direction);

    public override void SetColor(Color color) => controller.SetColor(color);

    public override void SetAlpha(float alpha) => controller.SetAlpha(alpha);

    public override void SetSortingLayerName(string layer) => controller.SetSortingLayerName(layer);

    public override void SetSpeed(float speed) => controller.SetSpeed(speed);

    public override void Pause() => controller.Pause();

    public override void Start() => controller.Start();

    public override void Destroy() => controller.Destroy();
}
