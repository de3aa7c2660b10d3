namespace Ordovan.GameLogic.UI;

/// <summary>The ids of contests in the table "AllianceActivityMain".</summary>
static class ContestIds
{
    public const int First = 1;

    /// <summary>The contest for the hegemony over all alliances.</summary>
    public const int LastCrown = 13;

    /// <summary>The page with advice for the contest <see cref="LastCrown"/>.</summary>
    public const int MastersAdvice = 14;

    // The first and the last contest for wars between alliances. WarContests returns those that belong to a type of
    // world.
    public const int FirstWar = 18;
    public const int LastWar = 23;

    public const int KeepersOfWonders = 44;
    public const int MastersOfWonders = 45;
}
