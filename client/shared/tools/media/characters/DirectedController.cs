using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>The controller of a figure that faces the direction in which it moves.</summary>
public abstract class DirectedController(CharacterData? data) : CharacterController(data)
{
    public Direction direction { get; protected set; } = Direction.Right;

    /// <summary>
    /// The number of directions that the figure can face. 0 if it has no data, or if the data contains an unsupported
    /// number.
    /// </summary>
    protected virtual int Directions =>
        characterData?.supportDirection switch
        {
            1 or 2 => 2,
            3 or 4 => 4,
            5 or 8 => 8,
            _ => 0,
        };

    protected virtual bool RestartsWhenTurned => false;

    /// <summary>
    /// Shows the animation <see cref="CharacterController.AnimationName"/> for the current direction.
    /// </summary>
    protected abstract bool Show(bool restart);

    public override bool Play(string animationName)
    {
        if (animationName == AnimationName)
            return false;
        AnimationName = animationName;
        return Show(restart: true);
    }

    /// <summary>
    /// Turns the figure. Returns false if its image stays the same, for example because it already faces this way or
    /// has turned just before.
    /// </summary>
    public virtual bool Play(Direction dire)
    {
        if (dire == direction || !TryBeginTurn())
            return false;
        direction = dire;
        return Show(RestartsWhenTurned);
    }

    public override bool Play(Vector3 cPos, Vector3 tPos)
    {
        switch (Directions)
        {
            case 2:
                return Play(MathTools.Get2Direction(cPos, tPos));
            case 4:
                return Play(MathTools.Get4Direction(cPos, tPos));
            case 8:
                return Play(MathTools.Get8Direction(cPos, tPos));
            default:
                LogHelper.LogWarning(
                    "Character SetDirection failed , MaxDirection = ",
                    characterData?.supportDirection
                );
                return false;
        }
    }

    /// <summary>
    /// Turns the figure and switches to another animation, without starting that from the beginning. Returns whether
    /// the figure has turned.
    /// </summary>
    public bool Play(Vector3 cPos, Vector3 tPos, string animationName)
    {
        if (animationName != AnimationName)
        {
            AnimationName = animationName;
            Show(restart: false);
        }
        return Play(cPos, tPos);
    }

    /// <summary>
    /// Returns the direction whose images to show. If the figure is only drawn for the right side, its object is
    /// rotated for the left.
    /// </summary>
    protected Direction GetDrawnDirection(Direction dire)
    {
        if (characterData?.Mirror != true)
            return dire;
        switch (dire)
        {
            case Direction.Left or Direction.Up_Left or Direction.Down_Left:
                Turn(turnAround: true);
                return GetMirrored(dire);
            case Direction.Right or Direction.Up_Right or Direction.Down_Right:
                Turn(turnAround: false);
                return dire;
            default:
                return dire;
        }
    }

    static Direction GetMirrored(Direction direction) =>
        direction switch
        {
            Direction.Up_Left => Direction.Up_Right,
            Direction.Down_Left => Direction.Down_Right,
            _ => Direction.Right,
        };

    protected bool Apply(DirectedData? data, AnimationSound? sound, Direction drawnDirection, bool restart) =>
        Apply(data?.GetAnimation(AnimationName, drawnDirection), sound, restart, drawnDirection);
}
