namespace Engine;

/// <summary>The steps of a rebuild that are reported to registered parts.</summary>
public enum RebuildPhase
{
    /// <summary>The layout groups haven't been updated yet.</summary>
    PreLayout,

    /// <summary>The layout groups were updated.</summary>
    Layout,

    /// <summary>Sizes and positions are final, unless a part changes them again.</summary>
    PostLayout,

    /// <summary>The meshes are about to be updated.</summary>
    PreRender,
}

/// <summary>A canvas part that is called during the rebuilds it has registered for.</summary>
public interface IRebuild
{
    void Rebuild(RebuildPhase phase);
    void LayoutComplete();
    void GraphicUpdateComplete();
}

/// <summary>
/// The update of all canvases before they are drawn: first sizes, then layout groups, then meshes. Only layout groups
/// and size fitters wait for this. All other rectangles are always up to date.
/// </summary>
public static class Canvases
{
    /// <summary>
    /// The maximum number of layout passes in one update. A layout can change sizes that change the layout again, and
    /// that may never end.
    /// </summary>
    const int MaxLayoutPasses = 8;

    static readonly List<CanvasRect> changedGroups = [];
    static readonly List<CanvasRect> updatingGroups = [];
    static readonly List<CanvasPart> resized = [];
    static readonly List<IRebuild> registered = [];
    static readonly List<IRebuild> rebuilding = [];
    static readonly HashSet<IRebuild> laidOut = []; // laid out, but not drawn yet
    static readonly Comparison<CanvasRect> outerFirst = (a, b) => DepthOf(a).CompareTo(DepthOf(b));
    static bool isUpdatingGroups;

    internal static readonly List<Canvas> All = [];

    /// <summary>Graphics whose tint is being animated.</summary>
    internal static readonly List<Graphic> Fading = [];

    public static bool IsLayingOut { get; private set; }

    /// <summary>
    /// Whether windows are mirrored, for right-to-left languages. Touches are mirrored with them, but the pictures and
    /// texts are not; see <see cref="Graphic.IsRightToLeft"/>. Add a <see cref="KeepsSides"/> to parts that must not be
    /// mirrored.
    /// </summary>
    public static bool IsRightToLeft
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Label.RestyleAll();
            foreach (var canvas in All)
                canvas.UpdateState();
        }
    }

    /// <summary>Runs the pending layout immediately. Meshes are still rebuilt at the end of the frame.</summary>
    public static void ForceUpdate()
    {
        if (!IsLayingOut)
            LayOutAll();
    }

    /// <summary>
    /// Schedules a new layout after the content or the wanted size of a rectangle has changed. It includes the groups
    /// above that depend on it.
    /// </summary>
    public static void MarkLayout(CanvasRect box)
    {
        var outermost = CanvasLayout.HasGroup(box) ? box : null;
        for (var current = box; current.Parent is CanvasRect parent && CanvasLayout.HasGroup(parent); current = parent)
        {
            if (parent.Owner.Get<ScrollView>() is not null)
                break; // the size of a scroll view doesn't depend on its content
            outermost = parent;
        }
        if (outermost is null || outermost.IsLayoutQueued)
            return;
        outermost.IsLayoutQueued = true;
        changedGroups.Add(outermost);
    }

    /// <summary>Lays out this rectangle and the groups below it immediately.</summary>
    public static void LayOutNow(CanvasRect box)
    {
        var wasLayingOut = IsLayingOut;
        var wasUpdatingGroups = isUpdatingGroups;
        IsLayingOut = true;
        isUpdatingGroups = true;
        try
        {
            CanvasLayout.Set(box, Axis.Horizontal);
            CanvasLayout.Set(box, Axis.Vertical);
        }
        finally
        {
            IsLayingOut = wasLayingOut;
            isUpdatingGroups = wasUpdatingGroups;
        }
    }

    /// <summary>
    /// Returns the size that the texts, pictures and groups of a rectangle ask for, or 0 if they have no preference.
    /// </summary>
    public static float Preferred(CanvasRect box, Axis axis) => Math.Max(0, CanvasLayout.NeedOf(box, axis).Preferred);

    /// <summary>Registers a part for the next rebuild only.</summary>
    public static void Register(IRebuild part)
    {
        if (!registered.Contains(part))
            registered.Add(part);
    }

    public static void Unregister(IRebuild part)
    {
        registered.Remove(part);
        laidOut.Remove(part);
    }

    internal static void QueueResized(CanvasRect box)
    {
        var parts = box.Owner?.Parts;
        if (parts is null)
            return;
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i] is Graphic graphic)
                graphic.InvalidateMesh();
            if (parts[i] is not CanvasPart part || !part.Has(Hook.Resized) || part.IsResizeQueued)
                continue;
            part.IsResizeQueued = true;
            resized.Add(part);
        }
        // A running layout reaches the groups directly below it anyway, so they need no mark.
        var willBeLaidOut = isUpdatingGroups && box.Parent is CanvasRect parent && CanvasLayout.HasGroup(parent);
        if (!willBeLaidOut)
            MarkLayout(box);
    }

    /// <summary>Notifies a part in the next rebuild that it was resized while it was disabled.</summary>
    internal static void QueueLateResize(CanvasPart part) => resized.Add(part);

    internal static void Boot()
    {
        GameLoop.BeforeDraw += Rebuild;
        GameLoop.AfterInput += Pointers.Step;
    }

    internal static void Reset()
    {
        All.Clear();
        Fading.Clear();
        changedGroups.Clear();
        resized.Clear();
        registered.Clear();
        laidOut.Clear();
        Pointers.Reset();
        HitTest.Forget();
    }

    static void Rebuild()
    {
        for (var i = 0; i < All.Count; i++)
            All[i].FitRoot();
        LayOutAll();
        for (var i = 0; i < Fading.Count; i++)
            if (!Fading[i].Fade(Time.RealDelta))
                Fading.RemoveAt(i--);
        foreach (var part in laidOut)
        {
            Call(part, static part => part.Rebuild(RebuildPhase.PreRender));
            Call(part, static part => part.GraphicUpdateComplete());
        }
        laidOut.Clear();
        for (var i = 0; i < All.Count; i++)
            if (All[i] is { IsRoot: true, Changed: true })
                CanvasWriter.Write(All[i]);
    }

    static void LayOutAll()
    {
        IsLayingOut = true;
        for (
            var round = 0;
            round < MaxLayoutPasses && resized.Count + registered.Count + changedGroups.Count > 0;
            round++
        )
        {
            for (var i = 0; i < resized.Count; i++)
            {
                if (!resized[i].Running)
                    continue; // the part is notified when it is enabled
                resized[i].IsResizeQueued = false;
                resized[i].Call(Hook.Resized);
            }
            resized.Clear();

            rebuilding.AddRange(registered);
            registered.Clear();
            foreach (var part in rebuilding)
                Call(part, static part => part.Rebuild(RebuildPhase.PreLayout));
            UpdateGroups();
            foreach (var part in rebuilding)
                Call(part, static part => part.Rebuild(RebuildPhase.Layout));
            foreach (var part in rebuilding)
                Call(part, static part => part.Rebuild(RebuildPhase.PostLayout));
            foreach (var part in rebuilding)
            {
                Call(part, static part => part.LayoutComplete());
                laidOut.Add(part);
            }
            rebuilding.Clear();
        }
        IsLayingOut = false;
    }

    static void UpdateGroups()
    {
        updatingGroups.AddRange(changedGroups);
        changedGroups.Clear();
        if (updatingGroups.Count > 1)
            updatingGroups.Sort(outerFirst);
        isUpdatingGroups = true;
        foreach (var box in updatingGroups)
        {
            box.IsLayoutQueued = false;
            if (!box.Alive || !box.Owner.Active)
                continue;
            CanvasLayout.Set(box, Axis.Horizontal);
            CanvasLayout.Set(box, Axis.Vertical);
        }
        isUpdatingGroups = false;
        updatingGroups.Clear();
    }

    static void Call(IRebuild part, Action<IRebuild> call)
    {
        try
        {
            call(part);
        }
        catch (Exception e)
        {
            Log.Error(e, $"Rebuild of {part.GetType().Name}");
        }
    }

    static int DepthOf(CanvasRect box)
    {
        var depth = 0;
        for (var at = box.Parent; at is not null; at = at.Parent)
            depth++;
        return depth;
    }
}
