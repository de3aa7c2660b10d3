namespace Common;

/// <summary>An order that sends an army to a place on the map.</summary>
public sealed record SendArmy : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>The purpose of the march. To call an army home, send <see cref="CallArmyHome"/> instead.</summary>
    public required MarchType Purpose { get; init; }

    /// <summary>Whether to fill the army with soldiers first.</summary>
    public bool Refill { get; init; }

    public bool IsTraining => Purpose == MarchType.PURPOSE_TYPE_TRAIN;

    /// <summary>Always 1. The server doesn't use it.</summary>
    [OnlyIf(nameof(IsTraining))]
    public int TrainingKind { get; init; } = 1;

    /// <summary>The number of training rounds.</summary>
    [OnlyIf(nameof(IsTraining))]
    public int Rounds { get; init; }

    /// <inheritdoc cref="SendFortArmies.Route"/>
    [CountedByValues]
    public required List<MapPoint> Route { get; init; }
}

/// <summary>
/// An order that calls an army home. It has the same number as <see cref="SendArmy"/>, and the purpose tells them
/// apart.
/// </summary>
public sealed record CallArmyHome : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    public MarchType Purpose { get; init; } = MarchType.PURPOSE_TYPE_RETURN;

    /// <summary>The army's position. The server uses neither this nor the home, because it knows both itself.</summary>
    public required MapPoint From { get; init; }

    public required MapPoint Home { get; init; }
}

/// <summary>An order that sends out all armies of a fort that are ready to march.</summary>
public sealed record SendFortArmies : IMessageValues
{
    /// <summary>The purpose of the march, which is an attack or a defence.</summary>
    public required MarchType Purpose { get; init; }

    public required MapPoint Fort { get; init; }

    /// <summary>
    /// The route that the client has found. The server finds its own, and only uses the last point, the target.
    /// </summary>
    [CountedByValues]
    public required List<MapPoint> Route { get; init; }
}

/// <summary>An order that sends an army out with goods.</summary>
public sealed record SendGoods : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    [CountedByValues]
    public required List<GoodsAmount> Goods { get; init; }

    /// <inheritdoc cref="SendFortArmies.Route"/>
    [CountedByValues]
    public required List<MapPoint> Route { get; init; }
}

/// <summary>The goods of one kind that an army carries.</summary>
public sealed record GoodsAmount : IMessageValues
{
    /// <summary>The kind of goods. Resources are numbered from 1, and reserves from 101.</summary>
    public required long Kind { get; init; }

    public required long Amount { get; init; }
}

/// <summary>
/// An order that adds a hero to an army, or moves them to another position in it. The first hero creates the army, and
/// leads it.
/// </summary>
public sealed record AddHero : IMessageValues
{
    /// <summary>The id of the army's city.</summary>
    public required string City { get; init; }

    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>The position in the army, from 1 for the leader to 5.</summary>
    public required int Position { get; init; }

    /// <summary>The hero's id.</summary>
    public required string Hero { get; init; }

    /// <summary>The army's formation. Only sent with a hero who is to lead the army.</summary>
    public int? Formation { get; init; }
}

/// <summary>An order that takes a hero out of an army. Without its leader the whole army is disbanded.</summary>
public sealed record RemoveHero : IMessageValues
{
    /// <summary>The id of the army's city. The server doesn't read it.</summary>
    public required string City { get; init; }

    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <inheritdoc cref="AddHero.Position"/>
    public required int Position { get; init; }
}

/// <summary>An order that changes the formation of an army.</summary>
public sealed record ChangeFormation : IMessageValues
{
    /// <summary>The id of the army's city. The server doesn't read it.</summary>
    public required string City { get; init; }

    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    public required int Formation { get; init; }
}

/// <summary>An order that fills an army with soldiers.</summary>
public sealed record OrderSoldiers : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    [Uncounted]
    public required List<NewSoldiers> Heroes { get; init; }
}

/// <summary>The soldiers that a hero is to get.</summary>
public sealed record NewSoldiers : IMessageValues
{
    /// <summary>The hero's id.</summary>
    public required string Hero { get; init; }

    public required int Count { get; init; }
}

/// <summary>An order that trains soldiers for the reserves of a city.</summary>
public sealed record TrainReserves : IMessageValues
{
    /// <summary>The building that trains the soldiers, such as the barracks of the infantry.</summary>
    public required BuildType Camp { get; init; }

    /// <summary>The city's id.</summary>
    public required string City { get; init; }
    public required int Count { get; init; }
}

/// <summary>An order that stops the training of soldiers, and refunds half of the price.</summary>
public sealed record StopTraining : IMessageValues
{
    /// <summary>The building that trains the soldiers, such as the barracks of the infantry.</summary>
    public required BuildType Camp { get; init; }

    /// <summary>The city's id. If it is missing, the server takes the main city.</summary>
    public string? City { get; init; }
}

/// <summary>The soldiers that an army has and can have, and what there is to fill it.</summary>
public sealed record RecruitingState : IMessageValues
{
    public required List<HeroSoldiers> Heroes { get; init; }

    /// <summary>The player's resources, and the reserves of the army's home.</summary>
    public required List<GoodsInStock> Stock { get; init; }

    /// <summary>The player's contribution to their alliance, which pays for soldiers in forts.</summary>
    public required int Contribution { get; init; }
}

/// <summary>How many soldiers a hero has.</summary>
public sealed record HeroSoldiers : IMessageValues
{
    /// <summary>The hero's id.</summary>
    public required string Hero { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public string UnusedText { get; init; } = "";

    public required int Soldiers { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int UnusedNumber { get; init; }

    public required int MaxSoldiers { get; init; }
}

/// <summary>How much there is of one resource, or of one kind of reserves.</summary>
public sealed record GoodsInStock : IMessageValues
{
    /// <inheritdoc cref="GoodsAmount.Kind"/>
    public required int Kind { get; init; }

    public required long Amount { get; init; }
}

/// <summary>The heroes of an army.</summary>
public sealed record ArmyHeroes : IMessageValues
{
    public required int Formation { get; init; }

    /// <summary>The kind of place where the army lives.</summary>
    public required ARMY_POS Home { get; init; }

    public required List<HeroInArmy> Heroes { get; init; }
}

/// <summary>A hero in an army, with their soldiers.</summary>
public sealed record HeroInArmy : IMessageValues
{
    /// <summary>The hero's id.</summary>
    public required string Hero { get; init; }

    /// <summary>
    /// The time at which the hero's recruits arrive, in seconds since 1970. This server always sends 0: recruits join
    /// immediately.
    /// </summary>
    public required long RecruitsArrive { get; init; }

    public required int Soldiers { get; init; }

    /// <inheritdoc cref="AddHero.Position"/>
    public required int Position { get; init; }

    public required float Stamina { get; init; }
}

/// <summary>How many armies each of the player's cities has.</summary>
public sealed record ArmyCounts : IMessageValues
{
    [Uncounted]
    public required List<ArmiesOfCity> Cities { get; init; }
}

/// <summary>The number of armies that live in a city, without those that live in forts.</summary>
public sealed record ArmiesOfCity : IMessageValues
{
    /// <summary>The city's id.</summary>
    public required string City { get; init; }

    public required int Armies { get; init; }

    /// <summary>The number of armies that the city can have now.</summary>
    public required int MaxArmies { get; init; }
}

/// <summary>An order that creates an army with the heroes of a saved one.</summary>
public sealed record LoadSavedArmy : IMessageValues
{
    /// <summary>The id of the saved army.</summary>
    public required string Saved { get; init; }

    /// <summary>The id of the army's city.</summary>
    public required string City { get; init; }

    /// <summary>The id of the empty army slot that gets the heroes.</summary>
    public required string Army { get; init; }
}

/// <summary>An order that saves the heroes and the formation of an army under a name.</summary>
public sealed record SaveArmy : IMessageValues
{
    [Wide]
    public required string Name { get; init; }

    /// <summary>The army's id.</summary>
    public required string Army { get; init; }
}

/// <summary>An order that asks for the route of an army.</summary>
public sealed record AskRoute : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>The id of the army's player.</summary>
    public required string Player { get; init; }
}

/// <summary>The route of an army that is on the march.</summary>
public sealed record ArmyRoute : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    public required List<RouteStop> Stops { get; init; }
}

/// <summary>A point on the route of an army.</summary>
public sealed record RouteStop : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The time at which the army is at this point, in seconds since 1970.</summary>
    public required long Arrival { get; init; }
}

/// <summary>The heroes who have left an army.</summary>
public sealed record RemovedHeroes : IMessageValues
{
    /// <summary>The ids of the heroes.</summary>
    public required List<string> Heroes { get; init; }
}

/// <summary>How much an army can carry.</summary>
public sealed record ArmyLoad : IMessageValues
{
    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    public required long MostGoods { get; init; }
}
