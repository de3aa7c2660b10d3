namespace Common;

/// <summary>All offices of the alliance.</summary>
public sealed record OfficeList : IMessageValues
{
    public required List<ListedOffice> Offices { get; init; }

    /// <summary>
    /// The portrait of each office's holder, 0 for none. The portraits come last, so that clients that don't know them
    /// can still read the offices.
    /// </summary>
    [Uncounted]
    public required List<int> Portraits { get; init; }
}

/// <summary>An office of the alliance, and who has it.</summary>
public sealed record ListedOffice : IMessageValues
{
    public required int Id { get; init; }

    /// <summary>The name of the office: a text key, or the name that the alliance has chosen.</summary>
    [Wide]
    public required string Name { get; init; }

    /// <summary>Whether the alliance has created the office itself.</summary>
    public required bool IsCustom { get; init; }

    /// <summary>The member who has the office, empty for none.</summary>
    [Wide]
    public required string Holder { get; init; }
}

/// <summary>The offices that can be given to members, which are all but the leader's.</summary>
public sealed record AssignableOfficeList : IMessageValues
{
    public required List<AssignableOffice> Offices { get; init; }
}

/// <summary>
/// An office that can be given to a member. It has the same values as a <see cref="ListedOffice"/>, but in another
/// sequence.
/// </summary>
public sealed record AssignableOffice : IMessageValues
{
    public required int Id { get; init; }

    /// <summary>Whether the alliance has created the office itself.</summary>
    public required bool IsCustom { get; init; }

    /// <summary>The name of the office: a text key, or the name that the alliance has chosen.</summary>
    [Wide]
    public required string Name { get; init; }

    /// <summary>The member who has the office, empty for none.</summary>
    [Wide]
    public required string Holder { get; init; }
}

/// <summary>The rights of an office.</summary>
public sealed record OfficeRightList : IMessageValues
{
    public required int Office { get; init; }

    [LengthOf(nameof(Rights))]
    public long Count { get; private init; }

    /// <summary>The rights that the office has, as numbers of <see cref="EAllianceRight"/> in text form.</summary>
    [Uncounted]
    public required List<string> Rights { get; init; }
}

/// <summary>An order that switches rights of an office on or off.</summary>
public sealed record ChangeOfficeRights : IMessageValues
{
    public required int Office { get; init; }

    /// <summary>
    /// The rights to switch, as numbers of <see cref="EAllianceRight"/>. The office gains those that it lacks, and
    /// loses those that it has. The server skips rights that the player can't switch.
    /// </summary>
    public required List<int> Rights { get; init; }
}

/// <summary>An order that gives a vacant office to a member.</summary>
public sealed record AppointMember : IMessageValues
{
    [Wide]
    public required string Member { get; init; }

    /// <summary>The office's id.</summary>
    public required int Office { get; init; }
}

/// <summary>The order to pass an office from one member to another.</summary>
public sealed record ReplaceOfficeHolder : IMessageValues
{
    [Wide]
    public required string Holder { get; init; }

    [Wide]
    public required string NewHolder { get; init; }
    public required int Office { get; init; }
}

/// <summary>The answer to a player who creates an office.</summary>
public sealed record OfficeCreated : IMessageValues
{
    public required bool IsDone { get; init; }

    /// <summary>The id of the new office, 0 if it wasn't created.</summary>
    public required int Office { get; init; }

    [Wide]
    public required string Name { get; init; }
}

/// <summary>The answer to a player who abolishes an office.</summary>
public sealed record OfficeAbolished : IMessageValues
{
    public required bool IsDone { get; init; }

    /// <summary>The office's id.</summary>
    public required int Office { get; init; }
}

/// <summary>The handover of the leadership: when it began, and who will lead the alliance.</summary>
public sealed record LeadershipHandover : IMessageValues
{
    /// <summary>The setting with the length of a handover, in seconds.</summary>
    public const string LengthSetting = "DemiseTime";

    /// <summary>The time at which the handover began, in seconds since 1970; 0 if there is none.</summary>
    public required long StartedAt { get; init; }

    /// <summary>The next leader, empty for none.</summary>
    [Wide]
    public required string Heir { get; init; }
}
