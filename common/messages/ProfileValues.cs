namespace Common;

/// <summary>The data of a player that all players can see.</summary>
public sealed record PlayerProfile : IMessageValues
{
    [Wide]
    public required string Alliance { get; init; }

    [Wide]
    public required string Name { get; init; }
    public required int Nobility { get; init; }

    /// <summary>The sum of the player's prestige points.</summary>
    public required int Prestige { get; init; }
    public required int Fields { get; init; }
    public required int MostFields { get; init; }
    public required int BranchCities { get; init; }
    public required int MostBranchCities { get; init; }
    public required int Outposts { get; init; }
    public required int MostOutposts { get; init; }

    /// <summary>The player's contribution so far to all alliances that they have belonged to.</summary>
    public required int Contribution { get; init; }
    public required int Exploit { get; init; }

    /// <summary>The player's motto, which they write about themselves.</summary>
    [Wide]
    public required string Notice { get; init; }

    public required int Portrait { get; init; }

    /// <summary>The player's level of prestige.</summary>
    public required int Level { get; init; }
    public required int Armies { get; init; }
    public required int MostArmies { get; init; }

    /// <summary>The number of soldiers in the player's armies, without the reserves.</summary>
    public required int Soldiers { get; init; }
    public required int MostSoldiers { get; init; }
    public required int Heroes { get; init; }

    /// <summary>The coordinate of the main city. Both are 0 while the city has no place on the map.</summary>
    public required int X { get; init; }

    /// <inheritdoc cref="X"/>
    public required int Y { get; init; }

    /// <summary>The player's honour, a title without the rights of the rank with the same number.</summary>
    public required int Honour { get; init; }

    /// <summary>The id of the frame around the portrait.</summary>
    public required int Frame { get; init; }

    /// <summary>The player's former name, or empty if they have never changed it.</summary>
    [Wide]
    public required string OldName { get; init; }

    /// <summary>The old nation that the player has joined, or -1 for none.</summary>
    public required int OldNation { get; init; }

    [LengthOf(nameof(Medals))]
    public long MedalCount { get; private init; }

    /// <summary>The item ids of the medals on display.</summary>
    [Uncounted]
    public required List<string> Medals { get; init; }

    /// <summary>
    /// Returns whether this is the player with the given name. Former names count too, because old messages contain
    /// them.
    /// </summary>
    public bool IsAbout(string name) => TypedText.AreEqual(Name, name) || TypedText.AreEqual(OldName, name);
}

/// <summary>A player's report about the behaviour of another one.</summary>
public sealed record Complaint : IMessageValues
{
    /// <summary>The name of the reported player.</summary>
    [Wide]
    public required string Player { get; init; }

    /// <summary>The number of the chosen reason, from 1.</summary>
    public required int Reason { get; init; }

    /// <summary>An explanation in the reporting player's own words.</summary>
    [Wide]
    public required string Explanation { get; init; }

    /// <summary>The text that the report is about, or empty if it isn't about a text.</summary>
    [Wide]
    public required string Written { get; init; }
}

/// <summary>A copy of a medal, which the player gives to a friend.</summary>
public sealed record MedalGift : IMessageValues
{
    /// <summary>The medal's item id.</summary>
    public required string Medal { get; init; }

    /// <summary>The id of the friend.</summary>
    public required string Friend { get; init; }

    /// <summary>Always 1.</summary>
    public int Amount { get; init; } = 1;
}

/// <summary>A question about the buffs of a player or a city.</summary>
public sealed record BuffQuestion : IMessageValues
{
    /// <summary>The id of the player or the city.</summary>
    public required string Target { get; init; }

    /// <summary>The kind of the target, such as a player or a city. The server only repeats it in the answer.</summary>
    public required EFFECT_OBJECT_TYPE Kind { get; init; }

    /// <summary>Whether the answer lists buffs, effects or both.</summary>
    public required QUERYTYPE Form { get; init; }
}

/// <summary>
/// The buffs on a player or a city: all effects with their buffs, only the buffs, or only the effects.
/// </summary>
public sealed record BuffList : IMessageValues
{
    /// <summary>The id of the player or the city.</summary>
    public required string Target { get; init; }

    public required EFFECT_OBJECT_TYPE Kind { get; init; }
    public required QUERYTYPE Form { get; init; }

    /// <summary>All effects, each with its buff. A buff with several effects occurs several times.</summary>
    [OnlyIf(nameof(HasAll))]
    public List<BuffEffect> All { get; init; } = [];

    [OnlyIf(nameof(HasBuffs)), LengthOf(nameof(Buffs))]
    public long BuffCount { get; private init; }

    /// <summary>The ids of the buffs.</summary>
    [OnlyIf(nameof(HasBuffs)), Uncounted]
    public List<string> Buffs { get; init; } = [];

    /// <summary>The ids of the effects.</summary>
    [OnlyIf(nameof(HasEffects))]
    public List<int> Effects { get; init; } = [];

    public bool HasAll => Form == QUERYTYPE.ALL;
    public bool HasBuffs => Form == QUERYTYPE.BUFF;
    public bool HasEffects => Form == QUERYTYPE.EFFECT;
}

/// <summary>An effect, and the buff that it belongs to.</summary>
public sealed record BuffEffect : IMessageValues
{
    /// <summary>The id of the effect.</summary>
    public required int Effect { get; init; }

    /// <summary>The id of the buff that causes the effect.</summary>
    public required string Buff { get; init; }
}

/// <summary>Prestige that a player has gained, and the place where the client shows this.</summary>
public sealed record PrestigeGain : IMessageValues
{
    /// <summary>The kind of prestige that has grown. This server only sends that of players.</summary>
    public ExpType Owner { get; init; }

    /// <summary>The source of the prestige.</summary>
    public required ExpSouce Source { get; init; }

    /// <summary>The x coordinate of land, the type of a building, or 0 for a region of a city.</summary>
    public required int XOrBuilding { get; init; }

    /// <summary>The y coordinate of land, the plot of a building, or the army that guarded a region.</summary>
    public required int YOrPlace { get; init; }

    public required int Amount { get; init; }

    /// <summary>The id of the city with the building or region. Empty for land.</summary>
    public required string City { get; init; }
}

/// <summary>An order that uses a look that the player has.</summary>
public sealed record UseLook : IMessageValues
{
    public required STYLE_TYPE Kind { get; init; }

    /// <summary>The look's id.</summary>
    public required int Look { get; init; }
}

/// <summary>An order that upgrades a look, or resets it to its first level.</summary>
public sealed record ChangeLookLevel : IMessageValues
{
    /// <summary>The look's id.</summary>
    public required int Look { get; init; }

    public required STYLE_TYPE Kind { get; init; }
}

/// <summary>Answers the order to raise a player's rank or honour.</summary>
public sealed record NobilityAnswer : IMessageValues
{
    public required bool IsRaised { get; init; }

    /// <summary>The rank or the honour that the player has now.</summary>
    public required int Rank { get; init; }
}
