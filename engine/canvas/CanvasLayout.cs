namespace Engine;

/// <summary>
/// The size that an element asks for along one axis. Flexible is its share of the remaining space.
/// </summary>
public readonly record struct LayoutNeed(float Min, float Preferred, float Flexible = LayoutNeed.NoPreference)
{
    public const float NoPreference = -1;

    public static LayoutNeed None { get; } = new(NoPreference, NoPreference);
}

/// <summary>
/// A canvas part that asks for a size. If several parts of an object ask for one, the highest priority counts, and then
/// the largest size.
/// </summary>
public interface ILayoutElement
{
    LayoutNeed Need(Axis axis);
    int Priority { get; }
}

/// <summary>A canvas part that places or sizes rectangles. Widths are set before heights.</summary>
public interface ILayoutGroup
{
    void SetLayoutHorizontal();
    void SetLayoutVertical();
}

/// <summary>Functions for running layout groups and for finding the sizes that elements ask for.</summary>
static class CanvasLayout
{
    public static bool HasGroup(CanvasRect box)
    {
        var parts = box.Owner.Parts;
        for (var i = 0; i < parts.Count; i++)
            if (parts[i] is ILayoutGroup && parts[i].Enabled)
                return true;
        return false;
    }

    /// <summary>
    /// Runs the layout groups of a rectangle and of those below it for one axis, from the outside in.
    /// </summary>
    public static void Set(CanvasRect box, Axis axis)
    {
        if (!HasGroup(box))
            return;
        // Size fitters run first, because the other groups divide up the size that they set.
        RunGroups(box, axis, fitters: true);
        RunGroups(box, axis, fitters: false);
        for (var i = 0; i < box.Count; i++)
            if (box[i] is CanvasRect child && child.Owner.ActiveSelf)
                Set(child, axis);
    }

    /// <summary>Runs either the size fitters of a rectangle or its other layout groups.</summary>
    static void RunGroups(CanvasRect box, Axis axis, bool fitters)
    {
        var parts = box.Owner.Parts;
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i] is not ILayoutGroup group || !parts[i].Enabled || parts[i] is FitSize != fitters)
                continue;
            try
            {
                if (axis == Axis.Horizontal)
                    group.SetLayoutHorizontal();
                else
                    group.SetLayoutVertical();
            }
            catch (Exception e)
            {
                Log.Error(e, $"{parts[i].GetType().Name} of \"{box.Name}\"");
            }
        }
    }

    public static LayoutNeed NeedOf(CanvasRect box, Axis axis)
    {
        var parts = box.Owner.Parts;
        var need = LayoutNeed.None;
        int minPriority = int.MinValue;
        int preferredPriority = int.MinValue;
        int flexiblePriority = int.MinValue;
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i] is not ILayoutElement element || !parts[i].Enabled)
                continue;
            var elementNeed = element.Need(axis);
            var priority = element.Priority;
            need = new(
                PickValue(need.Min, elementNeed.Min, priority, ref minPriority),
                PickValue(need.Preferred, elementNeed.Preferred, priority, ref preferredPriority),
                PickValue(need.Flexible, elementNeed.Flexible, priority, ref flexiblePriority)
            );
        }
        return need with { Preferred = Math.Max(need.Min, need.Preferred) };
    }

    static float PickValue(float current, float candidate, int priority, ref int currentPriority)
    {
        if (candidate < 0 || priority < currentPriority)
            return current;
        var best = priority > currentPriority ? candidate : Math.Max(current, candidate);
        currentPriority = priority;
        return best;
    }

    /// <summary>Returns the size of a child, or the size that its own fitter is going to set.</summary>
    public static float SizeOf(CanvasRect child, Axis axis)
    {
        if (child.Owner.Get<FitSize>() is { Enabled: true } fit && (axis == Axis.Horizontal ? fit.Width : fit.Height))
            return Canvases.Preferred(child, axis);
        var size = child.Size;
        return axis == Axis.Horizontal ? size.X : size.Y;
    }
}
