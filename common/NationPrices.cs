namespace Common;

/// <summary>Prices in a nation's shop, and the numbers of its currencies.</summary>
public static class NationPrices
{
    public const int Nothing = 0, Copper = 1, Silver = 2, Exploit = 3, Conquest = 4;

    /// <summary>Returns the price of something. If several are given, only one of them is charged.</summary>
    public static (int Kind, int Amount) Of(int moneyKind, int money, int exploit, int conquest) =>
        moneyKind != 0 ? (moneyKind, money) : conquest > 0 ? (Conquest, conquest) : exploit > 0 ? (Exploit, exploit) : default;
}
