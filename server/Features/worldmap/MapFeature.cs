using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Tells a client what stands in the part of the map that it looks at, and again when something there changes. A client takes what is
/// not in an answer for gone.
/// </summary>
sealed class MapFeature(LocalServer server) : IFeature
{
    /// <summary>No view is wider; this keeps the answer small.</summary>
    const int MostTiles = 256;
    /// <summary>How far from the middle of its view a client hears of changes.</summary>
    const int Sight = 64;
    const int Unhurt = 100, Weak = 20, Nobody = 0, ExtraCity = 3;
    const int SameAlliance = 2, Friends = 3, Enemies = 4, Stranger = 5, StrangeAlliance = 7;
    const long Never = 0;
    /// <summary>Of the great cities in an answer: which of them are special, and which the player must leave in peace.</summary>
    const int GreatCities = 21;

    readonly record struct Area(int Left, int Top, int Right, int Bottom)
    {
        public static Area Of(int topLeft, int bottomRight) => new(topLeft >>> 16, topLeft & 0xFFFF, bottomRight >>> 16, bottomRight & 0xFFFF);
        public static Area Round((int X, int Y) middle, int reach) =>
            new(Math.Max(0, middle.X - reach), Math.Max(0, middle.Y - reach), middle.X + reach, middle.Y + reach);
        public bool Holds(int x, int y) => x >= Left && x <= Right && y >= Top && y <= Bottom;
        public bool TooLarge => Right - Left > MostTiles || Bottom - Top > MostTiles;
        public int TopLeft => Left << 16 | Top;
        public int BottomRight => Right << 16 | Bottom;
    }

    /// <summary>What a client was told of a place.</summary>
    /// <param name="Builders">Armies at work there.</param>
    readonly record struct Told(Player? Player, string Alliance, string Name, int Level, int Kind, int Look, bool IsWeak, long Truce, long Raised = 0,
        int Builders = 0);

    readonly Dictionary<Player, (int X, int Y)> looks = [];
    /// <summary>On whose side each of them was when he was told who holds what.</summary>
    readonly Dictionary<Player, int> sides = [];
    Dictionary<(int X, int Y), Told> told = [];

    /// <summary>Where something else has changed that clients see there.</summary>
    public HashSet<(int X, int Y)> Changed { get; } = [];

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, (session, args) =>
        {
            var (first, second) = (Area.Of(args.Int(), args.Int()), Area.Of(args.Int(), args.Int()));
            if (first.TooLarge || second.TooLarge) throw new BadMessage("the part of the map is too large");
            looks[session.Me] = ((first.Left + first.Right) / 2, (first.Top + first.Bottom) / 2);
            sides[session.Me] = SideOf(session.Me);
            Answer(session, first, second);
        });
        router.EverySecond(_ =>
        {
            TellSides();
            TellChanges();
        });
        server.Events.Listen(GameEvent.Left, (player, _, _) => looks.Remove(player));
    }

    /// <summary>Changes with the player's alliance, its friends and its enemies.</summary>
    static int SideOf(Player player)
    {
        var side = new HashCode();
        if (Alliances.Of(player) is not { } own) return 0;
        side.Add(own.Uid);
        foreach (var tie in own.Table(Alliances.Ties).Rows) side.Add((tie.Text("alliance"), tie.Int("kind"), tie.Int("offered")));
        return side.ToHashCode();
    }

    /// <summary>Whoever changes sides sees all land in new colours.</summary>
    void TellSides()
    {
        foreach (var (player, session) in server.Sessions)
        {
            if (!looks.TryGetValue(player, out var middle) || SideOf(player) is var side && sides[player] == side) continue;
            sides[player] = side;
            Answer(session, Area.Round(middle, Sight), default);
        }
    }

    /// <summary>Compares the map with what it was, so that nobody who builds, moves or loses something has to tell.</summary>
    void TellChanges()
    {
        var now = new Dictionary<(int X, int Y), Told>();
        foreach (var player in server.World.Players)
        {
            var alliance = player.Thing.Text("GuildName");
            var look = player.Thing.Int("OuterCityStyle");
            foreach (var city in Cities.Of(player))
                now.TryAdd((city.Int("x"), city.Int("y")),
                    new(player, alliance, city.Text("name"), city.Int("level"), KindOf(city), look, Health(player, city) <= Weak, Truce(city).Until));
            foreach (var field in player.Thing.Table("player_grid_rec").Rows)
                now.TryAdd((field.Int("x"), field.Int("y")), new(player, alliance, "", 0, 0, 0, false, 0));
            foreach (var building in Estates.Of(player))
                now[Estates.PlaceOf(building)] = new(player, alliance, "", building.Int("level"), building.Int("type"), 0, Health(building) <= Weak, 0);
        }
        foreach (var alliance in server.World.All(Alliances.Kind))
            foreach (var city in FamousCities.PlacesOf(alliance))
                now.TryAdd((city.Int("x"), city.Int("y")),
                    new(null, alliance.Text("name"), city.Text("name"), city.Int("level"), 0, 0, HealthOf(city) <= Weak,
                    Truce(city).Until, city.Long("raised")));
        foreach (var alliance in server.World.All(Alliances.Kind))
            foreach (var field in AllianceLand.Of(alliance))
                now.TryAdd((field.Int("x"), field.Int("y")), new(null, alliance.Text("name"), "", 0, 0, 0, false, 0));
        foreach (var fort in server.World.All(Forts.Kind))
            now[Forts.PlaceOf(fort)] = new(null, Forts.AllianceOf(server.World, fort)?.Text("name") ?? "", fort.Text("name"), fort.Int("level"),
                fort.Int("kind"), 0,
                Health(fort) <= Weak, 0, fort.Long("work ends"), BuildersOf(fort));
        var wild = server.Rules.Feature<WildFeature>();
        foreach (var place in wild.All)
            now[(place.Int("x"), place.Int("y"))] = new(wild.HolderOf(place), "", "", place.Int("level"), place.Int("kind"), 0, false, 0);
        var changed = now.Keys.Union(told.Keys)
            .Where(place => !now.TryGetValue(place, out var after) || !told.TryGetValue(place, out var before) || before != after).Concat(Changed).ToList();
        told = now;
        Changed.Clear();
        if (changed.Count == 0) return;
        foreach (var (player, session) in server.Sessions)
            if (looks.TryGetValue(player, out var middle))
                foreach (var place in changed.Where(place => Area.Round(middle, Sight).Holds(place.X, place.Y))) Answer(session, Area.Round(place, 1), default);
    }

    /// <summary>What a city is to its owner.</summary>
    static int KindOf(Row city) => city.Table.Name == Cities.Outposts ? ExtraCity : city.Int("city kind");

    (int Kind, long Until) Truce(Row city) => Cities.HasTruce(city, server.Clock.Now) ? (city.Int("truce"), city.Long("truce until")) : default;

    /// <summary>What stands of its walls, in percent. Below a fifth clients let it burn.</summary>
    int Health(Player player, Row row)
    {
        var now = server.Clock.Now;
        if (!Cities.IsDamaged(row, now)) return Unhurt;
        var city = Cities.Of(server, player, row);
        return Unhurt * Cities.Standing(city, now) / Cities.WallsOf(city);
    }

    int Health(Row building) => Estates.WallsOf(building) is > 0 and var walls ? Unhurt * Estates.Standing(building, server.Clock.Now) / walls : Unhurt;

    int Health(Thing fort) => Forts.Standing(fort, server.Clock.Now) * Unhurt / Forts.WallsOf(fort);
    int BuildersOf(Thing fort) => server.Rules.Feature<FortFeature>().Builders(fort).Count;

    int HealthOf(Row famousCity)
    {
        var now = server.Clock.Now;
        return Cities.IsDamaged(famousCity, now) && Cities.At(server, famousCity.Int("x"), famousCity.Int("y")) is { } city
            ? Unhurt * Cities.Standing(city, now) / Cities.WallsOf(city) : Unhurt;
    }

    void Answer(Session session, Area first, Area second)
    {
        List<object> players = [], alliances = [], fields = [], cities = [], raised = [], buildings = [];
        var (playerCount, fieldCount, cityCount, buildingCount, alliedBuildings) = (0, 0, 0, 0, 0);
        List<string> names = [];
        var taken = new HashSet<(int, int)>();
        var own = Alliances.Of(session.Me);
        foreach (var land in Asked("city_rec").Concat(Asked("city_rec_extra")).Concat(Asked("player_grid_rec")).GroupBy(server.World.PlayerOf))
        {
            var player = land.Key;
            playerCount++;
            players.AddRange([NumberOf(player.Thing.Text("GuildName"), player.Thing.Text("GuildShort")), new WideText(player.Name), player.Uid]);
            foreach (var row in land)
            {
                var (x, y) = (row.Int("x"), row.Int("y"));
                if (row.Table.Name == "player_grid_rec")
                {
                    fieldCount++;
                    fields.AddRange([x << 16 | y, playerCount]);
                    if (Estates.At(player, x, y) is not { } building) continue;
                    buildingCount++;
                    buildings.AddRange([x << 16 | y, playerCount, building.Int("type"), building.Int("level"), Health(building)]);
                }
                else if (taken.Add((x, y)))
                {
                    cityCount++;
                    cities.AddRange(
                    [
                        x << 16 | y, playerCount, server.Places.CityKind(x, y), row.Int("level"), KindOf(row),
                        player.Thing.Int("OuterCityStyle"), Health(player, row),
                        new WideText(row.Text("name")), WarUntil(x, y), Truce(row).Kind, Truce(row).Until, row.Long("abandon time"),
                    ]);
                }
            }
        }
        foreach (var city in Asked(FamousCities.Held))
        {
            var (x, y, alliance) = (city.Int("x"), city.Int("y"), city.Table.Owner);
            if (!taken.Add((x, y))) continue;
            var (number, name) = (NumberOf(alliance.Text("name"), alliance.Text("short name")), new WideText(city.Text("name")));
            // Only alliance buildings tell when the work on them ends.
            if (city.Long("raised") > 0)
            {
                alliedBuildings++;
                raised.AddRange([x << 16 | y, number, city.Int("kind"), city.Int("level"), HealthOf(city), name, city.Long("raised"), 0]);
                continue;
            }
            // Bridges and harbours belong to a player; a nameless one stands for the alliance.
            if (FamousCities.IsCrossing(city.Int("kind")))
            {
                players.AddRange([number, new WideText(""), ""]);
                number = ++playerCount;
            }
            cityCount++;
            cities.AddRange([x << 16 | y, number, city.Int("kind"), city.Int("level"), 0, 0, HealthOf(city), name, WarUntil(x, y),
                Truce(city).Kind, Truce(city).Until, Never]);
        }
        // Land belongs to a player too: a nameless one stands for the alliance.
        foreach (var field in Asked(AllianceLand.Held))
        {
            players.AddRange([NumberOf(field.Table.Owner.Text("name"), field.Table.Owner.Text("short name")), new WideText(""), ""]);
            fields.AddRange([field.Int("x") << 16 | field.Int("y"), ++playerCount]);
            fieldCount++;
        }
        var wild = server.Rules.Feature<WildFeature>();
        foreach (var place in Asked(WildFeature.Places))
        {
            var (x, y, holder) = (place.Int("x"), place.Int("y"), wild.HolderOf(place));
            if (holder is not null)
            {
                playerCount++;
                players.AddRange([NumberOf(holder.Thing.Text("GuildName"), holder.Thing.Text("GuildShort")), new WideText(holder.Name), holder.Uid]);
            }
            buildingCount++;
            buildings.AddRange([x << 16 | y, holder is null ? Nobody : playerCount, place.Int("kind"), place.Int("level"), Unhurt]);
        }
        foreach (var (x, y) in TradeHouses.All.Select(TradeHouses.PlaceOf).Where(place => first.Holds(place.X, place.Y) || second.Holds(place.X, place.Y)))
        {
            buildingCount++;
            buildings.AddRange([x << 16 | y, Nobody, TradeHouses.Kind, 1, Unhurt]);
        }
        // What nobody has taken yet.
        List<object> spared = [];
        foreach (var (x, y, kind, level, name) in Standing(first).Concat(second == default ? [] : Standing(second)))
        {
            if (FamousCities.IsOne(kind) && OldNations.AreShutTo(server, session.Me, server.Places.AreaAt(x, y).Province)) spared.AddRange([x << 16 | y, 0, 1]);
            if (!taken.Add((x, y))) continue;
            cityCount++;
            cities.AddRange([x << 16 | y, Nobody, kind, level, 0, 0, Unhurt, new WideText(name), WarUntil(x, y), 0, Never, Never]);
        }
        var found = Asked(TreasureFeature.Treasures).DistinctBy(static treasure => (treasure.Int("x"), treasure.Int("y"))).ToList();
        var (small, great) = (found.FindAll(static treasure => !TreasureFeature.IsGreat(treasure)), found.FindAll(TreasureFeature.IsGreat));
        foreach (var fort in Both(area => server.World.Tiles.Things(Forts.Kind, area.Left, area.Top, area.Right, area.Bottom)))
        {
            alliedBuildings++;
            raised.AddRange(RowOf(fort));
        }
        var strange = Asked(SingularityFeature.Places).Where(SingularityFeature.IsFound).ToList();
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS,
        [
            first.TopLeft, first.BottomRight, second.TopLeft, second.BottomRight,
            playerCount, names.Count, fieldCount, small.Count, great.Count, cityCount, buildingCount, alliedBuildings, strange.Count,
            .. players, .. alliances, .. fields,
            .. small.SelectMany(static treasure => new object[] { treasure.Int("x") << 16 | treasure.Int("y"), treasure.Int("kind"), treasure.Int("level") }),
            .. great.SelectMany(static treasure => new object[] { treasure.Int("x") << 16 | treasure.Int("y"), treasure.Int("kind"), Unhurt }),
            .. cities, .. buildings, .. raised, .. strange.SelectMany(StrangeRow),
        ]);
        const int valuesOfOne = 3;
        if (spared.Count > 0) session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_MAP, [GreatCities, spared.Count / valuesOfOne, .. spared]);

        IEnumerable<Row> Asked(string table) => Both(area => server.World.Tiles.Rows(table, area.Left, area.Top, area.Right, area.Bottom));
        // The two may overlap.
        IEnumerable<T> Both<T>(Func<Area, IEnumerable<T>> within) => second == default ? within(first) : within(first).Union(within(second));

        object[] StrangeRow(Row place)
        {
            var (armies, most, value, ends) = server.Rules.Feature<SingularityFeature>().StateOf(place);
            return [place.Int("x") << 16 | place.Int("y"), place["kind"], place["level"], armies, most, value, ends];
        }

        object[] RowOf(Thing fort)
        {
            var (x, y, alliance) = (fort.Int("x"), fort.Int("y"), Forts.AllianceOf(server.World, fort));
            return
            [
                x << 16 | y, NumberOf(alliance?.Text("name") ?? "", alliance?.Text("short name") ?? ""), fort["kind"], fort["level"],
                Health(fort), new WideText(fort.Text("name")), fort["work ends"], BuildersOf(fort),
            ];
        }

        // Numbers count from 1; 0 is no alliance.
        int NumberOf(string alliance, string shortName)
        {
            if (alliance.Length == 0) return 0;
            if (names.IndexOf(alliance) is >= 0 and var known) return known + 1;
            names.Add(alliance);
            alliances.AddRange([new WideText(alliance), new WideText(shortName), RelationOf(alliance)]);
            return names.Count;
        }

        int RelationOf(string alliance) => own is null ? Stranger : alliance == own.Text("name") ? SameAlliance
            : (Alliances.Named(server.World, alliance) is { } other ? Alliances.Between(own, other) : 0) switch
            {
                0 => StrangeAlliance,
                Alliances.Hostile => Enemies,
                _ => Friends,
            };
    }

    /// <summary>Of the war that was declared for a city.</summary>
    long WarUntil(int x, int y) => Wars.At(server.World, x, y)?.Long("ends") ?? Never;

    IEnumerable<Landmark> Standing(Area area) => server.Places.Standing(area.Left, area.Top, area.Right, area.Bottom);
}
