namespace Common;

/// <summary>A great treasure of which the player has had their share.</summary>
public sealed record GreatTreasureFound : IMessageValues
{
    /// <summary>The id of the treasure in the table "BigTreasureData".</summary>
    public required int Id { get; init; }

    /// <summary>The id of the treasure's type in the table "BigTreasureType".</summary>
    public required int Type { get; init; }

    [LengthOf(nameof(Finders))]
    public int FinderCount { get; private init; }

    /// <summary>The names of all players who have had a share so far.</summary>
    [Wide]
    public required List<string> Finders { get; init; }
}

/// <summary>A small treasure that the player has taken.</summary>
public sealed record SmallTreasureFound : IMessageValues
{
    /// <summary>Always true. Clients ignore the message otherwise.</summary>
    public bool IsShown { get; init; } = true;

    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The kind of the treasure, by the numbers of <see cref="ResType"/>.</summary>
    public required int Kind { get; init; }
    public required int Level { get; init; }

    // The uid and the card of the hero who learned something from the treasure. Both are empty if no hero did.
    public required string Pupil { get; init; }
    public required string PupilCard { get; init; }
}

/// <summary>Whether a great treasure of one type lies on the map for the player.</summary>
public sealed record GreatTreasureState : IMessageValues
{
    /// <summary>The id of the treasure's type in the table "BigTreasureType".</summary>
    public required int Type { get; init; }

    /// <summary>Whether a great treasure of this type is waiting for the player on the map.</summary>
    public required bool IsThere { get; init; }

    /// <summary>
    /// Whether scouts could find another great treasure for the player today. Null from some servers, which don't say
    /// it.
    /// </summary>
    public bool? CanFindMore { get; init; }
}

/// <summary>The place of the player's great treasure.</summary>
public sealed record GreatTreasurePlace : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The id of the treasure's type in the table "BigTreasureType".</summary>
    public required int Type { get; init; }
}
