namespace Common;

/// <summary>An order that founds an alliance.</summary>
public sealed record FoundAlliance : IMessageValues
{
    [Wide]
    public required string Name { get; init; }

    [Wide]
    public required string ShortName { get; init; }
}

/// <summary>
/// The strongest alliances. This is a message for tables of any kind, but the server sends no other table in it.
/// </summary>
public sealed record AllianceList : IMessageValues
{
    public string Table { get; init; } = RecordNameDefine.RECORDNAME_VIR_GUILD;

    [Uncounted]
    public required List<ListedAlliance> Alliances { get; init; }
}

/// <summary>
/// The alliances that were found by name. In this message alone, levels are sent reduced by 1. Its format is fixed, so
/// <see cref="Of"/> and <see cref="Matches"/> convert them.
/// </summary>
public sealed record AllianceSearchResult : IMessageValues
{
    public required List<ListedAlliance> Alliances { get; init; }

    /// <summary>The alliances that were found, with their real levels.</summary>
    public IEnumerable<ListedAlliance> Matches =>
        Alliances.Select(static alliance => alliance with { Level = alliance.Level + 1 });

    public static AllianceSearchResult Of(IEnumerable<ListedAlliance> matches) =>
        new() { Alliances = [.. matches.Select(static alliance => alliance with { Level = alliance.Level - 1 })] };
}

/// <summary>An alliance in the list that players see before they join one.</summary>
public sealed record ListedAlliance : IMessageValues
{
    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused1 { get; init; }

    [Wide]
    public required string Name { get; init; }

    [Wide]
    public required string Leader { get; init; }
    public required int Members { get; init; }
    public required int Level { get; init; }

    /// <summary>The sum of all members' prestige.</summary>
    public required int Power { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused2 { get; init; }

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public required int OldNation { get; init; }

    /// <summary>Whether the player has asked to join.</summary>
    public required bool IsRequested { get; init; }

    public required int MostMembers { get; init; }

    /// <summary>The level that players need to ask to join.</summary>
    public required int LevelToJoin { get; init; }

    /// <summary>Whether the alliance accepts no offers of relations.</summary>
    public required bool IsClosed { get; init; }

    public required int LeaderLevel { get; init; }
}

/// <summary>The players who want to join, for officers who may accept them.</summary>
public sealed record ApplicantList : IMessageValues
{
    public required List<Applicant> Applicants { get; init; }
}

/// <summary>A player who wants to join the alliance.</summary>
public sealed record Applicant : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required int Level { get; init; }

    /// <summary>The player's home region.</summary>
    public required int Region { get; init; }

    /// <summary>The place of the main city; 0, 0 for none.</summary>
    public required int X { get; init; }

    public required int Y { get; init; }
}

/// <summary>The state of a request to join that an officer has answered.</summary>
public sealed record ApplicantAnswered : IMessageValues
{
    public required ApplierAnswer Answer { get; init; }

    [Wide]
    public required string Player { get; init; }
}

/// <summary>The state of a request to join after an officer has answered it.</summary>
public enum ApplierAnswer
{
    /// <summary>The request couldn't be accepted because the alliance is full, so it still waits.</summary>
    Waits,

    /// <summary>The request was accepted or declined.</summary>
    Done,

    /// <summary>
    /// The request no longer exists, for example because the player has withdrawn it or another officer has answered
    /// it.
    /// </summary>
    Gone,
}

/// <summary>Answers a player who has asked to join an alliance, or has withdrawn such a request.</summary>
public sealed record JoinRequestAnswer : IMessageValues
{
    /// <summary>Whether the order has succeeded.</summary>
    public required bool IsDone { get; init; }

    [Wide]
    public required string Alliance { get; init; }
}
