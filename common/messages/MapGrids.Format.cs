/*
 * Turns the answer about the map into one flat list of values and builds it again from such a
 * list. ToValues writes the corners of both rectangles, then the sizes of the nine lists, then the
 * entries of these lists in the same order. Read takes the values back one after another through a
 * reader that moves forward with each call. Nothing in the list names or separates the values, so
 * both methods must agree on the order, number and type of them. A field added to one of the
 * records therefore needs a place in both methods.
 */
namespace Common;

// The form in which the answer is sent. It is long and sent often, so this class writes and reads it itself, which
// takes less time than with MessageFormat.
public sealed partial class MapGrids
{
    /// <summary>
    /// Each entry adds a fixed number of values after the 13 at the start. One player and two
    /// fields, for example, give 13 + 3 + 2 * 2 = 20 values.
    /// </summary>
    public List<object> ToValues()
    {
        // The second rectangle is written even if there is none, as zeros, so that the counts keep
        // their positions. The counts come before all entries because a reader can't tell
        // otherwise where one list ends and the next begins.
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
        // The order of the list must be kept, because other entries refer to players by position.
        // The name is wrapped as wide text and read with Wide, while the UID stays a plain string
        // and is read with Text.
        foreach (var player in Players)
            values.AddRange([player.mAllianceID, new WideText(player.mPlayerName), player.mPlayerUID]);
        // Enums are cast to int here and below, because the list holds objects and would otherwise
        // contain the enum itself instead of a number.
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
        // Twelve values for each city. The three times are long and must be read with Long, the
        // other numbers with Int.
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
        // Only the last of the seven values is a long.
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
        // C# evaluates arguments in the order in which they are written, even named ones. Swapping
        // them here or in the constructors below would assign the wrong values.
        var rectangle = MapRectangle.Of(first: from.Int(), last: from.Int());
        var second = MapRectangle.Of(first: from.Int(), last: from.Int());
        // All nine counts must be read before the first entry, in the order in which ToValues
        // writes them.
        var players = ReadCount();
        var alliances = ReadCount();
        var fields = ReadCount();
        var treasures = ReadCount();
        var greatTreasures = ReadCount();
        var cities = ReadCount();
        var estates = ReadCount();
        var allianceBuildings = ReadCount();
        var singularities = ReadCount();
        // The initializers run from top to bottom, and each ReadList moves the reader on to the
        // start of the next list, so their order matters too.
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

        // Calls readEntry once for each entry, and each call consumes the values of one entry. A
        // count of 0 consumes nothing and gives an empty list.
        static List<T> ReadList<T>(int count, Func<T> readEntry)
        {
            // Reserving the space in advance relies on ReadCount: a negative capacity would throw,
            // and a huge one would take memory for entries that the message can't contain.
            var entries = new List<T>(count);
            for (var i = 0; i < count; i++)
                entries.Add(readEntry());
            return entries;
        }
    }
}
