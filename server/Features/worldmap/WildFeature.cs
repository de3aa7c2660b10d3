using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Robbers in old keeps and towers around the main city of each player. Whoever drives them out gets their hoard and
/// holds the place for a day. Then other robbers move in.
/// </summary>
sealed class WildFeature(LocalServer server) : IFeature
{
    const int Open = 1;
    const int Closed = 0;
    const int Reach = 1;
    const int Guarded = 60;

    /// <summary>
    /// The most players who get their robbers in a second, so that nobody has to wait when many new players arrive at
    /// once.
    /// </summary>
    const int MostPerSecond = 10;
    const long HeldSeconds = ServerDays.Seconds;
    const long OnGuardSeconds = 14_400;
    const long RetrySeconds = 60;

    /// <summary>The places around each city, and their distance from it.</summary>
    static readonly (int Kind, int Level, int Nearest, int Farthest)[] usual = [(160, 1, 9, 16), (174, 2, 17, 28)];

    public const string Places = "wild_rec";
    public const string OnGuard = "March_WildRest";

    readonly Dictionary<string, long> served = [];

    public void Register(Router router)
    {
        router.On(MapOrders.CS_SUB_MSG_WILD_OCCUPATION, (session, args) =>
        {
            if (At(args.Int(), args.Int()) is not { } place)
                return;
            var now = session.Clock.Now;
            var rest = RestOf(session.Me, place);
            var held = place.Long("held until") > now;
            session.Reply(
                MapAnswers.SC_SUB_WILD_BUILG_INFO,
                held || rest > now ? Closed : Open,
                Math.Max(0, rest - now),
                held ? place.Long("held until") : 0L
            );
        });
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => served.Remove(player.Uid));
        router.EverySecond(now =>
        {
            if (server.Places.Realm is null)
                return;
            foreach (
                var player in server
                    .World.Players.Where(player =>
                        player.Thing.Text("MainCityUID").Length > 0 && served.GetValueOrDefault(player.Uid) <= now
                    )
                    .Take(MostPerSecond)
            )
                PlaceRobbers(player, now);
        });
    }

    /// <summary>Places the robbers around a player's home, or moves them there after the player has moved.</summary>
    void PlaceRobbers(Player player, long now)
    {
        var near = All.Where(place => place.Text("near") == player.Uid).ToList();
        var next = long.MaxValue;
        foreach (var (kind, level, nearest, farthest) in usual)
        {
            var place = near.Find(known => known.Int("kind") == kind);
            if (place is not null && !Cities.IsFarFromHome(player, place, farthest))
                continue;
            // Whoever holds the place keeps it for the whole day, so move it afterwards.
            if (place is not null && HolderOf(place) is not null)
                next = Math.Min(next, place.Long("held until"));
            // If there is no room now, try again later.
            else if (server.Rules.Feature<TreasureFeature>().FreePlace(player, nearest, farthest) is not var (x, y))
                next = Math.Min(next, now + RetrySeconds);
            else
            {
                if (place is null)
                    place = Frontier.Add(server.World, Places, ("kind", kind), ("level", level), ("near", player.Uid));
                else
                    Show(place);
                (place["x"], place["y"]) = (x, y);
                Show(place);
            }
        }
        served[player.Uid] = next;
    }

    void Show(Row place) => server.Rules.Feature<MapFeature>().Changed.Add((place.Int("x"), place.Int("y")));

    // ---------- places

    public IEnumerable<Row> All => Frontier.All(server.World, Places);

    public Row? At(int x, int y) => server.World.Tiles.Row(Places, x, y);

    /// <summary>Returns the place that covers a tile, either with its centre or with the tiles around it.</summary>
    public Row? Over(int x, int y) => server.World.Tiles.Row(Places, x, y, Reach);

    public Player? HolderOf(Row place) =>
        place.Long("held until") > server.Clock.Now ? server.World.PlayerBy(place.Text("holder")) : null;

    /// <summary>Returns the robbers who guard a place, or null while a player holds it.</summary>
    public PlainRow? GuardOf(Row place)
    {
        if (HolderOf(place) is not null)
            return null;
        var guard = GameTables
            .Get("city_npc_random")
            .Rows.FirstOrDefault(row => row.Int("Type") == Guarded && row.Int("Level") == place.Int("level"));
        return guard is null ? null : GameTables.Get("npc_army_conf").Find("ID", guard.Inner[0]["Config"]);
    }

    // ---------- conditions

    /// <summary>
    /// Returns the reason why a player's armies can't march to a place for a purpose, as a text key, or null if they
    /// can.
    /// </summary>
    public string? Refusal(Player player, int purpose, Row place)
    {
        var holder = HolderOf(place);
        if (purpose == March.Defend)
            return holder is not null && Targets.AreAllies(holder, player) ? null : "March_Foreign";
        if (purpose != March.Fight)
            return "March_NoField";
        if (holder is not null)
            return Targets.AreAllies(holder, player) ? "March_OwnField" : "March_Held";
        if (player.Thing.Int("GridAmount") >= player.Thing.Int("GridMaxAmount"))
            return "map_occupy_msg_1";
        return RestOf(player, place) > server.Clock.Now ? OnGuard : null;
    }

    static long RestOf(Player player, Row place) =>
        Tried(player).RowBy("packed tile", PackedOf(place))?.Long("rest until") ?? 0;

    static Table Tried(Player player) => player.Thing.Table("wild_tried_rec");

    static int PackedOf(Row place) => place.Int("x") << 16 | place.Int("y");

    /// <summary>
    /// Puts the robbers on their guard after an attack, whoever won. The player can't attack them again for some hours.
    /// </summary>
    public void PutOnGuard(Player player, Row place) =>
        (Tried(player).RowBy("packed tile", PackedOf(place)) ?? Tried(player).Add(("packed tile", PackedOf(place))))[
            "rest until"
        ] = server.Clock.Now + OnGuardSeconds;

    /// <returns>The robbers' hoard.</returns>
    public List<Drop> Take(Player player, Row place)
    {
        var now = server.Clock.Now;
        (place["holder"], place["held until"]) = (player.Uid, now + HeldSeconds);
        Estates.Hold(
            player,
            place.Int("x"),
            place.Int("y"),
            place.Int("kind"),
            place.Int("level"),
            now,
            now + HeldSeconds
        );
        var given = Rewards.Give(
            player,
            Rewards.Draw(Estates.StepOf(Estates.KindOf(place.Int("kind"))!, place.Int("level"))!.Int("RewardID"))
        );
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            Rewards.Show(session, given);
        Whereabouts.Tell(
            server,
            player,
            GameEvent.WildTaken,
            (place.Int("x"), place.Int("y")),
            place["kind"].ToString()!
        );
        return given;
    }
}
