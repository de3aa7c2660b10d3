namespace Ordovan.GameLogic.Service;

/// <summary>
/// An overview of the player's own alliance. For other alliances, there is <see cref="OtherAlliance"/>.
/// </summary>
public sealed partial class AllianceInfo
{
    public string Name = "";
    public string LeaderName = "";
    public string Notice = "";
    public int Level;
    public int CurrentNum;
    public int MaxNum;

    /// <summary>The number of players who have asked to join.</summary>
    public int ApplyNum;

    /// <summary>The number of relations that other alliances have offered.</summary>
    public int DiplomacyApplyNum;

    /// <summary>The id of the colour that the alliance has or has reserved as a nation, -1 for none.</summary>
    public int ColorId = -1;

    /// <summary>The leader's home region.</summary>
    public int Region;

    /// <summary>The lowest level at which players can ask to join.</summary>
    public int PlayerApplyLv;

    /// <summary>Whether the alliance accepts no offers of relations.</summary>
    public bool IsClosed;

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public int AllianceOrderAmount;

    public long CurrentExp;

    /// <summary>The experience that the next level needs, 0 at the highest level.</summary>
    public long MaxExp;

    public static AllianceInfo From(AllianceOverview alliance) =>
        new()
        {
            // Only AllianceInfo.Unused.cs reads this.
            message = alliance,
            Name = alliance.Name,
            LeaderName = alliance.Leader,
            Notice = alliance.Notice,
            Level = alliance.Level,
            CurrentNum = alliance.Members,
            MaxNum = alliance.MostMembers,
            ApplyNum = alliance.JoinRequests,
            DiplomacyApplyNum = alliance.RelationOffers,
            ColorId = alliance.Colour,
            Region = alliance.Region,
            PlayerApplyLv = alliance.LevelToJoin,
            IsClosed = alliance.IsClosed,
            AllianceOrderAmount = alliance.Orders,
            CurrentExp = alliance.Experience,
            MaxExp = alliance.NextExperience,
        };
}
