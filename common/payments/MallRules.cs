namespace Common;

/// <summary>What client and server say to each other of the mall, and what its goods cost.</summary>
public static class MallRules
{
    const int Copper = 1;

    /// <summary>The first one of a day has the first price, and so on; the last price stays.</summary>
    public static int PriceOf(IReadOnlyList<int> prices, int bought) => prices.Count == 0 ? 0 : prices[Math.Clamp(bought, 0, prices.Count - 1)];

    public static string CurrencyOf(int kind) => kind == Copper ? "Copper" : "Silver";

    /// <summary>A good without a limit can be bought on and on.</summary>
    public static bool IsLeft(int limit, int bought) => limit <= 0 || bought < limit;
}
