namespace VexaEngine.UI.Extends;

// Keeps the player at the same entries when the data of the list has changed.
public abstract partial class LoopScrollRect
{
    /// <summary>
    /// Works like <see cref="RefreshCells"/>, but keeps the player at the same entry when others before it have been
    /// added or removed.
    /// </summary>
    public void RefreshKeepingPlace()
    {
        if (itemTypeStart > 0 && LiveCells > 0 && FindSame(GetCell(Content![0])?.Entry) is { } index)
            itemTypeStart = index - index % contentConstraintCount;
        RefreshCells();
    }

    /// <summary>Returns the index of the entry that shows the same thing as this one, or null.</summary>
    int? FindSame(object? entry)
    {
        for (var i = 0; entry is not null && i < objectsToFill?.Count; i++)
            if (Equals(GetSubject(entry), GetSubject(objectsToFill[i])))
                return i;
        return null;
    }

    /// <summary>
    /// Shows new data from its start. If most of the visible entries are still in the list, it keeps the player at
    /// these entries instead, even when others have been added before them.
    /// </summary>
    public void RefillCells()
    {
        if (FindShift() is not { } shift)
        {
            GoTo(0);
            return;
        }
        // A player at the top of the list stays there, to see the new entries.
        if (itemTypeStart > 0)
            itemTypeStart += shift;
        RefreshCells();
    }

    /// <summary>
    /// Returns how many places most of the visible entries have moved because others were added or removed before them,
    /// or null if this can't be found out, for example because they are gone.
    /// </summary>
    int? FindShift()
    {
        const int maxDistance = 12;
        if (LiveCells == 0 || reverseDirection || !Owner.Active || !Enabled || objectsToFill is not { } entries)
            return null;
        if (GetCell(Content![0]) is { } first)
            for (var distance = 0; distance <= maxDistance; distance += contentConstraintCount)
                foreach (var shift in (ReadOnlySpan<int>)[distance, -distance])
                    if (CellMatches(first, shift) && MostCellsMatch(shift))
                        return shift;
        // Perhaps one of the visible entries was added or removed, so that the others are off by one at most.
        return MostCellsMatch(-1, 0, 1) ? 0 : null;

        bool MostCellsMatch(params ReadOnlySpan<int> shifts)
        {
            var matches = 0;
            for (var i = 0; i < LiveCells; i++)
                foreach (var shift in shifts)
                    if (GetCell(Content![i]) is { } cell && CellMatches(cell, shift))
                    {
                        matches++;
                        break;
                    }
            return matches * 2 > LiveCells;
        }

        bool CellMatches(ScrollCellBase cell, int shift) =>
            (uint)(cell.index + shift) < (uint)entries.Count
            && Equals(GetSubject(cell.Entry), GetSubject(entries[cell.index + shift]));
    }

    static object? GetSubject(object? entry) => entry is IRowAbout row ? row.About : entry;

    /// <summary>
    /// Returns whether the cell now shows another thing than before. Returns false if the window may only have
    /// recreated the entry, which can't be detected without <see cref="IRowAbout"/>.
    /// </summary>
    bool ShowsOtherEntry(object? before, object now)
    {
        if (before is null || Equals(GetSubject(before), GetSubject(now)))
            return false;
        if (before is IRowAbout)
            return true;
        foreach (var entry in objectsToFill!)
            if (ReferenceEquals(entry, before))
                return true;
        return false;
    }
}
