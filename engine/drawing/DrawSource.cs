namespace Engine;

/// <summary>
/// A component that shows something: renderers, canvases, widget panels. It adds itself to <see cref="DrawSources"/> while it is enabled,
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
    readonly List<IDrawSource> list = [];                       // null where one left
    int youngest;
    bool left, unordered;

    public void Add(IDrawSource source)
    {
        if (Holds(source)) return;
        unordered |= source.Id < youngest;
        youngest = Math.Max(youngest, source.Id);
        ((Component)source).DrawSlot = list.Count;
        list.Add(source);
    }

    public void Remove(IDrawSource source)
    {
        if (!Holds(source)) return;
        list[((Component)source).DrawSlot] = null!;
        left = true;
    }

    public void Clear()
    {
        list.Clear();
        (youngest, left, unordered) = (0, false, false);
    }

    /// <summary>The present sources, oldest first. Valid until the next change.</summary>
    public List<IDrawSource> Ordered()
    {
        if (!left && !unordered) return list;
        if (left) list.RemoveAll(static s => s is null);
        if (unordered) list.Sort(byAge);
        for (var i = 0; i < list.Count; i++) ((Component)list[i]).DrawSlot = i;
        left = unordered = false;
        return list;
    }

    bool Holds(IDrawSource source)
    {
        var slot = ((Component)source).DrawSlot;
        return slot < list.Count && ReferenceEquals(list[slot], source);
    }
}
