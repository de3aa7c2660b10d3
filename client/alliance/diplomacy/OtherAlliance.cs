namespace Ordovan.GameLogic.Service;

/// <summary>
/// What players can see of any alliance, and its relation to their own. Their own has an <see cref="AllianceInfo"/>, too.
/// </summary>
public class OtherAlliance
{
    public string Name = "";
    public string LeaderName = "";
    public string Notice = "";
    public string ShortName = "";
    public string regionName = "";
    public int Level;
    public int MemberCount;
    public int MemberCountMax;

    /// <summary>The relation to the player's own alliance, a value of <see cref="eGuideRelation"/>.</summary>
    public int Relation;

    /// <summary>
    /// 1 if the player has asked to join, or if their own alliance has offered a relation. Otherwise 0.
    /// </summary>
    public int Apply;

    /// <summary>The alliance's rank, as a number of <see cref="GuildLevel"/>.</summary>
    public int GuildState;

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public int CityCount;

    /// <summary>The id of the colour that the alliance has or has reserved as a nation, -1 for none.</summary>
    public int ColorId;

    /// <summary>The lowest level at which players can ask to join.</summary>
    public int PlayerApplyLv;

    /// <summary>1 if the alliance accepts no offers of relations from the player's own, otherwise 0.</summary>
    public int CloseDiplomacy;

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public int AncientCountry;

    /// <summary>
    /// The server time when the war with the player's alliance ends, or 0 if there is none. Both stay enemies until
    /// then.
    /// </summary>
    public long Peace;

    /// <summary>
    /// The relation that this alliance offers to the player's, a value of <see cref="eGuideRelation"/>.
    /// </summary>
    public int Offered;

    public bool CanJoin => JoinRequests.CanSend(MemberCount, MemberCountMax, PlayerApplyLv);

    public static OtherAlliance From(AllianceDetails alliance) =>
        new()
        {
            Name = alliance.Summary.Name,
            LeaderName = alliance.Leader,
            Notice = alliance.Notice,
            ShortName = alliance.ShortName,
            regionName =
                alliance.Regions.Length == 0
                    ? API.Text.GetUIString("UICollect11") // "Wilderness"
                    : API.DataService.Running<AllianceService>()?.parseCityName(alliance.Regions) ?? "",
            Level = alliance.Summary.Level,
            MemberCount = alliance.Summary.Members,
            MemberCountMax = alliance.MostMembers,
            Relation = (int)alliance.Relation,
            Apply = alliance.IsRequested ? 1 : 0,
            GuildState = alliance.State,
            CityCount = alliance.FamousCities,
            ColorId = alliance.Colour,
            PlayerApplyLv = alliance.LevelToJoin,
            CloseDiplomacy = alliance.IsClosed,
            AncientCountry = alliance.OldNation,
            Peace = alliance.WarEndsAt,
            Offered = (int)alliance.Offered,
        };
}
