namespace Common;

/// <summary>The current era of the world and its limits, with the numbers of cities and of alliances.</summary>
public sealed record EraStatus : IMessageValues
{
    public required int Era { get; init; }

    /// <summary>The time at which the era began, in seconds since 1970.</summary>
    public required long Begin { get; init; }

    /// <summary>The highest level that castles can reach in this era.</summary>
    public required int HighestCastleLevel { get; init; }

    /// <summary>The highest level that heroes can reach in this era.</summary>
    public required int HighestHeroLevel { get; init; }

    /// <summary>The number of all players' cities, without their outposts.</summary>
    public required int Cities { get; init; }

    [Uncounted]
    public required List<AllianceRankCount> AllianceRanks { get; init; }
}

/// <summary>The number of alliances that have a certain rank now, such as kingdom.</summary>
public sealed record AllianceRankCount : IMessageValues
{
    public required int Rank { get; init; }
    public required int Alliances { get; init; }
}
