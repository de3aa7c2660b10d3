namespace Ordovan.GameLogic.Service;

/// <summary>An alliance in the list from which players choose one to join.</summary>
public sealed partial record AllianceData : IRowAbout
{
    object IRowAbout.About => strGuildName;

    public string strGuildName = "";
    public string strCaptainName = "";
    public int nCurMember;
    public int nMaxMember;
    public int nGuildLevel;

    /// <summary>The sum of all members' prestige.</summary>
    public int nInfluence;

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public int nAncientCountry;

    /// <summary>Whether the player has asked to join.</summary>
    public bool IsRequested;

    /// <summary>The lowest level at which players can ask to join.</summary>
    public int PlayerApplyLv;

    public int nLeaderLv;

    public bool CanJoin => JoinRequests.CanJoin(nCurMember, nMaxMember, PlayerApplyLv);

    public static AllianceData From(ListedAlliance alliance) =>
        new()
        {
            strGuildName = alliance.Name,
            strCaptainName = alliance.Leader,
            nCurMember = alliance.Members,
            nMaxMember = alliance.MostMembers,
            nGuildLevel = alliance.Level,
            nInfluence = alliance.Power,
            nAncientCountry = alliance.OldNation,
            IsRequested = alliance.IsRequested,
            PlayerApplyLv = alliance.LevelToJoin,
            IsClosed = alliance.IsClosed,
            nLeaderLv = alliance.LeaderLevel,
        };
}
