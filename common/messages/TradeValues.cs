namespace Common;

// ---------- orders

/// <summary>An offer of a trade house, and the player's fleet that carries it out.</summary>
public sealed record FleetOffer : IMessageValues
{
    public required int House { get; init; }

    /// <summary>The offer's id.</summary>
    public required string Offer { get; init; }

    /// <summary>The army's id.</summary>
    public required string Army { get; init; }
}

/// <summary>A box that the player opens at the end of a trade.</summary>
public sealed record TradeBox : IMessageValues
{
    public required int House { get; init; }

    /// <summary>The offer's id.</summary>
    public required string Offer { get; init; }

    /// <summary>The index of the box, counted from 0.</summary>
    public required int Box { get; init; }
}

/// <summary>An order that ends a trade, and leaves the other boxes closed.</summary>
public sealed record EndTrade : IMessageValues
{
    public required int House { get; init; }

    /// <summary>The offer's id.</summary>
    public required string Offer { get; init; }
}

/// <summary>An order that exchanges goods at a trade house.</summary>
public sealed record ExchangeAtHouse : IMessageValues
{
    public required int House { get; init; }

    /// <summary>The index of the exchange among those of the house, counted from 0.</summary>
    public required int Row { get; init; }
}

/// <summary>An order that accepts an errand for a trade house.</summary>
public sealed record AcceptErrand : IMessageValues
{
    public required int House { get; init; }
    public required int Task { get; init; }

    /// <summary>The id of the player's army at the house.</summary>
    public required string Army { get; init; }

    /// <summary>The route to the errand's destination, if it has one. The server doesn't use it.</summary>
    public ErrandRoute? Route { get; init; }
}

/// <summary>The route of an army to the destination of an errand.</summary>
public sealed record ErrandRoute : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    [CountedByValues]
    public required List<MapPoint> Route { get; init; }
}

/// <summary>An order that collects the reward of a finished errand.</summary>
public sealed record SubmitErrand : IMessageValues
{
    public required int House { get; init; }
    public required int Task { get; init; }

    /// <summary>The id of the player's army at the house, if there is one. The server doesn't use it.</summary>
    public string? Army { get; init; }
}

// ---------- answers

/// <summary>The offers of a trade house, and the fleet that is carrying one out.</summary>
public sealed record TradeHouseOffers : IMessageValues
{
    /// <summary>
    /// The number of trades that the player has begun today, without those that they gave up before paying for the
    /// goods.
    /// </summary>
    public required int TradesToday { get; init; }

    /// <summary>The number of trades that the player can begin each day.</summary>
    public required int MaxTradesADay { get; init; }
    public required int House { get; init; }

    /// <summary>The price of the goods that the house itself sells.</summary>
    public required int OwnPrice { get; init; }

    public required List<TradeHouseOffer> Offers { get; init; }

    /// <summary>
    /// The fleet that is working for the house. The list is empty without one, and never longer than 1.
    /// </summary>
    public required List<TradeHouseFleet> Fleets { get; init; }
}

/// <summary>A request of a trade house for the goods of another one.</summary>
public sealed record TradeHouseOffer : IMessageValues
{
    public required string Id { get; init; }

    /// <summary>The house where the fleet buys the goods.</summary>
    public required int Seller { get; init; }

    /// <summary>The price at which the house that makes the offer buys a unit of the goods.</summary>
    public required int BuyPrice { get; init; }

    /// <summary>The price at which <see cref="Seller"/> sells a unit of the goods.</summary>
    public required int SalePrice { get; init; }

    /// <summary>The number of units that the player's ships must be able to carry.</summary>
    public required int NeededCapacity { get; init; }

    /// <summary>How often the player can still accept the offer today.</summary>
    public required int TimesLeft { get; init; }

    /// <summary>How often the player can accept the offer each day.</summary>
    public required int TimesADay { get; init; }

    /// <summary>The colour of the offer: 0 for white, 1 for green, 2 for blue, 3 for purple.</summary>
    public required int Colour { get; init; }
}

/// <summary>The player's fleet that is working for a trade house.</summary>
public sealed record TradeHouseFleet : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>The time at which the trade began, in seconds since 1970.</summary>
    public required long Begin { get; init; }

    public required TradeStage State { get; init; }
}

/// <summary>
/// The answer to an order to accept an offer with a fleet, or to hand over the goods that it brought.
/// </summary>
public sealed record FleetConfirmation : IMessageValues
{
    /// <summary>The offer's id.</summary>
    public required string Offer { get; init; }

    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>Always true, because the server sends this answer only if the order succeeded.</summary>
    public bool IsDone { get; init; } = true;
}

/// <summary>The answer to an order to open a box, or to end a trade or give it up.</summary>
public sealed record OfferConfirmation : IMessageValues
{
    public required int House { get; init; }

    /// <summary>The offer's id.</summary>
    public required string Offer { get; init; }

    /// <summary>Always true, because the server sends this answer only if the order succeeded.</summary>
    public bool IsDone { get; init; } = true;
}

/// <summary>An overview of all trade houses.</summary>
public sealed record TradeOverview : IMessageValues
{
    /// <summary>
    /// The number of trades that the player has begun today, without those that they gave up before paying for the
    /// goods.
    /// </summary>
    public required int TradesToday { get; init; }

    public required int MaxTradesADay { get; init; }

    /// <summary>
    /// The number of the player's trades that aren't over yet. Those whose boxes the player can still open count, too.
    /// </summary>
    public required int CurrentTrades { get; init; }
    public required List<TradeHouseSummary> Houses { get; init; }
    public required TradeHint Hint { get; init; }
}

/// <summary>How often the player can accept offers of a trade house.</summary>
public sealed record TradeHouseSummary : IMessageValues
{
    public required int House { get; init; }
    public required int TimesLeft { get; init; }

    /// <summary>The daily maximum, or 0 if the player's fleets can't reach the house.</summary>
    public required int TimesADay { get; init; }
}

/// <summary>
/// The merchants' hint of the day: a house that pays more than usual, or sells its own goods for less.
/// </summary>
public sealed record TradeHint : IMessageValues
{
    public required SpecialPrice Kind { get; init; }

    /// <summary>Not in use: the id of the region where the house is.</summary>
    public int Region { get; init; }

    public required int House { get; init; }

    /// <summary>The text key of the province where the house is.</summary>
    [Wide]
    public required string Province { get; init; }
}

/// <summary>The answer to a player who asks a trade house for an errand.</summary>
public sealed record ErrandReply : IMessageValues
{
    public required ErrandOffer State { get; init; }
    public required int House { get; init; }

    /// <summary>The task id of the errand, 0 if the player has done all errands of the house.</summary>
    public required int Task { get; init; }
}

/// <summary>The exchanges that a trade house offers.</summary>
public sealed record TradeHouseExchanges : IMessageValues
{
    public required int House { get; init; }
    public required List<TradeHouseExchange> Exchanges { get; init; }
}

/// <summary>An exchange of items that a trade house offers.</summary>
public sealed record TradeHouseExchange : IMessageValues
{
    /// <summary>The position in the list, counted from 0. Orders refer to the exchange by it.</summary>
    public required int Row { get; init; }

    /// <summary>The id of the exchange in the table of exchanges.</summary>
    public required int Id { get; init; }

    /// <summary>
    /// How often the player can still make this exchange today. All exchanges together have a limit, too.
    /// </summary>
    public required int TimesLeft { get; init; }

    /// <summary>The time at which the day ends, in seconds since 1970.</summary>
    public required long ResetTime { get; init; }
}

/// <summary>An errand of a trade house that the player has accepted or completed.</summary>
public sealed record HouseErrand : IMessageValues
{
    /// <summary>The id of the trade house.</summary>
    public required int House { get; init; }

    /// <summary>The errand's id in the table of tasks.</summary>
    public required int Task { get; init; }
}
