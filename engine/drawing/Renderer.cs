using System.Numerics;
namespace Engine;

/// <summary>Shows something at its object's place.</summary>
public abstract class Renderer : Component, IDrawSource
{
    static readonly int usual = Array.IndexOf(Layers.Sorting, "Default");
    static readonly List<Renderer> changed = [];
    int sorting = usual, seenIn = -1;
    Material? shared, own;

    [Saved]
    public string SortingLayer
    {
        get => Layers.Sorting[sorting];
        set => sorting = Layers.SortingOf(value);
    }
    [Saved] public int SortingOrder { get; set; }

    /// <summary>The material it draws with, which others may use too.</summary>
    [Saved]
    public Material? Shared
    {
        get => own ?? shared;
        set => (shared, own) = (value, null);
    }

    /// <summary>A material for this renderer alone: a copy of the shared one, made when it is first asked for.</summary>
    public Material Own
    {
        get => own ??= new(shared ?? Material.Sprites);
        set => own = value;
    }

    /// <summary>Whether a camera showed it in the last frame.</summary>
    public bool Seen { get; private set; }

    /// <summary>The space it takes in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Adds what a camera sees of it to the stream; false when that is nothing.</summary>
    private protected abstract bool Show(DrawStream stream);

    private protected bool InSight(DrawStream stream, out Material material, out SortKey key)
    {
        var bounds = Bounds;
        (material, key) = (Drawn, Key(stream.DistanceTo(bounds.Center)));
        return stream.Sees(bounds);
    }

    protected internal override void WhenEnabled() => DrawSources.Add(this);
    protected internal override void WhenDisabled()
    {
        DrawSources.Remove(this);
        Report(false);
    }

    void IDrawSource.Draw(Camera? camera, DrawStream stream)
    {
        if ((camera!.Mask & 1 << Owner.Layer) != 0 && Show(stream)) seenIn = Painter.Frame;
    }

    internal SortKey Key(float distance) => SortKey.Of(sorting, SortingOrder, Drawn.Queue, distance);

    private protected Material Drawn => own ?? shared ?? Material.Sprites;

    /// <summary>Tells the objects whose renderers came into sight or left it.</summary>
    internal static void ReportSeen()
    {
        foreach (var source in DrawSources.Seen.Ordered())
            if (source is Renderer r && r.Seen != (r.seenIn == Painter.Frame)) changed.Add(r);
        foreach (var renderer in changed) renderer.Report(renderer.seenIn == Painter.Frame);
        changed.Clear();
    }

    void Report(bool seen)
    {
        if (Seen == seen) return;
        Seen = seen;
        for (var above = Transform; above is not null; above = above.Parent) above.Owner.Tell(seen ? Hook.Seen : Hook.Unseen);
    }
}
