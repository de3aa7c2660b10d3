namespace Ordovan.GameLogic.Service;

/// <summary>
/// An overview of the player's own alliance. For other alliances, there is <see cref="OtherAlliance"/>.
/// </summary>
public sealed partial class AllianceInfo
{
    public string Name = "";
    public string LeaderName = "";
    public string Notice = "";
    public string shortName = "";
    public int Level;
    public int CurrentNum;
    public int MaxNum;

    /// <summary>The number of players who have asked to join.</summary>
    public int ApplyNum;

    /// <summary>The alliance's rank, as a number of <see cref="GuildLevel"/>.</summary>
    public int State;

    /// <summary>The number of relations that other alliances have offered.</summary>
    public int DiplomacyApplyNum;

    /// <summary>The id of the colour that the alliance has or has reserved as a nation, -1 for none.</summary>
    public int ColorId = -1;

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public int CityCount;

    /// <summary>The leader's home region.</summary>
    public int Region;

    /// <summary>The lowest level at which players can ask to join.</summary>
    public int PlayerApplyLv;

    /// <summary>Whether the alliance accepts no offers of relations.</summary>
    public bool IsClosed;

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public int AllianceOrderAmount;

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public int AncientCountry;

    public long CurrentExp;

    /// <summary>The experience that the next level needs, 0 at the highest level.</summary>
    public long MaxExp;

    public static AllianceInfo From(AllianceOverview alliance) =>
        new()
        {
            Name = alliance.Name,
            LeaderName = alliance.Leader,
            Notice = alliance.Notice,
            shortName = alliance.ShortName,
            Level = alliance.Level,
            CurrentNum = alliance.Members,
            MaxNum = alliance.MostMembers,
            ApplyNum = alliance.JoinRequests,
            isHandingOver = alliance.IsHandingOver,
            State = alliance.State,
            DiplomacyApplyNum = alliance.RelationOffers,
            ColorId = alliance.Colour,
            CityCount = alliance.FamousCities,
            Region = alliance.Region,
            PlayerApplyLv = alliance.LevelToJoin,
            IsClosed = alliance.IsClosed,
            AllianceOrderAmount = alliance.Orders,
            AncientCountry = alliance.OldNation,
            CurrentExp = alliance.Experience,
            MaxExp = alliance.NextExperience,
        };
}
