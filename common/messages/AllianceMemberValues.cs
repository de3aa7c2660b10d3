namespace Common;

/// <summary>One page of the member list.</summary>
public sealed record MemberPage : IMessageValues
{
    /// <summary>The number of pages in the whole list.</summary>
    public required int Pages { get; init; }

    /// <summary>The number of this page, from 0.</summary>
    public required int Page { get; init; }

    public required List<ListedMember> Members { get; init; }
}

/// <summary>The values of a member that are in both member lists: that of the alliance and that of a group.</summary>
public sealed record MemberScores : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required int Contribution { get; init; }
    public required int WeekContribution { get; init; }
    public required int Exploit { get; init; }
    public required int WeekExploit { get; init; }
    public required int Prestige { get; init; }

    /// <summary>The member's home region.</summary>
    public required int Region { get; init; }

    /// <summary>The place of the main city; 0, 0 for none.</summary>
    public required int X { get; init; }

    public required int Y { get; init; }

    public required MemberRank Identity { get; init; }
}

/// <summary>A member in the list of the whole alliance.</summary>
public sealed record ListedMember : IMessageValues
{
    public required MemberScores Scores { get; init; }

    /// <summary>The member's <see cref="WrittenOffice"/>, empty for none.</summary>
    [Wide]
    public required string Office { get; init; }

    /// <summary>The <see cref="WrittenOffice"/> that leads the member's group, empty for none.</summary>
    [Wide]
    public required string Group { get; init; }

    public required int Nobility { get; init; }
    public required int Level { get; init; }

    // How much damage the member has done to walls, this week and in total.
    public required int WeekAttackPoints { get; init; }
    public required int AttackPoints { get; init; }
}

/// <summary>The names of the alliance's members.</summary>
public sealed record MemberNameList : IMessageValues
{
    public required List<MemberName> Members { get; init; }
}

/// <summary>A member's name, id and portrait.</summary>
public sealed record MemberName : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required string Id { get; init; }
    public required int Portrait { get; init; }
}

/// <summary>The groups of the alliance.</summary>
public sealed record GroupList : IMessageValues
{
    public required List<ListedGroup> Groups { get; init; }
}

/// <summary>A group of the alliance, with its leader and size.</summary>
public sealed record ListedGroup : IMessageValues
{
    /// <summary>The <see cref="WrittenOffice"/> that leads the group. Empty for the members without a group.</summary>
    [Wide]
    public required string Office { get; init; }

    [Wide]
    public required string Leader { get; init; }
    public required int Members { get; init; }
}

/// <summary>One page of a group's members.</summary>
public sealed record GroupMemberPage : IMessageValues
{
    /// <summary>The number of pages in the whole list.</summary>
    public required int Pages { get; init; }

    /// <summary>The number of this page, from 0.</summary>
    public required int Page { get; init; }

    public required List<ListedGroupMember> Members { get; init; }
}

/// <summary>A member in the list of a group.</summary>
public sealed record ListedGroupMember : IMessageValues
{
    /// <summary>The <see cref="Role"/> of the member who leads the group.</summary>
    public const int Leads = 2;

    public required MemberScores Scores { get; init; }

    /// <summary><see cref="Leads"/> if the member leads the group, otherwise 0.</summary>
    public required int Role { get; init; }

    public required int Level { get; init; }
    public required int Nobility { get; init; }

    /// <summary>The member's <see cref="WrittenOffice"/>, empty for none.</summary>
    [Wide]
    public required string Office { get; init; }

    // How much damage the member has done to walls, this week and in total.
    public required int WeekAttackPoints { get; init; }
    public required int AttackPoints { get; init; }
}
