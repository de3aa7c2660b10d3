using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>The kinds of marks that fly up over the battlefield.</summary>
public enum FightMark
{
    Dodge,
    Crit,
    Treatment,
    Hurt,
}

/// <summary>Marks and numbers over the battlefield. Each rises from its place and fades.</summary>
/// <param name="templates">The object to copy for each <see cref="FightMark"/>.</param>
public sealed class FightMarks(SceneObject[] templates)
{
    const float Seconds = 0.9f;
    const float Rise = 32;
    const float Grows = 0.12f;
    const float Fades = 0.6f;
    const float Start = 0.4f;

    /// <summary>The largest number of marks of one kind at the same time. More would hide the fight.</summary>
    const int Most = 4;

    /// <summary>The colours for soldiers of the left side and of the right side.</summary>
    static readonly Color[] sides = [new(0.65f, 0.82f, 1), new(1, 0.56f, 0.46f)];

    struct Flying
    {
        public FightMark Kind;
        public SceneObject Object;

        /// <summary>
        /// The place in the battle's scene. If it is null, <see cref="At"/> gives the place on the canvas.
        /// </summary>
        public Vector3? From;

        public Vector2 At;
        public float Age;
    }

    readonly List<Flying> all = [];
    readonly Stack<SceneObject>[] idle = [.. templates.Select(static _ => new Stack<SceneObject>())];

    /// <param name="from">The place in the battle's scene.</param>
    /// <param name="side">The side of the soldiers that the mark is about.</param>
    public void Show(FightMark kind, Vector3 from, string text, ScreenSide side) =>
        Add(kind, from, default, text, side);

    /// <param name="at">The place on the canvas.</param>
    public void Show(FightMark kind, Vector2 at, string text, ScreenSide side) => Add(kind, null, at, text, side);

    void Add(FightMark kind, Vector3? from, Vector2 at, string text, ScreenSide side)
    {
        var alike = 0;
        foreach (var other in all)
            if (other.Kind == kind)
                alike++;
        if (kind != FightMark.Hurt && alike >= Most)
            return;
        if (!idle[(int)kind].TryPop(out var mark))
            mark = EngineObject.Copy(templates[(int)kind], templates[(int)kind].Transform.Parent);
        var value = mark.Transform.Find("Value")!.Owner.Get<CText>()!;
        value.text = text;
        if (kind != FightMark.Treatment)
            value.Color = mark.Transform.Find("Icon")!.Owner.Get<CImage>()!.Color = sides[(int)side];
        mark.SetActive(true);
        mark.Transform.IndexInParent = int.MaxValue;
        all.Add(
            new()
            {
                Kind = kind,
                Object = mark,
                From = from,
                At = at,
            }
        );
    }

    public void Update(float seconds, Camera camera, Canvas canvas)
    {
        for (var at = all.Count - 1; at >= 0; at--)
        {
            var mark = all[at];
            mark.Age += seconds / Seconds;
            all[at] = mark;
            if (mark.Age >= 1)
            {
                ReturnToPool(at);
                continue;
            }
            var box = (CanvasRect)mark.Object.Transform;
            if ((mark.From is { } from ? ToCanvas(camera, canvas, from) : mark.At) is { } place)
                box.AnchoredPosition = place + new Vector2(0, Rise * mark.Age);
            box.LocalScale = new(float.Lerp(Start, 1, Math.Min(1, mark.Age / Grows)));
            mark.Object.Get<CanvasGroup>()!.Alpha = Math.Min(1, (1 - mark.Age) / (1 - Fades));
        }
    }

    public void Clear()
    {
        while (all.Count > 0)
            ReturnToPool(all.Count - 1);
    }

    void ReturnToPool(int at)
    {
        all[at].Object.SetActive(false);
        idle[(int)all[at].Kind].Push(all[at].Object);
        all.RemoveAt(at);
    }

    /// <summary>Converts a position in the battle's scene to the canvas.</summary>
    public static Vector2? ToCanvas(Camera camera, Canvas canvas, Vector3 at)
    {
        var screen = camera.ToScreen(at);
        return canvas.Box.ScreenToLocal(new(screen.X, screen.Y), canvas.Camera, out var local) ? local : null;
    }
}
