namespace Common;

// ---------- orders

/// <summary>An order that begins a building of the alliance on the map, such as a fort.</summary>
public sealed record BuildFort : IMessageValues
{
    [Wide]
    public required string Name { get; init; }

    public required CityType Kind { get; init; }

    public required int X { get; init; }
    public required int Y { get; init; }
}

// ---------- answers

/// <summary>A building on the map that the alliance has begun, such as a fort or a beacon.</summary>
public sealed record NewFort : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The health that the building's walls have once it is finished.</summary>
    public required int FullWalls { get; init; }

    public required CityType Kind { get; init; }
}

/// <summary>The level of a building of the alliance, and when the work on it ends.</summary>
public sealed record FortLevel : IMessageValues
{
    /// <summary>The time at which the current building work ends, in seconds since 1970. 0 if there is none.</summary>
    public required long WorkEnd { get; init; }

    /// <summary>The building's level, 0 until it is finished.</summary>
    public required int Level { get; init; }

    public required CityType Kind { get; init; }
}

/// <summary>The armies that live in a fort.</summary>
public sealed record FortArmyList : IMessageValues
{
    [Wide]
    public required string FortName { get; init; }

    /// <summary>The number of armies that can live in the fort.</summary>
    public required int Places { get; init; }

    [LengthOf(nameof(Armies))]
    public int ArmyCount { get; private init; }

    /// <summary>The name of the player who began the fort.</summary>
    [Wide]
    public required string Founder { get; init; }

    [Uncounted]
    public required List<FortArmy> Armies { get; init; }

    /// <summary>The number of armies that guard the fort.</summary>
    public required int Guards { get; init; }
}

/// <summary>An army that lives in a fort.</summary>
public sealed record FortArmy : IMessageValues
{
    [Wide]
    public required string Player { get; init; }

    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>
    /// The card of the army's leading hero. Level, stars, colour, soldier type and suit are those of this hero.
    /// </summary>
    public required string Hero { get; init; }

    public required int Level { get; init; }
    public required int Stars { get; init; }
    public required int Color { get; init; }
    public required SoldierClass SoldierType { get; init; }

    /// <summary>
    /// The "suit" of the army's leading hero: a number that all cards of the same person share, also after an
    /// evolution.
    /// </summary>
    public required int Suit { get; init; }
    public required int Soldiers { get; init; }
    public required int MostSoldiers { get; init; }

    /// <summary>The id of the fort.</summary>
    public required string Home { get; init; }

    /// <summary>
    /// The office that leads the player's group, in the format of <see cref="ListedMember.Office"/>. Empty if the
    /// player has no group or is alone in it.
    /// </summary>
    [Wide]
    public required string Group { get; init; }

    /// <summary>Whether the army is tired or wounded, with a bit for each.</summary>
    public required int Status { get; init; }
    public required ARMY_DYNAMIC_STATUS March { get; init; }

    /// <summary>
    /// The time at which the army has recovered from its wounds, in seconds since 1970. A past time or 0 means that it
    /// isn't wounded.
    /// </summary>
    public required long WoundedUntil { get; init; }

    /// <summary>
    /// The time at which the army has rested enough to march, in seconds since 1970. A past time or 0 means that it
    /// isn't tired.
    /// </summary>
    public required long TiredUntil { get; init; }

    /// <summary>
    /// The time at which the army's march or its work on a tile ends or, after a draw, the next fight begins. In
    /// seconds since 1970; 0 for none.
    /// </summary>
    public required long Arrival { get; init; }
}

/// <summary>
/// The goods and reserves in the stores of a fort, or of another place that takes them. The list doesn't say which
/// place it is: all open windows that show stores receive it.
/// </summary>
public sealed record StoredGoodsList : IMessageValues
{
    public required List<StoredGoods> Goods { get; init; }
}

/// <summary>The goods of one kind in a store.</summary>
public sealed record StoredGoods : IMessageValues
{
    /// <summary>The kind of goods: 1 to 4 for resources, from 101 for reserves.</summary>
    public required int Kind { get; init; }

    public required long Amount { get; init; }

    /// <summary>The largest amount that the store can hold.</summary>
    public required long Capacity { get; init; }
}

/// <summary>The log of a fort.</summary>
public sealed record FortLogList : IMessageValues
{
    public required List<FortLogEntry> Entries { get; init; }
}

/// <summary>An event in the log of a fort.</summary>
public sealed record FortLogEntry : IMessageValues
{
    public required Fort_Log_TYPE What { get; init; }

    /// <summary>The time of the event, in seconds since 1970.</summary>
    public required long Time { get; init; }

    /// <summary>The values for the placeholders of the entry's text, separated by "|".</summary>
    [Wide]
    public required string About { get; init; }
}

/// <summary>The alliance's forts from which armies can march together.</summary>
public sealed record MarchingFortList : IMessageValues
{
    public required List<MarchingFort> Forts { get; init; }
}

/// <summary>A fort with the state of the armies that live there.</summary>
public sealed record MarchingFort : IMessageValues
{
    /// <summary>The <see cref="Kind"/> of war forts.</summary>
    public const int WarFort = 0;

    [Wide]
    public required string Name { get; init; }
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The fort's id.</summary>
    public required string Id { get; init; }

    /// <summary>The number of armies that can march now.</summary>
    public required int ReadyArmies { get; init; }

    /// <summary>The lowest stamina among the armies that are ready, 0 for none.</summary>
    public required int LowestStamina { get; init; }

    /// <summary>The number of armies that live in the fort.</summary>
    public required int Armies { get; init; }

    /// <summary>The number of armies that can live in the fort.</summary>
    public required int Places { get; init; }

    /// <summary>The speed of the slowest army that is ready, 0 for none.</summary>
    public required float Speed { get; init; }

    public required int Level { get; init; }

    /// <summary>The kind of building as a <see cref="CityType"/>, but <see cref="WarFort"/> for a war fort.</summary>
    public required int Kind { get; init; }

    public required int WoundedArmies { get; init; }

    /// <summary>The number of armies outside of the fort.</summary>
    public required int AwayArmies { get; init; }

    /// <summary>The number of armies with fewer heroes than they can have.</summary>
    public required int ArmiesLackingHeroes { get; init; }

    /// <summary>The number of armies in the fort with fewer soldiers than they can have.</summary>
    public required int ArmiesLackingSoldiers { get; init; }

    public required int TiredArmies { get; init; }
}

/// <summary>The soldiers that armies in a fort lack, and the currency that pays for filling them.</summary>
public sealed record FortRecruits : IMessageValues
{
    /// <summary>The number of soldiers that all armies resting in the fort lack.</summary>
    public required int MissingSoldiers { get; init; }

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public required int Orders { get; init; }
}
