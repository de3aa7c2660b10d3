namespace Common;

/// <summary>
/// Limits for great treasures, in which several players can have a share. The kind of a treasure is the id of its row
/// in the table "BigTreasureData". The row contains its type, which has a name and a picture, and its sort (column
/// "CDType"), which says which limit it counts towards.
/// </summary>
public static class GreatTreasures
{
    // The text keys of refusals.
    public const string NoSharesLeft = "UI_BigTreasureNoAvailable1"; // "Nothing is left for you today."
    public const string NoneWaiting = "UI_Unrefreshed2"; // "None is waiting for you now. Scouts can look for another."

    // The settings with the price of a search for another great treasure.
    public const string OrdersForSearchSetting = "BigTreasureSearchAlOderNum";
    public const string CopperForSearchSetting = "BigTreasureSearchCopperNum";

    const int TribalTreasures = 3;

    /// <summary>The sort of treasures of which a player can take only one a day.</summary>
    public const int OnePerDay = 5;

    /// <summary>
    /// The player's properties that count the shares of each day, for the sorts from 1 on. <see cref="OnePerDay"/> has
    /// none.
    /// </summary>
    public static IReadOnlyList<string> Counters { get; } =
    ["TreasureRewardCount", "GTRewardCount", "TribeRewardCount", "PTRewardCount"];

    /// <summary>Returns how many shares in treasures of a sort a player can have each day.</summary>
    public static int MaxSharesPerDay(int sort) =>
        sort switch
        {
            OnePerDay => 1,
            TribalTreasures => 5,
            _ => 3,
        };
}
