namespace Engine;

/// <summary>
/// Whatever shows something: renderers, canvases, widget panels. It adds itself to <see cref="DrawSources"/> while it is enabled,
/// and every camera then asks it for what it has to show. A canvas keeps its corner points in a <see cref="DrawBatch"/> in its own
/// units, fills that anew only after a change, and answers each call with one <see cref="DrawStream.Add"/>.
/// </summary>
public interface IDrawSource
{
    /// <summary>The component's own id: where layer, order and distance are equal, the older one is drawn first.</summary>
    int Id { get; }

    /// <param name="camera">Check its <see cref="Camera.Mask"/>. None in the overlay pass, which is measured in pixels.</param>
    void Draw(Camera? camera, DrawStream stream);
}

/// <summary>All that is shown at present. Overlay sources are drawn last, over all cameras, in screen pixels from the lower left corner.</summary>
public static class DrawSources
{
    internal static readonly SourceList Seen = new(), Overlay = new();

    public static void Add(IDrawSource source, bool overlay = false) => (overlay ? Overlay : Seen).Add(source);

    public static void Remove(IDrawSource source)
    {
        Seen.Remove(source);
        Overlay.Remove(source);
    }

    internal static void Clear()
    {
        Seen.Clear();
        Overlay.Clear();
    }
}

/// <summary>Sources in order of age. Thousands come and go with a map block, so the list is put in order once a frame.</summary>
sealed class SourceList
{
    static readonly Comparison<IDrawSource> byAge = (a, b) => a.Id.CompareTo(b.Id);
    readonly List<IDrawSource> list = [];
    readonly HashSet<IDrawSource> members = new(ReferenceEqualityComparer.Instance);
    readonly HashSet<IDrawSource> leaving = new(ReferenceEqualityComparer.Instance);      // still in the list
    readonly Predicate<IDrawSource> left;
    bool unordered;

    public SourceList() => left = leaving.Contains;

    public void Add(IDrawSource source)
    {
        if (!members.Add(source) || leaving.Remove(source)) return;
        unordered |= list.Count > 0 && list[^1].Id > source.Id;
        list.Add(source);
    }

    public void Remove(IDrawSource source)
    {
        if (members.Remove(source)) leaving.Add(source);
    }

    public void Clear()
    {
        list.Clear();
        members.Clear();
        leaving.Clear();
        unordered = false;
    }

    /// <summary>The present sources, oldest first. Valid until the next change.</summary>
    public List<IDrawSource> Ordered()
    {
        if (leaving.Count > 0) list.RemoveAll(left);
        leaving.Clear();
        if (unordered) list.Sort(byAge);
        unordered = false;
        return list;
    }
}
