namespace Engine;

/// <summary>
/// A component that is drawn, such as a renderer, canvas or widget panel. While it is enabled, it is listed in <see
/// cref="DrawSources"/>, and asked to draw in each frame: by every camera, or once if it is an overlay. A canvas keeps
/// its vertices in a <see cref="DrawBatch"/> and rebuilds them only after a change.
/// </summary>
public interface IDrawSource
{
    /// <summary>
    /// The id of the component. If layer, order and distance are equal, the older component is drawn first.
    /// </summary>
    int Id { get; }

    /// <summary>Adds the triangles of this component to the stream.</summary>
    /// <param name="camera">Check its <see cref="Camera.Mask"/>. Null in the overlay pass, which is measured in screen
    /// pixels.</param>
    void Draw(Camera? camera, DrawStream stream);
}

/// <summary>
/// All components that are drawn at present. Overlay sources come last, on top of all cameras, in screen pixels from
/// the lower left corner.
/// </summary>
public static class DrawSources
{
    internal static readonly SourceList Seen = new();
    internal static readonly SourceList Overlay = new();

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

/// <summary>
/// Sources ordered by age. Thousands come and go with each map block, so the list is sorted only when it is read.
/// </summary>
sealed class SourceList
{
    static readonly Comparison<IDrawSource> byAge = (a, b) => a.Id.CompareTo(b.Id);
    readonly List<IDrawSource> list = []; // null where a source was removed
    int highestId;
    bool left;
    bool needsSort;

    public void Add(IDrawSource source)
    {
        if (Contains(source))
            return;
        needsSort |= source.Id < highestId;
        highestId = Math.Max(highestId, source.Id);
        ((Component)source).DrawSlot = list.Count;
        list.Add(source);
    }

    public void Remove(IDrawSource source)
    {
        if (!Contains(source))
            return;
        list[((Component)source).DrawSlot] = null!;
        left = true;
    }

    public void Clear()
    {
        list.Clear();
        highestId = 0;
        left = false;
        needsSort = false;
    }

    /// <summary>Returns the current sources, oldest first. The list is valid until the next change.</summary>
    public List<IDrawSource> Ordered()
    {
        if (!left && !needsSort)
            return list;
        if (left)
            list.RemoveAll(static s => s is null);
        if (needsSort)
            list.Sort(byAge);
        for (var i = 0; i < list.Count; i++)
            ((Component)list[i]).DrawSlot = i;
        left = needsSort = false;
        return list;
    }

    bool Contains(IDrawSource source)
    {
        var slot = ((Component)source).DrawSlot;
        return slot < list.Count && ReferenceEquals(list[slot], source);
    }
}
