namespace Common;

/// <summary>
/// Rules about which alliances can declare war on each other. <see cref="WarConditions"/> has the rules about the city
/// for which the war is declared.
/// </summary>
public static class WarRules
{
    /// <summary>The largest number of wars that an alliance can declare on the same enemy in a day.</summary>
    public const int MaxWarsPerDay = 2;

    /// <summary>Returns whether alliances of this rank can declare war.</summary>
    public static bool CanDeclare(int rank) => rank >= NationRanks.Kingdom;

    /// <summary>Returns whether an alliance's rank is high enough for a war against it.</summary>
    /// <param name="attackerRank">The rank of the alliance that declares the war.</param>
    public static bool CanBeEnemy(int rank, int attackerRank) => rank >= attackerRank;
}
