namespace Common;

// ---------- orders

/// <summary>An order that raises a hero's talent by a level.</summary>
public sealed record RaiseTalent : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary>The talent tree, or <see cref="TalentRules.InbornTree"/>.</summary>
    public required int Tree { get; init; }

    /// <summary>The talent's number, as in the column "PointID" of the table "TalentTree".</summary>
    public required int Talent { get; init; }
}

/// <summary>An order that teaches a hero the talent of a book.</summary>
public sealed record LearnTalentBook : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary>The index of one of the hero's slots for talents from books.</summary>
    public required int Slot { get; init; }

    /// <summary>The item id of the book.</summary>
    public required string Book { get; init; }
}

/// <summary>An order that asks for a hero's talents in one tree.</summary>
public sealed record AskTalents : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary>The talent tree, or <see cref="TalentRules.InbornTree"/>.</summary>
    public required int Tree { get; init; }
}

/// <summary>An order that lets a hero forget a talent that they have learned from a book.</summary>
public sealed record ForgetTalentBook : IHeroOrder
{
    public required string Hero { get; init; }
    public required int Slot { get; init; }
}

// ---------- answers

/// <summary>A talent that was raised, and the hero's talent points.</summary>
public sealed record RaisedTalent : IMessageValues
{
    public required HeroTalentLevel Talent { get; init; }

    /// <summary>The points that the hero can still spend.</summary>
    public required int PointsLeft { get; init; }

    /// <summary>All points that the hero has gained so far, spent or not.</summary>
    public required int PointsInAll { get; init; }
}

/// <summary>The talents that a hero has learned in a tree.</summary>
public sealed record HeroTalents : IMessageValues
{
    public required List<HeroTalentLevel> Talents { get; init; }
}

/// <summary>A hero's level in a talent.</summary>
public sealed record HeroTalentLevel : IMessageValues
{
    /// <summary>The talent tree, or <see cref="TalentRules.InbornTree"/>.</summary>
    public required int Tree { get; init; }

    /// <summary>The talent's number, as in the column "PointID" of the table "TalentTree".</summary>
    public required int Talent { get; init; }
    public required int Level { get; init; }
}

/// <summary>The talent books that a hero has learned.</summary>
public sealed record HeroTalentBooks : IMessageValues
{
    public required List<HeroTalentBook> Books { get; init; }
}

/// <summary>A talent book that a hero has learned, and its slot.</summary>
public sealed record HeroTalentBook : IMessageValues
{
    /// <summary>The index of one of the hero's slots for talents from books.</summary>
    public required int Slot { get; init; }

    /// <summary>The item id of the book.</summary>
    public required string Book { get; init; }
}

/// <summary>The talent books that the player's heroes have learned.</summary>
public sealed record LearnedTalentBooks : IMessageValues
{
    public required List<LearnedTalentBook> Books { get; init; }
}

/// <summary>A talent book, and how many of the player's heroes have learned it.</summary>
public sealed record LearnedTalentBook : IMessageValues
{
    /// <summary>The item id of the book.</summary>
    public required string Book { get; init; }

    /// <summary>How many of the player's heroes have learned the book.</summary>
    public required int HeroCount { get; init; }
}

/// <summary>The player's heroes who have learned a certain talent book.</summary>
public sealed record HeroesWithTalentBook : IMessageValues
{
    /// <summary>The ids of the heroes' cards.</summary>
    public required List<string> Heroes { get; init; }
}

/// <summary>How many talents from books the player's heroes have learned, by quality.</summary>
public sealed record TalentBookCounts : IMessageValues
{
    /// <summary>The number of qualities that talent books can have.</summary>
    public const int Qualities = 6;

    /// <summary>How many talents the player's heroes have learned of each quality, the best first.</summary>
    [Uncounted(Qualities)]
    public required List<int> Counts { get; init; }
}

/// <summary>Whether a hero can learn another talent book.</summary>
public sealed record TalentBookRoom : IMessageValues
{
    /// <summary>The hero's id.</summary>
    public required string Hero { get; init; }

    public required bool CanLearn { get; init; }
}

/// <summary>A talent from a book that a hero has forgotten.</summary>
public sealed record ForgottenTalentBook : IMessageValues
{
    /// <summary>The hero's id.</summary>
    public required string Hero { get; init; }

    /// <summary>The index of the hero's slot for talents that is free again.</summary>
    public required int Slot { get; init; }
}
