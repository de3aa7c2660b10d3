using Ordovan.GameLogic.Scene.Fight;
using Outside.Battle;

namespace Ordovan.GameLogic.UI;

/// <summary>The kinds of marks that fly up over the battlefield.</summary>
public enum FightMark
{
    /// <summary>An attack has missed.</summary>
    Dodge = (int)PairEffect.Dodge,

    /// <summary>An attack was a critical hit.</summary>
    Crit = (int)PairEffect.Critical,

    /// <summary>A team has got back some of its soldiers.</summary>
    Treatment = (int)PairEffect.Healing,

    /// <summary>The number of soldiers that a team has lost.</summary>
    Hurt,
}

/// <summary>Marks and numbers over the battlefield. Each rises from its place and fades.</summary>
/// <param name="templates">The object to copy for each <see cref="FightMark"/>.</param>
public sealed class FightMarks(SceneObject[] templates)
{
    const float LifeSeconds = 0.9f;
    const float RiseHeight = 32;
    const float GrowthShare = 0.12f;
    const float FadeStart = 0.6f;
    const float StartScale = 0.4f;

    /// <summary>
    /// The largest number of marks of one kind at the same time, because more would hide the fight. It doesn't apply to
    /// the numbers of lost soldiers.
    /// </summary>
    const int MaxMarks = 4;

    /// <summary>The colours for soldiers of the left side and of the right side.</summary>
    static readonly Color[] sideColors = [new(0.65f, 0.82f, 1), new(1, 0.56f, 0.46f)];

    /// <summary>A mark that is rising and fading.</summary>
    struct ActiveMark
    {
        public FightMark Kind;
        public SceneObject Object;

        /// <summary>
        /// The place in the battle's scene. If it is null, <see cref="CanvasPosition"/> gives the place on the canvas.
        /// </summary>
        public Vector3? ScenePosition;

        public Vector2 CanvasPosition;
        public float Progress;
    }

    readonly List<ActiveMark> marks = [];
    readonly Stack<SceneObject>[] pools = [.. templates.Select(static _ => new Stack<SceneObject>())];

    /// <param name="scenePosition">The place in the battle's scene.</param>
    /// <param name="side">The side of the soldiers that the mark is about.</param>
    public void Show(FightMark kind, Vector3 scenePosition, string text, ScreenSide side) =>
        Add(kind, scenePosition, canvasPosition: default, text, side);

    /// <param name="canvasPosition">The place on the canvas.</param>
    public void Show(FightMark kind, Vector2 canvasPosition, string text, ScreenSide side) =>
        Add(kind, scenePosition: null, canvasPosition, text, side);

    /// <summary>
    /// Adds a mark, unless there are already too many of its kind. Marks for lost soldiers have no limit.
    /// </summary>
    void Add(FightMark kind, Vector3? scenePosition, Vector2 canvasPosition, string text, ScreenSide side)
    {
        var sameKind = 0;
        foreach (var other in marks)
            if (other.Kind == kind)
                sameKind++;
        if (kind != FightMark.Hurt && sameKind >= MaxMarks)
            return;
        var template = templates[(int)kind];
        if (!pools[(int)kind].TryPop(out var mark))
            mark = EngineObject.Copy(template, template.Transform.Parent);
        var value = mark.Transform.Find("Value")!.Owner.Get<CText>()!;
        value.text = text;
        if (kind != FightMark.Treatment)
        {
            value.Color = sideColors[(int)side];
            mark.Transform.Find("Icon")!.Owner.Get<CImage>()!.Color = sideColors[(int)side];
        }
        mark.SetActive(true);
        mark.Transform.IndexInParent = int.MaxValue;
        marks.Add(
            new()
            {
                Kind = kind,
                Object = mark,
                ScenePosition = scenePosition,
                CanvasPosition = canvasPosition,
            }
        );
    }

    public void Update(float seconds, Camera camera, Canvas canvas)
    {
        for (var i = marks.Count - 1; i >= 0; i--)
        {
            var mark = marks[i];
            mark.Progress += seconds / LifeSeconds;
            marks[i] = mark;
            if (mark.Progress >= 1)
            {
                ReturnToPool(i);
                continue;
            }
            var box = (CanvasRect)mark.Object.Transform;
            var position = mark.ScenePosition is { } scenePosition
                ? ToCanvas(camera, canvas, scenePosition)
                : mark.CanvasPosition;
            if (position is not null)
                box.AnchoredPosition = position.Value + new Vector2(0, RiseHeight * mark.Progress);
            box.LocalScale = new(float.Lerp(StartScale, 1, Math.Min(1, mark.Progress / GrowthShare)));
            mark.Object.Get<CanvasGroup>()!.Alpha = Math.Min(1, (1 - mark.Progress) / (1 - FadeStart));
        }
    }

    public void Clear()
    {
        while (marks.Count > 0)
            ReturnToPool(marks.Count - 1);
    }

    void ReturnToPool(int index)
    {
        marks[index].Object.SetActive(false);
        pools[(int)marks[index].Kind].Push(marks[index].Object);
        marks.RemoveAt(index);
    }

    /// <summary>Converts a position in the battle's scene to the canvas.</summary>
    public static Vector2? ToCanvas(Camera camera, Canvas canvas, Vector3 position)
    {
        var screen = camera.ToScreen(position);
        return canvas.Box.ScreenToLocal(new(screen.X, screen.Y), canvas.Camera, out var local) ? local : null;
    }
}
