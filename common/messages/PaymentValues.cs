namespace Common;

/// <summary>An order that a store has created for the player, before they pay.</summary>
public sealed record StoreOrder : IMessageValues
{
    /// <summary>The product's id in shop_item_full.xml.</summary>
    public required string Product { get; init; }

    /// <summary>The order's number at the store.</summary>
    public required string Number { get; init; }

    /// <summary>The kind of the order, such as <see cref="PayOrders.WithPage"/>.</summary>
    public required int Kind { get; init; }

    public required string ProductName { get; init; }

    /// <summary>
    /// For <see cref="PayOrders.WithPage"/>, what the client needs to continue the purchase, such as the data of the
    /// payment page. For other orders, the address to which the store reports payments.
    /// </summary>
    public required string PageOrAddress { get; init; }

    /// <summary>Further data from the store, which this server doesn't need.</summary>
    [Uncounted]
    public List<string> More { get; init; } = [];
}

/// <summary>An order that the server has recorded. The player can pay for it now.</summary>
public sealed record RecordedOrder : IMessageValues
{
    /// <summary>The order's number at the store.</summary>
    public required string Number { get; init; }

    /// <summary>
    /// The <see cref="StoreOrder.PageOrAddress"/> of orders with a payment page, and the product's id for all others.
    /// </summary>
    public required string ProductOrPage { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public string Unused { get; init; } = "";

    /// <summary>The order's number at the store. This server sends the same as in <see cref="Number"/>.</summary>
    public required string StoreNumber { get; init; }

    /// <summary>A signature for stores that require one. This server sends none.</summary>
    public string Signature { get; init; } = "";
}

/// <summary>How long the player's cards are still valid.</summary>
public sealed record CardTimes : IMessageValues
{
    public required CardTime Month { get; init; }
    public required CardTime Quarter { get; init; }
}

/// <summary>How long the player's card of one kind is still valid.</summary>
public sealed record CardTime : IMessageValues
{
    public required bool IsValid { get; init; }

    /// <summary>The number of days after today on which the card is still valid.</summary>
    public required int DaysLeft { get; init; }
}

/// <summary>An offer that the player buys in the weekly shop.</summary>
public sealed record WeeklyPurchase : IMessageValues
{
    public string Shop { get; init; } = LimitShopData.ShopNumber;

    /// <summary>The id of the offer.</summary>
    public required int Offer { get; init; }

    /// <summary>Always 1.</summary>
    public int Amount { get; init; } = 1;
}

/// <summary>The login data that the player's game received from the game hall.</summary>
public sealed record HallAccount : IMessageValues
{
    public required string Id { get; init; }

    // The keys with which the hall recognises the player, for the login and for payments.
    public required string Key { get; init; }
    public required string PaymentKey { get; init; }
}

/// <summary>A product that the player wants to buy through the game hall.</summary>
public sealed record HallPurchase : IMessageValues
{
    /// <summary>The player's id at the hall.</summary>
    public required string Id { get; init; }

    /// <summary>The key with which the hall recognises the player.</summary>
    public required string Key { get; init; }
    public string Platform { get; init; } = "qqgame";

    /// <summary>The key with which the hall recognises the player when they pay.</summary>
    public required string PaymentKey { get; init; }

    /// <summary>Ten times the price in shop_item_full.xml, because the hall counts in smaller units.</summary>
    public required string Price { get; init; }

    /// <summary>The product's id and its price, written by <see cref="WriteGoods"/>.</summary>
    public required string Goods { get; init; }

    /// <summary>The product's name, twice, separated by an asterisk.</summary>
    [Wide]
    public required string Names { get; init; }

    /// <summary>The address of a picture for the hall's payment page.</summary>
    public required string Picture { get; init; }

    /// <summary>The number of the game server.</summary>
    public required string Server { get; init; }

    /// <summary>Writes a single product in the hall's format.</summary>
    public static string WriteGoods(string product, string price) => $"{product}*{price}*1";

    /// <summary>Returns the product's id from <see cref="Goods"/>.</summary>
    public string ReadProduct() => Goods.Split('*')[0];
}

/// <summary>An account that its player wants to delete.</summary>
public sealed record AccountDeletion : IMessageValues
{
    /// <summary>The number of the account.</summary>
    public required int Number { get; init; }

    /// <summary>The name of the account.</summary>
    public required string Account { get; init; }

    [Wide]
    public required string Player { get; init; }

    /// <summary>The second login, by which the player confirms the request.</summary>
    public required string Login { get; init; }

    /// <summary>The token of the second login.</summary>
    public required string Token { get; init; }

    /// <summary>Not in use. Always 1.</summary>
    public int Unused { get; init; } = 1;
}

/// <summary>The answer to a player who wants to delete their account.</summary>
public sealed record AccountDeletionAnswer : IMessageValues
{
    public required int Number { get; init; }
    public required string Account { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int UnusedNumber { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public string UnusedText { get; init; } = "";

    /// <summary>Whether the partner who keeps the account has agreed.</summary>
    public required bool IsAccepted { get; init; }
}

/// <summary>The ids of the player's device.</summary>
public sealed record DeviceIds : IMessageValues
{
    public required string Device { get; init; }

    /// <summary>The device's id for advertising.</summary>
    public required string Advertising { get; init; }
}

/// <summary>Whether the player may buy a product now.</summary>
public sealed record ProductPermission : IMessageValues
{
    /// <summary>The product's id.</summary>
    public required string Product { get; init; }

    public required bool IsAllowed { get; init; }
}

/// <summary>The offers of the weekly shop.</summary>
public sealed record WeeklyOffers : IMessageValues
{
    /// <summary>0 if the server could list the offers.</summary>
    public int Error { get; init; }

    /// <summary>The offers as one text, in the format of <see cref="LimitShopData"/>.</summary>
    [Wide]
    public required string Offers { get; init; }

    /// <summary>Returns the offers, or null if the server couldn't list them.</summary>
    public List<LimitShopData>? Read() => Error == 0 ? LimitShopData.Read(Offers) : null;
}
