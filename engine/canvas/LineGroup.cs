/*
 * Adds up what the children ask for along the line, takes the largest need across it, and later
 * places them by the same numbers. Need reports the total to the layout above; Set then works with
 * the size that this object really got. Both start with FindChildren, because the spacing and the
 * loops read the shared Children list. NeedOf supplies the numbers to both, so measuring and
 * placing agree.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A layout group that arranges the children in a row or a column.</summary>
public class LineGroup : LayoutGroup
{
    [Saved]
    bool column,
        sizeWidth,
        sizeHeight;

    [Saved]
    float spacing;
    /// <summary>
    /// Refilled by LayOutMainAxis, with the same indexes as Children.
    /// </summary>
    readonly List<LayoutNeed> needs = [];

    public bool Column
    {
        get => column;
        set => Change(ref column, value);
    }
    public float Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }

    /// <summary>Whether the group also sets the width of the children, as they ask for it.</summary>
    public bool SizeWidth
    {
        get => sizeWidth;
        set => Change(ref sizeWidth, value);
    }

    /// <summary>Whether the group also sets the height of the children, as they ask for it.</summary>
    public bool SizeHeight
    {
        get => sizeHeight;
        set => Change(ref sizeHeight, value);
    }

    public override LayoutNeed Need(Axis axis)
    {
        FindChildren();
        var min = 0f;
        var preferred = 0f;
        var flexible = 0f;
        // Children of width 30 and 50 with a spacing of 10 and no padding need 90 in a row, but 50
        // in a column.
        var isMainAxis = IsMainAxis(axis);
        foreach (var child in Children)
        {
            var need = NeedOf(child, axis);
            min = isMainAxis ? min + need.Min : Math.Max(min, need.Min);
            preferred = isMainAxis ? preferred + need.Preferred : Math.Max(preferred, need.Preferred);
            flexible = isMainAxis ? flexible + need.Flexible : Math.Max(flexible, need.Flexible);
        }
        var fixedSize = Padding(axis) + (isMainAxis ? TotalSpacing : 0);
        return new(min + fixedSize, preferred + fixedSize, flexible);
    }

    private protected override void Set(Axis axis)
    {
        FindChildren();
        if (IsMainAxis(axis))
            LayOutMainAxis(axis);
        else
            LayOutCrossAxis(axis);
    }

    /// <summary>
    /// Two passes are needed, since a child's share depends on the totals. With preferred sizes 100
    /// and 100, minimums 50 and 100, and 170 available, shrinkShare is 30 / 50 = 0.6, which gives
    /// 70 and 100. The share stops at 1, so below the total minimum the children overflow.
    /// </summary>
    void LayOutMainAxis(Axis axis)
    {
        var min = 0f;
        var preferred = 0f;
        var flexible = 0f;
        needs.Clear();
        foreach (var child in Children)
        {
            var need = NeedOf(child, axis);
            needs.Add(need);
            min += need.Min;
            preferred += need.Preferred;
            flexible += need.Flexible;
        }
        var availableSize = GetInnerSize(axis) - TotalSpacing;
        var freeSize = Math.Max(0, availableSize - preferred);
        // If there is too little space, all children shrink evenly from their preferred towards their minimum size.
        var shrinkShare =
            availableSize >= preferred || preferred <= min
                ? 0
                : Math.Min(1, (preferred - availableSize) / (preferred - min));
        var setsSize = SetsSize(axis);
        var position = 0f;
        // Unsized children may be larger than the space; the offset is then negative and the
        // overflow is split by the anchor. Sized children with any flexibility start at 0, because
        // they use up the free space themselves.
        if (!setsSize)
            position = (availableSize - preferred) * GetShareBefore(axis);
        else if (flexible <= 0)
            position = freeSize * GetShareBefore(axis);
        // The span points into the list's storage, so needs must not grow or shrink during the
        // loop.
        var allNeeds = CollectionsMarshal.AsSpan(needs);
        for (var i = 0; i < allNeeds.Length; i++)
        {
            var size = allNeeds[i].Preferred;
            if (setsSize && flexible > 0 && freeSize > 0)
                size += freeSize * allNeeds[i].Flexible / flexible;
            else if (setsSize)
                size += (allNeeds[i].Min - size) * shrinkShare;
            PlaceChild(Children[i], axis, position, setsSize ? size : null);
            position += size + spacing;
        }
    }

    void LayOutCrossAxis(Axis axis)
    {
        var availableSize = GetInnerSize(axis);
        var setsSize = SetsSize(axis);
        foreach (var child in Children)
        {
            var need = NeedOf(child, axis);
            var size = need.Preferred;
            // A flexible child fills the space, but not below its minimum. For others the upper
            // limit is raised to the minimum, since Math.Clamp throws if its limits cross: minimum
            // 80 in a space of 50 gives 80.
            if (setsSize && need.Flexible > 0)
                size = Math.Max(availableSize, need.Min);
            else if (setsSize)
                size = Math.Clamp(need.Preferred, need.Min, Math.Max(need.Min, availableSize));
            PlaceChild(child, axis, (availableSize - size) * GetShareBefore(axis), setsSize ? size : null);
        }
    }

    /// <summary>Returns the size that the group uses for a child. No value is negative.</summary>
    LayoutNeed NeedOf(CanvasRect child, Axis axis)
    {
        // On an axis that the group doesn't size, the current size serves as both minimum and
        // preferred, so the child neither grows nor shrinks.
        if (!SetsSize(axis))
        {
            var size = CanvasLayout.SizeOf(child, axis);
            return new(size, size, 0);
        }
        var need = CanvasLayout.NeedOf(child, axis);
        // A negative value means no preference and would reduce the sums if it were added.
        return new(Math.Max(0, need.Min), Math.Max(0, need.Preferred), Math.Max(0, need.Flexible));
    }

    bool IsMainAxis(Axis axis) => column == (axis == Axis.Vertical);

    bool SetsSize(Axis axis) => axis == Axis.Horizontal ? sizeWidth : sizeHeight;

    /// <summary>
    /// Without children the count would be -1 gaps, hence the lower limit of 0.
    /// </summary>
    float TotalSpacing => spacing * Math.Max(0, Children.Count - 1);
}
