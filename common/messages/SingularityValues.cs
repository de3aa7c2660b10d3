namespace Common;

/// <summary>A singularity, what heroes need to study it, and the progress of the study.</summary>
public sealed record SingularityState : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The text key of the singularity's name.</summary>
    [Wide]
    public required string Name { get; init; }

    /// <summary>The type in the table "base_config", which has a row for each type and level.</summary>
    public required int Kind { get; init; }
    public required int Level { get; init; }

    /// <summary>The politics that at least one hero needs, so that an army can study the singularity.</summary>
    public required float Policy { get; init; }

    /// <summary>The skills that a hero needs to study the singularity.</summary>
    public required List<NeededSkill> Skills { get; init; }

    public required int Armies { get; init; }
    public required int MostArmies { get; init; }

    /// <summary>The points that the armies have studied so far, out of <see cref="AllPoints"/>.</summary>
    public required float Points { get; init; }

    /// <summary>The points that the armies must study in total.</summary>
    public required float AllPoints { get; init; }
    public required float PointsPerMinute { get; init; }

    /// <summary>The seconds until the study is finished, 0 while no army studies the singularity.</summary>
    public required long SecondsLeft { get; init; }

    /// <summary>The progress of the study, from 0 to 100.</summary>
    public required int Percent { get; init; }
}

/// <summary>A skill that a hero needs to study a singularity, and its lowest level.</summary>
public sealed record NeededSkill : IMessageValues
{
    public required int Skill { get; init; }
    public required int Level { get; init; }
}

/// <summary>How fast the armies at a singularity study it, and how much stamina they have.</summary>
public sealed record SingularityStudy : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }
    public required int PointsPerMinute { get; init; }

    /// <summary>The points that the armies have studied so far, out of <see cref="AllPoints"/>.</summary>
    public required long Points { get; init; }

    /// <summary>The points that the armies must study in total.</summary>
    public required long AllPoints { get; init; }

    /// <summary>
    /// The stamina that the march to the singularity costs one hero, times the number of armies there.
    /// </summary>
    public required int StaminaUsed { get; init; }

    /// <summary>The stamina that the armies have left together.</summary>
    public required int StaminaLeft { get; init; }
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
