namespace Common;

// The values of orders and answers about relations between alliances. AllianceMessages.cs and
// AllianceAnswers.cs have their numbers.

/// <summary>
/// The relation between two alliances. The client's RegionRelationLogic has some of the same names, but partly with
/// other numbers.
/// </summary>
public enum eGuideRelation
{
    /// <summary>The two are the same alliance.</summary>
    GUILD_RELATION_SELF = -1,

    /// <summary>The alliances have no relation.</summary>
    GUILD_RELATION_NULL = 0,
    GUILD_RELATION_FRIEND = 1,
    GUILD_RELATION_ENEMY = 2,

    /// <summary>The other alliance is a vassal.</summary>
    GUILD_RELATION_AFFILIATED = 3,

    /// <summary>The other alliance is the liege.</summary>
    GUILD_RELATION_GET_AFFILIATE = 4,
    GUILD_RELATION_MAX = 5,
}

/// <summary>An order that offers a relation to another alliance, or answers or withdraws an offer.</summary>
public sealed record RelationOrder : IMessageValues
{
    /// <summary>The name of the other alliance.</summary>
    [Wide]
    public required string Alliance { get; init; }

    /// <summary>
    /// The kind of relation to offer. In all other orders, the kind that the player saw, or null. If the offer has
    /// changed since, the server refuses the order.
    /// </summary>
    public eGuideRelation? Kind { get; init; }
}

/// <summary>The values that all lists and details of relations contain about another alliance.</summary>
public sealed record AllianceSummary : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required int Level { get; init; }

    /// <summary>Not in use: the alliance's capital.</summary>
    [Wide]
    public string Capital { get; init; } = "";

    /// <summary>The sum of all members' prestige.</summary>
    public required int Power { get; init; }

    public required int Members { get; init; }
}

/// <summary>The alliances that have a relation to the player's own.</summary>
public sealed record RelationList : IMessageValues
{
    public required List<ListedRelation> Relations { get; init; }

    /// <summary>
    /// For each relation, the time at which the war between the two alliances ends, in seconds since 1970; 0 without a
    /// war. The times come last, so that clients that don't know them can still read the relations.
    /// </summary>
    [Uncounted]
    public required List<long> WarEnds { get; init; }
}

/// <summary>An alliance to which the player's own has a relation, such as friendship or enmity.</summary>
public sealed record ListedRelation : IMessageValues
{
    public required AllianceSummary Other { get; init; }
    public required eGuideRelation Kind { get; init; }

    /// <summary>The id of the home region of the other alliance's leader, as a text. Empty for none.</summary>
    public required string Regions { get; init; }
}

/// <summary>The relations that the player's alliance has offered to others, or others to it.</summary>
public sealed record RelationOfferList : IMessageValues
{
    public required List<RelationOffer> Offers { get; init; }
}

/// <summary>A relation that one alliance has offered to the other.</summary>
public sealed record RelationOffer : IMessageValues
{
    public required AllianceSummary Other { get; init; }

    /// <summary>The relation as the player's alliance would see it.</summary>
    public required eGuideRelation Kind { get; init; }

    /// <summary>Whether the player's own alliance has made the offer.</summary>
    public required bool IsOwn { get; init; }

    /// <summary>The id of the home region of the other alliance's leader, as a text. Empty for none.</summary>
    public required string Regions { get; init; }
}

/// <summary>The details of any alliance, and its relation to the player's own.</summary>
public sealed record AllianceDetails : IMessageValues
{
    public required AllianceSummary Summary { get; init; }
    public required eGuideRelation Relation { get; init; }

    /// <summary>
    /// Whether the player has asked to join this alliance or, if they are in another one, whether their alliance has
    /// offered it a relation.
    /// </summary>
    public required bool IsRequested { get; init; }

    [Wide]
    public required string Leader { get; init; }

    [Wide]
    public required string Notice { get; init; }

    [Wide]
    public required string ShortName { get; init; }

    /// <summary>The alliance's rank, as a number of <see cref="GuildLevel"/>.</summary>
    public required int State { get; init; }

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public required int FamousCities { get; init; }

    /// <summary>The id of the nation's colour, -1 for none.</summary>
    public required int Colour { get; init; }

    public required int MostMembers { get; init; }

    /// <summary>The id of the leader's home region, as a text. Empty for none.</summary>
    public required string Regions { get; init; }

    /// <summary>The level that players need to ask to join.</summary>
    public required int LevelToJoin { get; init; }

    /// <summary>Whether the alliance accepts no offers of relations from the player's own.</summary>
    public required bool IsClosed { get; init; }

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public required int OldNation { get; init; }

    /// <summary>
    /// The time at which the war between the two alliances ends, in seconds since 1970; 0 without a war.
    /// </summary>
    public required long WarEndsAt { get; init; }

    /// <summary>
    /// The relation that this alliance offers to the player's alliance, as the player's alliance would see it.
    /// </summary>
    public required eGuideRelation Offered { get; init; }
}

/// <summary>The answer to an alliance that offers a relation to another, or declares it an enemy.</summary>
public sealed record RelationOfferAnswer : IMessageValues
{
    public required bool IsDone { get; init; }
    public required eGuideRelation Kind { get; init; }
}
