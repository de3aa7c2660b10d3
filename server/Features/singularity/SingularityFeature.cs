using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Singularities, which are hidden near the cities of players until explorers find them. Then everybody can help to
/// study them. What is known of one grows each minute, and in the end everybody who helped gets a share of its yield.
/// </summary>
sealed class SingularityFeature(LocalServer server) : IFeature
{
    const int Nearest = 8;
    const int Farthest = 30;
    const int Walls = 1;
    public const string Places = "singularity_rec";
    const int MostPerSecond = 20;
    const int Minute = 60;
    const int Percent = 100;
    const long RespawnSeconds = 43_200;
    const long RetrySeconds = 60;
    const long StaySeconds = 3 * ServerDays.Seconds;

    // How much a player knows about the singularity near their city: nothing, where to look, or its name. The hint
    // names the province.
    const int Unknown = (int)SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_FILED;
    const int Rumoured = (int)SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_SMAILL;
    const int Known = (int)SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_BIG;
    const int Province = (int)SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_SUPREGION;

    readonly HashSet<string> served = [];

    /// <summary>The number of armies that the map shows at each singularity.</summary>
    readonly Dictionary<Row, int> shown = [];

    static IReadOnlyList<PlainRow> Kinds => GameTables.Get("base_config").Rows;

    public void Register(Router router)
    {
        router.On(SingularityC2S.CS_SINGULARITY_SUB_MSG_QUERY_INFO, (session, args) =>
        {
            if (At(args.Int(), args.Int()) is { } place)
                Tell(session, place);
        });
        router.On(SingularityC2S.CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, (session, args) =>
        {
            if (At(args.Int(), args.Int()) is { } place)
                TellStudy(session, place);
        });
        router.On(EstateOrders.CS_PSBUILDING_QUERY_SEED, (session, _) => TellSeed(session));
        router.EverySecond(now =>
        {
            if (Eras.Now(server.World) < Explorers.FirstEra)
                return;
            if (server.Places.Realm is not null)
                foreach (var player in server.World.Players)
                    if (
                        player.Thing.Text("MainCityUID").Length > 0
                        && served.Add(player.Uid)
                        && PlaceNear(player) is null
                    )
                        Frontier.Add(server.World, Places, ("near", player.Uid), ("back", now));
            // Hide only a few each second. Otherwise everybody would have to wait when many new players arrive at once.
            var hidden = 0;
            foreach (var place in Rows.ToList())
                if (place.Long("back") is > 0 and var back && back <= now)
                {
                    if (hidden++ < MostPerSecond)
                        Hide(place);
                }
                else if (place.Int("found") == 1)
                {
                    Count(place, now);
                    // Singularities vanish after some time. Otherwise one that nobody nearby can study would prevent
                    // all further ones.
                    if (place.Int("found") == 1 && place.Long("gone") <= now)
                        Finish(place);
                    // The time until everything is known changes when an army leaves, so show it again.
                    if (
                        place.Int("found") == 1
                        && ArmiesAt(PlaceOf(place)).Count is var armies
                        && shown.GetValueOrDefault(place) != armies
                    )
                    {
                        shown[place] = armies;
                        Show(place);
                    }
                }
        });
        router.EveryDay(static player => player.Thing["SingularityCount"] = 0);
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Follow(player));
    }

    // ---------- places

    const string Shares = "singularity_share_rec";
    IEnumerable<Row> Rows => Frontier.All(server.World, Places);

    /// <summary>The singularities that have been found, and that the map shows.</summary>
    public IEnumerable<Row> Found => Rows.Where(IsFound);

    public Row? At(int x, int y) => Over(x, y, 0);

    /// <summary>
    /// Returns the singularity that covers a tile, either with its centre or with the tiles around it.
    /// </summary>
    public Row? Over(int x, int y) => Over(x, y, Walls);

    Row? Over(int x, int y, int far) => server.World.Tiles.Rows(Places, x, y, far).FirstOrDefault(IsFound);

    public static bool IsFound(Row place) => place.Int("found") == 1;

    Row? PlaceNear(Player player) => Rows.FirstOrDefault(place => place.Text("near") == player.Uid);

    public static PlainRow KindOf(Row place) =>
        Kinds.First(kind => kind.Int("Type") == place.Int("kind") && kind.Int("Level") == place.Int("level"));

    public static (int X, int Y) PlaceOf(Row place) => (place.Int("x"), place.Int("y"));

    static int PackedOf(Row place) => place.Int("x") << 16 | place.Int("y");

    void Hide(Row place)
    {
        var kind = Kinds[Random.Shared.Next(Kinds.Count)];
        place["kind"] = kind.Int("Type");
        place["level"] = kind.Int("Level");
        if (
            server.World.PlayerBy(place.Text("near")) is { } player
            && server.Rules.Feature<TreasureFeature>().FindFreePlace(player, Nearest, Farthest) is var (x, y)
        )
        {
            place["x"] = x;
            place["y"] = y;
            place["back"] = 0L;
        }
        else
            place["back"] = server.Clock.Now + RetrySeconds;
    }

    /// <summary>
    /// Moves a singularity that is still hidden to the player's new home, if the old one is too far away.
    /// </summary>
    void Follow(Player player)
    {
        if (
            PlaceNear(player) is { } place
            && place.Int("found") == 0
            && place.Int("x") > 0
            && Cities.IsFarFromHome(player, place, Farthest)
        )
            Hide(place);
    }

    static int DistanceSquared((int X, int Y) place, (int X, int Y) from) =>
        (place.X - from.X) * (place.X - from.X) + (place.Y - from.Y) * (place.Y - from.Y);

    /// <summary>
    /// Reveals the nearest hidden singularity in range. If somebody has built on its place since, it appears on a free
    /// one nearby.
    /// </summary>
    public Row? Find(Player player, (int X, int Y) middle, int range)
    {
        var place = Rows.Where(place =>
                place.Int("found") == 0
                && place.Int("x") > 0
                && DistanceSquared(PlaceOf(place), middle) <= range * range
            )
            .MinBy(place => DistanceSquared(PlaceOf(place), middle));
        if (place is null)
            return null;
        if (Sites.IsTaken(server, place.Int("x"), place.Int("y")))
        {
            if (server.Rules.Feature<TreasureFeature>().FindFreePlace(player, 0, range, middle) is not var (x, y))
                return null;
            place["x"] = x;
            place["y"] = y;
        }
        place["found"] = 1;
        place["gone"] = server.Clock.Now + StaySeconds;
        Show(place);
        return place;
    }

    void Show(Row place) => server.Rules.Feature<MapFeature>().MarkChanged(place.Int("x"), place.Int("y"));

    // ---------- studying

    List<(Player Player, Thing Army)> ArmiesAt((int X, int Y) place) =>
        [
            .. from stay in server.World.Tiles.Rows("army_pos_rec", place.X, place.Y)
            where stay.Int("purpose") == March.Study
            let player = server.World.PlayerOf(stay)
            let army = Armies.Of(player, stay.Text("army uid"))
            where army is not null
            select (player, army),
        ];

    /// <summary>Returns the reason why an army can't go there, as a text key, or null if it can.</summary>
    public string? Refusal(int purpose, Row place) =>
        purpose != March.Study ? "March_NoField"
        : ArmiesAt(PlaceOf(place)).Count >= KindOf(place).Int("TotalPeople") ? "Singularity_Full"
        : null;

    public void OnArrived((int X, int Y) place)
    {
        if (At(place.X, place.Y) is not { } found)
            return;
        if (ArmiesAt(place).Count <= 1)
            found["counted"] = server.Clock.Now;
        Show(found);
    }

    /// <summary>Returns how much some armies learn in a minute.</summary>
    float RateOf(IEnumerable<(Player Player, Thing Army)> armies, Row place) =>
        armies.Sum(army => ExplorerFeature.RateOf(army.Player, army.Army, KindOf(place)));

    void Count(Row place, long now)
    {
        var minutes = (now - place.Long("counted")) / Minute;
        if (minutes < 1)
            return;
        var armies = ArmiesAt(PlaceOf(place));
        var most = KindOf(place).Int("TotalValue");
        place["counted"] = place.Long("counted") + minutes * Minute;
        if (RateOf(armies, place) is not (> 0 and var rate))
            return;
        // Many minutes may have passed while the server wasn't running, but armies can't learn more than there is.
        minutes = Math.Min(minutes, (long)Math.Ceiling((most - place.Int("value")) / rate));
        foreach (var army in armies)
            Add(place, army.Player, (int)(minutes * RateOf([army], place)));
        if (place.Int("value") >= most)
            Finish(place);
        else
            Show(place);
    }

    IEnumerable<Row> SharesOf(Row place) => server.World.Tiles.Rows(Shares, place.Int("x"), place.Int("y"));

    void Add(Row place, Player player, int value)
    {
        var share = SharesOf(place).FirstOrDefault(share => share.Text("player") == player.Uid)
            ?? Frontier.Add(server.World, Shares, ("packed tile", PackedOf(place)), ("player", player.Uid));
        share["value"] = share.Int("value") + value;
        place["value"] = place.Int("value") + value;
    }

    /// <summary>
    /// Ends a singularity when everything is known or its time is over. Everybody who helped gets their share of its
    /// yield by mail.
    /// </summary>
    void Finish(Row place)
    {
        var kind = KindOf(place);
        var shares = SharesOf(place).ToList();
        var letter = place.Int("value") >= kind.Int("TotalValue") ? "Singularity_LetterText" : "Singularity_LetterGone";
        var yields = Rewards.Draw(kind.Int("Drop"));
        Show(place);
        place["x"] = 0;
        place["y"] = 0;
        place["found"] = 0;
        place["value"] = 0;
        place["back"] = server.Clock.Now + RespawnSeconds;
        foreach (var share in shares)
        {
            var part = Math.Min(1, (double)share.Int("value") / kind.Int("TotalValue"));
            share.Table.Remove(share);
            if (server.World.PlayerBy(share.Text("player")) is not { } player)
                continue;
            Mails.Send(
                player,
                MailKind.System,
                "Letter_Realm",
                "Singularity_Letter",
                $"{letter}#{Math.Max(1, (int)(part * Percent))}",
                server.Clock.Now,
                [.. yields.Select(drop => drop with { Count = Math.Max(1, (int)Math.Round(drop.Count * part)) })]
            );
        }
    }

    // ---------- answers

    /// <summary>
    /// Returns the number of armies there and its limit, how much is known, and when everything will be.
    /// </summary>
    public (int Armies, int Most, int Value, long Ends) StateOf(Row place)
    {
        var armies = ArmiesAt(PlaceOf(place));
        var kind = KindOf(place);
        var left = kind.Int("TotalValue") - place.Int("value");
        return (
            armies.Count,
            kind.Int("TotalPeople"),
            place.Int("value"),
            RateOf(armies, place) is > 0 and var rate
                ? place.Long("counted") + Minute * (long)Math.Ceiling(left / rate)
                : 0
        );
    }

    void Tell(Session session, Row place)
    {
        var kind = KindOf(place);
        var state = StateOf(place);
        var rate = RateOf(ArmiesAt(PlaceOf(place)), place);
        var skills = kind.List("Skills")
            .SelectMany(skill => new object[] { int.Parse(skill), kind.Int("SkillLevel") })
            .ToList();
        session.Reply(
            SingularityS2C.SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET,
            [
                place["x"],
                place["y"],
                new WideText(kind["NickNameID"]),
                place["kind"],
                place["level"],
                kind.Float("Policy"),
                skills.Count / 2,
                .. skills,
                state.Armies,
                state.Most,
                (float)state.Value,
                kind.Float("TotalValue"),
                rate,
                Math.Max(0, state.Ends - server.Clock.Now),
                state.Value * Percent / kind.Int("TotalValue"),
            ]
        );
    }

    /// <summary>
    /// Sends how much the armies learn in a minute, how much is known and how much there is, and the stamina that they
    /// have used and have left.
    /// </summary>
    void TellStudy(Session session, Row place)
    {
        var armies = ArmiesAt(PlaceOf(place));
        session.Reply(
            SingularityS2C.SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY,
            place["x"],
            place["y"],
            (int)RateOf(armies, place),
            (long)place.Int("value"),
            KindOf(place).Long("TotalValue"),
            armies.Count * MarchPrice.Of(March.Study, GameTables.Setting),
            (int)armies.Sum(static army => Armies.StaminaOf(army.Player, army.Army))
        );
    }

    /// <summary>
    /// Sends what the player knows about the singularity near their city: its name if it has been found, and otherwise
    /// roughly where it is.
    /// </summary>
    public void TellSeed(Session session)
    {
        var place = PlaceNear(session.Me) is { } row && row.Int("x") > 0 ? row : null;
        var found = place?.Int("found") == 1;
        var (x, y) =
            place is null ? Cities.HomeOf(session.Me) ?? default
            : found ? PlaceOf(place)
            : Near(place);
        session.Reply(
            EstateAnswers.SC_QUERY_SINGU_SEED_INFO,
            place is null ? Unknown
                : found ? Known
                : Rumoured,
            x,
            y,
            Province,
            new WideText(found ? KindOf(place!)["NickNameID"] : ""),
            0,
            0,
            0
        );
    }

    /// <summary>
    /// Returns free land close to a hidden singularity. Explorers still have to find the exact place, but even the
    /// least skilled can do so from there.
    /// </summary>
    (int X, int Y) Near(Row place)
    {
        const int step = 12;
        var left = place.Int("x") / step * step;
        var top = place.Int("y") / step * step;
        var area = AreaOf(PlaceOf(place));
        var middle = (X: left + step / 2, Y: top + step / 2);
        // The middle itself can be in a river, where nobody can search, or on the other bank.
        return Enumerable
            .Range(0, step * step)
            .Select(i => (X: left + i % step, Y: top + i / step))
            .OrderBy(at => DistanceSquared(at, middle))
            .FirstOrDefault(
                at => AreaOf(at) == area && server.Rules.Feature<TreasureFeature>().IsFree(at.X, at.Y),
                middle
            );

        int AreaOf((int X, int Y) at) => server.Places.AreaAt(at.X, at.Y).Area;
    }
}
