using System.Numerics;
namespace Engine;

/// <summary>Shows something at its object's place.</summary>
public abstract class Renderer : Component, IDrawSource
{
    static readonly int usual = Array.IndexOf(Layers.Sorting, "Default");
    /// <summary>Some camera saw them and did not before, or the other way round. Another camera may know better.</summary>
    static readonly List<Renderer> doubtful = [];
    int sorting = usual, order, seenIn = -1;
    SortKey rank = SortKey.Rank(usual, 0);
    Material? shared, own;

    [Saved]
    public string SortingLayer
    {
        get => Layers.Sorting[sorting];
        set
        {
            sorting = Layers.SortingOf(value);
            rank = SortKey.Rank(sorting, order);
        }
    }
    [Saved]
    public int SortingOrder
    {
        get => order;
        set
        {
            order = value;
            rank = SortKey.Rank(sorting, order);
        }
    }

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
        material = Drawn ?? stream.UsualMaterial;
        key = Key(material, stream.DistanceTo(bounds.Center));
        return stream.Sees(bounds);
    }

    protected internal override void WhenEnabled() => DrawSources.Add(this);
    protected internal override void WhenDisabled()
    {
        DrawSources.Remove(this);
        Report(false);
    }

    public void Draw(Camera? camera, DrawStream stream)
    {
        var shown = (camera!.Mask & 1 << Owner.Layer) != 0 && Show(stream);
        if (shown) seenIn = stream.Frame;
        if (shown != Seen) doubtful.Add(this);
    }

    internal SortKey Key(Material material, float distance) => rank.With(material.Queue, distance);

    /// <summary>None: the usual one.</summary>
    internal Material? Drawn => own ?? shared;

    /// <summary>Tells the objects whose renderers came into sight or left it.</summary>
    internal static void ReportSeen()
    {
        for (var i = 0; i < doubtful.Count; i++) doubtful[i].Report(doubtful[i].seenIn == Painter.Frame);
        doubtful.Clear();
    }

    void Report(bool seen)
    {
        if (Seen == seen) return;
        Seen = seen;
        for (var above = Transform; above is not null; above = above.Parent) above.Owner.Tell(seen ? Hook.Seen : Hook.Unseen);
    }
}
