/*
 * Plays animations by name from a NonoDirData; with other data the lookup gives null, so Play logs
 * a warning and returns false.
 */
namespace Ordovan.Launch.Utils.Character;

/// <summary>The controller of figures without a direction, such as buildings and flags.</summary>
public sealed class NoDirController(CharacterData? data) : CharacterController(data)
{
    public const string CHARACTER_IDLE = "Idle";

    readonly NonoDirData? mCharacterData = data as NonoDirData;

    public override void AutoPlay()
    {
        if (mCharacterData is { autoPlay: true })
            Play(CHARACTER_IDLE);
    }

    public override bool Play(string animationName)
    {
        if (animationName == AnimationName)
            return false;
        // Stored before the lookup, so repeating a missing name returns false without logging
        // again.
        AnimationName = animationName;
        return Apply(mCharacterData?.GetAnimation(animationName), sound: null, restart: true, direction: null);
    }
}
