namespace Ordovan.GameLogic.Service;

/// <summary>A member of the player's alliance.</summary>
public abstract partial record MemberBase : IRowAbout
{
    public string Name = "";

    /// <summary>
    /// The office that leads the member's group, or null. Unlike <see cref="RolePropertyManager.GroupName"/>, it is
    /// also known for a group whose leader is alone in it.
    /// </summary>
    public WrittenOffice? Group;

    /// <summary>The name of the member's office in the player's language.</summary>
    public string PositionName = "";

    /// <summary>All contribution that the member has ever made.</summary>
    public int TotalContri;
    public int WeekContri;

    /// <summary>All exploit that the member has ever earned.</summary>
    public int TotalExploit;
    public int WeekExploit;

    /// <summary>The member's prestige.</summary>
    public int Influence;

    /// <summary>The member's home region.</summary>
    public int Area;

    /// <summary>The X coordinate of the member's main city. Both coordinates are 0 if there is none.</summary>
    public int MainPosX;

    public int MainPosY;

    /// <summary>The member's <see cref="MemberRank"/>.</summary>
    public int Identity;

    /// <summary>The id of the member's office, or <see cref="AllianceOffices.None"/>.</summary>
    public int PositionID;

    public int Level;

    /// <summary>The id of the member's rank of nobility.</summary>
    public int Nobility;

    /// <summary>The points that the member has gained this week by damaging walls.</summary>
    public int WeekAtkScore;

    /// <summary>All points that the member has ever gained by damaging walls.</summary>
    public int HistoryAtkScore;

    /// <summary>The server time when this member began to hand over the leadership, or 0.</summary>
    public long DemiseTime;

    /// <summary>Whether this member will be the next leader.</summary>
    public bool IsNextLeader;

    object IRowAbout.About => Name;

    /// <param name="office">The member's <see cref="WrittenOffice"/>.</param>
    protected MemberBase(MemberScores scores, string office)
    {
        Name = scores.Name;
        TotalContri = scores.Contribution;
        WeekContri = scores.WeekContribution;
        TotalExploit = scores.Exploit;
        WeekExploit = scores.WeekExploit;
        Influence = scores.Prestige;
        Area = scores.Region;
        MainPosX = scores.X;
        MainPosY = scores.Y;
        Identity = (int)scores.Identity;
        PositionID = WrittenOffice.Read(office)?.Id ?? AllianceOffices.None;
        PositionName = API.ChatDataTool.PositionName(office, API.Role.GuildState);
    }

    protected MemberBase() { }
}

/// <summary>A member in the list of the whole alliance.</summary>
public sealed record MemberInfo : MemberBase
{
    public MemberInfo() { }

    public MemberInfo(ListedMember member)
        : base(member.Scores, member.Office)
    {
        Group = WrittenOffice.Read(member.Group);
        Nobility = member.Nobility;
        Level = member.Level;
        WeekAtkScore = member.WeekAttackPoints;
        HistoryAtkScore = member.AttackPoints;
    }
}

/// <summary>A member in the list of a group.</summary>
public sealed record GroupMemberInfo : MemberBase
{
    /// <summary><see cref="ListedGroupMember.Leads"/> for the member who leads the group, otherwise 0.</summary>
    public int Leader;

    public GroupMemberInfo(ListedGroupMember member, string group)
        : base(member.Scores, member.Office)
    {
        Group = WrittenOffice.Read(group);
        Leader = member.Role;
        Nobility = member.Nobility;
        Level = member.Level;
        WeekAtkScore = member.WeekAttackPoints;
        HistoryAtkScore = member.AttackPoints;
    }
}

/// <summary>A player who wants to join the alliance.</summary>
public sealed record ApplierInfo(string Name, int Level, int Area, int MainPosX, int MainPosY);

/// <summary>A group of members that an officer leads.</summary>
/// <param name="GroupName">The <see cref="WrittenOffice"/> that leads the group. Empty for the members without a
/// group.</param>
/// <param name="Name">The name of the office in the player's language. For the members without a group, a text that
/// says so.</param>
/// <param name="ManagerName">The officer who leads the group.</param>
/// <param name="Number">The number of members.</param>
public sealed record GroupInfo(string GroupName, string Name, string ManagerName, int Number);
