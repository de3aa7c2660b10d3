using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>A figure that faces where it goes.</summary>
public abstract class DirectedController(CharacterData? data) : CharacterController(data)
{
    public Direction direction { get; protected set; } = Direction.Right;

    /// <summary>How many directions it chooses from; 0 when its data names a number that it does not know.</summary>
    protected virtual int Directions => characterData?.supportDirection switch { 1 or 2 => 2, 3 or 4 => 4, 5 or 8 => 8, _ => 0 };
    protected virtual bool RestartsWhenTurned => false;

    /// <summary>Puts on the animation of <see cref="CharacterController.AnimationName"/> for the direction it faces.</summary>
    protected abstract bool Show(bool restart);

    public override bool Play(string animationName)
    {
        if (animationName == AnimationName) return false;
        AnimationName = animationName;
        return Show(restart: true);
    }

    /// <summary>Nothing happens right after another turn.</summary>
    public virtual bool Play(Direction dire)
    {
        if (dire == direction || !MayTurn()) return false;
        direction = dire;
        return Show(RestartsWhenTurned);
    }

    public override bool Play(Vector3 cPos, Vector3 tPos)
    {
        switch (Directions)
        {
            case 2: return Play(MathTools.Get2Direction(cPos, tPos));
            case 4: return Play(MathTools.Get4Direction(cPos, tPos));
            case 8: return Play(MathTools.Get8Direction(cPos, tPos));
            default:
                LogHelper.LogWarning("Character SetDirection failed , MaxDirection = ", characterData?.supportDirection);
                return false;
        }
    }

    /// <summary>Another animation on the way, without beginning anew.</summary>
    public bool Play(Vector3 cPos, Vector3 tPos, string animationName)
    {
        if (animationName != AnimationName)
        {
            AnimationName = animationName;
            Show(restart: false);
        }
        return Play(cPos, tPos);
    }

    /// <summary>Turns the object when its data draws one side only, and tells which pictures show the direction then.</summary>
    protected Direction FromTheRight(Direction dire)
    {
        if (characterData?.Mirror != true) return dire;
        var (drawn, round) = dire switch
        {
            Direction.Left => (Direction.Right, true),
            Direction.Up_Left => (Direction.Up_Right, true),
            Direction.Down_Left => (Direction.Down_Right, true),
            Direction.Right or Direction.Up_Right or Direction.Down_Right => (dire, false),
            _ => (dire, (bool?)null),
        };
        if (round is { } turned) Turn(turned);
        return drawn;
    }

    protected bool Apply(DirectedData? data, AnimationSound? sound, Direction drawn, bool restart) =>
        Apply(data?.GetAnimation(AnimationName, drawn), sound, restart, drawn);
}
