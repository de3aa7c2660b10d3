namespace Common;

/// <summary>
/// The cards that players can buy. While one is valid, armies can follow standing orders. The monthly and the quarterly
/// card also raise the idle rewards, and each allows one more sea trade a day. With the monthly card, translations in
/// the chat are unlimited.
/// </summary>
public static class PayCards
{
    // The ids of the products that are valid for a month, and for a quarter of a year.
    public const string Month = "MonthCard";
    public const string Quarter = "QuarterCard";

    /// <summary>A card that only lets armies follow standing orders.</summary>
    public const string Orders = "AutoAssist";

    /// <summary>Returns the factor for the idle rewards: the experience of heroes, and the player's items.</summary>
    public static int RewardFactor(int cards) => 1 + cards;

    /// <summary>Returns the days for which a card is valid, or 0 if the product is no card.</summary>
    public static int DaysOf(string product) =>
        product switch
        {
            Month or Orders => 30,
            Quarter => 90,
            _ => 0,
        };

    /// <summary>
    /// Returns the date at a moment. Cards end with a day, which begins at midnight eight hours ahead of UTC, wherever
    /// server and player are.
    /// </summary>
    public static DateTime DateAt(long seconds) => DateTime.UnixEpoch.AddHours(8).AddSeconds(seconds);

    /// <summary>
    /// Returns the date at a moment in the format of the cards' end dates, which is the number of days since 30 December
    /// 1899. A card is still valid on its end date.
    /// </summary>
    public static double DayNumberAt(long seconds) => DateAt(seconds).Date.ToOADate();
}
