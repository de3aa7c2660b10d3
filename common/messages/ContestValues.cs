namespace Common;

/// <summary>The state of a war between two alliances.</summary>
public sealed record WarStanding : IMessageValues
{
    public required bool IsWar { get; init; }

    /// <summary>The player's alliance. Left out in peace.</summary>
    public WarParty? Own { get; init; }

    /// <summary>The enemy's alliance. Left out in peace.</summary>
    public WarParty? Enemy { get; init; }
}

/// <summary>One side of a war between two alliances.</summary>
public sealed record WarParty : IMessageValues
{
    [Wide]
    public required string Alliance { get; init; }

    /// <summary>
    /// The tile (x * 65536 + y) of the contested city or, for the alliance that has declared the war, of its leader's
    /// home. 0 if the leader has no home.
    /// </summary>
    public required int Tile { get; init; }

    /// <summary>The points that the alliance has earned in the war.</summary>
    public required int Points { get; init; }
}

/// <summary>How much the player has damaged the enemy's walls in a war.</summary>
public sealed record WarWallDamage : IMessageValues
{
    /// <summary>
    /// How much health the player has taken from the enemy's walls in the current war. 0 if there is no war.
    /// </summary>
    public required int Damage { get; init; }

    /// <summary>Whether the player's alliance holds the city that the war is about.</summary>
    public required bool HoldsCity { get; init; }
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
