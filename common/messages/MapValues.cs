namespace Common;

/// <summary>A tile of the map.</summary>
public sealed record MapPoint : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }
}

/// <summary>The part of the map on the player's screen, in which the server shows them the armies of others.</summary>
public sealed record MapScreen : IMessageValues
{
    /// <summary>The size of a tile in the pixels of <see cref="Width"/> and <see cref="Height"/>.</summary>
    public const int PixelsOfTile = 170;

    // The size of the screen in pixels.
    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>The tile in the middle of the screen.</summary>
    public required int X { get; init; }

    public required int Y { get; init; }
}

/// <summary>The place of the main city that a new player has just founded.</summary>
public sealed record MainCityPlace : IMessageValues
{
    [Wide]
    public required string PlayerName { get; init; }
    public required int X { get; init; }
    public required int Y { get; init; }
}

/// <summary>The new place of the player's main city.</summary>
public sealed record NewCityPlace : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }
}

/// <summary>
/// The details of a tile that the player has selected. All times are in seconds since 1970, 0 for none.
/// </summary>
public record TileDetails : IMessageValues
{
    /// <summary>The player who holds the tile. Empty if an alliance does, or if it has no holder.</summary>
    [Wide]
    public required string Holder { get; init; }

    /// <summary>The holder's alliance, or the alliance that holds the tile itself.</summary>
    [Wide]
    public required string Alliance { get; init; }

    // The health of the walls now, and when they are undamaged.
    public required int Walls { get; init; }
    public required int FullWalls { get; init; }

    /// <summary>
    /// The time until which the place can't be attacked, because of a truce or because it has just changed hands. In
    /// seconds since 1970. A past time or 0 means that it isn't protected.
    /// </summary>
    public required long TruceEnds { get; init; }

    /// <summary>
    /// The time from which the city can have another truce, in seconds since 1970. A past time or 0 means that no
    /// waiting time is left. Always 0 for places that aren't cities.
    /// </summary>
    public required long NextTruce { get; init; }

    /// <summary>How much of its resource the field yields per hour. 0 for a place that isn't a field.</summary>
    public required int Yield { get; init; }

    /// <summary>Not in use: what the holder gets in addition to the yield.</summary>
    public int ExtraYield { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    public required int GuardLevel { get; init; }

    // The number of guarding armies when none is beaten, and the number now.
    public required int AllGuards { get; init; }
    public required int Guards { get; init; }

    /// <summary>
    /// The time at which the guards that were beaten return, in seconds since 1970. A past time or 0 means that none
    /// are missing.
    /// </summary>
    public required long GuardsReturn { get; init; }

    // For a fort of the player's alliance, the time at which the alliance's rally to this province ends, and the time
    // from which it can start another. 0 if there is nothing to wait for, and for other places.
    public required long RallyEnds { get; init; }
    public required long NextRally { get; init; }

    /// <summary>Not in use: how much stronger than usual the guards are.</summary>
    public float ExtraDefence { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public long UnusedTime { get; init; }

    /// <summary>
    /// The things that the player's armies can do on the tile: a bit for each <see cref="TileState"/>.
    /// </summary>
    public required int Actions { get; init; }

    /// <summary>The tile, as x * 65536 + y.</summary>
    public required int Tile { get; init; }

    // The number of players who have had a share of the treasure on the tile, and of those who can have one.
    public required int SharesTaken { get; init; }
    public required int Shares { get; init; }

    /// <summary>
    /// The players who were first to attack a famous city or a wonder in the last fight for it, as
    /// "name,portrait,name,portrait…". Empty for other places.
    /// </summary>
    [Wide]
    public required string FirstAttackers { get; init; }

    /// <summary>
    /// The reason why the player can't take the tile now, as a text key. Empty if they can, or if the tile card doesn't
    /// show the reason, for example because the tile is theirs already. For a town in the ruins, the text can also
    /// be about moving a city there.
    /// </summary>
    public required string Obstacle { get; init; }
}

/// <summary>A field or a city, and whether its holder is giving it up.</summary>
public sealed record GivenUpPlace : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>
    /// The time at which an alliance loses the field, in seconds since 1970, or 0 if it is kept. Null for the player's
    /// own land and cities, because their records contain the time.
    /// </summary>
    public long? LostAt { get; init; }
}

/// <summary>The holders of the places that a search has found.</summary>
public sealed record TileHolderList : IMessageValues
{
    [LengthOf(nameof(Tiles))]
    public long Count { get; private init; }

    [Uncounted]
    public required List<TileHolder> Tiles { get; init; }
}

/// <summary>A tile, and who holds it.</summary>
public sealed record TileHolder : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The player who holds the tile. Empty if an alliance does, or if it has no holder.</summary>
    [Wide]
    public required string Player { get; init; }

    /// <summary>The holder's alliance, or the alliance that holds the tile itself. Empty for none.</summary>
    [Wide]
    public required string Alliance { get; init; }
}

/// <summary>The versions of the files from which clients load the map.</summary>
public sealed record MapVersions : IMessageValues
{
    // The name of each file, and its version.
    public string AreasName { get; init; } = "areas";
    public required int Areas { get; init; }
    public string RegionsName { get; init; } = "regions";
    public required int Regions { get; init; }
    public string TilesName { get; init; } = "tiles";
    public required int Tiles { get; init; }
}

/// <summary>
/// Famous cities that the player can't attack, because they are in the land of other nations' newcomers.
/// </summary>
public sealed record ProtectedCityList : IMessageValues
{
    public required List<ProtectedCity> Cities { get; init; }
}

/// <summary>A famous city that the player can't attack.</summary>
public sealed record ProtectedCity : IMessageValues
{
    /// <summary>The city's tile, as x * 65536 + y.</summary>
    public required int Tile { get; init; }

    /// <summary>Not in use: whether the city is special.</summary>
    public bool IsSpecial { get; init; }

    /// <summary>
    /// Whether the player can't attack the city. Always true from this server. False would end the protection.
    /// </summary>
    public bool IsProtected { get; init; } = true;
}

/// <summary>Whether the player can attack a building where robbers live, and from when on.</summary>
public sealed record WildBuildingState : IMessageValues
{
    public required WildIslandFightResult Result { get; init; }

    /// <summary>
    /// The seconds that the player must still wait after their last attack on the building. 0 if that time is over.
    /// </summary>
    public required long SecondsToWait { get; init; }

    /// <summary>
    /// Until when a player holds the building, in seconds since 1970, or 0 if only robbers live there.
    /// </summary>
    public required long HeldUntil { get; init; }
}

/// <summary>The new holder of a bridge or a port.</summary>
public sealed record CrossingHolder : IMessageValues
{
    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    /// <summary>The id of the map's area that the bridge or port forms.</summary>
    public required int Area { get; init; }

    /// <summary>The id of the player who took the bridge or port.</summary>
    public required string Player { get; init; }

    /// <summary>The alliance of the player who took the bridge or port.</summary>
    [Wide]
    public required string Alliance { get; init; }
}

/// <summary>Places of the map whose holders a client wants to know.</summary>
public sealed record PlacesToLookUp : IMessageValues
{
    [Uncounted]
    public required List<MapPoint> Places { get; init; }
}

/// <summary>The places at which a catapult has just shot. Its stones land there a moment later.</summary>
public sealed record CatapultHits : IMessageValues
{
    public required List<MapPoint> Places { get; init; }
}

/// <summary>A route that a game master's client shall find.</summary>
public sealed record RouteToFind : IMessageValues
{
    public required MapPoint From { get; init; }
    public required MapPoint To { get; init; }
}

/// <summary>A route that a game master's client has found.</summary>
public sealed record FoundRoute : IMessageValues
{
    /// <summary>Whether there is a route between the two places.</summary>
    public required bool Exists { get; init; }

    [Uncounted]
    public required List<MapPoint> Points { get; init; }
}
