namespace Common;

/// <summary>
/// The upgrade of a famous city or a wonder to its next level. The price is taken from the stores of the place.
/// </summary>
/// <param name="Level">The level after the upgrade.</param>
/// <param name="Walls">The strength of the walls at that level.</param>
/// <param name="Era">The era from which the upgrade is possible.</param>
/// <param name="Cost">The amount of each resource that the upgrade takes.</param>
/// <param name="Seconds">The duration of the work.</param>
/// <param name="Buff">The id of the buff that the new level adds for all members of the alliance.</param>
public sealed record FamousCityUpgrade(
    int Level,
    int Walls,
    int Era,
    IReadOnlyList<(int Kind, long Amount)> Cost,
    long Seconds,
    string Buff
)
{
    const long SecondsOfFirst = 2 * 3600;

    /// <summary>
    /// Returns how many seconds an upgrade of a famous city takes: twice as long as the one before. The table
    /// MiracleUpgrade has the times for wonders.
    /// </summary>
    /// <param name="upgradesBefore">How many upgrades the city has had before this one.</param>
    public static long SecondsOfCity(int upgradesBefore) => SecondsOfFirst << upgradesBefore;

    /// <summary>Returns the text key of the reason why the upgrade isn't possible now, or null if it is.</summary>
    /// <param name="currentEra">The number of the current era.</param>
    /// <param name="stored">Returns how much of a resource is in the stores of the place.</param>
    public string? FindObstacle(int currentEra, Func<int, long> stored) =>
        Cost.Any(part => stored(part.Kind) < part.Amount) ? FortRules.NeedsGoods
        : currentEra < Era ? EraLimits.NeedsLaterEra
        : null;
}
