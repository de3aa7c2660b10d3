using System.Numerics;
namespace Engine;

// What lists read, and what they may replace.
public partial class ScrollView
{
    protected CanvasRect ViewRect => viewport is { Alive: true } ? viewport : Box;
    /// <summary>The window, in its own space.</summary>
    protected Bounds ViewBounds { get; private set; }
    /// <summary>The content in the window's space, at least as large as the window.</summary>
    protected Bounds ContentBounds { get; private set; }
    protected bool Dragging { get; private set; }
    /// <summary>Something else moves the content: no glide, no spring, no reports.</summary>
    protected bool Held { get; set; }

    /// <summary>Makes and removes cells; true when any came or went.</summary>
    protected virtual bool UpdateItems(Bounds view, Bounds content) => false;
    protected virtual int LiveCells => 0;
    /// <summary>How far the content follows beyond its edge.</summary>
    protected virtual float RubberScale => 1;
    protected virtual float DragSpeed => 1;

    protected void UpdateBounds(bool updateItems)
    {
        Measure();
        if (content is not { Alive: true }) return;
        if (updateItems && UpdateItems(ViewBounds, ContentBounds))
        {
            Canvases.ForceUpdate();
            Measure();
        }
        var spare = Vector3.Max(default, ViewBounds.Half - ContentBounds.Half) * 2;
        if (spare == default) return;
        ContentBounds = new(ContentBounds.Center - spare * new Vector3(content.Pivot - new Vector2(0.5f), 0), Vector3.Max(ContentBounds.Half, ViewBounds.Half));
    }

    /// <summary>Moves the content and the places remembered of it: cells came or went at its start, and the visible ones stay.</summary>
    protected void Shift(Vector2 by)
    {
        if (content is null) return;
        content.AnchoredPosition += by;
        previousPosition += by;
        contentStart += by;
    }

    protected virtual float GetNormalizedPosition(int axis)
    {
        UpdateBounds(true);
        var (start, hidden) = Hidden(axis);
        return hidden <= 0 ? start < 0 ? 1 : 0 : -start / hidden;
    }

    protected virtual void SetNormalizedPosition(float value, int axis)
    {
        if (content is not { Alive: true }) return;
        EnsureLayout();
        UpdateBounds(true);
        var (start, hidden) = Hidden(axis);
        var by = -value * hidden - start;
        if (Math.Abs(by) <= Nearly) return;
        content.AnchoredPosition += axis == 0 ? new Vector2(by, 0) : new(0, by);
        Velocity = axis == 0 ? Velocity with { X = 0 } : Velocity with { Y = 0 };
        UpdateBounds(true);
    }

    /// <summary>Where the content begins, seen from the window's start, and how much longer it is.</summary>
    (float Start, float Hidden) Hidden(int axis)
    {
        var (view, all) = (ViewBounds, ContentBounds);
        var start = all.Center - all.Half - view.Center + view.Half;
        var hidden = (all.Half - view.Half) * 2;
        return axis == 0 ? (start.X, hidden.X) : (start.Y, hidden.Y);
    }

    void Measure()
    {
        ViewBounds = BoxOf(ViewRect.Rect);
        if (content is not { Alive: true }) { ContentBounds = default; return; }
        if (ReferenceEquals(content.Parent, ViewRect) && content.LocalRotation.IsIdentity)
        {
            // Nearly always so, and exact far from the origin too.
            var (box, scale) = (BoxOf(content.Rect), content.LocalScale);
            ContentBounds = new(content.LocalPosition + box.Center * scale, Vector3.Abs(box.Half * scale));
            return;
        }
        Span<Vector3> corners = stackalloc Vector3[4];
        content.Corners(corners);
        var toView = ViewRect.ToLocal;
        var reach = Reach.None;
        foreach (var corner in corners) reach.Add(Vector3.Transform(corner, toView));
        ContentBounds = new((reach.Min + reach.Max) / 2, (reach.Max - reach.Min) / 2);
    }

    static Bounds BoxOf(Rect r) => new(new(r.X + r.Width / 2, r.Y + r.Height / 2, 0), new(r.Width / 2, r.Height / 2, 0));
}
