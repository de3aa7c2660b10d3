namespace Common;

/// <summary>Whether a player can raise another levy today, and whether it costs silver.</summary>
public enum LevyState
{
    Free,

    /// <summary>The next levy costs silver, because the waiting time after the last one isn't over.</summary>
    Hurried,

    /// <summary>The next levy costs silver, because there are no free ones left today.</summary>
    Paid,

    /// <summary>The player has raised all levies of today.</summary>
    Over,
}

/// <summary>What the next levy costs and brings.</summary>
/// <param name="Price">In silver; 0 if the levy is free or impossible.</param>
/// <param name="Rate">What the levy brings, in percent of a free one.</param>
public readonly record struct LevyTerms(LevyState State, int Price, int Rate);

/// <summary>
/// The levy, which immediately brings what a city yields in some hours. Client and server compute it alike, in single
/// precision, so that the player gets the number that was shown.
/// </summary>
public static class LevyRules
{
    // The text keys of refusals.
    public const string NothingToLevy = "ui_res_cannotGet";
    public const string StoresAreFull = "ui_resTrade_desMaxUpLimit";

    /// <summary>The setting with the number of free levies per day.</summary>
    public const string FreePerDaySetting = "ForceCollectFree";

    /// <summary>The setting with the largest number of levies per day, free and paid ones together.</summary>
    public const string MaxPerDaySetting = "ForceCollectAll";

    /// <summary>The setting with the hours of production that a free levy brings.</summary>
    public const string HoursSetting = "ForceCollectRatio";

    const float BuffFactor = 0.0001f;

    const int FreeRate = 100;

    /// <summary>
    /// Returns what the player's next levy costs and brings. When no free ones are left today, each further one has its
    /// own price and rate.
    /// </summary>
    /// <param name="levies">The number of levies that the player has raised today.</param>
    /// <param name="mustWait">Whether the waiting time after the last levy isn't over.</param>
    /// <param name="setting">Reads a text from the game's settings.</param>
    public static LevyTerms FindTerms(int levies, bool mustWait, Func<string, string> setting)
    {
        if (levies >= Numbers.Read(setting(MaxPerDaySetting)))
            return new(LevyState.Over, Price: 0, FreeRate);
        var paidLevies = levies - Numbers.Read(setting(FreePerDaySetting));
        if (paidLevies >= 0)
        {
            var terms = setting("ForceCollectImportCost").Split(',')[paidLevies].Split(':');
            return new(LevyState.Paid, Numbers.Read(terms[0]), Numbers.Read(terms[1]));
        }
        return mustWait
            ? new(LevyState.Hurried, Numbers.Read(setting("ForceCollectCost")), FreeRate)
            : new(LevyState.Free, Price: 0, FreeRate);
    }

    /// <summary>
    /// Returns the amount of a resource that counts as an hour's yield in a levy. Unlike the real yield, it leaves out
    /// the player's other cities, the buffs on this city's production, and what the alliance's holdings bring.
    /// </summary>
    /// <param name="fields">The hourly yield of the city's fields.</param>
    /// <param name="bonus">Bonus of the city's mill, in ten-thousandths.</param>
    /// <param name="land">The hourly yield of the player's land outside of the city.</param>
    public static long PerHour(int fields, int bonus, int land) =>
        (long)MathF.Ceiling((bonus * BuffFactor + 1) * fields) + land;

    /// <summary>
    /// Returns the amount that a levy brings. Of a free one, the player gets only as much as fits into the store.
    /// </summary>
    /// <param name="hours">The hours of production that a free levy brings.</param>
    /// <param name="rate">What the levy brings, in percent of a free one.</param>
    public static long Gain(float hours, long perHour, int rate) =>
        (long)(rate / 100f * (int)MathF.Ceiling(hours * perHour));
}
