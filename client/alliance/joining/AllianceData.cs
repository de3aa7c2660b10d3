namespace Ordovan.GameLogic.Service;

/// <summary>An alliance in the list from which players choose one to join.</summary>
public sealed record AllianceData : IRowAbout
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

    /// <summary>1 if the player has asked to join, otherwise 0.</summary>
    public int nRequested;

    /// <summary>The lowest level at which players can ask to join.</summary>
    public int PlayerApplyLv;

    /// <summary>Not in use: 1 if the alliance accepts no offers of relations, otherwise 0.</summary>
    public int CloseDiplomacy;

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
            nRequested = alliance.IsRequested ? 1 : 0,
            PlayerApplyLv = alliance.LevelToJoin,
            CloseDiplomacy = alliance.IsClosed ? 1 : 0,
            nLeaderLv = alliance.LeaderLevel,
        };
}
