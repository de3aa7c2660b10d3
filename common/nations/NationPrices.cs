namespace Common;

/// <summary>Prices in a nation's shop, and the numbers of its currencies.</summary>
public static class NationPrices
{
    // Money has the numbers of CapitalType, and the points that players earn in wars follow.
    public const int Nothing = 0;
    public const int Copper = (int)CapitalType.CAPITAL_COPPRE;
    public const int Silver = (int)CapitalType.CAPITAL_SILVER;
    public const int Exploit = 3;
    public const int Conquest = 4;

    /// <summary>
    /// Returns the price of goods in a nation's shop: the currency and the amount. If several prices are given, only
    /// one is charged: money first, then conquest points, then exploit.
    /// </summary>
    public static (int Kind, int Amount) Of(int moneyKind, int money, int exploit, int conquest)
    {
        if (moneyKind != 0)
            return (moneyKind, money);
        if (conquest > 0)
            return (Conquest, conquest);
        return exploit > 0 ? (Exploit, exploit) : default;
    }
}
