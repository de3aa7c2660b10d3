namespace Common;

/// <summary>Prices and limits of the mall's goods, for client and server alike.</summary>
public static class MallRules
{
    /// <summary>
    /// Returns the price, which depends on how many the player has bought today. The last price holds for all further
    /// ones.
    /// </summary>
    public static int PriceOf(IReadOnlyList<int> prices, int bought) =>
        prices.Count == 0 ? 0 : prices[Math.Clamp(bought, 0, prices.Count - 1)];

    public static string CurrencyOf(int kind) => kind == (int)CapitalType.CAPITAL_COPPRE ? "Copper" : "Silver";

    /// <summary>Returns whether the player can buy more. A limit of 0 means none.</summary>
    public static bool IsLeft(int limit, int bought) => limit <= 0 || bought < limit;
}
