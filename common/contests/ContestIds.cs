namespace Common;

/// <summary>
/// The ids of contests in the table "AllianceActivityMain". <see cref="WarContests"/> has those of wars.
/// </summary>
public static class ContestIds
{
    /// <summary>The contest for the hegemony over all alliances.</summary>
    public const int LastCrown = 13;

    /// <summary>The page with advice for the contest <see cref="LastCrown"/>.</summary>
    public const int MastersAdvice = 14;

    public const int KeepersOfWonders = 44;
    public const int MastersOfWonders = 45;

    /// <summary>Returns the text key of a contest's name.</summary>
    public static string NameOf(string contest) => "AllianceActivityScrollItem" + contest;
}
