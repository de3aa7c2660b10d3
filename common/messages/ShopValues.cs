namespace Common;

/// <summary>The offers of the mall that hold only for today.</summary>
public sealed record MallOffers : IMessageValues
{
    public required List<MallOffer> Offers { get; init; }
}

/// <summary>An offer of the mall for today.</summary>
public sealed record MallOffer : IMessageValues
{
    /// <summary>The offer's id.</summary>
    public required string Id { get; init; }

    /// <summary>Empty from this server, because clients take the name from the item.</summary>
    [Wide]
    public string Name { get; init; } = "";

    /// <summary>Not in use: the grade of the goods.</summary>
    public int Grade { get; init; }

    /// <summary>The price with the discount.</summary>
    public required int Price { get; init; }

    /// <summary>Empty from this server, because clients take the description from the item.</summary>
    [Wide]
    public string Description { get; init; } = "";

    /// <summary>How often a player can buy the offer today, 0 for any number of times.</summary>
    public required int Limit { get; init; }

    /// <summary>The item and its amount, written by <see cref="WriteGoods"/>.</summary>
    public required string Goods { get; init; }

    /// <summary>The time when the sale begins, in seconds since 1970. The client doesn't use it yet.</summary>
    public required long Begin { get; init; }

    /// <summary>The time when the sale ends, in seconds since 1970.</summary>
    public required long End { get; init; }

    /// <summary>
    /// How often the player has bought the offer today. The client doesn't use it, because <see cref="MallPurchases"/>
    /// also has the permanent offers.
    /// </summary>
    public required int Bought { get; init; }

    /// <summary>Not in use: the kind of the offer.</summary>
    public int Kind { get; init; }

    /// <summary>Not in use: whether the offer is free of charge.</summary>
    public int Free { get; init; }

    /// <summary>The discount in percent. The price already takes it into account.</summary>
    public required int Discount { get; init; }

    public required CapitalType Currency { get; init; }

    public static string WriteGoods(string item, int amount) => $"{item}:{amount}";

    public MallTerms ReadTerms()
    {
        var (item, amount) = Goods.Split(':') is [var id, var number] ? (id, Numbers.Read(number)) : (Goods, 1);
        return new(Id, item, amount, [Price], Currency, Limit);
    }
}

/// <summary>The player's purchases in the mall today.</summary>
public sealed record MallPurchases : IMessageValues
{
    public required List<MallPurchase> Purchases { get; init; }
}

/// <summary>How often the player has bought an offer of the mall today.</summary>
public sealed record MallPurchase : IMessageValues
{
    /// <summary>The id of the offer.</summary>
    public required string Offer { get; init; }

    /// <summary>How often the player has bought the offer today.</summary>
    public required int Times { get; init; }
}

/// <summary>Goods that the player has just bought in the mall.</summary>
public sealed record BoughtMallGoods : IMessageValues
{
    /// <summary>The id of the offer.</summary>
    public required string Offer { get; init; }

    /// <summary>The item's id.</summary>
    public required string Item { get; init; }
    public required int Amount { get; init; }
}

/// <summary>Resources that the player exchanges for others.</summary>
public sealed record ResourceExchange : IMessageValues
{
    public required ResType Given { get; init; }

    /// <summary>How much of the resource the player gives.</summary>
    public required long Amount { get; init; }

    public required ResType Wanted { get; init; }
}

/// <summary>A purchase in the conquerors' shop.</summary>
public sealed record ConquerShopPurchase : IMessageValues
{
    /// <summary>The id of the offer.</summary>
    public required int Offer { get; init; }
}

/// <summary>An order that buys something in the market of a city.</summary>
public sealed record BuyMarketGoods : IMessageValues
{
    /// <summary>The city's id.</summary>
    public required string City { get; init; }

    /// <summary>The index of the goods in the market, counted from 0.</summary>
    public required int Row { get; init; }
}

/// <summary>An order that buys something in the exploit shop or the arena shop.</summary>
public sealed record BuyShopGoods : IMessageValues
{
    public required ShopType Shop { get; init; }

    /// <summary>The goods, by the column Index of the shop's table.</summary>
    public required int Goods { get; init; }
}

/// <summary>The goods that a player has bought in the exploit shop or the arena shop.</summary>
public sealed record BoughtShopGoods : IMessageValues
{
    public required ShopType Shop { get; init; }

    /// <summary>The goods, by the column Index of the shop's table.</summary>
    public required int Goods { get; init; }
}
