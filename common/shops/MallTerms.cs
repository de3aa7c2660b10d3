namespace Common;

/// <summary>What the player gets for an offer of the mall, and what it costs.</summary>
/// <param name="Id">The id of the offer.</param>
/// <param name="Item">The id of the item that the player gets.</param>
/// <param name="Prices">The prices of a player's first purchase today, the second one, and so on.</param>
/// <param name="Limit">How often a player can buy the offer each day, 0 for any number of times.</param>
public sealed record MallTerms(string Id, string Item, int Amount, int[] Prices, CapitalType Currency, int Limit)
{
    /// <summary>Reads a permanent offer from its row in the <see cref="ShopList"/>.</summary>
    /// <param name="parse">Reads a number. The server refuses faulty ones, the client reads them as 0.</param>
    public static MallTerms Read(IReadOnlyDictionary<string, string> row, Func<string, int> parse) =>
        new(
            row.GetValueOrDefault("ID", ""),
            row.GetValueOrDefault("ConfigID", ""),
            parse(row.GetValueOrDefault("Amount", "")),
            [.. row.GetValueOrDefault("PriceRule", "").Split(',').Select(parse)],
            (CapitalType)parse(row.GetValueOrDefault("CapitalType", "")),
            parse(row.GetValueOrDefault("LimitNum", "0"))
        );
}
