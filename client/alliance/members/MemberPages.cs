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
        var sortedRows = Rows.OrderByDescending(row => GetSortValues(row, sortType))
            .ThenBy(static row => row.PositionID == AllianceOffices.None ? int.MaxValue : row.PositionID)
            .ThenByDescending(static row => row.TotalContri)
            .ThenByDescending(static row => row.WeekContri)
            .ToList();
        Rows.Clear();
        Rows.AddRange(sortedRows);
    }

    /// <summary>
    /// Returns the chosen value of a member, and another one that decides on a tie. If no value is chosen, they are the
    /// same for all members.
    /// </summary>
    static (int Value, int OnTie) GetSortValues(T row, AllianceService.MemberSortType sortType) =>
        sortType switch
        {
            AllianceService.MemberSortType.Level => (row.Level, row.TotalContri),
            AllianceService.MemberSortType.AtkScore => (row.WeekAtkScore, row.HistoryAtkScore),
            AllianceService.MemberSortType.Exploit => (row.WeekExploit, row.TotalExploit),
            AllianceService.MemberSortType.Nobility => (row.Nobility, row.TotalExploit),
            _ => default,
        };
}
