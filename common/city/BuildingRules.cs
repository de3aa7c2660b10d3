namespace Common;

/// <summary>The rules for building and upgrading in a city, for client and server alike.</summary>
public static class BuildingRules
{
    /// <summary>How many building crews a city has. Each of them works on one building at a time.</summary>
    public const int Crews = 2;

    // The refusals to which client or server add details.
    public const string HasAllOfKind = "UIConstructFull";
    public const string NeedsBuilding = "UIPreBuildNotBuild";
    public const string NeedsResources = "UILessRes";
    public const string NeedsNextEra = "UIWorldTrendBuildLevel";

    /// <summary>
    /// Returns why the work on a building can't begin, as a text key, or null if it can. Client and server check
    /// separately how many buildings of a kind the city can have, see <see cref="HasAllOfKind"/>.
    /// </summary>
    /// <param name="level">The level that the building will have after the work.</param>
    /// <param name="neededBuildings">The other kinds of buildings that this level needs, and the level of each.</param>
    /// <param name="levelOf">Returns the level of the city's best building of a kind, or 0 without one.</param>
    /// <param name="maxCastleLevel">The highest level that castles can have in this era.</param>
    public static string? Refusal(
        BuildType kind,
        int level,
        int busyCrews,
        IEnumerable<(BuildType Kind, long Level)> neededBuildings,
        Func<BuildType, int> levelOf,
        bool hasResources,
        int maxCastleLevel
    )
    {
        if (busyCrews >= Crews)
            return "UIBuildQueueBusy";
        if (neededBuildings.Any(needed => levelOf(needed.Kind) < needed.Level))
            return NeedsBuilding;
        if (!hasResources)
            return NeedsResources;
        return kind == BuildType.BUILD_TYPE_CASTLE && level > maxCastleLevel ? NeedsNextEra : null;
    }

    /// <summary>Returns the duration of work in seconds, which the city's academy shortens by some percent.</summary>
    public static int WorkTime(int seconds, int reduction) => seconds * (100 - reduction) / 100;

    /// <summary>Returns how many seconds before its end work can be finished for free.</summary>
    /// <param name="setting">Reads a text from the game's settings.</param>
    public static int FreeSeconds(Func<string, string> setting) => Numbers.Read(setting("FreeTime"));

    /// <summary>Returns the price in silver for finishing work immediately. Its free last part isn't charged.</summary>
    /// <param name="setting">Reads a text from the game's settings.</param>
    public static int PriceOfFinishing(long secondsLeft, Func<string, string> setting)
    {
        var secondsPerSilver = Numbers.Read(setting("QuickPerMinute"));
        if (secondsPerSilver <= 0)
            return 0;
        var secondsToPay = secondsLeft - FreeSeconds(setting);
        var maxPrice = Numbers.Read(setting("SpeedUpMaxCost"));
        return (int)Math.Clamp((secondsToPay + secondsPerSilver - 1) / secondsPerSilver, 0, maxPrice);
    }
}
