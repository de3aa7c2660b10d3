using System.Numerics;

namespace Engine;

// Members that lists read or override.
public partial class ScrollView
{
    protected CanvasRect ViewRect => viewport is { Alive: true } ? viewport : Box;

    /// <summary>The box of the viewport in its local space.</summary>
    protected Bounds ViewBounds { get; private set; }

    /// <summary>The box of the content in the viewport's space, at least as large as the viewport.</summary>
    protected Bounds ContentBounds { get; private set; }

    protected bool Dragging { get; private set; }

    /// <summary>
    /// Whether other code moves the content. The view then neither glides nor springs back, and doesn't raise <see
    /// cref="Changed"/>.
    /// </summary>
    protected bool IsMovedByCode { get; set; }

    /// <summary>Creates and removes cells. Returns whether there was any change.</summary>
    protected virtual bool UpdateItems(Bounds view, Bounds content) => false;

    protected virtual int LiveCells => 0;

    /// <summary>A factor for how far the content can be pulled beyond its edge.</summary>
    protected virtual float RubberScale => 1;

    protected virtual float DragSpeed => 1;

    protected void UpdateBounds(bool updateItems)
    {
        Measure();
        if (content is not { Alive: true })
            return;
        if (updateItems && UpdateItems(ViewBounds, ContentBounds))
        {
            Canvases.ForceUpdate();
            Measure();
        }
        var missingSize = Vector3.Max(default, ViewBounds.Half - ContentBounds.Half) * 2;
        if (missingSize == default)
            return;
        ContentBounds = new(
            ContentBounds.Center - missingSize * new Vector3(content.Pivot - new Vector2(0.5f), 0),
            Vector3.Max(ContentBounds.Half, ViewBounds.Half)
        );
    }

    /// <summary>
    /// Moves the content, and the positions remembered of it, after cells were added or removed at its start. The
    /// visible cells stay in place.
    /// </summary>
    protected void Shift(Vector2 offset)
    {
        if (content is null)
            return;
        content.AnchoredPosition += offset;
        previousPosition += offset;
        contentStart += offset;
    }

    protected virtual float GetNormalizedPosition(Axis axis)
    {
        UpdateBounds(updateItems: true);
        var (start, hidden) = MeasureHidden(axis);
        if (hidden > 0)
            return -start / hidden;
        return start < 0 ? 1 : 0;
    }

    protected virtual void SetNormalizedPosition(float value, Axis axis)
    {
        if (content is not { Alive: true })
            return;
        EnsureLayout();
        UpdateBounds(updateItems: true);
        var (start, hidden) = MeasureHidden(axis);
        var distance = -value * hidden - start;
        if (Math.Abs(distance) <= Tolerance)
            return;
        content.AnchoredPosition += axis == Axis.Horizontal ? new Vector2(distance, 0) : new(0, distance);
        Velocity = axis == Axis.Horizontal ? Velocity with { X = 0 } : Velocity with { Y = 0 };
        UpdateBounds(updateItems: true);
    }

    /// <summary>
    /// Returns where the content begins relative to the start of the viewport, and how much longer it is.
    /// </summary>
    (float Start, float Hidden) MeasureHidden(Axis axis)
    {
        var viewBox = ViewBounds;
        var contentBox = ContentBounds;
        var start = contentBox.Center - contentBox.Half - viewBox.Center + viewBox.Half;
        var hidden = (contentBox.Half - viewBox.Half) * 2;
        return axis == Axis.Horizontal ? (start.X, hidden.X) : (start.Y, hidden.Y);
    }

    void Measure()
    {
        ViewBounds = BoxOf(ViewRect.Rect);
        if (content is not { Alive: true })
        {
            ContentBounds = default;
            return;
        }
        if (ReferenceEquals(content.Parent, ViewRect) && content.LocalRotation.IsIdentity)
        {
            // Nearly all content is a direct child of the viewport and not rotated. This short calculation is then
            // enough, and stays exact even far from the origin.
            var box = BoxOf(content.Rect);
            var scale = content.LocalScale;
            ContentBounds = new(content.LocalPosition + box.Center * scale, Vector3.Abs(box.Half * scale));
            return;
        }
        Span<Vector3> corners = stackalloc Vector3[4];
        content.GetCorners(corners);
        var toView = ViewRect.ToLocal;
        var covered = BoundingBox.None;
        foreach (var corner in corners)
            covered.Add(Vector3.Transform(corner, toView));
        ContentBounds = new((covered.Min + covered.Max) / 2, (covered.Max - covered.Min) / 2);
    }

    static Bounds BoxOf(Rect r) =>
        new(new(r.X + r.Width / 2, r.Y + r.Height / 2, 0), new(r.Width / 2, r.Height / 2, 0));
}
