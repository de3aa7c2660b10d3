using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>
/// The controller of people who walk through the city. Each of them starts at a random frame. The images for the left
/// can be mirrored ones for the right.
/// </summary>
public abstract class SceneNpcController(CharacterData? data) : DirectedController(data)
{
    public const string CHARACTER_RUN = "Run";
    public const string CHARACTER_STAND = "Stand";
    public const string CHARACTER_WORK = "Work";

    protected abstract DirectedData? AnimationData { get; }

    /// <summary>
    /// The number of directions that the figure can face. With images for 5 directions, this is 4 instead of 8 as for
    /// other figures, but all people in the city have images for 8.
    /// </summary>
    protected override int Directions =>
        characterData?.supportDirection switch
        {
            1 or 2 => 2,
            3 or 4 or 5 => 4,
            8 => 8,
            _ => 0,
        };

    public override void Init()
    {
        base.Init();
        AnimationData?.RandomIndex();
    }

    public override void AutoPlay()
    {
        if (characterData is { autoPlay: true })
            Play(CHARACTER_RUN);
    }

    protected override bool Show(bool restart)
    {
        if (characterData?.Mirror == true && direction is Direction.Left or Direction.Right)
            Turn(direction == Direction.Left);
        return Apply(AnimationData, (AnimationData as MultidireData)?.GetSound(AnimationName), direction, restart);
    }
}

/// <summary>The controller of people whose animations can have sounds.</summary>
public sealed class MultiDirNpcController(CharacterData? data) : SceneNpcController(data)
{
    readonly MultidireData? multidire = data as MultidireData;

    protected override DirectedData? AnimationData => multidire;
}

/// <summary>The controller of people whose animations have no sounds.</summary>
public sealed class SingleDirNpcController(CharacterData? data) : SceneNpcController(data)
{
    readonly SingleDireData? singleDireData = data as SingleDireData;

    protected override DirectedData? AnimationData => singleDireData;
}
