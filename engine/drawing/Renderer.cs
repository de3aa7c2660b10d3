using System.Numerics;

namespace Engine;

/// <summary>Base class of components that draw something at the position of their object.</summary>
public abstract class Renderer : Component, IDrawSource
{
    static readonly int usual = Array.IndexOf(Layers.Sorting, "Default");

    /// <summary>
    /// Renderers whose visibility has changed for a camera. Another one can still see them, so this is decided after
    /// all cameras have drawn.
    /// </summary>
    static readonly List<Renderer> changedRenderers = [];

    int sorting = usual;
    int order;
    int seenIn = -1;
    SortKey rank = SortKey.Rank(usual, 0);
    Material? shared;
    Material? own;

    [Saved]
    public string SortingLayer
    {
        get => Layers.Sorting[sorting];
        set
        {
            sorting = Layers.SortingIndexOf(value);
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

    /// <summary>The material to draw with. Other renderers can use the same one.</summary>
    [Saved]
    public Material? SharedMaterial
    {
        get => own ?? shared;
        set => (shared, own) = (value, null);
    }

    /// <summary>The material of this renderer alone. It is copied from the shared one on first access.</summary>
    public Material OwnMaterial
    {
        get => own ??= new(shared ?? Material.Sprites);
        set => own = value;
    }

    /// <summary>Whether a camera showed this object in the last frame.</summary>
    public bool Seen { get; private set; }

    /// <summary>The bounding box in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Adds the visible triangles to the stream. Returns false if there are none.</summary>
    private protected abstract bool AddTriangles(DrawStream stream);

    private protected bool IsInView(DrawStream stream, out Material material, out SortKey key)
    {
        var bounds = Bounds;
        material = CurrentMaterial ?? stream.DefaultMaterial;
        key = Key(material, stream.DistanceTo(bounds.Center));
        return stream.IsVisible(bounds);
    }

    protected internal override void WhenEnabled() => DrawSources.Add(this);

    protected internal override void WhenDisabled()
    {
        DrawSources.Remove(this);
        Report(false);
    }

    public void Draw(Camera? camera, DrawStream stream)
    {
        var shown = (camera!.Mask & 1 << Owner.Layer) != 0 && AddTriangles(stream);
        if (shown)
            seenIn = stream.Frame;
        if (shown != Seen)
            changedRenderers.Add(this);
    }

    internal SortKey Key(Material material, float distance) => rank.With(material.Queue, distance);

    /// <summary>The material to draw with, or null for the default one.</summary>
    internal Material? CurrentMaterial => own ?? shared;

    /// <summary>Notifies the objects whose renderers have become visible or invisible.</summary>
    internal static void ReportVisibility()
    {
        for (var i = 0; i < changedRenderers.Count; i++)
            changedRenderers[i].Report(changedRenderers[i].seenIn == Painter.Frame);
        changedRenderers.Clear();
    }

    void Report(bool seen)
    {
        if (Seen == seen)
            return;
        Seen = seen;
        for (var above = Transform; above is not null; above = above.Parent)
            above.Owner.CallHook(seen ? Hook.Seen : Hook.Unseen);
    }
}
