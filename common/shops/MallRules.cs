namespace Common;

/// <summary>Prices and limits of the mall's offers.</summary>
public static class MallRules
{
    /// <summary>
    /// Returns the price, which depends on how often the player has bought the offer today. The last price in the list
    /// holds for all further purchases.
    /// </summary>
    public static int PriceOf(IReadOnlyList<int> prices, int bought) =>
        prices.Count == 0 ? 0 : prices[Math.Clamp(bought, 0, prices.Count - 1)];

    /// <summary>Returns whether the player can buy an offer again today. A limit of 0 allows any number.</summary>
    public static bool IsLeft(int limit, int bought) => limit <= 0 || bought < limit;
}
