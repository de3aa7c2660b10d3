using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

partial class MapFeature
{
    /// <summary>Everything that stands in one or two parts of the map, as a player sees it.</summary>
    /// <param name="second">The other part, which may overlap with the first.</param>
    sealed class Answer(MapFeature map, Session session, Area first, Area second = default)
    {
        const int Nobody = 0;
        const int SameAlliance = (int)TileAds.GRID_BELONG_ALLIANCE;
        const int Friends = (int)TileAds.GRID_BELONG_FRIEND_ALLIANCE;
        const int Enemies = (int)TileAds.GRID_BELONG_EMENY_ALLIANCE;
        const int Stranger = (int)TileAds.GRID_BELONG_OTHER;
        const int StrangeAlliance = (int)TileAds.GRID_BELONG_NEUTRAL_ALLIANCE;
        const long Never = 0;

        /// <summary>The values of one kind of things, and how many things there are.</summary>
        sealed class Part
        {
            public List<object> Values { get; } = [];
            public int Count { get; private set; }

            /// <returns>The number of the thing. The first one is 1.</returns>
            public int Add(params ReadOnlySpan<object> values)
            {
                Values.AddRange(values);
                return ++Count;
            }
        }

        readonly LocalServer server = session.Server;
        readonly Thing? own = Alliances.Of(session.Me);
        readonly Part players = new();
        readonly Part alliances = new();
        readonly Part fields = new();
        readonly Part cities = new();
        readonly Part buildings = new();
        readonly Part raised = new();
        readonly Part spared = new();
        readonly List<string> names = [];
        readonly HashSet<(int, int)> taken = [];

        public void Send()
        {
            AddLandOfPlayers();
            AddFamousCities();
            AddLandOfAlliances();
            AddWild();
            AddTradeHouses();
            AddFreeCities();
            foreach (
                var fort in Both(area =>
                    server.World.Tiles.Things(Forts.Kind, area.Left, area.Top, area.Right, area.Bottom)
                )
            )
                AddFort(fort);
            var found = Asked(TreasureFeature.Treasures)
                .DistinctBy(static treasure => (treasure.Int("x"), treasure.Int("y")))
                .ToList();
            var small = found.FindAll(static treasure => !TreasureFeature.IsGreat(treasure));
            var great = found.FindAll(TreasureFeature.IsGreat);
            var strange = Asked(SingularityFeature.Places).Where(SingularityFeature.IsFound).ToList();
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS,
                [
                    first.TopLeft,
                    first.BottomRight,
                    second.TopLeft,
                    second.BottomRight,
                    players.Count,
                    alliances.Count,
                    fields.Count,
                    small.Count,
                    great.Count,
                    cities.Count,
                    buildings.Count,
                    raised.Count,
                    strange.Count,
                    .. players.Values,
                    .. alliances.Values,
                    .. fields.Values,
                    .. small.SelectMany(static treasure =>
                        new object[] { TileOf(treasure), treasure.Int("kind"), treasure.Int("level") }
                    ),
                    .. great.SelectMany(static treasure =>
                        new object[] { TileOf(treasure), treasure.Int("kind"), FullHealth }
                    ),
                    .. cities.Values,
                    .. buildings.Values,
                    .. raised.Values,
                    .. strange.SelectMany(SingularityRow),
                ]
            );
            // Members see which land their officers are giving up.
            foreach (
                var land in Asked(AllianceLand.Held)
                    .Where(land => land.Table.Owner == own && land.Long("abandon time") > Never)
            )
                session.Reply(MapAnswers.SC_SUB_MSG_DROP_GRID, land["x"], land["y"], land["abandon time"]);
            if (spared.Count > 0)
                session.Reply(MapAnswers.SC_SUB_MSG_UPDATE_CITIES_OPP, [spared.Count, .. spared.Values]);
        }

        IEnumerable<Row> Asked(string table) =>
            Both(area => server.World.Tiles.Rows(table, area.Left, area.Top, area.Right, area.Bottom));

        IEnumerable<T> Both<T>(Func<Area, IEnumerable<T>> within) =>
            second == default ? within(first) : within(first).Union(within(second));

        static int TileOf(Row place) => Tile(place.Int("x"), place.Int("y"));

        static int Tile(int x, int y) => x << 16 | y;

        // ---------- land and cities

        void AddLandOfPlayers()
        {
            foreach (
                var land in Asked("city_rec")
                    .Concat(Asked("city_rec_extra"))
                    .Concat(Asked("player_grid_rec"))
                    .GroupBy(server.World.PlayerOf)
            )
            {
                var number = NumberOf(land.Key);
                foreach (var row in land)
                    if (row.Table.Name == "player_grid_rec")
                        AddField(land.Key, number, row);
                    else if (taken.Add((row.Int("x"), row.Int("y"))))
                        AddCity(land.Key, number, row);
            }
        }

        void AddField(Player player, int number, Row field)
        {
            fields.Add(TileOf(field), number);
            if (Estates.At(player, field.Int("x"), field.Int("y")) is { } building)
                buildings.Add(TileOf(field), number, building.Int("type"), building.Int("level"), map.Health(building));
        }

        void AddCity(Player player, int number, Row city)
        {
            var x = city.Int("x");
            var y = city.Int("y");
            var truce = map.Truce(city);
            cities.Add(
                Tile(x, y),
                number,
                server.Places.CityKind(x, y),
                city.Int("level"),
                KindOf(city),
                player.Thing.Int("OuterCityStyle"),
                map.Health(player, city),
                new WideText(city.Text("name")),
                WarUntil(x, y),
                truce.Kind,
                truce.Until,
                city.Long("abandon time")
            );
        }

        void AddFamousCities()
        {
            foreach (var city in Asked(FamousCities.Held))
            {
                var x = city.Int("x");
                var y = city.Int("y");
                var kind = city.Int("kind");
                var level = city.Int("level");
                if (!taken.Add((x, y)))
                    continue;
                var number = NumberOf(city.Table.Owner);
                var name = new WideText(city.Text("name"));
                var truce = map.Truce(city);
                // Clients can only show the end of work on alliance buildings, so a city that is being raised is sent
                // as one of these, too.
                if (city.Long("raised") > 0)
                    raised.Add(Tile(x, y), number, kind, level, map.HealthOf(city), name, city.Long("raised"), 0);
                // Clients need a player as the holder of bridges and harbours.
                if (FamousCities.IsCrossing(kind))
                    number = AddNameless(number);
                cities.Add(
                    Tile(x, y),
                    number,
                    kind,
                    level,
                    0,
                    0,
                    map.HealthOf(city),
                    name,
                    WarUntil(x, y),
                    truce.Kind,
                    truce.Until,
                    Never
                );
            }
        }

        /// <summary>Adds fields that belong to alliances. Clients need a player as their holder, too.</summary>
        void AddLandOfAlliances()
        {
            foreach (var field in Asked(AllianceLand.Held))
                fields.Add(TileOf(field), AddNameless(NumberOf(field.Table.Owner)));
        }

        void AddWild()
        {
            var wild = server.Rules.Feature<WildFeature>();
            foreach (var place in Asked(WildFeature.Places))
                buildings.Add(
                    TileOf(place),
                    wild.HolderOf(place) is { } holder ? NumberOf(holder) : Nobody,
                    place.Int("kind"),
                    place.Int("level"),
                    FullHealth
                );
        }

        void AddTradeHouses()
        {
            foreach (var (x, y) in TradeHouses.All.Select(TradeHouses.PlaceOf))
                if (first.Contains(x, y) || second.Contains(x, y))
                    buildings.Add(Tile(x, y), Nobody, TradeHouses.Kind, 1, FullHealth);
        }

        void AddFreeCities()
        {
            foreach (var (x, y, kind, level, name) in Standing(first).Concat(second == default ? [] : Standing(second)))
            {
                if (
                    FamousCities.IsFamousCity(kind)
                    && OldNations.IsClosedTo(server, session.Me, server.Places.AreaAt(x, y).Province)
                )
                    spared.Add(Tile(x, y), 0, 1);
                if (!taken.Add((x, y)))
                    continue;
                var health = server.World.Tiles.Row(Cities.Free, x, y) is { } state ? map.HealthOf(state) : FullHealth;
                cities.Add(
                    Tile(x, y),
                    Nobody,
                    kind,
                    level,
                    0,
                    0,
                    health,
                    new WideText(name),
                    WarUntil(x, y),
                    0,
                    Never,
                    Never
                );
            }

            IEnumerable<Landmark> Standing(Area area) =>
                server.Places.Standing(area.Left, area.Top, area.Right, area.Bottom);
        }

        void AddFort(Thing fort) =>
            raised.Add(
                Tile(fort.Int("x"), fort.Int("y")),
                Forts.AllianceOf(server.World, fort) is { } alliance ? NumberOf(alliance) : 0,
                fort["kind"],
                fort["level"],
                map.Health(fort),
                new WideText(fort.Text("name")),
                fort["work ends"],
                map.BuildersOf(fort)
            );

        object[] SingularityRow(Row place)
        {
            var (armies, most, value, ends) = server.Rules.Feature<SingularityFeature>().StateOf(place);
            return [TileOf(place), place["kind"], place["level"], armies, most, value, ends];
        }

        /// <summary>
        /// Returns when the war for a city ends. It doesn't matter to an alliance that has taken the city since,
        /// without being part of the war.
        /// </summary>
        long WarUntil(int x, int y) =>
            Wars.At(server.World, x, y) is not { } war
            || own is not null && !Wars.IsIn(war, own) && Wars.HolderAt(server, x, y) == own
                ? Never
                : war.Long("ends");

        // ---------- players and alliances

        int NumberOf(Player player) =>
            players.Add(
                NumberOf(player.Thing.Text("GuildName"), player.Thing.Text("GuildShort")),
                new WideText(player.Name),
                player.Uid
            );

        /// <summary>Adds a player without a name, who stands for an alliance.</summary>
        int AddNameless(int alliance) => players.Add(alliance, new WideText(""), "");

        int NumberOf(Thing alliance) => NumberOf(alliance.Text("name"), alliance.Text("short name"));

        int NumberOf(string alliance, string shortName)
        {
            if (alliance.Length == 0)
                return 0;
            if (names.IndexOf(alliance) is >= 0 and var known)
                return known + 1;
            names.Add(alliance);
            return alliances.Add(new WideText(alliance), new WideText(shortName), RelationOf(alliance));
        }

        int RelationOf(string alliance) =>
            own is null ? Stranger
            : alliance == own.Text("name") ? SameAlliance
            : (Alliances.Named(server.World, alliance) is { } other ? Alliances.Between(own, other) : 0) switch
            {
                0 => StrangeAlliance,
                Alliances.Hostile => Enemies,
                _ => Friends,
            };
    }
}
