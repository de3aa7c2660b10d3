namespace Ordovan.GameLogic.Service;

/// <summary>The rows of a list that the server sends in several pages.</summary>
public sealed class MemberPages<T>
    where T : MemberBase
{
    readonly List<T> newRows = [];

    /// <summary>
    /// The last complete list. It stays until the next one is complete, so that the shown list doesn't jump.
    /// </summary>
    public List<T> Rows { get; } = [];

    /// <summary>Adds a page. Page 0 starts a new list.</summary>
    public void Add(int pages, int page, IEnumerable<T> rows)
    {
        if (page == 0)
            newRows.Clear();
        newRows.AddRange(rows);
        if (page < pages - 1)
            return;
        Rows.Clear();
        Rows.AddRange(newRows);
    }

    /// <summary>
    /// Sorts the members by the chosen value, highest first, or by their offices if none is chosen. Their offices and
    /// contribution decide on a tie.
    /// </summary>
    public void Sort(AllianceService.MemberSortType sortType)
    {
        var sorted = sortType switch
        {
            AllianceService.MemberSortType.Level => Rows.OrderByDescending(static row => row.Level)
                .ThenByDescending(static row => row.TotalContri),
            AllianceService.MemberSortType.AtkScore => Rows.OrderByDescending(static row => row.WeekAtkScore)
                .ThenByDescending(static row => row.HistoryAtkScore),
            AllianceService.MemberSortType.Exploit => Rows.OrderByDescending(static row => row.WeekExploit)
                .ThenByDescending(static row => row.TotalExploit),
            AllianceService.MemberSortType.Nobility => Rows.OrderByDescending(static row => row.Nobility)
                .ThenByDescending(static row => row.TotalExploit),
            _ => Rows.OrderBy(static _ => 0),
        };
        var sortedRows = sorted
            .ThenBy(static row => row.PositionID == AllianceOffices.None ? int.MaxValue : row.PositionID)
            .ThenByDescending(static row => row.TotalContri)
            .ThenByDescending(static row => row.WeekContri)
            .ToList();
        Rows.Clear();
        Rows.AddRange(sortedRows);
    }
}
