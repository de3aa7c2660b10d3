namespace Engine;

/// <summary>Steps of a rebuild, for parts that registered.</summary>
public enum RebuildPhase { PreLayout, Layout, PostLayout, PreRender }

/// <summary>A canvas part that takes part in the rebuilds it registers for.</summary>
public interface IRebuild
{
    void Rebuild(RebuildPhase phase);
    void LayoutComplete();
    void GraphicUpdateComplete();
}

/// <summary>
/// Brings all canvases up to date before they are drawn: sizes, layout groups, then the pictures. Only groups and size fitters
/// wait for that; all other rectangles are right at once.
/// </summary>
public static class Canvases
{
    /// <summary>A layout may change sizes that change the layout. One that never settles must not hold up the frame.</summary>
    const int MostRounds = 8;

    static readonly List<CanvasRect> unsettled = [], settling = [];
    static readonly List<CanvasPart> resized = [];
    static readonly List<IRebuild> registered = [], rebuilding = [];
    static readonly HashSet<IRebuild> drawn = [];
    static readonly Comparison<CanvasRect> outerFirst = (a, b) => DepthOf(a).CompareTo(DepthOf(b));
    static bool inGroups;

    internal static readonly List<Canvas> All = [];
    /// <summary>Graphics whose tint is on its way.</summary>
    internal static readonly List<Graphic> Fading = [];

    public static bool LayingOut { get; private set; }

    /// <summary>
    /// For players who read from right to left: windows stand as in a mirror, and so do touches. What shows in them is no
    /// mirror picture, see <see cref="Graphic.FromRight"/>. A part that must not be turned round has a <see cref="KeepsSides"/>.
    /// </summary>
    public static bool FromRight
    {
        get => fromRight;
        set
        {
            if (fromRight == value) return;
            fromRight = value;
            Label.ShapeAnew();
            foreach (var canvas in All) canvas.Settle();
        }
    }
    static bool fromRight;

    /// <summary>Lays out now what waits for the next rebuild. Pictures still wait for the end of the frame.</summary>
    public static void ForceUpdate()
    {
        if (!LayingOut) LayOutAll();
    }

    /// <summary>What this rectangle needs or holds changed: its groups, and those above that reckon with it, are laid out anew.</summary>
    public static void MarkLayout(CanvasRect r)
    {
        var outermost = CanvasLayout.HasGroup(r) ? r : null;
        for (var at = r; at.Parent is CanvasRect above && CanvasLayout.HasGroup(above); at = above)
        {
            if (above.Owner.Get<ScrollView>() is not null) break;   // never larger for what it holds
            outermost = above;
        }
        if (outermost is null || outermost.LayoutMarked) return;
        outermost.LayoutMarked = true;
        unsettled.Add(outermost);
    }

    /// <summary>Lays out this rectangle and the groups below it at once.</summary>
    public static void LayOutNow(CanvasRect r)
    {
        var (was, outer) = (LayingOut, inGroups);
        (LayingOut, inGroups) = (true, true);
        try
        {
            CanvasLayout.Set(r, 0);
            CanvasLayout.Set(r, 1);
        }
        finally { (LayingOut, inGroups) = (was, outer); }
    }

    /// <summary>The size that its texts, pictures and groups ask for; 0 when nothing on it has an opinion.</summary>
    public static float Preferred(CanvasRect r, int axis) => Math.Max(0, CanvasLayout.NeedOf(r, axis).Preferred);

    /// <summary>For the next rebuild.</summary>
    public static void Register(IRebuild part)
    {
        if (!registered.Contains(part)) registered.Add(part);
    }
    public static void Unregister(IRebuild part)
    {
        registered.Remove(part);
        drawn.Remove(part);
    }

    internal static void NoteResized(CanvasRect box)
    {
        var parts = box.Owner?.Parts;
        if (parts is null) return;
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i] is Graphic graphic) graphic.ForgetMesh();
            if (parts[i] is not CanvasPart part || !part.Has(Hook.Resized) || part.ResizeNoted) continue;
            part.ResizeNoted = true;
            resized.Add(part);
        }
        // The groups that are being laid out reach the groups right below them by themselves.
        var reached = inGroups && box.Parent is CanvasRect above && CanvasLayout.HasGroup(above);
        if (!reached) MarkLayout(box);
    }

    /// <summary>It was resized while it was switched off.</summary>
    internal static void NoteLate(CanvasPart part) => resized.Add(part);

    internal static void Boot()
    {
        GameLoop.BeforeDraw += Rebuild;
        GameLoop.AfterInput += Pointers.Step;
    }

    internal static void Reset()
    {
        All.Clear();
        Fading.Clear();
        unsettled.Clear();
        resized.Clear();
        registered.Clear();
        drawn.Clear();
        Pointers.Reset();
        HitTest.Forget();
    }

    static void Rebuild()
    {
        for (var i = 0; i < All.Count; i++) All[i].PlaceRoot();
        LayOutAll();
        for (var i = 0; i < Fading.Count; i++)
            if (!Fading[i].Fade(Time.RealDelta)) Fading.RemoveAt(i--);
        foreach (var part in drawn)
        {
            Try(part, RebuildPhase.PreRender);
            try { part.GraphicUpdateComplete(); }
            catch (Exception e) { Log.Error(e, part.GetType().Name); }
        }
        drawn.Clear();
        for (var i = 0; i < All.Count; i++)
            if (All[i] is { IsRoot: true, Changed: true }) CanvasWriter.Write(All[i]);
    }

    static void LayOutAll()
    {
        LayingOut = true;
        for (var round = 0; round < MostRounds && resized.Count + registered.Count + unsettled.Count > 0; round++)
        {
            for (var i = 0; i < resized.Count; i++)
            {
                if (!resized[i].Running) continue;              // hears of it when it is switched on
                resized[i].ResizeNoted = false;
                resized[i].Call(Hook.Resized);
            }
            resized.Clear();

            rebuilding.AddRange(registered);
            registered.Clear();
            foreach (var part in rebuilding) Try(part, RebuildPhase.PreLayout);
            SettleGroups();
            foreach (var part in rebuilding) Try(part, RebuildPhase.Layout);
            foreach (var part in rebuilding) Try(part, RebuildPhase.PostLayout);
            foreach (var part in rebuilding)
            {
                try { part.LayoutComplete(); }
                catch (Exception e) { Log.Error(e, part.GetType().Name); }
                drawn.Add(part);
            }
            rebuilding.Clear();
        }
        LayingOut = false;
    }

    static void SettleGroups()
    {
        settling.AddRange(unsettled);
        unsettled.Clear();
        if (settling.Count > 1) settling.Sort(outerFirst);
        inGroups = true;
        foreach (var box in settling)
        {
            box.LayoutMarked = false;
            if (!box.Alive || !box.Owner.Active) continue;
            CanvasLayout.Set(box, 0);
            CanvasLayout.Set(box, 1);
        }
        inGroups = false;
        settling.Clear();
    }

    static void Try(IRebuild part, RebuildPhase phase)
    {
        try { part.Rebuild(phase); }
        catch (Exception e) { Log.Error(e, $"{part.GetType().Name}.Rebuild"); }
    }

    static int DepthOf(CanvasRect box)
    {
        var depth = 0;
        for (var at = box.Parent; at is not null; at = at.Parent) depth++;
        return depth;
    }
}
