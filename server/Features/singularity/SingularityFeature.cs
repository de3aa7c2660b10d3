using Common;
using Server.Wire;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>
/// Singularities, which are hidden near the cities of players until explorers find them. Then all players can send
/// armies to study them. In the end, everybody who helped gets a share of the yield.
/// </summary>
sealed class SingularityFeature(LocalServer server) : IFeature
{
    public const string Places = "singularity_rec";

    /// <summary>The table with the points that each player has studied.</summary>
    const string Shares = "singularity_share_rec";

    // The distance of a new singularity from the player's city, in tiles.
    const int Nearest = 8;
    const int Farthest = 30;

    /// <summary>How many tiles a singularity covers in each direction around its centre.</summary>
    const int Radius = 1;

    const int MostHiddenPerSecond = 20;
    const int SecondsPerMinute = 60;
    const long RespawnSeconds = 43_200;
    const long RetrySeconds = 60;
    const long StaySeconds = 3 * ServerDays.Seconds;

    /// <summary>
    /// The ids of the players for whom the server has checked, since it was started, whether there is a singularity
    /// near their city. If there was none, they have got one.
    /// </summary>
    readonly HashSet<string> checkedPlayers = [];

    /// <summary>The number of armies that the map shows at each singularity.</summary>
    readonly Dictionary<Row, int> shownArmies = [];

    static IReadOnlyList<PlainRow> Kinds => GameTables.Get("base_config").Rows;

    public void Register(Router router)
    {
        router.On(SingularityC2S.CS_SINGULARITY_SUB_MSG_QUERY_INFO, (session, args) =>
        {
            if (At(args.Int(), args.Int()) is { } place)
                SendState(session, place);
        });
        router.On(SingularityC2S.CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, (session, args) =>
        {
            if (At(args.Int(), args.Int()) is { } place)
                SendStudy(session, place);
        });
        router.On(EstateOrders.CS_PSBUILDING_QUERY_SEED, (session, _) => SendRumour(session));
        router.EverySecond(now =>
        {
            if (Eras.Now(server.World) < Explorers.FirstEra)
                return;
            if (server.Places.Realm is not null)
                AddForNewPlayers(now);
            // Hiding a singularity takes time. With a limit per second, the server doesn't stall when many new players
            // arrive together.
            var hidden = 0;
            foreach (var place in Rows.ToList())
                if (place.Long("back") > 0 && place.Long("back") <= now)
                {
                    hidden++;
                    if (hidden <= MostHiddenPerSecond)
                        Hide(place);
                }
                else if (IsFound(place))
                    Update(place, now);
        });
        router.EveryDay(static player => player.Thing["SingularityCount"] = 0);
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Follow(player));
    }

    void AddForNewPlayers(long now)
    {
        foreach (var player in server.World.Players)
            if (
                player.Thing.Text("MainCityUID").Length > 0
                && checkedPlayers.Add(player.Uid)
                && PlaceNear(player) is null
            )
                Frontier.Add(server.World, Places, ("near", player.Uid), ("back", now));
    }

    void Update(Row place, long now)
    {
        CountPoints(place, now);
        // Singularities vanish after some time. Otherwise one that nobody nearby can study would prevent all further
        // ones.
        if (IsFound(place) && place.Long("gone") <= now)
            Finish(place);
        if (!IsFound(place))
            return;
        // The time until the study is finished changes when an army leaves, so update the map.
        var armies = ArmiesAt(PlaceOf(place)).Count;
        if (shownArmies.GetValueOrDefault(place) == armies)
            return;
        shownArmies[place] = armies;
        Show(place);
    }

    // ---------- places

    IEnumerable<Row> Rows => Frontier.All(server.World, Places);

    /// <summary>The singularities that have been found, and that the map shows.</summary>
    public IEnumerable<Row> Found => Rows.Where(IsFound);

    /// <summary>Returns the singularity whose centre is on a tile, if it has been found.</summary>
    public Row? At(int x, int y) => FindNear(x, y, radius: 0);

    /// <summary>
    /// Returns the singularity that covers a tile, either with its centre or with the tiles around it. Singularities
    /// that haven't been found are left out.
    /// </summary>
    public Row? Over(int x, int y) => FindNear(x, y, Radius);

    Row? FindNear(int x, int y, int radius) => server.World.Tiles.Rows(Places, x, y, radius).FirstOrDefault(IsFound);

    public static bool IsFound(Row place) => place.Int("found") == 1;

    Row? PlaceNear(Player player) => Rows.FirstOrDefault(place => place.Text("near") == player.Uid);

    public static PlainRow KindOf(Row place) =>
        Kinds.First(kind => kind.Int("Type") == place.Int("kind") && kind.Int("Level") == place.Int("level"));

    public static (int X, int Y) PlaceOf(Row place) => (place.Int("x"), place.Int("y"));

    static int PackedOf(Row place) => place.Int("x") << 16 | place.Int("y");

    /// <summary>
    /// Hides a new singularity near the player's city, or tries again later if there is no free place.
    /// </summary>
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
    /// Moves a hidden singularity near the player's new home, if the home has moved too far away from it.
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
    /// Reveals the nearest hidden singularity in range. If somebody has built on its place since it was hidden, it
    /// appears on a free place nearby.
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
            .. from stay in server.World.Tiles.Rows(RecordNameDefine.RECORDNAME_ARMY_POS, place.X, place.Y)
            where stay.Is("purpose", PURPOSE_TYPE_STUDY_SINGULARTIY)
            let player = server.World.PlayerOf(stay)
            let army = Armies.Of(player, stay.Text("army uid"))
            where army is not null
            select (player, army),
        ];

    /// <summary>
    /// Returns the reason why an army can't march to a singularity, as a text key, or null if it can.
    /// </summary>
    public string? Refusal(MarchType purpose, Row place)
    {
        if (purpose != PURPOSE_TYPE_STUDY_SINGULARTIY)
            return "March_NoField";
        return ArmiesAt(PlaceOf(place)).Count >= KindOf(place).Int("TotalPeople") ? "Singularity_Full" : null;
    }

    public void OnArrived((int X, int Y) place)
    {
        if (At(place.X, place.Y) is not { } found)
            return;
        if (ArmiesAt(place).Count <= 1)
            found["counted"] = server.Clock.Now;
        Show(found);
    }

    /// <summary>Returns the points that these armies study together in a minute.</summary>
    float RateOf(IEnumerable<(Player Player, Thing Army)> armies, Row place) =>
        armies.Sum(army => ExplorerFeature.RateOf(army.Player, army.Army, KindOf(place)));

    /// <summary>Adds the points that the armies have studied since the last full minute.</summary>
    void CountPoints(Row place, long now)
    {
        var minutes = (now - place.Long("counted")) / SecondsPerMinute;
        if (minutes < 1)
            return;
        var armies = ArmiesAt(PlaceOf(place));
        var most = KindOf(place).Int("TotalValue");
        place["counted"] = place.Long("counted") + minutes * SecondsPerMinute;
        var rate = RateOf(armies, place);
        if (!(rate > 0))
            return;
        // Many minutes may have passed while the server wasn't running, but armies can't study more points than a
        // singularity has.
        minutes = Math.Min(minutes, (long)Math.Ceiling((most - place.Int("value")) / rate));
        foreach (var army in armies)
            AddPoints(place, army.Player, (int)(minutes * RateOf([army], place)));
        if (place.Int("value") >= most)
            Finish(place);
        else
            Show(place);
    }

    IEnumerable<Row> SharesOf(Row place) => server.World.Tiles.Rows(Shares, place.Int("x"), place.Int("y"));

    void AddPoints(Row place, Player player, int points)
    {
        var share = SharesOf(place).FirstOrDefault(share => share.Text("player") == player.Uid)
            ?? Frontier.Add(server.World, Shares, ("packed tile", PackedOf(place)), ("player", player.Uid));
        share["value"] = share.Int("value") + points;
        place["value"] = place.Int("value") + points;
    }

    /// <summary>
    /// Removes a singularity when it has been studied completely or its time is over. Everybody who helped gets their
    /// share of the yield by mail.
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
                SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM,
                "Letter_Realm",
                "Singularity_Letter",
                $"{letter}#{Math.Max(1, (int)(part * 100))}",
                server.Clock.Now,
                [.. yields.Select(drop => drop with { Count = Math.Max(1, (int)Math.Round(drop.Count * part)) })]
            );
        }
    }

    // ---------- answers

    /// <summary>
    /// Returns the number of armies at a singularity and its limit, the points studied so far, and when the study will
    /// be finished (0 while no army studies there).
    /// </summary>
    public (int Armies, int Most, int Value, long Ends) StateOf(Row place)
    {
        var armies = ArmiesAt(PlaceOf(place));
        var kind = KindOf(place);
        var missingPoints = kind.Int("TotalValue") - place.Int("value");
        var rate = RateOf(armies, place);
        var end = rate > 0 ? place.Long("counted") + SecondsPerMinute * (long)Math.Ceiling(missingPoints / rate) : 0;
        return (armies.Count, kind.Int("TotalPeople"), place.Int("value"), end);
    }

    void SendState(Session session, Row place)
    {
        var kind = KindOf(place);
        var state = StateOf(place);
        session.Reply(
            SingularityS2C.SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET,
            new SingularityState
            {
                X = place.Int("x"),
                Y = place.Int("y"),
                Name = kind["NickNameID"],
                Kind = place.Int("kind"),
                Level = place.Int("level"),
                Policy = kind.Float("Policy"),
                Skills =
                [
                    .. kind.List("Skills")
                        .Select(skill => new NeededSkill { Skill = int.Parse(skill), Level = kind.Int("SkillLevel") }),
                ],
                Armies = state.Armies,
                MostArmies = state.Most,
                Points = state.Value,
                AllPoints = kind.Float("TotalValue"),
                PointsPerMinute = RateOf(ArmiesAt(PlaceOf(place)), place),
                SecondsLeft = Math.Max(0, state.Ends - server.Clock.Now),
                Percent = state.Value * 100 / kind.Int("TotalValue"),
            }
        );
    }

    void SendStudy(Session session, Row place)
    {
        var armies = ArmiesAt(PlaceOf(place));
        session.Reply(
            SingularityS2C.SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY,
            new SingularityStudy
            {
                X = place.Int("x"),
                Y = place.Int("y"),
                PointsPerMinute = (int)RateOf(armies, place),
                Points = place.Int("value"),
                AllPoints = KindOf(place).Long("TotalValue"),
                StaminaUsed = armies.Count * MarchPrice.Of(PURPOSE_TYPE_STUDY_SINGULARTIY, GameTables.Setting),
                StaminaLeft = (int)armies.Sum(static army => Armies.StaminaOf(army.Player, army.Army)),
            }
        );
    }

    /// <summary>
    /// Sends what the player knows about the singularity near their city: its name if it has been found, and otherwise
    /// roughly where it is.
    /// </summary>
    public void SendRumour(Session session)
    {
        var place = PlaceNear(session.Me) is { } row && row.Int("x") > 0 ? row : null;
        if (place is null)
            Send(SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_FILED, Cities.HomeOf(session.Me) ?? default, "");
        else if (IsFound(place))
            Send(SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_BIG, PlaceOf(place), KindOf(place)["NickNameID"]);
        else
            Send(SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_SMAILL, LandNear(place), "");

        void Send(SINGULARITY_SEED_RESULT knowledge, (int X, int Y) location, string name) =>
            session.Reply(
                EstateAnswers.SC_QUERY_SINGU_SEED_INFO,
                new SingularityRumour
                {
                    Knowledge = knowledge,
                    X = location.X,
                    Y = location.Y,
                    Hint = SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_SUPREGION,
                    Name = name,
                }
            );
    }

    /// <summary>
    /// Returns free land close to a hidden singularity. Explorers still have to find the exact place, but even the
    /// least skilled can do so from there.
    /// </summary>
    (int X, int Y) LandNear(Row place)
    {
        const int step = 12;
        var left = place.Int("x") / step * step;
        var top = place.Int("y") / step * step;
        var area = AreaOf(PlaceOf(place));
        var middle = (X: left + step / 2, Y: top + step / 2);
        // Use a place near the middle: the middle itself can be in a river, where nobody can search, or on the other
        // bank.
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
