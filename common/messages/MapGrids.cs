namespace Common;

/// <summary>A rectangle of tiles. Its last column and row belong to it.</summary>
public readonly record struct MapRectangle(int Left, int Top, int Right, int Bottom)
{
    /// <summary>Creates a rectangle from its first and its last tile, both as x * 65536 + y.</summary>
    public static MapRectangle Of(int first, int last)
    {
        var (left, top) = PackedTile.Unpack(first);
        var (right, bottom) = PackedTile.Unpack(last);
        return new(left, top, right, bottom);
    }

    public static MapRectangle Around(int x, int y, int reach) =>
        new(Math.Max(0, x - reach), Math.Max(0, y - reach), x + reach, y + reach);

    // The first and the last tile, as x * 65536 + y.
    public int First => (int)PackedTile.Pack(Left, Top);
    public int Last => (int)PackedTile.Pack(Right, Bottom);

    public bool Contains(int x, int y) => x >= Left && x <= Right && y >= Top && y <= Bottom;
}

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
/// The content of one or two rectangles of the map, as a player sees it. Everything that isn't in these lists no longer
/// exists there. Tiles are written as x * 65536 + y. This answer is long and is sent each time the view moves, so this
/// class writes and reads it itself, which takes less time than with <see cref="MessageFormat"/>.
/// </summary>
public sealed class MapGrids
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

    public List<object> ToValues()
    {
        List<object> values =
        [
            Rectangle.First,
            Rectangle.Last,
            Second.First,
            Second.Last,
            Players.Count,
            Alliances.Count,
            Fields.Count,
            Treasures.Count,
            GreatTreasures.Count,
            Cities.Count,
            Estates.Count,
            AllianceBuildings.Count,
            Singularities.Count,
        ];
        foreach (var player in Players)
            values.AddRange([player.mAllianceID, new WideText(player.mPlayerName), player.mPlayerUID]);
        foreach (var alliance in Alliances)
            values.AddRange([
                new WideText(alliance.mAllianceFullName),
                new WideText(alliance.mAllianceShortName),
                (int)alliance.mAds,
            ]);
        foreach (var field in Fields)
            values.AddRange([field.Tile, field.Holder]);
        foreach (var treasure in Treasures)
            values.AddRange([treasure.Tile, treasure.Kind, treasure.Level]);
        foreach (var treasure in GreatTreasures)
            values.AddRange([treasure.Tile, treasure.Id, treasure.Health]);
        foreach (var city in Cities)
            values.AddRange([
                city.Tile,
                city.Holder,
                (int)city.Kind,
                city.Level,
                (int)city.Sort,
                city.Style,
                city.Health,
                new WideText(city.Name),
                city.WarEnds,
                (int)city.Truce,
                city.TruceEnds,
                city.LostAt,
            ]);
        foreach (var estate in Estates)
            values.AddRange([estate.Tile, estate.Holder, (int)estate.Kind, estate.Level, estate.Health]);
        foreach (var building in AllianceBuildings)
            values.AddRange([
                building.Tile,
                building.Holder,
                (int)building.Kind,
                building.Level,
                building.Health,
                new WideText(building.Name),
                building.WorkEnds,
                building.Builders,
            ]);
        foreach (var place in Singularities)
            values.AddRange([
                place.Tile,
                place.Kind,
                place.Level,
                place.Armies,
                place.MostArmies,
                place.Progress,
                place.Ends,
            ]);
        return values;
    }

    public static MapGrids Read(IValueReader from)
    {
        var rectangle = MapRectangle.Of(first: from.Int(), last: from.Int());
        var second = MapRectangle.Of(first: from.Int(), last: from.Int());
        var players = ReadCount();
        var alliances = ReadCount();
        var fields = ReadCount();
        var treasures = ReadCount();
        var greatTreasures = ReadCount();
        var cities = ReadCount();
        var estates = ReadCount();
        var allianceBuildings = ReadCount();
        var singularities = ReadCount();
        return new()
        {
            Rectangle = rectangle,
            Second = second,
            Players = ReadList(players, () =>
                new GridPlayerRelationClass(mAllianceID: from.Int(), mPlayerName: from.Wide(), mPlayerUID: from.Text())
            ),
            Alliances = ReadList(alliances, () =>
                new GridAllianceRelationClass(
                    mAllianceFullName: from.Wide(),
                    mAllianceShortName: from.Wide(),
                    mAds: (TileAds)from.Int()
                )
            ),
            Fields = ReadList(fields, () => new Field(Tile: from.Int(), Holder: from.Int())),
            Treasures = ReadList(treasures, () => new Treasure(Tile: from.Int(), Kind: from.Int(), Level: from.Int())),
            GreatTreasures = ReadList(greatTreasures, () =>
                new GreatTreasure(Tile: from.Int(), Id: from.Int(), Health: from.Int())
            ),
            Cities = ReadList(cities, () =>
                new City(
                    Tile: from.Int(),
                    Holder: from.Int(),
                    Kind: (CityType)from.Int(),
                    Level: from.Int(),
                    Sort: (eCitySort)from.Int(),
                    Style: from.Int(),
                    Health: from.Int(),
                    Name: from.Wide(),
                    WarEnds: from.Long(),
                    Truce: (AvoidWarState)from.Int(),
                    TruceEnds: from.Long(),
                    LostAt: from.Long()
                )
            ),
            Estates = ReadList(estates, () =>
                new Estate(
                    Tile: from.Int(),
                    Holder: from.Int(),
                    Kind: (CityType)from.Int(),
                    Level: from.Int(),
                    Health: from.Int()
                )
            ),
            AllianceBuildings = ReadList(allianceBuildings, () =>
                new AllianceBuilding(
                    Tile: from.Int(),
                    Holder: from.Int(),
                    Kind: (CityType)from.Int(),
                    Level: from.Int(),
                    Health: from.Int(),
                    Name: from.Wide(),
                    WorkEnds: from.Long(),
                    Builders: from.Int()
                )
            ),
            Singularities = ReadList(singularities, () =>
                new Singularity(
                    Tile: from.Int(),
                    Kind: from.Int(),
                    Level: from.Int(),
                    Armies: from.Int(),
                    MostArmies: from.Int(),
                    Progress: from.Int(),
                    Ends: from.Long()
                )
            ),
        };

        // Limit wrong counts: no list can have more entries than the message has values.
        int ReadCount() => Math.Clamp(from.Int(), 0, from.Left);

        static List<T> ReadList<T>(int count, Func<T> readEntry)
        {
            var entries = new List<T>(count);
            for (var i = 0; i < count; i++)
                entries.Add(readEntry());
            return entries;
        }
    }
}
