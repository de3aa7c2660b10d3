using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Details of a tile that a player selects, and the armies of others in the part of the map on their screen.
/// </summary>
sealed class TileFeature(LocalServer server) : IFeature
{
    const int MostHolders = 1000;

    /// <summary>The size of a tile in the pixels in which clients send the size of their view.</summary>
    const int PixelsOfTile = 170;

    /// <summary>The farthest that a view can reach, in tiles.</summary>
    const int FarthestSight = 64;

    /// <summary>What armies may be able to do on a tile, with the bit by which clients know it.</summary>
    static readonly (int Purpose, int Bit)[] signs =
    [
        (March.Defend, 2),
        (March.Fight, 3),
        (March.Collect, 4),
        (March.Train, 5),
        (March.Search, 6),
        (March.Salvage, 7),
        (March.Defend, 9),
        (March.Study, 10),
        (March.Hunt, 11),
        (March.Secrets, 12),
        (March.Survey, 13),
        (March.Probe, 14),
        (March.Build, 15),
    ];
    const long Never = 0;

    readonly record struct View(int X, int Y, int Across, int Down)
    {
        /// <summary>
        /// Returns whether the view includes a tile. The distance is a long, because a client may send a position so
        /// far away that an int would overflow.
        /// </summary>
        public bool Contains(int x, int y) => Math.Abs((long)x - X) <= Across && Math.Abs((long)y - Y) <= Down;

        public bool Meets(int left, int top, int right, int bottom) =>
            left <= X + Across && right >= X - Across && top <= Y + Down && bottom >= Y - Down;
    }

    readonly record struct Standing(Player Player, Row Place, int X, int Y);

    readonly Dictionary<Player, View> views = [];

    /// <summary>All armies that stand on a tile, updated every second.</summary>
    List<Standing> standing = [];

    public void Register(Router router)
    {
        router.On(MapOrders.CS_SUB_MSG_QUERY_GRID, (session, args) => SendTile(session, args.Int(), args.Int()));
        router.On(MapOrders.CS_SUB_MSG_GRIDS_LIST, SendHolders);
        router.On(MapOrders.CS_SUB_MSG_QUERY_ARMIES_ON_MAP, (session, args) =>
        {
            var width = args.Int();
            var height = args.Int();
            views[session.Me] = new(args.Int(), args.Int(), Half(width), Half(height));
            ShowArmies(session.Me);

            static int Half(int pixels) => Math.Clamp(pixels / PixelsOfTile / 2, 1, FarthestSight);
        });
        server.Events.Listen(GameEvent.Left, (player, _, _) => views.Remove(player));
        router.EverySecond(_ =>
        {
            standing =
            [
                .. from player in server.World.Players
                from place in player.Thing.Table("army_pos_rec").Rows
                select new Standing(player, place, place.Int("x"), place.Int("y")),
            ];
            foreach (var player in server.Sessions.Keys)
                ShowArmies(player);
        });
    }

    /// <summary>Returns whether a part of the map is on the player's screen.</summary>
    public bool Sees(Player viewer, int left, int top, int right, int bottom) =>
        views.TryGetValue(viewer, out var view) && view.Meets(left, top, right, bottom);

    /// <summary>Sends who holds each of the places that a search has found.</summary>
    void SendHolders(Session session, Args args)
    {
        List<object> answer = [0L];
        var count = 0L;
        for (; count < MostHolders && args.Left > 1; count++)
        {
            var x = args.Int();
            var y = args.Int();
            var (holder, alliance) = HolderOf(x, y);
            answer.AddRange([x, y, new WideText(holder), new WideText(alliance)]);
        }
        answer[0] = count;
        session.Reply(MapAnswers.SC_SUB_MSG_GRID_LIST, [.. answer]);
    }

    /// <summary>
    /// Returns the name of the player who holds a place with that of their alliance, or only the name of an alliance.
    /// </summary>
    public (string Player, string Alliance) HolderOf(int x, int y)
    {
        if (Forts.At(server.World, x, y) is { } fort)
            return ("", Forts.AllianceOf(server.World, fort)?.Text("name") ?? "");
        var city = Cities.At(server, x, y);
        if ((city is null ? AllianceLand.At(server.World, x, y)?.Alliance : city.Alliance) is { } alliance)
            return ("", alliance.Text("name"));
        var wild = server.Rules.Feature<WildFeature>();
        var holder = city?.Owner
            ?? Cities.AbsentOwnerOf(server.World, city)
            ?? (
                wild.At(x, y) is { } place
                    ? wild.HolderOf(place)
                    // The ground around an estate belongs to its owner, because nobody can take land that is built
                    // over.
                    : Fields.HolderOf(server.World, x, y) ?? Estates.HolderOf(server.World, x, y)
            );
        return (holder?.Name ?? "", holder?.Thing.Text("GuildName") ?? "");
    }

    void SendTile(Session session, int x, int y)
    {
        // An attack makes a detour around neighbours who have a truce. The player's client calculates the same path,
        // but may not know these cities yet.
        if (server.Places.Realm is { } realm)
            foreach (var area in server.Roads.SparedBeside(realm, (x, y)))
                server.Rules.Feature<MapFeature>().Tell(session, realm.CentreOf(area));
        var city = Cities.At(server, x, y);
        var now = server.Clock.Now;
        var fort = Forts.At(server.World, x, y);
        var (owner, alliance) = HolderOf(x, y);
        var field = city is null && fort is null ? Fields.At(server, x, y) : null;
        var building = Fields.HolderOf(server.World, x, y) is { } lord ? Estates.At(lord, x, y) : null;
        var treasure = server.Rules.Feature<TreasureFeature>().At(x, y);
        var wild = server.Rules.Feature<WildFeature>().At(x, y);
        // Robbers come back when nobody holds their keep any more.
        var guardsBack = wild is not null
            ? server.Rules.Feature<WildFeature>().HolderOf(wild) is null
                ? Never
                : wild.Long("held until")
            : city is null
                ? Never
                : Cities.GuardsReturnAt(city);
        var guards = wild is not null
            ? server.Rules.Feature<WildFeature>().GuardOf(wild) is { } robbers
                ? (robbers, 1)
                : null
            : treasure is not null
                ? TreasureFeature.GuardOf(treasure) is { } keeper
                    ? (keeper, 1)
                    : null
                : city is null
                    ? field is not null && Fields.GuardOf(field) is { } guard
                        ? (guard, 1)
                        : null
                    : Cities.GuardsOf(city, now);
        var barrier = treasure is null
            ? BarrierOf(session.Me, x, y)
            : TreasureFeature.Refusal(session.Me, treasure) ?? "";
        // The number of guards once all of them are back.
        var whole = city is null ? guards : Cities.GuardsOf(city, long.MaxValue);
        var (truce, nextTruce) =
            city is { State: { } state } && (city.Owner is not null || city.Alliance is not null)
                ? (state.Long("truce until"), state.Long("next truce"))
                : (city is null && fort is null ? Fields.ProtectedUntil(server, x, y) : Never, Never);
        var rally = fort is null ? default : RallyFeature.TimesAt(server, fort);
        session.Reply(
            MapAnswers.SC_SUB_MSG_GRID_INFO,
            [
                new WideText(owner),
                new WideText(alliance),
                // The walls that stand and all of them, the end of the truce, and the time from which there can be
                // another one
                fort is not null
                    ? Forts.Standing(fort, now)
                : city is not null ? Cities.Standing(city, now)
                : building is not null ? Estates.Standing(building, now)
                : 0,
                fort is not null
                    ? Forts.IsBuilt(fort)
                        ? Forts.MaxWallHealth(fort)
                        : 0
                    : city is not null
                        ? Cities.MaxWallHealth(city)
                        : building is not null
                            ? Estates.MaxWallHealth(building)
                            : 0,
                truce,
                nextTruce,
                field?.Int("Output") ?? 0,
                0,
                0,
                // The level of the guards, how many there are in all and now, and when all are back. Then the end of
                // the alliance's rally, and when it can call the next one
                guards?.Army.Inner[0].Int("Level") ?? 0,
                whole?.Count ?? 0,
                guards?.Count ?? 0,
                guardsBack,
                rally.Ends,
                rally.Next,
                0f,
                Never,
                // What the player's armies can do there
                signs.Aggregate(0, (all, sign) =>
                    Targets.Refusal(server, session.Me, sign.Purpose, x, y) is null ? all | 1 << sign.Bit : all
                ),
                x << 16 | y & 0xFFFF,
                // How many players have had their share of a great treasure, and how many can. Then those who came
                // first to take a famous city
                treasure is null
                    ? 0
                    : TreasureFeature.TakenBy(treasure),
                treasure is null ? 0 : TreasureFeature.SharesOf(treasure),
                new WideText(
                    string.Join(
                        ',',
                        FamousCities
                            .FirstAttackersAt(server.World, city)
                            .Select(static first => $"{first.Name},{first.Thing["PhotoID"]}")
                    )
                ),
                barrier,
            ]
        );
        // Only members see which land their officers are giving up.
        if (AllianceLand.At(server.World, x, y) is var (holder, land) && holder == Alliances.Of(session.Me))
            session.Reply(
                land.Long("abandon time") > Never ? MapAnswers.SC_SUB_MSG_DROP_GRID : MapAnswers.SC_SUB_MSG_CANCEL_DROP,
                x,
                y,
                land["abandon time"]
            );
    }

    /// <summary>
    /// Returns the reason why a player can't take land that can otherwise be taken, as a text key, or an empty text if
    /// they can.
    /// </summary>
    string BarrierOf(Player player, int x, int y) =>
        Ruins.CanSettle(server, (x, y))
            ? Ruins.HasFought(player, server.Clock.Now)
                ? "Ruins_Again"
                : "Ruins_Town"
            : Targets.Refusal(server, player, March.Fight, x, y)
                is var why
                    and (
                        "March_TooFar"
                        or "March_NeedsFort"
                        or "March_ForAlliances"
                        or "March_AllianceFull"
                        or "March_AllianceHasYard"
                        or "March_NoEnemy"
                        or "March_NoRoomForCity"
                        or "March_ForNewcomers"
                        or Targets.JustWon
                        or "map_occupy_msg_1"
                        or "March_NoLand"
                        or "March_Held"
                        or "Ruins_NoLand"
                        or "Ruins_ForGuests"
                        or "Island_NotYet"
                        or "UIEstate_Peace"
                    )
                ? why
                : "";

    /// <summary>Updates the player's list of other armies that stand on the part of the map on their screen.</summary>
    void ShowArmies(Player viewer)
    {
        if (!views.TryGetValue(viewer, out var view))
            return;
        var shown = viewer.Thing.Table("other_army_pos_rec");
        var seen = new Dictionary<string, (Player Player, Row Place)>();
        foreach (var army in standing)
            if (
                view.Contains(army.X, army.Y)
                && army.Player != viewer
                // The ruins of the current era are visible to everybody.
                && (Fog.IsClear(server, viewer, army.X, army.Y) || Ruins.Contains(server, army.X, army.Y))
            )
                seen.TryAdd(army.Place.Text("army uid"), (army.Player, army.Place));
        foreach (var row in shown.Rows.ToList())
            if (!seen.TryGetValue(row.Text("army uid"), out var army) || row.Text("tile text") != At(army.Place))
                shown.Remove(row);
            else
            {
                seen.Remove(row.Text("army uid"));
                foreach (var (column, value) in Now(army.Player, army.Place))
                    row[column] = value;
            }
        foreach (var (uid, (player, place)) in seen)
            shown.Add([
                .. Now(player, place),
                ("army uid", uid),
                ("main hero config id", Armies.Of(player, uid)?.Text("Config") ?? ""),
                ("soldier types text", Armies.Of(player, uid) is { } army ? Armies.TypesOf(player, army) : ""),
                ("tile text", At(place)),
                ("owner uid", player.Uid),
            ]);

        // Values that may change while an army stands there. The end of its work isn't sent while it is being attacked,
        // because it won't finish by then.
        static (string Column, object Value)[] Now(Player player, Row place) =>
            [
                .. Styles.OfArmies(player),
                ("state on the tile", place.Int("state on the tile")),
                ("owner name", player.Name),
                ("alliance name", player.Thing.Text("GuildName")),
                (
                    "end time",
                    place.Int("state on the tile") == Garrisons.Fights && place.Int("highlight") == 0
                        ? Never
                        : place.Long("end time")
                ),
            ];

        static string At(Row place) => $"{place.Int("x")},{place.Int("y")}";
    }
}
