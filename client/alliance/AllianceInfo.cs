namespace Ordovan.GameLogic.Service;

/// <summary>
/// An overview of the player's own alliance. For other alliances, there is <see cref="OtherAlliance"/>.
/// </summary>
public sealed partial class AllianceInfo
{
    /// <summary>The message of the server, or null before it has arrived.</summary>
    AllianceOverview? message;

    public string Name => message?.Name ?? "";
    public string LeaderName => message?.Leader ?? "";
    public string Notice { get; set; } = "";
    public int Level => message?.Level ?? 0;
    public int CurrentNum => message?.Members ?? 0;
    public int MaxNum => message?.MostMembers ?? 0;

    /// <summary>The number of players who have asked to join.</summary>
    public int ApplyNum => message?.JoinRequests ?? 0;

    /// <summary>The number of relations that other alliances have offered.</summary>
    public int DiplomacyApplyNum => message?.RelationOffers ?? 0;

    /// <summary>The id of the colour that the alliance has or has reserved as a nation, -1 for none.</summary>
    public int ColorId => message?.Colour ?? -1;

    /// <summary>The leader's home region.</summary>
    public int Region => message?.Region ?? 0;

    /// <summary>The lowest level at which players can ask to join.</summary>
    public int PlayerApplyLv { get; init; }

    /// <summary>Whether the alliance accepts no offers of relations.</summary>
    public bool IsClosed => message?.IsClosed == true;

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public int AllianceOrderAmount => message?.Orders ?? 0;

    public long CurrentExp => message?.Experience ?? 0;

    /// <summary>The experience that the next level needs, 0 at the highest level.</summary>
    public long MaxExp => message?.NextExperience ?? 0;

    public static AllianceInfo From(AllianceOverview alliance) =>
        new()
        {
            message = alliance,
            Notice = alliance.Notice,
            PlayerApplyLv = alliance.LevelToJoin,
        };
}
