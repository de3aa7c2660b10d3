namespace Engine;

/// <summary>
/// Sources ordered by age. Thousands come and go with each map block, so the list is sorted only when it is read.
/// </summary>
sealed class SourceList
{
    static readonly Comparison<IDrawSource> byAge = (a, b) => a.Id.CompareTo(b.Id);
    readonly List<IDrawSource> list = []; // null where a source was removed
    int highestId;
    bool hasGaps;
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
        hasGaps = true;
    }

    public void Clear()
    {
        list.Clear();
        highestId = 0;
        hasGaps = false;
        needsSort = false;
    }

    /// <summary>Returns the current sources, oldest first. The list is valid until the next change.</summary>
    public List<IDrawSource> Ordered()
    {
        if (!hasGaps && !needsSort)
            return list;
        if (hasGaps)
            list.RemoveAll(static s => s is null);
        if (needsSort)
            list.Sort(byAge);
        for (var i = 0; i < list.Count; i++)
            ((Component)list[i]).DrawSlot = i;
        hasGaps = needsSort = false;
        return list;
    }

    bool Contains(IDrawSource source)
    {
        var slot = ((Component)source).DrawSlot;
        return slot < list.Count && ReferenceEquals(list[slot], source);
    }
}
