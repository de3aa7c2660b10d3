/*
 * Looks up images by name alone and shows left or right by rotating the object, so a turn doesn't
 * select other images.
 */
using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>The controller of an army's flag. The flag is only drawn once, blowing to the left.</summary>
public sealed class FlagController : DirectedController
{
    public const string CHARACTER_STAND = "Idle";

    readonly NonoDirData? multidireCharacter;

    public FlagController(CharacterData? data)
        : base(data)
    {
        multidireCharacter = data as NonoDirData;
        // Differs from Right, the base's start value, so a first turn to the right isn't dropped
        // as unchanged.
        direction = Direction.NULL;
    }

    protected override int Directions =>
        characterData?.supportDirection switch
        {
            1 or 2 => 2,
            3 or 4 => 4,
            _ => 0,
        };
    protected override bool RestartsWhenTurned => true;

    public override void AutoPlay()
    {
        if (multidireCharacter is { autoPlay: true })
            Play(CHARACTER_STAND);
    }

    /// <inheritdoc cref="ActorController.SetSpeed"/>
    public new void SetSpeed(float speed)
    {
        // Leaves Speed and the frame rate alone, but a call through a base-typed reference runs
        // the base method, which changes both.
        if (spriteAnimation is not null)
            spriteAnimation.speed = speed;
    }

    protected override bool Show(bool restart)
    {
        // Other directions keep the last rotation.
        if (characterData?.Mirror == true && direction is Direction.Left or Direction.Right)
            Turn(direction == Direction.Right);
        return Apply(multidireCharacter?.GetAnimation(AnimationName), sound: null, restart, direction);
    }
}
