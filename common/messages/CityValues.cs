namespace Common;

// ---------- orders

/// <summary>The building that an order is about.</summary>
public sealed record BuildingOrder : IMessageValues
{
    public required BuildType Kind { get; init; }

    /// <summary>The building plot, as an id in the table "InnerCityChunk".</summary>
    public required int Plot { get; init; }

    /// <summary>The city's id.</summary>
    public required string City { get; init; }
}

/// <summary>An order that shortens the work on a building for silver, or finishes it for free.</summary>
public sealed record HurryBuilding : IMessageValues
{
    /// <summary>The server doesn't read it, because it knows what is on the plot.</summary>
    public required BuildType Kind { get; init; }

    /// <summary>The building plot, as an id in the table "InnerCityChunk".</summary>
    public required int Plot { get; init; }

    /// <summary>The id of a row in the table of prices, or a constant of <see cref="QuickWork"/>.</summary>
    public required int Option { get; init; }

    /// <summary>The city's id.</summary>
    public required string City { get; init; }
}

/// <summary>An order that shortens the work on a building with a card.</summary>
public sealed record UseBuildingCard : IMessageValues
{
    /// <summary>The server doesn't read it, because it knows what is on the plot.</summary>
    public required BuildType Kind { get; init; }

    /// <summary>The building plot, as an id in the table "InnerCityChunk".</summary>
    public required int Plot { get; init; }

    /// <summary>The city's id.</summary>
    public required string City { get; init; }

    /// <summary>The item id of the card.</summary>
    public required string Card { get; init; }

    /// <summary>Always 1. The server doesn't read it.</summary>
    public int Count { get; init; } = 1;
}

/// <summary>An order that sends an army against the guards of a region in the player's city.</summary>
public sealed record AttackRegion : IMessageValues
{
    /// <summary>The region of the city, as an id in the table "AreaInfoRec".</summary>
    public required int Region { get; init; }

    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>The city's id.</summary>
    public required string City { get; init; }
}

/// <summary>The parts of a city that a client asks for.</summary>
public sealed record CityParts : IMessageValues
{
    /// <summary>The city's id.</summary>
    public required string City { get; init; }

    /// <summary>The names of the properties.</summary>
    public required List<string> Properties { get; init; }

    /// <summary>The names of the tables.</summary>
    public required List<string> Tables { get; init; }
}

/// <summary>An order that raises a levy, which immediately brings the production of some hours.</summary>
public sealed record RaiseLevy : IMessageValues
{
    public required ResType Resource { get; init; }

    /// <summary>The city's id. If it is missing, the server takes the main city.</summary>
    public string? City { get; init; }
}

/// <summary>Whether the player can rename a city, or has just renamed it.</summary>
public enum RenameAnswer
{
    Accepted = 0,
    Refused = 1,
}

/// <summary>An order that renames a city.</summary>
public sealed record RenameCity : IMessageValues
{
    /// <summary>The city's id.</summary>
    public required string City { get; init; }

    [Wide]
    public required string Name { get; init; }
}

/// <summary>An order that turns an outpost into a branch city, or a branch city into an outpost.</summary>
public sealed record ChangeCityKind : IMessageValues
{
    public required CITYCORFLAG Change { get; init; }

    /// <summary>The city's id.</summary>
    public required string City { get; init; }
}

// ---------- answers

/// <summary>Soldiers who have finished their training.</summary>
public sealed record TrainedSoldiers : IMessageValues
{
    /// <summary>The building that has trained the soldiers.</summary>
    public required BuildType Camp { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    public required int Count { get; init; }

    /// <summary>The city's id.</summary>
    public required string City { get; init; }
}

/// <summary>The reserves of all cities.</summary>
public sealed record ReserveList : IMessageValues
{
    [Uncounted]
    public required List<CityReserves> Cities { get; init; }
}

/// <summary>The reserves of a city, which are trained soldiers without an army.</summary>
public sealed record CityReserves : IMessageValues
{
    /// <summary>The city's id.</summary>
    public required string City { get; init; }
    public required long Infantry { get; init; }
    public required long Cavalry { get; init; }
    public required long Archers { get; init; }
}

/// <summary>The level of a city on the world map.</summary>
public sealed record CityLevel : IMessageValues
{
    /// <summary>The value of <see cref="UpgradeEnd"/> while no upgrade is in progress.</summary>
    public const long NoUpgrade = -1;

    /// <summary>The city's id.</summary>
    public required string City { get; init; }
    public required int Level { get; init; }

    /// <summary>The level of the city's castle, 0 for an outpost.</summary>
    public required int Castle { get; init; }

    /// <summary>
    /// The time at which the current upgrade ends, in seconds since 1970, or <see cref="NoUpgrade"/>.
    /// </summary>
    public required long UpgradeEnd { get; init; }
}

/// <summary>The upgrade of a city on the world map has begun.</summary>
public sealed record CityUpgradeStarted : IMessageValues
{
    /// <summary>The city's id.</summary>
    public required string City { get; init; }

    /// <summary>The time at which the upgrade ends, in seconds since 1970.</summary>
    public required long UpgradeEnd { get; init; }
}

/// <summary>The upgrade of a city on the world map was cancelled.</summary>
public sealed record CityUpgradeCancelled : IMessageValues
{
    /// <summary>The city's id.</summary>
    public required string City { get; init; }
}

/// <summary>A new building whose construction has begun.</summary>
public sealed record NewBuilding : IMessageValues
{
    /// <summary>The building plot, as an id in the table "InnerCityChunk".</summary>
    public required int Plot { get; init; }

    public required BuildType Kind { get; init; }
}

/// <summary>The resources that a levy has brought.</summary>
public sealed record RaisedLevy : IMessageValues
{
    public required ResType Resource { get; init; }
    public required int Amount { get; init; }
}
