using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>A member of the player's alliance.</summary>
public abstract record MemberBase : IRowAbout
{
    public string Name = "";
    public string GroupName = "";
    public string PositionName = "";
    public int TotalContri;
    public int WeekContri;
    public int TotalExploit;
    public int WeekExploit;
    public int Influence;
    public int Area;
    public int MainPosX;
    public int MainPosY;
    public int Identity;
    public int PositionID;
    public int Level;
    public int Nobility;
    public int WeekAtkScore;
    public int HistoryAtkScore;

    /// <summary>The server time when the leader began to hand over the leadership, or 0.</summary>
    public long DemiseTime;

    /// <summary>Whether this member will be the next leader.</summary>
    public bool IsNextLeader;

    object IRowAbout.About => Name;

    /// <summary>Reads the values that are at the same place in both lists of members.</summary>
    protected void ReadCommonValues(VarStore args, int at)
    {
        Name = args.GetWideStr(at);
        (TotalContri, WeekContri, TotalExploit, WeekExploit) = (
            args.GetInt(at + 1),
            args.GetInt(at + 2),
            args.GetInt(at + 3),
            args.GetInt(at + 4)
        );
        (Influence, Area, MainPosX, MainPosY, Identity) = (
            args.GetInt(at + 5),
            args.GetInt(at + 6),
            args.GetInt(at + 7),
            args.GetInt(at + 8),
            args.GetInt(at + 9)
        );
        (WeekAtkScore, HistoryAtkScore) = (args.GetInt(at + 14), args.GetInt(at + 15));
    }

    protected void ReadOffice(string office) =>
        (PositionID, PositionName) = (
            Tolerant.Int(office.Split(';')[0]),
            API.ChatDataTool.PositionName(office, API.Role.GuildState)
        );
}

public sealed record MemberInfo : MemberBase
{
    public static MemberInfo Read(VarStore args, int at)
    {
        var member = new MemberInfo
        {
            GroupName = args.GetWideStr(at + 11),
            Nobility = args.GetInt(at + 12),
            Level = args.GetInt(at + 13),
        };
        member.ReadCommonValues(args, at);
        member.ReadOffice(args.GetWideStr(at + 10));
        return member;
    }
}

/// <summary>A member in the list of a group.</summary>
public sealed record GroupMemberInfo : MemberBase
{
    public const int Leads = 2;

    public int Leader;

    public static GroupMemberInfo Read(VarStore args, int at, string group)
    {
        var member = new GroupMemberInfo
        {
            GroupName = group,
            Leader = args.GetInt(at + 10),
            Level = args.GetInt(at + 11),
            Nobility = args.GetInt(at + 12),
        };
        member.ReadCommonValues(args, at);
        member.ReadOffice(args.GetWideStr(at + 13));
        return member;
    }
}

/// <summary>A player who wants to join the alliance.</summary>
public sealed record ApplierInfo(string Name, int Level, int Area, int MainPosX, int MainPosY);

/// <param name="GroupName">The server's key for the group, or empty for the members without one.</param>
public sealed record GroupInfo(string GroupName, string Name, string ManagerName, int Number);

/// <summary>The rows of a list that the server sends in several pages.</summary>
public sealed class MemberPages<T>
    where T : MemberBase
{
    readonly List<T> newRows = [];
    int nextPage;

    /// <summary>
    /// The last complete list. It stays until the next one is complete, so that the shown list doesn't jump.
    /// </summary>
    public List<T> Rows { get; } = [];

    /// <summary>Adds a page. Page 0 starts a new list. Pages out of order and repeated members are ignored.</summary>
    public void Add(int pages, int page, IEnumerable<T> rows)
    {
        if (page == 0)
        {
            nextPage = 0;
            newRows.Clear();
        }
        if (page != nextPage)
            return;
        nextPage++;
        foreach (var row in rows)
            if (!newRows.Exists(known => known.Name == row.Name))
                newRows.Add(row);
        if (nextPage < pages)
            return;
        Rows.Clear();
        Rows.AddRange(newRows);
    }

    /// <summary>
    /// Sorts the members. On a tie, officers come first by rank, then the members who have donated most.
    /// </summary>
    public void Sort(MemberSortType by)
    {
        List<T> sorted =
        [
            .. (
                by switch
                {
                    MemberSortType.Level => Rows.OrderByDescending(static row => row.Level)
                        .ThenByDescending(static row => row.TotalContri),
                    MemberSortType.AtkScore => Rows.OrderByDescending(static row => row.WeekAtkScore)
                        .ThenByDescending(static row => row.HistoryAtkScore),
                    MemberSortType.Exploit => Rows.OrderByDescending(static row => row.WeekExploit)
                        .ThenByDescending(static row => row.TotalExploit),
                    MemberSortType.Nobility => Rows.OrderByDescending(static row => row.Nobility)
                        .ThenByDescending(static row => row.TotalExploit),
                    _ => Rows.OrderBy(static _ => 0),
                }
            )
                .ThenBy(static row => row.PositionID == MemberID ? int.MaxValue : row.PositionID)
                .ThenByDescending(static row => row.TotalContri)
                .ThenByDescending(static row => row.WeekContri),
        ];
        Rows.Clear();
        Rows.AddRange(sorted);
    }
}
