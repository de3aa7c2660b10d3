using System.Numerics;

namespace Engine;

/// <summary>
/// Base class of components that arrange the active children of their object, except those with <see
/// cref="LayoutSize.Ignore"/>.
/// </summary>
public abstract class LayoutGroup : CanvasPart, ILayoutElement, ILayoutGroup
{
    [Saved]
    int left,
        right,
        top,
        bottom;

    [Saved]
    TextAnchor childAnchor;
    private protected readonly List<CanvasRect> Children = [];

    public int Left
    {
        get => left;
        set => Change(ref left, value);
    }
    public int Right
    {
        get => right;
        set => Change(ref right, value);
    }
    public int Top
    {
        get => top;
        set => Change(ref top, value);
    }
    public int Bottom
    {
        get => bottom;
        set => Change(ref bottom, value);
    }

    /// <summary>The alignment of the children if they don't fill the space.</summary>
    public virtual TextAnchor ChildAnchor
    {
        get => childAnchor;
        set => Change(ref childAnchor, value);
    }

    public abstract LayoutNeed Need(Axis axis);
    public virtual int Priority => 0;

    public virtual void SetLayoutHorizontal() => Set(Axis.Horizontal);

    public virtual void SetLayoutVertical() => Set(Axis.Vertical);

    private protected abstract void Set(Axis axis);

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Owner is not null)
            Canvases.MarkLayout(Box);
    }

    private protected void FindChildren()
    {
        Children.Clear();
        for (var i = 0; i < Box.Count; i++)
            if (
                Box[i] is CanvasRect child
                && child.Owner.ActiveSelf
                && child.Owner.Get<LayoutSize>() is not { Ignore: true, Enabled: true }
            )
                Children.Add(child);
    }

    private protected float Padding(Axis axis) => axis == Axis.Horizontal ? left + right : top + bottom;

    private protected float GetInnerSize(Axis axis) =>
        (axis == Axis.Horizontal ? Box.Size.X : Box.Size.Y) - Padding(axis);

    /// <summary>
    /// Returns the share of the free space that lies before the children: at the left, or at the top.
    /// </summary>
    private protected float GetShareBefore(Axis axis) =>
        axis == Axis.Horizontal ? ChildAnchor.ShareAtLeft() : ChildAnchor.ShareAbove();

    /// <summary>Places a child at a distance from the left or top padding.</summary>
    /// <param name="size">The new size along the axis, or null to keep the old one.</param>
    private protected void PlaceChild(CanvasRect child, Axis axis, float start, float? size)
    {
        // Anchor the child to the upper left corner, so that its position doesn't depend on the size of this rectangle.
        (child.AnchorMin, child.AnchorMax) = (Vector2.UnitY, Vector2.UnitY);
        var delta = child.SizeDelta;
        var position = child.AnchoredPosition;
        var pivot = child.Pivot;
        if (axis == Axis.Horizontal)
        {
            if (size is { } width)
                delta.X = width;
            position.X = left + start + delta.X * pivot.X;
        }
        else
        {
            if (size is { } height)
                delta.Y = height;
            position.Y = -(top + start + delta.Y * (1 - pivot.Y));
        }
        (child.SizeDelta, child.AnchoredPosition) = (delta, position);
    }
}
