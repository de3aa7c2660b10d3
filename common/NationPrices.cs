namespace Common;

/// <summary>What the shop of a nation asks for, in the currency of its numbers.</summary>
public static class NationPrices
{
    public const int Nothing = 0, Copper = 1, Silver = 2, Exploit = 3, Conquest = 4;

    /// <summary>A good with several prices costs only one of them.</summary>
    public static (int Kind, int Amount) Of(int moneyKind, int money, int exploit, int conquest) =>
        moneyKind != 0 ? (moneyKind, money) : conquest > 0 ? (Conquest, conquest) : exploit > 0 ? (Exploit, exploit) : default;
}
