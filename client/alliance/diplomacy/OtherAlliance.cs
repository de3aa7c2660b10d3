namespace Ordovan.GameLogic.Service;

/// <summary>
/// What players can see of any alliance, and its relation to their own. Their own has an <see cref="AllianceInfo"/>,
/// too.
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

    /// <summary>The relation to the player's own alliance.</summary>
    public eGuideRelation Relation;

    /// <summary>The relation that this alliance offers to the player's.</summary>
    public eGuideRelation Offered;

    /// <summary>
    /// Whether the player has asked to join or, if they are in another alliance, whether that one has offered a
    /// relation.
    /// </summary>
    protected bool IsRequested;

    public bool HasPlayerAskedToJoin => IsRequested && API.Role.GuildName.Length == 0;
    public bool HasOwnAllianceOffered => IsRequested && API.Role.GuildName.Length > 0;

    /// <summary>The alliance's rank, as a number of <see cref="GuildLevel"/>.</summary>
    public int GuildState;

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public int CityCount;

    /// <summary>The id of the colour that the alliance has or has reserved as a nation, -1 for none.</summary>
    public int ColorId;

    /// <summary>The lowest level at which players can ask to join.</summary>
    public int PlayerApplyLv;

    /// <summary>Whether the alliance accepts no offers of relations from the player's own.</summary>
    public bool IsClosed;

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public int AncientCountry;

    /// <summary>
    /// The server time when the war with the player's alliance ends, or 0 if there is none. Both stay enemies until
    /// then.
    /// </summary>
    public long WarEnds;

    public bool CanJoin => JoinRequests.CanJoin(MemberCount, MemberCountMax, PlayerApplyLv);

    public static OtherAlliance From(AllianceDetails alliance) =>
        new()
        {
            Name = alliance.Summary.Name,
            LeaderName = alliance.Leader,
            Notice = alliance.Notice,
            ShortName = alliance.ShortName,
            regionName = AllianceTexts.ListFirstRegions(alliance.Regions),
            Level = alliance.Summary.Level,
            MemberCount = alliance.Summary.Members,
            MemberCountMax = alliance.MostMembers,
            Relation = alliance.Relation,
            Offered = alliance.Offered,
            IsRequested = alliance.IsRequested,
            GuildState = alliance.State,
            CityCount = alliance.FamousCities,
            ColorId = alliance.Colour,
            PlayerApplyLv = alliance.LevelToJoin,
            IsClosed = alliance.IsClosed,
            AncientCountry = alliance.OldNation,
            WarEnds = alliance.WarEndsAt,
        };
}
