using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>The animation of soldiers and heroes, in battles and panels.</summary>
public sealed partial class ActorController(CharacterData? data) : DirectedController(data)
{
    public const string CHARACTER_STAND = "Stand";
    public const string CHARACTER_RUN = "Run";
    public const string CHARACTER_ATTACK = "Attack";
    public const string CHARACTER_DEATH = "Death";

    /// <summary>The animation of soldiers who shoot.</summary>
    public const string CHARACTER_REMOTE_ATTACK = "RemoteAttack";

    /// <summary>The animation of soldiers who shoot while they walk.</summary>
    public const string CHARACTER_MOVE_BACK = "MoveBack";

    /// <summary>The animation of soldiers who strike while they walk.</summary>
    public const string CHARACTER_MOVE_ATTACK = "MoveAttack";

    /// <summary>A stronger blow. Figures without such an animation use the usual attack.</summary>
    public const string CHARACTER_FORCE_ATTACK = "ForceAttack";
    public const string CHARACTER_CHEER = "Cheer";
    public const string CHARACTER_MOVE_CHEER = "MoveCheer";

    const float NoAngle = -1000;
    const float MinTurnDegrees = 10;

    readonly MultidireData? multidireCharacter = data as MultidireData;
    float mPrevAngle = NoAngle;

    public override void Init()
    {
        mPrevAngle = NoAngle;
        base.Init();
    }

    public override void AutoPlay()
    {
        if (multidireCharacter is { autoPlay: true })
            Play(CHARACTER_STAND);
    }

    /// <summary>
    /// Turns the actor from one position towards another. Small changes of the direction are ignored.
    /// </summary>
    public override bool Play(Vector3 cPos, Vector3 tPos)
    {
        var angle = MathTools.GetAngle(cPos, tPos);
        if (Math.Abs(angle - mPrevAngle) < MinTurnDegrees)
            return false;
        mPrevAngle = angle;
        if (base.Play(cPos, tPos))
            return true;
        // If the actor has just turned, forget the angle. Otherwise they would face the wrong way until the direction
        // changes again.
        if (JustTurned)
            mPrevAngle = NoAngle;
        return false;
    }

    /// <summary>
    /// Starts an animation and turns the figure. If the animation is already playing, nothing changes.
    /// </summary>
    public void Play(Direction dire, string animationName)
    {
        if (animationName == AnimationName)
            return;
        AnimationName = animationName;
        if (Show(restart: false))
            Play(dire);
    }

    /// <summary>Returns the direction whose images are shown.</summary>
    public Direction JudgeAniDir() => GetDrawnDirection(direction);

    /// <summary>Sets a speed factor, in addition to the animation's own frame rate.</summary>
    public new void SetSpeed(float speed)
    {
        if (spriteAnimation is not null)
            spriteAnimation.speed = speed;
    }

    protected override bool Show(bool restart) =>
        Apply(multidireCharacter, multidireCharacter?.GetSound(AnimationName), JudgeAniDir(), restart);
}
