namespace Common;

/// <summary>A singularity, what heroes need to study it, and the progress of the study.</summary>
public sealed record SingularityState : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The text key of the singularity's name.</summary>
    [Wide]
    public required string Name { get; init; }

    /// <summary>The kind of the singularity.</summary>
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
