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

    public override LayoutNeed Need(int axis)
    {
        FindChildren();
        var min = 0f;
        var preferred = 0f;
        var flexible = 0f;
        var along = Along(axis);
        foreach (var child in Children)
        {
            var need = NeedOf(child, axis);
            min = along ? min + need.Min : Math.Max(min, need.Min);
            preferred = along ? preferred + need.Preferred : Math.Max(preferred, need.Preferred);
            flexible = along ? flexible + need.Flexible : Math.Max(flexible, need.Flexible);
        }
        var rest = Padding(axis) + (along ? TotalSpacing : 0);
        return new(min + rest, preferred + rest, flexible);
    }

    private protected override void Set(int axis)
    {
        FindChildren();
        if (Along(axis))
            LayOutMainAxis(axis);
        else
            LayOutCrossAxis(axis);
    }

    void LayOutMainAxis(int axis)
    {
        var min = 0f;
        var preferred = 0f;
        var flexible = 0f;
        needs.Clear();
        foreach (var child in Children)
        {
            var need = NeedOf(child, axis);
            needs.Add(need);
            (min, preferred, flexible) = (min + need.Min, preferred + need.Preferred, flexible + need.Flexible);
        }
        var room = Room(axis) - TotalSpacing;
        var spare = Math.Max(0, room - preferred);
        // If there is too little space, all children shrink evenly from their preferred towards their minimum size.
        var shrunk = room >= preferred || preferred <= min ? 0 : Math.Min(1, (preferred - room) / (preferred - min));
        var setsSize = SetsSize(axis);
        var at = flexible > 0 && setsSize ? 0 : (setsSize ? spare : room - preferred) * Before(axis);
        var all = CollectionsMarshal.AsSpan(needs);
        for (var i = 0; i < all.Length; i++)
        {
            var size = all[i].Preferred;
            if (setsSize)
                size += flexible > 0 && spare > 0 ? spare * all[i].Flexible / flexible : (all[i].Min - size) * shrunk;
            PlaceChild(Children[i], axis, at, setsSize ? size : null);
            at += size + spacing;
        }
    }

    void LayOutCrossAxis(int axis)
    {
        var room = Room(axis);
        var setsSize = SetsSize(axis);
        foreach (var child in Children)
        {
            var need = NeedOf(child, axis);
            var size =
                !setsSize ? need.Preferred
                : need.Flexible > 0 ? Math.Max(room, need.Min)
                : Math.Clamp(need.Preferred, need.Min, Math.Max(need.Min, room));
            PlaceChild(child, axis, (room - size) * Before(axis), setsSize ? size : null);
        }
    }

    /// <summary>Returns the size that the group uses for a child. No value is negative.</summary>
    LayoutNeed NeedOf(CanvasRect child, int axis)
    {
        if (!SetsSize(axis))
        {
            var size = CanvasLayout.SizeOf(child, axis);
            return new(size, size, 0);
        }
        var need = CanvasLayout.NeedOf(child, axis);
        return new(Math.Max(0, need.Min), Math.Max(0, need.Preferred), Math.Max(0, need.Flexible));
    }

    bool Along(int axis) => column == (axis == 1);

    bool SetsSize(int axis) => axis == 0 ? sizeWidth : sizeHeight;

    float TotalSpacing => spacing * Math.Max(0, Children.Count - 1);
}
