using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>The look of a soldier on the battlefield, either from flat pictures or as a 3D model.</summary>
public abstract class SoldierLook
{
    /// <summary>Returns the look that fits the model: 3D if it has animation clips, otherwise flat.</summary>
    public static SoldierLook Create(SceneObject model) =>
        model.GetBelow<ClipPlayer>() is { } animator ? new RoundLook(model, animator) : new FlatLook(model);

    public abstract string AnimationName { get; }
    public abstract Direction direction { get; }
    public abstract bool isPlaying { get; }

    /// <summary>Whether the figure can turn. Machines can't, because they are drawn only from the side.</summary>
    public abstract bool CanTurn { get; }

    /// <summary>
    /// Whether the soldier must be moved ahead now, because a blow lands. Always false for 3D models, which move ahead
    /// in their own animation.
    /// </summary>
    public abstract bool IsStriking { get; }

    public abstract void Play(string animation);

    /// <summary>Turns the soldier. Returns false when he has only just turned and can't turn again yet.</summary>
    public abstract bool Face(Direction direction);
    public abstract void Face(Vector3 direction);
    public abstract void SetColor(Color color);
    public abstract void SetAlpha(float alpha);
    public abstract void SetSortingLayerName(string layer);
    public abstract void SetSpeed(float speed);

    /// <summary>Pauses the animation. 3D models ignore this.</summary>
    public abstract void Pause();
    public abstract void Start();
    public abstract void Destroy();
}
