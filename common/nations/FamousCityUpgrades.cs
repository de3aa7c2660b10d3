namespace Common;

/// <summary>
/// The time that alliances need to upgrade famous cities. The times for wonders are in the table MiracleUpgrade.
/// </summary>
public static class FamousCityUpgrades
{
    const long FirstStepSeconds = 2 * 3600;

    /// <summary>
    /// Returns how many seconds the upgrade to the next level takes. Each upgrade takes twice as long as the one
    /// before.
    /// </summary>
    /// <param name="upgradesBefore">How many upgrades the city has had before this one.</param>
    public static long Seconds(int upgradesBefore) => FirstStepSeconds << upgradesBefore;
}
