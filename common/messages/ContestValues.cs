namespace Common;

/// <summary>The numbers by which the player's alliance is compared with others in the contests.</summary>
public sealed record ContestStanding : IMessageValues
{
    /// <summary>The alliance's rank, as a number of <see cref="GuildLevel"/>.</summary>
    public required int Rank { get; init; }

    /// <summary>The home region of the leader, or of the player if they have no alliance.</summary>
    public required int Region { get; init; }

    public required int Level { get; init; }

    /// <summary>The sum of all members' exploit.</summary>
    public required long Exploit { get; init; }

    /// <summary>The number of fields that the alliance itself holds, without those of its members.</summary>
    public required int Fields { get; init; }

    /// <summary>
    /// The name of the alliance that leads the ranking of nations, if it has the highest rank that a nation can reach.
    /// Otherwise empty.
    /// </summary>
    [Wide]
    public required string Overlord { get; init; }

    /// <summary>The famous cities that alliances hold.</summary>
    public required List<HeldFamousCity> Cities { get; init; }
}

/// <summary>A famous city that an alliance holds.</summary>
public sealed record HeldFamousCity : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }
    public required int Level { get; init; }

    /// <summary>The alliance that holds the city.</summary>
    [Wide]
    public required string Holder { get; init; }
}

/// <summary>The alliances that have held wonders for the longest time.</summary>
public sealed record WonderHolderList : IMessageValues
{
    /// <summary>How long the player's own alliance has held wonders.</summary>
    public required int OwnSeconds { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    [Uncounted]
    public required List<WonderHolder> Holders { get; init; }
}

/// <summary>An alliance, and how long it has held wonders.</summary>
public sealed record WonderHolder : IMessageValues
{
    [Wide]
    public required string Alliance { get; init; }

    /// <summary>
    /// The seconds for which the alliance has held wonders. The time of each wonder is counted, even if it held several
    /// at once.
    /// </summary>
    public required int Seconds { get; init; }
}

/// <summary>A property of the player's alliance.</summary>
public sealed record AllianceProperty : IMessageValues
{
    /// <summary>The value of <see cref="Type"/> that stands for whole numbers.</summary>
    public const int WholeNumber = 2;

    public required string Name { get; init; }

    /// <summary>Always <see cref="WholeNumber"/>.</summary>
    public int Type { get; init; } = WholeNumber;

    public required int Value { get; init; }
}

/// <summary>When the contests of the current era begin and end.</summary>
public sealed record ContestTimes : IMessageValues
{
    /// <summary>The time at which the contests begin, in seconds since 1970.</summary>
    public required long Begin { get; init; }

    /// <summary>The time at which the contests end, in seconds since 1970.</summary>
    public required long End { get; init; }
}
