namespace Common;

/// <summary>
/// The hours and the price for renewing the small treasures near the player's city, which moves them to other places.
/// Players can do so twice a day, first for free and then for money.
/// </summary>
public static class TreasureRenewals
{
    /// <summary>The setting with the hours in which players can renew their treasures.</summary>
    public const string HoursSetting = "TreasureActivityTime";

    /// <summary>The setting with the price of the second renewal of a day.</summary>
    public const string PriceSetting = "TreasureAcivityCost";

    /// <summary>
    /// Returns the first and the last second of each day in which players can renew their treasures, counted from
    /// midnight.
    /// </summary>
    /// <param name="setting">The value of <see cref="HoursSetting"/>, such as "0:86399".</param>
    public static (int First, int Last) ReadHours(string setting) => ReadPair(setting, ':');

    /// <summary>Returns whether players can renew their treasures now.</summary>
    /// <param name="setting">The value of <see cref="HoursSetting"/>.</param>
    /// <param name="timeOfDay">Seconds since midnight in the server's time zone.</param>
    public static bool IsOpen(string setting, int timeOfDay)
    {
        var (first, last) = ReadHours(setting);
        return timeOfDay >= first && timeOfDay <= last;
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
