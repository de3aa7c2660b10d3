/*
 * Builds one reply to a client that looks at the map and sends it. Send calls the Add methods,
 * which search the world's tables and fixed places within the requested rectangles and append
 * entries to the shared grids. Those entries name their holders by position in the Players and
 * Alliances lists, so both lists only grow while the answer is built. Cities are claimed in
 * cityPlaces in the order players, alliances, free cities, and the first claim on a tile wins.
 * Land being given up and protected cities follow the grids as separate messages. Nothing is
 * cleared afterwards, so each answer needs a new instance.
 */
using Common;
using Server.World;

namespace Server.Features;

partial class MapFeature
{
    /// <summary>
    /// The answer to a client that looks at the map: everything in one or two rectangles, as the player sees it.
    /// </summary>
    sealed class Answer(MapFeature map, Session session, MapRectangle rectangle, MapRectangle second = default)
    {
        /// <summary>
        /// Numbers of players and alliances start at 1, which leaves 0 free to mean that there is
        /// no holder.
        /// </summary>
        const int Nobody = 0;
        const int NoAlliance = 0;
        /// <summary>
        /// Marks a time that doesn't exist, such as the end of a war where there is none. Real
        /// times are greater, which SendGivenUpLand relies on.
        /// </summary>
        const long Never = 0;

        readonly LocalServer server = session.Server;
        /// <summary>
        /// Null if the player has no alliance. It is read once, so that all relations in one answer
        /// are judged from the same side.
        /// </summary>
        readonly Alliance? ownAlliance = Alliances.Of(session.Me);
        readonly MapGrids grids = new() { Rectangle = rectangle, Second = second };
        /// <summary>
        /// Filled by AddFreeCities, so it must not be sent before that has run.
        /// </summary>
        readonly List<ProtectedCity> protectedCities = [];

        /// <summary>
        /// The places of the cities that are already in <see cref="grids"/>. If a city has a holder, the free city
        /// that the map has at the same place isn't added.
        /// </summary>
        readonly HashSet<(int X, int Y)> cityPlaces = [];

        /// <summary>
        /// AddLandOfPlayers, AddFamousCities and AddFreeCities must keep this order, because each
        /// skips tiles that an earlier one has put into cityPlaces. If free cities came first, they
        /// would hide the holders. The other steps don't use cityPlaces.
        /// </summary>
        public void Send()
        {
            AddLandOfPlayers();
            AddFamousCities();
            AddLandOfAlliances();
            AddWildBuildings();
            AddTradeHouses();
            AddFreeCities();
            AddForts();
            AddTreasures();
            AddSingularities();
            // This is sent even if nothing was found, because an empty answer tells the client to
            // remove what it still shows there.
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS, [.. grids.ToValues()]);
            SendGivenUpLand();
            if (protectedCities.Count > 0)
                session.Reply(
                    MapAnswers.SC_SUB_MSG_UPDATE_CITIES_OPP,
                    new ProtectedCityList { Cities = protectedCities }
                );
        }

        /// <summary>Sends which land of the player's alliance its officers are giving up.</summary>
        void SendGivenUpLand()
        {
            // Each field that is being given up gets its own message. Other alliances' fields are
            // passed over, so their plans stay unknown to this player.
            foreach (var land in RowsInView<SharedField>(AllianceLand.Held))
                if (land.Table.Owner == ownAlliance && land.AbandonTime > Never)
                    session.Reply(
                        MapAnswers.SC_SUB_MSG_DROP_GRID,
                        new GivenUpPlace
                        {
                            X = land.X,
                            Y = land.Y,
                            LostAt = land.AbandonTime,
                        }
                    );
        }

        /// <summary>
        /// The table name chooses what is searched, and T is the type as which its rows are read.
        /// The search runs once per rectangle, and only once in all if no second one was given.
        /// </summary>
        IEnumerable<T> RowsInView<T>(string table)
            where T : Row =>
            InView(part => server.World.Tiles.Rows<T>(table, part.Left, part.Top, part.Right, part.Bottom));

        /// <summary>
        /// Returns what a search finds in either rectangle. Results that are in both are returned once.
        /// </summary>
        IEnumerable<T> InView<T>(Func<MapRectangle, IEnumerable<T>> find) =>
            second == default ? find(rectangle) : find(rectangle).Union(find(second));

        static int TileOf(IMapPlace place) => Tile(place.X, place.Y);

        /// <summary>
        /// Packs both coordinates into the single number by which entries in the answer name their
        /// place.
        /// </summary>
        static int Tile(int x, int y) => (int)PackedTile.Pack(x, y);

        // ---------- land and cities

        void AddLandOfPlayers()
        {
            // Grouping by holder matters because AddPlayer doesn't look for existing entries. A
            // player with two cities and five fields in view gets one entry here, and all seven
            // rows share its number.
            foreach (
                var land in RowsInView<Row>(RecordNameDefine.RECORDNAME_CITY)
                    .Concat(RowsInView<Row>(Cities.Outposts))
                    .Concat(RowsInView<Row>(RecordNameDefine.RECORDNAME_PLAYER_GRID))
                    .GroupBy(server.World.PlayerOf)
            )
            {
                var number = AddPlayer(land.Key);
                // A city row is added only if its tile is still unclaimed, so a second row for the
                // same tile is dropped. Rows that are neither fields nor cities are ignored.
                foreach (var row in land)
                    if (row is PlayerField field)
                        AddField(land.Key, number, field);
                    else if (row is CityRow city && cityPlaces.Add((city.X, city.Y)))
                        AddCity(land.Key, number, city);
            }
        }

        void AddField(Player player, int number, PlayerField field)
        {
            // The field is sent even if a building stands on it. The building is a second entry
            // with the same tile and holder.
            grids.Fields.Add(new(TileOf(field), number));
            if (Estates.At(player, field.X, field.Y) is { } building)
                grids.Estates.Add(
                    new(TileOf(field), number, building.Type, Level: building.Level, map.HealthOfEstate(building))
                );
        }

        void AddCity(Player player, int number, CityRow city)
        {
            var x = city.X;
            var y = city.Y;
            // Without a running truce this is the default value, whose end is 0 and so equals
            // Never.
            var truce = map.TruceOf(city);
            // The type comes from what the map has at this place, not from the city's row. The
            // sort tells main cities, branch cities and outposts apart.
            grids.Cities.Add(
                new(
                    TileOf(city),
                    number,
                    (CityType)server.Places.KindAt(x, y),
                    Level: city.Level,
                    SortOf(city),
                    Style: player.Role.OuterCityStyle,
                    map.HealthOfCity(player, city),
                    Name: city.Name,
                    WarEndsAt(x, y),
                    truce.Kind,
                    truce.Ends,
                    LostAt: city.AbandonTime
                )
            );
        }

        void AddFamousCities()
        {
            foreach (var city in RowsInView<CityRow>(FamousCities.TableName))
            {
                // A player's city on the same tile has already been added and takes precedence.
                if (!cityPlaces.Add((city.X, city.Y)))
                    continue;
                // The cast relies on this table belonging to alliances only.
                var number = AddAlliance((Alliance)city.Table.Owner);
                var kind = (CityType)city.Kind;
                var health = map.HealthOfFreeCity(city);
                var truce = map.TruceOf(city);
                // Clients can only show the end of work on alliance buildings, so a city that is being upgraded is sent
                // as one of these, too.
                if (city.FamousWorkEnd > 0)
                    grids.AllianceBuildings.Add(
                        new(
                            TileOf(city),
                            number,
                            kind,
                            city.Level,
                            health,
                            city.Name,
                            WorkEnds: city.FamousWorkEnd,
                            Builders: 0
                        )
                    );
                // Clients need a player as the holder of bridges and ports.
                if (FamousCities.IsCrossing(city.Kind))
                    number = AddNamelessPlayer(number);
                // For most cities the number is still the alliance's, but for crossings it now
                // refers to a player. The alliance building must therefore be added before the
                // number is replaced. With alliance 2 and five players listed so far, a crossing's
                // building entry carries 2 and its city entry 6.
                grids.Cities.Add(
                    new(
                        TileOf(city),
                        number,
                        kind,
                        city.Level,
                        eCitySort.None,
                        Style: 0,
                        health,
                        city.Name,
                        WarEndsAt(city.X, city.Y),
                        truce.Kind,
                        truce.Ends,
                        LostAt: Never
                    )
                );
            }
        }

        /// <summary>
        /// Adds fields that belong to alliances. Clients expect a player as the holder of a field, so a player without
        /// a name stands for the alliance.
        /// </summary>
        void AddLandOfAlliances()
        {
            // AddAlliance reuses an existing entry, but each field gets a nameless player of its
            // own. Three fields of one alliance lead to one alliance entry and three player
            // entries.
            foreach (var field in RowsInView<SharedField>(AllianceLand.Held))
                grids.Fields.Add(new(TileOf(field), AddNamelessPlayer(AddAlliance((Alliance)field.Table.Owner))));
        }

        void AddFreeCities()
        {
            // A landmark in both rectangles comes twice here, and the check of cityPlaces below
            // keeps the second one out of the grids.
            foreach (var city in Standing(rectangle).Concat(second == default ? [] : Standing(second)))
            {
                var x = city.X;
                var y = city.Y;
                // This comes before the check of cityPlaces, so that a closed famous city is
                // reported even if an alliance holds it and it is already in the grids.
                if (
                    city.Kind == AreaKind.FamousCity
                    && OldNations.IsClosedTo(server, session.Me, server.Places.AreaAt(x, y).Province)
                )
                    protectedCities.Add(new() { Tile = Tile(x, y) });
                if (!cityPlaces.Add((x, y)))
                    continue;
                // A free city without a row of its own has no recorded state and counts as
                // undamaged.
                var health = server.World.Tiles.Row<CityRow>(Cities.Free, x, y) is { } state
                    ? map.HealthOfFreeCity(state)
                    : WallHealth.Full;
                grids.Cities.Add(
                    new(
                        Tile(x, y),
                        Nobody,
                        (CityType)city.Kind,
                        city.Level,
                        eCitySort.None,
                        Style: 0,
                        health,
                        city.Name,
                        WarEndsAt(x, y),
                        AvoidWarState.AVOID_WAR_NULL,
                        TruceEnds: Never,
                        LostAt: Never
                    )
                );
            }

            IEnumerable<Landmark> Standing(MapRectangle part) =>
                server.Places.LandmarksIn(part.Left, part.Top, part.Right, part.Bottom);
        }

        /// <summary>
        /// Returns when the war for a city ends, or <see cref="Never"/> if there is none. It is also hidden if the
        /// player's alliance has taken the city without being part of the war.
        /// </summary>
        long WarEndsAt(int x, int y)
        {
            if (Wars.At(server.World, x, y) is not { } war)
                return Never;
            // All three conditions must hold. If the player's alliance holds the city but is a
            // party to the war, the end is still shown, and a player without an alliance sees it
            // in any case.
            var isOver =
                ownAlliance is not null && !Wars.IsIn(war, ownAlliance) && Wars.AllianceAt(server, x, y) == ownAlliance;
            return isOver ? Never : war.Ends;
        }

        // ---------- buildings

        void AddWildBuildings()
        {
            var wild = server.Rules.Feature<WildFeature>();
            // A holder is added anew for each place, so a player with land in view can have
            // several entries. Walls are sent as full because no damage is looked up for these
            // places.
            foreach (var place in RowsInView<WildPlace>(WildFeature.TableName))
                grids.Estates.Add(
                    new(
                        TileOf(place),
                        wild.HolderOf(place) is { } holder ? AddPlayer(holder) : Nobody,
                        place.Kind,
                        Level: place.Level,
                        WallHealth.Full
                    )
                );
        }

        void AddTradeHouses()
        {
            // Trade houses come from a fixed list instead of a table, so each is tested against
            // the rectangles directly. One that lies in both is added once.
            foreach (var (x, y) in TradeHouses.All.Select(TradeHouses.PlaceOf))
                if (rectangle.Contains(x, y) || second.Contains(x, y))
                    grids.Estates.Add(
                        new(Tile(x, y), Nobody, CityType.CONF_CITY_TYPE_TRADE_HOUSE, Level: 1, WallHealth.Full)
                    );
        }

        void AddForts()
        {
            var forts = InView(part => server.World.Tiles.Things<Fort>(part.Left, part.Top, part.Right, part.Bottom));
            // The holder's number refers to the Alliances list here, not to Players, so no
            // nameless player is needed.
            foreach (var fort in forts)
                grids.AllianceBuildings.Add(
                    new(
                        Tile(fort.X, fort.Y),
                        Forts.AllianceOf(server.World, fort) is { } alliance ? AddAlliance(alliance) : NoAlliance,
                        fort.Kind,
                        Level: fort.Level,
                        map.HealthOfFort(fort),
                        Name: fort.Name,
                        WorkEnds: fort.WorkEnds,
                        map.CountBuilders(fort)
                    )
                );
        }

        // ---------- treasures and singularities

        void AddTreasures()
        {
            // InView only removes repeated results. This also reduces different treasures on one
            // tile to the first.
            var treasures = RowsInView<Treasure>(TreasureFeature.TableName)
                .DistinctBy(static treasure => (treasure.X, treasure.Y));
            foreach (var treasure in treasures)
                if (TreasureFeature.IsGreat(treasure))
                    grids.GreatTreasures.Add(new(TileOf(treasure), Id: treasure.Kind, WallHealth.Full));
                else
                    grids.Treasures.Add(new(TileOf(treasure), Kind: treasure.Kind, Level: treasure.Level));
        }

        void AddSingularities()
        {
            foreach (var singularity in RowsInView<Singularity>(SingularityFeature.TableName))
            {
                // Singularities that nobody has found yet must not show up in the answer.
                if (!singularity.Found)
                    continue;
                // The current state is worked out by the feature. Its fourth value isn't sent.
                var (armies, maxArmies, points, _, end) = server
                    .Rules.Feature<SingularityFeature>()
                    .StateOf(singularity);
                grids.Singularities.Add(
                    new(
                        TileOf(singularity),
                        Kind: singularity.Kind,
                        Level: singularity.Level,
                        armies,
                        MostArmies: maxArmies,
                        Progress: points,
                        end
                    )
                );
            }
        }

        // ---------- players and alliances

        /// <summary>Adds a player to the answer and returns the player's number in it, from 1.</summary>
        int AddPlayer(Player player)
        {
            // The alliance must be added first, because the player's entry contains its number. An
            // empty guild name gives NoAlliance.
            var alliance = AddAlliance(player.Role.GuildName, player.Role.GuildShort);
            grids.Players.Add(new(alliance, player.Name, player.Uid));
            return grids.Players.Count;
        }

        /// <summary>Adds a player without a name, who stands for an alliance.</summary>
        int AddNamelessPlayer(int alliance)
        {
            // Expects a number that AddAlliance returned, not an index into the list.
            grids.Players.Add(new(alliance, mPlayerName: "", mPlayerUID: ""));
            return grids.Players.Count;
        }

        /// <summary>Adds an alliance to the answer if it isn't in it yet, and returns its number.</summary>
        int AddAlliance(Alliance alliance) => AddAlliance(alliance.Name, alliance.ShortName);

        /// <summary>
        /// Alliances are matched by full name, because a player's role gives only names and not the
        /// alliance itself.
        /// </summary>
        int AddAlliance(string name, string shortName)
        {
            if (name.Length == 0)
                return NoAlliance;
            // The index starts at 0 and the number at 1: a match at index 0 returns 1. Without a
            // match the index is -1, and the new entry's number is the length of the list after
            // adding it.
            var index = grids.Alliances.FindIndex(alliance => alliance.mAllianceFullName == name);
            if (index >= 0)
                return index + 1;
            grids.Alliances.Add(new(name, shortName, RelationTo(name)));
            return grids.Alliances.Count;
        }

        /// <summary>Returns the relation of an alliance to the player.</summary>
        TileAds RelationTo(string alliance)
        {
            if (ownAlliance is null)
                return TileAds.GRID_BELONG_OTHER;
            // This is tested before the lookup, so that an alliance is never asked for its
            // relation to itself.
            if (alliance == ownAlliance.Name)
                return TileAds.GRID_BELONG_ALLIANCE;
            // A name that belongs to no alliance in the world is treated as neutral.
            if (Alliances.Named(server.World, alliance) is not { } other)
                return TileAds.GRID_BELONG_NEUTRAL_ALLIANCE;
            // Every relation other than none and enemy counts as friendly, including any kind that
            // is added later.
            return Alliances.RelationBetween(ownAlliance, other) switch
            {
                eGuideRelation.GUILD_RELATION_NULL => TileAds.GRID_BELONG_NEUTRAL_ALLIANCE,
                eGuideRelation.GUILD_RELATION_ENEMY => TileAds.GRID_BELONG_EMENY_ALLIANCE,
                _ => TileAds.GRID_BELONG_FRIEND_ALLIANCE,
            };
        }
    }
}
