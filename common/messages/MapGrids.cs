namespace Common;

/// <summary>Asks what stands in one or two rectangles of the map. The answer is <see cref="MapGrids"/>.</summary>
public sealed record AskForGrids : IMessageValues
{
    // The first and the last tile, as x * 65536 + y.
    public required int First { get; init; }
    public required int Last { get; init; }

    /// <summary>The first tile of the second rectangle, or 0 if there is only one rectangle.</summary>
    public int SecondFirst { get; init; }

    /// <summary>The last tile of the second rectangle, or 0 if there is only one rectangle.</summary>
    public int SecondLast { get; init; }

    public static AskForGrids In(MapRectangle rectangle, MapRectangle second = default) =>
        new()
        {
            First = rectangle.First,
            Last = rectangle.Last,
            SecondFirst = second.First,
            SecondLast = second.Last,
        };
}

/// <summary>
/// The content of one or two rectangles of the map, as a player sees it. An object that an earlier
/// answer listed there no longer exists if this answer leaves it out. Tiles are written as x * 65536 + y.
/// </summary>
public sealed partial class MapGrids
{
    public required MapRectangle Rectangle { get; init; }

    /// <summary>
    /// The second rectangle, which may overlap with the first. All its values are 0 if there is only one.
    /// </summary>
    public MapRectangle Second { get; init; }

    /// <summary>
    /// The players who hold something, and nameless ones that stand for alliances. Other lists refer to them by their
    /// position, starting at 1.
    /// </summary>
    public List<GridPlayerRelationClass> Players { get; init; } = [];

    /// <summary>
    /// The alliances of these players, and those that hold something. Other lists refer to them by their position,
    /// starting at 1.
    /// </summary>
    public List<GridAllianceRelationClass> Alliances { get; init; } = [];

    public List<Field> Fields { get; init; } = [];
    public List<Treasure> Treasures { get; init; } = [];
    public List<GreatTreasure> GreatTreasures { get; init; } = [];
    public List<City> Cities { get; init; } = [];

    /// <summary>Buildings of players and of robbers, and trade houses.</summary>
    public List<Estate> Estates { get; init; } = [];

    /// <summary>Buildings of alliances, and famous cities and wonders that an alliance is upgrading.</summary>
    public List<AllianceBuilding> AllianceBuildings { get; init; } = [];

    public List<Singularity> Singularities { get; init; } = [];

    /// <summary>A player who holds something, or an alliance that holds a field, a bridge or a port itself.</summary>
    /// <param name="mAllianceID">The position of the player's alliance in <see cref="Alliances"/> from 1; 0 for
    /// none.</param>
    /// <param name="mPlayerName">Empty if the place belongs to the alliance itself.</param>
    public readonly record struct GridPlayerRelationClass(int mAllianceID, string mPlayerName, string mPlayerUID);

    /// <summary>An alliance, as the player who gets the answer sees it.</summary>
    /// <param name="mAds">The relation of the alliance to that player.</param>
    public readonly record struct GridAllianceRelationClass(
        string mAllianceFullName,
        string mAllianceShortName,
        TileAds mAds
    );

    /// <summary>A field with a holder.</summary>
    /// <param name="Holder">The position of the holder in <see cref="Players"/>, from 1.</param>
    public readonly record struct Field(int Tile, int Holder);

    /// <summary>A small treasure on a tile of the map.</summary>
    public readonly record struct Treasure(int Tile, int Kind, int Level);

    /// <summary>A great treasure, which several players share.</summary>
    /// <param name="Id">The id of the treasure in the table "BigTreasureData".</param>
    /// <param name="Health">Always 100 from this server.</param>
    public readonly record struct GreatTreasure(int Tile, int Id, int Health);

    /// <summary>
    /// A city, or another place that can be conquered like one, such as a wonder, a bridge or a port.
    /// </summary>
    /// <param name="Holder">The position of the holder, from 1: in <see cref="Alliances"/> for famous cities and
    /// wonders, otherwise in <see cref="Players"/>. 0 without a holder.</param>
    /// <param name="Health">The part of the walls that stands, in percent.</param>
    /// <param name="WarEnds">The time at which the war for the city ends, in seconds since 1970; 0 if the map shows
    /// none.</param>
    /// <param name="TruceEnds">The time at which the city's truce ends, in seconds since 1970; 0 without a
    /// truce.</param>
    /// <param name="LostAt">The time at which the holder loses the city that they are giving up, in seconds since 1970;
    /// otherwise 0.</param>
    public readonly record struct City(
        int Tile,
        int Holder,
        CityType Kind,
        int Level,
        eCitySort Sort,
        int Style,
        int Health,
        string Name,
        long WarEnds,
        AvoidWarState Truce,
        long TruceEnds,
        long LostAt
    );

    /// <summary>A building of a player or of robbers, or a trade house.</summary>
    /// <param name="Holder">The position of the holder in <see cref="Players"/>, from 1; 0 without a holder.</param>
    /// <param name="Level">0 while the building is under construction.</param>
    /// <param name="Health">The part of the walls that stands, in percent.</param>
    public readonly record struct Estate(int Tile, int Holder, CityType Kind, int Level, int Health);

    /// <summary>A building of an alliance, or a famous city or wonder that its alliance is upgrading.</summary>
    /// <param name="Holder">The position of the holder in <see cref="Alliances"/>, from 1.</param>
    /// <param name="Level">0 while the building is under construction.</param>
    /// <param name="Health">The part of the walls that stands, in percent.</param>
    /// <param name="WorkEnds">The time at which its construction or upgrade ends, in seconds since 1970; 0 if nothing
    /// is being built.</param>
    /// <param name="Builders">The number of armies that work on the building.</param>
    public readonly record struct AllianceBuilding(
        int Tile,
        int Holder,
        CityType Kind,
        int Level,
        int Health,
        string Name,
        long WorkEnds,
        int Builders
    );

    /// <summary>A singularity that has been found.</summary>
    /// <param name="Armies">The number of armies that study the singularity.</param>
    /// <param name="Progress">The points that the armies have studied so far.</param>
    /// <param name="Ends">The time at which all of it has been studied, in seconds since 1970; 0 while no army studies
    /// it.</param>
    public readonly record struct Singularity(
        int Tile,
        int Kind,
        int Level,
        int Armies,
        int MostArmies,
        int Progress,
        long Ends
    );
}
