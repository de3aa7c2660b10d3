namespace Common;

/// <summary>
/// The small treasures near the player's city. Players can renew them twice a day, which moves them to other places:
/// first for free, and then for money.
/// </summary>
public static class SmallTreasures
{
    /// <summary>
    /// The number of small treasures whose contents are doubled for each player every day. The experience from fights
    /// for small treasures is doubled just as often.
    /// </summary>
    public const int DoubledPerDay = 20;

    /// <summary>The setting that says how many springs can refresh a player's heroes each day.</summary>
    public const string SpringsSetting = "FountainCountLimit";

    /// <summary>The setting with the hours in which players can renew their treasures.</summary>
    public const string HoursSetting = "TreasureActivityTime";

    /// <summary>The setting with the price of the second renewal of a day.</summary>
    public const string PriceSetting = "TreasureAcivityCost";

    /// <summary>Whether a player can renew the treasures now, and whether this costs money.</summary>
    public enum FreshCount
    {
        CanFree,
        CanCost,

        /// <summary>The player has renewed them twice today, or it is the wrong time of day.</summary>
        Not,
    }

    /// <summary>
    /// Returns the first and the last second of each day in which players can renew their treasures, counted from
    /// midnight.
    /// </summary>
    /// <param name="setting">The value of <see cref="HoursSetting"/>, such as "0:86399".</param>
    public static (int First, int Last) ReadHours(string setting) => ReadPair(setting, ':');

    /// <summary>Returns whether a player can renew the treasures now.</summary>
    /// <param name="renewals">How often the player has renewed them today.</param>
    /// <param name="hours">The value of <see cref="HoursSetting"/>.</param>
    /// <param name="timeOfDay">Seconds since midnight in the server's time zone.</param>
    public static FreshCount NextRenewal(int renewals, string hours, int timeOfDay)
    {
        var (first, last) = ReadHours(hours);
        if (timeOfDay < first || timeOfDay > last)
            return FreshCount.Not;
        return renewals switch
        {
            0 => FreshCount.CanFree,
            1 => FreshCount.CanCost,
            _ => FreshCount.Not,
        };
    }

    /// <summary>Returns the price of the second renewal of a day.</summary>
    /// <param name="setting">The value of <see cref="PriceSetting"/>, such as "2,20".</param>
    public static (CapitalType Money, int Amount) ReadPrice(string setting)
    {
        var (money, amount) = ReadPair(setting, ',');
        return ((CapitalType)money, amount);
    }

    static (int, int) ReadPair(string setting, char separator) =>
        setting.Split(separator) is [var first, var second] ? (Numbers.Read(first), Numbers.Read(second)) : default;
}
