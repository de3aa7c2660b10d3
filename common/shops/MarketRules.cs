namespace Common;

/// <summary>
/// When markets get new goods. Some come for free at certain times of day, in seconds since midnight. In between,
/// players can buy new goods a few times a day.
/// </summary>
public static class MarketRules
{
    // The text keys of refusals.
    public const string Sold = "UIMarketPanel001"; // "Sold"
    public const string NoMoreNewGoods = "UI_ShopMeritorious_04"; // "No more new goods today."

    /// <summary>The setting with the times of day, such as "28800,43200".</summary>
    public const string TimesSetting = "MarketOpenList";

    /// <summary>
    /// The setting with the prices of new goods in silver: the first time on a day, the second time, and so on.
    /// </summary>
    public const string PricesSetting = "FreshMarketCost";

    /// <param name="prices">The value of <see cref="PricesSetting"/>.</param>
    public static List<int> ReadPrices(string prices) =>
        [.. prices.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Numbers.Read)];

    /// <summary>Returns the price of new goods, or null if the player can't buy any more today.</summary>
    /// <param name="prices">The prices of the first time on a day, the second time, and so on.</param>
    /// <param name="timesBought">How often the player has bought new goods today.</param>
    public static int? PriceOfNewGoods(IReadOnlyList<int> prices, int timesBought) =>
        timesBought >= 0 && timesBought < prices.Count ? prices[timesBought] : null;

    /// <param name="times">The value of <see cref="TimesSetting"/>.</param>
    public static List<int> ReadTimes(string times) =>
        [.. times.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Numbers.Read).Order()];

    /// <summary>Returns the seconds until the next free goods, or a whole day if there are none.</summary>
    /// <param name="times">The times of day in ascending order.</param>
    /// <param name="timeOfDay">Seconds since midnight in the server's time zone.</param>
    public static int SecondsToNext(IReadOnlyList<int> times, int timeOfDay) =>
        times.Count == 0 ? ServerDays.Seconds : AroundToday(times).First(time => time > timeOfDay) - timeOfDay;

    /// <summary>Returns the seconds since the last free goods.</summary>
    /// <inheritdoc cref="SecondsToNext"/>
    public static int SecondsSinceLast(IReadOnlyList<int> times, int timeOfDay) =>
        timeOfDay - AroundToday(times).Last(time => time <= timeOfDay);

    /// <summary>Returns the times of yesterday, today and tomorrow, counted from today's midnight.</summary>
    static IEnumerable<int> AroundToday(IReadOnlyList<int> times) =>
        new int[] { -1, 0, 1 }.SelectMany(day => times.Select(time => day * ServerDays.Seconds + time));
}
