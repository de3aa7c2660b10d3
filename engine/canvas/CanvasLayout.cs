namespace Engine;

/// <summary>
/// The size that an element asks for along one axis. -1 means no preference. Flexible is its share of the remaining
/// space.
/// </summary>
public readonly record struct LayoutNeed(float Min, float Preferred, float Flexible = -1);

/// <summary>
/// A canvas part that asks for a size. Axis 0 is the width, 1 the height. If several parts of an object ask for one,
/// the part with the highest priority wins.
/// </summary>
public interface ILayoutElement
{
    LayoutNeed Need(int axis);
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
    public static void Set(CanvasRect box, int axis)
    {
        var parts = box.Owner.Parts;
        var hasGroups = false;
        // Size fitters run first, because the other groups divide up the size that they set.
        for (var pass = 0; pass < 2; pass++)
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i] is not ILayoutGroup group || !parts[i].Enabled || parts[i] is FitSize != (pass == 0))
                continue;
            hasGroups = true;
            try
            {
                if (axis == 0)
                    group.SetLayoutHorizontal();
                else
                    group.SetLayoutVertical();
            }
            catch (Exception e)
            {
                Log.Error(e, $"{parts[i].GetType().Name} of \"{box.Name}\"");
            }
        }
        if (!hasGroups)
            return;
        for (var i = 0; i < box.Count; i++)
            if (box[i] is CanvasRect child && child.Owner.ActiveSelf)
                Set(child, axis);
    }

    public static LayoutNeed NeedOf(CanvasRect box, int axis)
    {
        var parts = box.Owner.Parts;
        var need = new LayoutNeed(-1, -1);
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
    public static float SizeOf(CanvasRect child, int axis)
    {
        if (child.Owner.Get<FitSize>() is { Enabled: true } fit && (axis == 0 ? fit.Width : fit.Height))
            return Canvases.Preferred(child, axis);
        var size = child.Size;
        return axis == 0 ? size.X : size.Y;
    }
}
