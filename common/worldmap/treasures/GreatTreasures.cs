namespace Common;

/// <summary>Limits for great treasures, in which several players can have a share.</summary>
public static class GreatTreasures
{
    const int TribalTreasures = 3;

    /// <summary>The sort of treasures of which a player can take only one a day.</summary>
    public const int Choice = 5;

    /// <summary>Returns how many shares in treasures of a sort a player can have each day.</summary>
    public static int MaxSharesPerDay(int sort) => sort == TribalTreasures ? 5 : 3;
}
