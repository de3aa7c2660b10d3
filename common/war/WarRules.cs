namespace Common;

/// <summary>
/// Rules about which alliances can declare war on each other, and for which famous cities. <see cref="WarConditions"/>
/// has the rules that depend on other wars, on truces and on the city's place.
/// </summary>
public static class WarRules
{
    /// <summary>The largest number of wars that an alliance can declare on the same enemy in a day.</summary>
    public const int MaxWarsPerDay = 2;

    /// <summary>The text key of the message that not all conditions for a war are met.</summary>
    public const string ConditionsNotMet = "UIWar_Conditions";

    /// <summary>Returns whether alliances of this rank can declare war.</summary>
    public static bool CanDeclare(int rank) => rank >= NationRanks.Kingdom;

    /// <summary>Returns whether an alliance's rank is high enough for a war against it.</summary>
    /// <param name="attackerRank">The rank of the alliance that declares the war.</param>
    public static bool CanBeEnemy(int rank, int attackerRank) => rank >= attackerRank;

    /// <summary>Returns whether no other alliance can take a famous city.</summary>
    /// <param name="isHeld">Whether an alliance holds the city.</param>
    /// <param name="hasCamps">Whether the players of this world belong to two camps, which fight each other.</param>
    public static bool IsKeptForever(bool isHeld, bool hasCamps) => isHeld && hasCamps;
}
