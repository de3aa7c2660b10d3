namespace Common;

/// <summary>The new holder of an area of the map, if it has one.</summary>
public sealed record AreaHolder : IMessageValues
{
    public required int Area { get; init; }

    /// <summary>The id of the player. Empty if an alliance holds the area, or if it has no holder.</summary>
    public required string Player { get; init; }

    /// <summary>The holder's alliance, or the alliance that holds the area itself. Empty for none.</summary>
    [Wide]
    public required string Alliance { get; init; }
}

/// <summary>Relations of the player's alliance to others.</summary>
public sealed record RelationChanges : IMessageValues
{
    public required List<AllianceRelation> Relations { get; init; }
}

/// <summary>The relation of the player's alliance to another one.</summary>
public sealed record AllianceRelation : IMessageValues
{
    [Wide]
    public required string Alliance { get; init; }
    public required eGuideRelation Relation { get; init; }
}

/// <summary>A list of provinces, such as those through which the player's alliance may march.</summary>
public sealed record ProvinceList : IMessageValues
{
    public required List<int> Provinces { get; init; }
}

/// <summary>The holders of the areas of a province.</summary>
public sealed record ProvinceHolders : IMessageValues
{
    public required int Province { get; init; }

    [LengthOf(nameof(Players))]
    public int PlayerCount { get; private init; }

    [LengthOf(nameof(Alliances))]
    public int AllianceCount { get; private init; }

    [LengthOf(nameof(AreasOfPlayers))]
    public int PlayerAreaCount { get; private init; }

    [LengthOf(nameof(AreasOfAlliances))]
    public int AllianceAreaCount { get; private init; }

    /// <summary>The players who hold an area of the province.</summary>
    [Uncounted]
    public required List<HoldingPlayer> Players { get; init; }

    [Uncounted]
    public required List<NumberedAlliance> Alliances { get; init; }

    /// <summary>The areas that players hold, each with the number of its holder in <see cref="Players"/>.</summary>
    [Uncounted]
    public required List<AreaOfHolder> AreasOfPlayers { get; init; }

    /// <summary>
    /// The areas that alliances hold themselves, each with the number of its holder in <see cref="Alliances"/>.
    /// </summary>
    [Uncounted]
    public required List<AreaOfHolder> AreasOfAlliances { get; init; }
}

/// <summary>A player who holds areas of the province.</summary>
public sealed record HoldingPlayer : IMessageValues
{
    /// <summary>The number by which this message refers to the player, from 1.</summary>
    public required int Number { get; init; }

    /// <summary>The number of the player's alliance, or 0.</summary>
    public required int Alliance { get; init; }

    public required string Uid { get; init; }

    /// <summary>The id of the look that the player's cities have on the map.</summary>
    public required int CityStyle { get; init; }
}

/// <summary>An alliance that holds areas of the province, or whose members do.</summary>
public sealed record NumberedAlliance : IMessageValues
{
    /// <summary>The number by which this message refers to the alliance, from 1.</summary>
    public required int Number { get; init; }

    [Wide]
    public required string Name { get; init; }
}

/// <summary>An area, and the number of its holder.</summary>
public sealed record AreaOfHolder : IMessageValues
{
    /// <summary>The number of the player or alliance that holds the area.</summary>
    public required int Holder { get; init; }

    public required int Area { get; init; }
}

/// <summary>Whether an alliance can buy passage through a province.</summary>
public enum PassageOffer
{
    /// <summary>The passage isn't for sale.</summary>
    NotSold = 0,

    /// <summary>The alliance can buy the passage.</summary>
    ForSale = 1,

    /// <summary>The passage is for sale, but the alliance would lose the one that it has bought elsewhere.</summary>
    InPlaceOfAnother = 2,

    /// <summary>The alliance has already bought passage through the province.</summary>
    Held = 3,
}

/// <summary>Whether the player's alliance can buy passage through a province, and what it costs.</summary>
public sealed record PassageState : IMessageValues
{
    public required int Province { get; init; }

    public required PassageOffer Offer { get; init; }

    /// <summary>The alliance that holds the province's famous city, or empty.</summary>
    [Wide]
    public required string Seller { get; init; }

    /// <summary>The price of the passage, in copper.</summary>
    public required long Price { get; init; }

    /// <summary>
    /// How long the alliance's bought passage through the province still lasts, or 0 if it has bought none.
    /// </summary>
    public required long SecondsLeft { get; init; }
}

/// <summary>An order that buys passage through a province.</summary>
public sealed record BuyPassage : IMessageValues
{
    public required int Province { get; init; }

    /// <summary>
    /// The offer that the player saw. If it has changed since, the server doesn't carry out the order.
    /// </summary>
    public required PassageOffer Offer { get; init; }
}
