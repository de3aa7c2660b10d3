namespace Engine;

/// <summary>Base class of components that draw something at the position of their object.</summary>
public abstract class Renderer : Component, IDrawSource
{
    static readonly int defaultLayer = Array.IndexOf(Layers.Sorting, "Default");

    /// <summary>
    /// Renderers whose visibility has changed for a camera. Another one can still see them, so this is decided after
    /// all cameras have drawn.
    /// </summary>
    static readonly List<Renderer> changedRenderers = [];

    int layerIndex = defaultLayer;
    int order;
    int lastSeenFrame = -1;
    SortKey rank = SortKey.Rank(defaultLayer, order: 0);
    Material? sharedMaterial;
    Material? ownMaterial;

    [Saved]
    public string SortingLayer
    {
        get => Layers.Sorting[layerIndex];
        set
        {
            layerIndex = Layers.SortingIndexOf(value);
            rank = SortKey.Rank(layerIndex, order);
        }
    }

    [Saved]
    public int SortingOrder
    {
        get => order;
        set
        {
            order = value;
            rank = SortKey.Rank(layerIndex, order);
        }
    }

    /// <summary>The material to draw with. Other renderers can use the same one.</summary>
    [Saved]
    public Material? SharedMaterial
    {
        get => ownMaterial ?? sharedMaterial;
        set => (sharedMaterial, ownMaterial) = (value, null);
    }

    /// <summary>The material of this renderer alone. It is copied from the shared one on first access.</summary>
    public Material OwnMaterial
    {
        get => ownMaterial ??= new(sharedMaterial ?? Material.Sprites);
        set => ownMaterial = value;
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
        Report(isSeen: false);
    }

    public void Draw(Camera? camera, DrawStream stream)
    {
        var isShown = camera!.Shows(Owner.Layer) && AddTriangles(stream);
        if (isShown)
            lastSeenFrame = stream.Frame;
        if (isShown != Seen)
            changedRenderers.Add(this);
    }

    internal SortKey Key(Material material, float distance) => rank.With(material.Queue, distance);

    /// <summary>The material to draw with, or null for the default one.</summary>
    internal Material? CurrentMaterial => ownMaterial ?? sharedMaterial;

    /// <summary>Notifies the objects whose renderers have become visible or invisible.</summary>
    internal static void ReportVisibility()
    {
        for (var i = 0; i < changedRenderers.Count; i++)
            changedRenderers[i].Report(changedRenderers[i].lastSeenFrame == Painter.Frame);
        changedRenderers.Clear();
    }

    void Report(bool isSeen)
    {
        if (Seen == isSeen)
            return;
        Seen = isSeen;
        for (var ancestor = Transform; ancestor is not null; ancestor = ancestor.Parent)
            ancestor.Owner.CallHook(isSeen ? Hook.Seen : Hook.Unseen);
    }
}
