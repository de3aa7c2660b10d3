namespace Common;

/// <summary>An overview of the player's own alliance.</summary>
public sealed record AllianceOverview : IMessageValues
{
    [Wide]
    public required string Name { get; init; }

    [Wide]
    public required string Leader { get; init; }
    public required int Level { get; init; }
    public required int Members { get; init; }
    public required int MostMembers { get; init; }
    public required long Experience { get; init; }

    /// <summary>The experience that the next level needs, 0 at the highest level.</summary>
    public required int NextExperience { get; init; }

    [Wide]
    public required string Notice { get; init; }

    /// <summary>The number of players who have asked to join.</summary>
    public required int JoinRequests { get; init; }

    /// <summary>Whether the leader is handing over the leadership.</summary>
    public required bool IsHandingOver { get; init; }

    /// <summary>The alliance's rank, as a number of <see cref="GuildLevel"/>.</summary>
    public required int State { get; init; }

    /// <summary>The number of relations that other alliances have offered.</summary>
    public required int RelationOffers { get; init; }

    /// <summary>The id of the nation's colour, -1 for none.</summary>
    public required int Colour { get; init; }

    [Wide]
    public required string ShortName { get; init; }

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public required int FamousCities { get; init; }

    /// <summary>The leader's home region.</summary>
    public required int Region { get; init; }

    /// <summary>The level that players need to ask to join.</summary>
    public required int LevelToJoin { get; init; }

    /// <summary>Whether the alliance accepts no offers of relations.</summary>
    public required bool IsClosed { get; init; }

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public required int Orders { get; init; }

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public required int OldNation { get; init; }
}

/// <summary>Answers a change of the alliance's notice.</summary>
public sealed record NoticeAnswer : IMessageValues
{
    public required bool IsChanged { get; init; }

    /// <summary>The notice as it is now.</summary>
    [Wide]
    public required string Notice { get; init; }
}

/// <summary>
/// An order that changes who can ask to join the alliance, and whether others can offer it a relation.
/// </summary>
public sealed record ChangeAllianceSettings : IMessageValues
{
    /// <summary>The level that players need to ask to join.</summary>
    public required int LevelToJoin { get; init; }

    /// <summary>Whether the alliance accepts no offers of relations.</summary>
    public required bool IsClosed { get; init; }
}

/// <summary>
/// The places that the alliance holds on the map, except its fields: famous cities, wonders, bridges, ports and
/// its own buildings, such as forts.
/// </summary>
public sealed record AlliancePlaceList : IMessageValues
{
    public required List<AlliancePlace> Places { get; init; }
}

/// <summary>A place that the alliance holds, such as a famous city, a wonder, a bridge or a fort.</summary>
public sealed record AlliancePlace : IMessageValues
{
    /// <summary>The id of the map's area in which the place lies.</summary>
    public required int Area { get; init; }

    [Wide]
    public required string Name { get; init; }

    public required CityType Kind { get; init; }

    public required int X { get; init; }
    public required int Y { get; init; }
    public required int Level { get; init; }
}

/// <summary>The fields that the alliance holds.</summary>
public sealed record AllianceFieldList : IMessageValues
{
    public required List<AllianceField> Fields { get; init; }
}

/// <summary>A field that the alliance holds.</summary>
public sealed record AllianceField : IMessageValues
{
    /// <summary>The kind of land, as a ResType of the table "ResourcesBlock".</summary>
    public required int Kind { get; init; }

    public required int Level { get; init; }
    public required int X { get; init; }
    public required int Y { get; init; }
}

/// <summary>The alliance's own buildings on the map, such as forts and beacons.</summary>
public sealed record AllianceFortList : IMessageValues
{
    public required List<AllianceFort> Forts { get; init; }
}

/// <summary>A building of the alliance on the map, such as a fort or a beacon.</summary>
public sealed record AllianceFort : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required int X { get; init; }
    public required int Y { get; init; }
    public required int Level { get; init; }
}

/// <summary>A call of all members to a province.</summary>
public sealed record AllianceRally : IMessageValues
{
    public required int Province { get; init; }

    /// <summary>
    /// The x coordinate of the fort where the members should meet. If it is null, the server chooses a fort in the
    /// province.
    /// </summary>
    public int? X { get; init; }

    public int? Y { get; init; }
}
