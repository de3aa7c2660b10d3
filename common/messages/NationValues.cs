namespace Common;

/// <summary>The conditions for founding a nation.</summary>
public sealed record NationConditionList : IMessageValues
{
    [Uncounted]
    public required List<NationCondition> Conditions { get; init; }
}

/// <summary>A condition for founding a nation, and whether it is met.</summary>
public sealed record NationCondition : IMessageValues
{
    public required NationNeed Need { get; init; }
    public required bool IsMet { get; init; }
}

/// <summary>How far the nation is on its way to the next rank.</summary>
public sealed record NationProgress : IMessageValues
{
    /// <summary>The number of famous cities that the alliance holds.</summary>
    public required int FamousCities { get; init; }

    /// <summary>
    /// How often the alliance has beaten others. An alliance is beaten when it loses a rank or its last famous city to
    /// another one.
    /// </summary>
    public required int Beaten { get; init; }

    /// <summary>
    /// How often the alliance has beaten others of each rank, as texts. The first number is for alliances that are no
    /// nation.
    /// </summary>
    [Uncounted(NationRanks.Overlord)]
    public required List<string> BeatenOfRank { get; init; }

    /// <summary>
    /// Whether no other alliance holds more famous cities. Only alliances whose leaders come from the same region are
    /// compared.
    /// </summary>
    public required bool IsFirst { get; init; }

    /// <summary>Whether the era has come that the next rank needs.</summary>
    public required bool HasEra { get; init; }

    /// <summary>The number of famous cities whose level is high enough for the next rank.</summary>
    public required int GreatCities { get; init; }

    /// <summary>Returns how often the alliance has beaten others of this rank.</summary>
    public int CountBeaten(GuildLevel rank) =>
        Numbers.Read(BeatenOfRank.ElementAtOrDefault(rank - GuildLevel.Alliance) ?? "");
}

/// <summary>The colour of a nation.</summary>
public sealed record NationColour : IMessageValues
{
    [Wide]
    public required string Nation { get; init; }

    /// <summary>The id of the colour.</summary>
    public required int Colour { get; init; }
}

/// <summary>The colours that nations have, or that are reserved for alliances about to become a nation.</summary>
public sealed record NationColourList : IMessageValues
{
    public required List<NationColour> Colours { get; init; }
}

/// <summary>A colour that was chosen for a nation, or the choice of the player that was refused.</summary>
public sealed record NationColourChosen : IMessageValues
{
    /// <summary>
    /// Whether the nation has the colour now, or will have it once it is founded. False if the player's choice was
    /// refused.
    /// </summary>
    public required bool IsAccepted { get; init; }

    public required NationColour Colour { get; init; }
}

/// <summary>The provinces of all nations.</summary>
public sealed record NationProvinceList : IMessageValues
{
    public required List<NationProvince> Provinces { get; init; }
}

/// <summary>A province whose famous city a nation holds.</summary>
public sealed record NationProvince : IMessageValues
{
    public required int Province { get; init; }

    /// <summary>The id of the nation's colour.</summary>
    public required int Colour { get; init; }

    [Wide]
    public required string Nation { get; init; }
}

/// <summary>An alliance that is no longer a nation, or has lost the colour that it reserved.</summary>
public sealed record EndedNation : IMessageValues
{
    [Wide]
    public required string Alliance { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }
}

/// <summary>The goods of the nation's shop.</summary>
public sealed record NationShopGoods : IMessageValues
{
    /// <summary>The number of purchases that each player can make a day, 0 if there are no goods.</summary>
    public required int PurchasesOfDay { get; init; }

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public required int FamousCities { get; init; }

    /// <summary>The time at which the player joined the alliance, in seconds since 1970; 0 for none.</summary>
    public required long JoinedAt { get; init; }

    public required List<NationShopGood> Goods { get; init; }
}

/// <summary>An offer of the nation's shop, and how much of it is left.</summary>
public sealed record NationShopGood : IMessageValues
{
    /// <summary>The id of the award that the buyer gets.</summary>
    public required int Award { get; init; }

    /// <summary>How many of the offer are left in stock.</summary>
    public required int Left { get; init; }

    /// <summary>The stock before the first purchase.</summary>
    public required int Most { get; init; }
}

/// <summary>
/// How many alliance orders the alliance has, and how many treasure hunts it has had. The server sends this whenever
/// the number of orders changes, and when the player enters the game.
/// </summary>
public sealed record HuntsAndOrders : IMessageValues
{
    // The number of hunts today, and this week.
    public required int Today { get; init; }
    public required int Week { get; init; }

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public required int Orders { get; init; }
}

/// <summary>The numbers that decide whether the alliance can have a treasure hunt.</summary>
public sealed record TreasureHuntState : IMessageValues
{
    /// <summary>The number of famous cities that the alliance holds.</summary>
    public required int FamousCities { get; init; }

    /// <summary>Not in use: famous cities on land that was added to the map later.</summary>
    public int FamousCitiesOfNewLand { get; init; }

    public required int Today { get; init; }
    public required int MostPerDay { get; init; }
    public required int Week { get; init; }
    public required int MostPerWeek { get; init; }

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public required int Orders { get; init; }
}
