namespace Common;

/// <summary>An order that builds something on the player's land.</summary>
public sealed record BuildEstate : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    [Wide]
    public required string Name { get; init; }

    public required CityType Kind { get; init; }
}

/// <summary>The player's knowledge of the singularity near their city.</summary>
public sealed record SingularityRumour : IMessageValues
{
    public required SINGULARITY_SEED_RESULT Knowledge { get; init; }

    /// <summary>
    /// The place of a singularity that has been found, or a place near a hidden one. If there is none, the player's
    /// city, or 0, 0 without a city.
    /// </summary>
    public required int X { get; init; }

    public required int Y { get; init; }

    /// <summary>The property of the place that the client shows as a hint.</summary>
    public required SINGULARITY_FILTER_TYPE Hint { get; init; }

    /// <summary>The text key of the singularity's name, or empty until it has been found.</summary>
    [Wide]
    public required string Name { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    [Uncounted(3)]
    public List<int> Unused { get; init; } = [0, 0, 0];
}
