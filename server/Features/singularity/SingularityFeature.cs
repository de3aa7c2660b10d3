using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Strange places hide near the cities of players until explorers find them. Then all may study them together: what is known of one
/// grows each minute, and in the end each gets his part of what it yields.
/// </summary>
sealed class SingularityFeature(LocalServer server) : IFeature
{
    const int Nearest = 8, Farthest = 30, Walls = 1;
    public const string Places = "singularity_rec";
    const int MostASecond = 20;
    const int Minute = 60, Percent = 100;
    const long BackSeconds = 43_200, SoonSeconds = 60, StaySeconds = 3 * 86_400;

    /// <summary>What a player hears of the place near his city: nothing, where to look, or its name. The hint tells the landscape.</summary>
    const int Unknown = 0, Heard = 1, Known = 2, Province = 2;

    readonly HashSet<string> served = [];
    /// <summary>How many armies the map shows at each.</summary>
    readonly Dictionary<Row, int> shown = [];

    static IReadOnlyList<PlainRow> Kinds => GameTables.Get("base_config").Rows;

    public void Register(Router router)
    {
        router.On(SingularityC2S.CS_SINGULARITY_SUB_MSG_QUERY_INFO, (session, args) =>
        {
            if (At(args.Int(), args.Int()) is { } place) Tell(session, place);
        });
        router.On(SingularityC2S.CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, (session, args) =>
        {
            if (At(args.Int(), args.Int()) is { } place) TellStudy(session, place);
        });
        router.On(EstateOrders.CS_PSBUILDING_QUERY_SEED, (session, _) => TellSeed(session));
        router.EverySecond(now =>
        {
            if (Eras.Now(server.World) < Explorers.FirstEra) return;
            if (server.Places.Realm is not null)
                foreach (var player in server.World.Players)
                    if (player.Thing.Text("MainCityUID").Length > 0 && served.Add(player.Uid) && PlaceNear(player) is null)
                        Frontier.Add(server.World, Places, ("near", player.Uid), ("back", now));
            // While a crowd settles, those who play are not kept waiting.
            var hidden = 0;
            foreach (var place in Rows.ToList())
                if (place.Long("back") is > 0 and var back && back <= now)
                {
                    if (hidden++ < MostASecond) Hide(place);
                }
                else if (place.Int("found") == 1)
                {
                    Count(place, now);
                    // Else one that nobody near it is fit for would be the last.
                    if (place.Int("found") == 1 && place.Long("gone") <= now) Finish(place);
                    // Whoever leaves changes when all of it will be known.
                    if (place.Int("found") == 1 && ArmiesAt(PlaceOf(place)).Count is var armies && shown.GetValueOrDefault(place) != armies)
                    {
                        shown[place] = armies;
                        Show(place);
                    }
                }
        });
        router.EveryDay(static player => player.Thing["SingularityCount"] = 0);
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Follow(player));
    }

    // ---------- where they are

    const string Shares = "singularity_share_rec";
    IEnumerable<Row> Rows => Frontier.All(server.World, Places);

    /// <summary>Those that the map shows.</summary>
    public IEnumerable<Row> Found => Rows.Where(IsFound);

    public Row? At(int x, int y) => Over(x, y, 0);
    /// <summary>With the tiles round its middle.</summary>
    public Row? Over(int x, int y) => Over(x, y, Walls);

    Row? Over(int x, int y, int far) => server.World.Tiles.Rows(Places, x, y, far).FirstOrDefault(IsFound);
    public static bool IsFound(Row place) => place.Int("found") == 1;

    Row? PlaceNear(Player player) => Rows.FirstOrDefault(place => place.Text("near") == player.Uid);

    public static PlainRow KindOf(Row place) => Kinds.First(kind => kind.Int("Type") == place.Int("kind") && kind.Int("Level") == place.Int("level"));
    public static (int X, int Y) PlaceOf(Row place) => (place.Int("x"), place.Int("y"));
    static int PackedOf(Row place) => place.Int("x") << 16 | place.Int("y");

    void Hide(Row place)
    {
        var kind = Kinds[Random.Shared.Next(Kinds.Count)];
        (place["kind"], place["level"]) = (kind.Int("Type"), kind.Int("Level"));
        if (server.World.PlayerBy(place.Text("near")) is { } player
            && server.Rules.Feature<TreasureFeature>().FreePlace(player, Nearest, Farthest) is var (x, y))
            (place["x"], place["y"], place["back"]) = (x, y, 0L);
        else place["back"] = server.Clock.Now + SoonSeconds;
    }

    /// <summary>What hid near the home that a player has left hides near his new one.</summary>
    void Follow(Player player)
    {
        if (PlaceNear(player) is { } place && place.Int("found") == 0 && place.Int("x") > 0
            && Cities.IsFarFromHome(player, place, Farthest)) Hide(place);
    }

    /// <summary>Squared.</summary>
    static int Away(Row place, (int X, int Y) from) =>
        (place.Int("x") - from.X) * (place.Int("x") - from.X) + (place.Int("y") - from.Y) * (place.Int("y") - from.Y);

    /// <summary>Explorers find the nearest hidden one that lies so near. When somebody has built there meanwhile, it moves aside.</summary>
    public Row? Find(Player player, (int X, int Y) middle, int range)
    {
        var place = Rows.Where(place => place.Int("found") == 0 && place.Int("x") > 0 && Away(place, middle) <= range * range)
            .MinBy(place => Away(place, middle));
        if (place is null) return null;
        if (Sites.IsTaken(server, place.Int("x"), place.Int("y")))
        {
            if (server.Rules.Feature<TreasureFeature>().FreePlace(player, 0, range, middle) is not var (x, y)) return null;
            (place["x"], place["y"]) = (x, y);
        }
        (place["found"], place["gone"]) = (1, server.Clock.Now + StaySeconds);
        Show(place);
        return place;
    }

    void Show(Row place) => server.Rules.Feature<MapFeature>().Changed.Add(PlaceOf(place));

    // ---------- who studies there

    List<(Player Player, Thing Army)> ArmiesAt((int X, int Y) place) =>
    [
        .. from stay in server.World.Tiles.Rows("army_pos_rec", place.X, place.Y)
        where stay.Int("purpose") == March.Study
        let player = server.World.PlayerOf(stay)
        let army = Armies.Of(player, stay.Text("army uid"))
        where army is not null
        select (player, army),
    ];

    /// <summary>Why no army can go there, as a text key.</summary>
    public string? Refusal(int purpose, Row place) => purpose != March.Study ? "March_NoField"
        : ArmiesAt(PlaceOf(place)).Count >= KindOf(place).Int("TotalPeople") ? "Singularity_Full" : null;

    public void Arrived((int X, int Y) place)
    {
        if (At(place.X, place.Y) is not { } found) return;
        if (ArmiesAt(place).Count <= 1) found["counted"] = server.Clock.Now;
        Show(found);
    }

    /// <summary>In a minute.</summary>
    float RateOf(IEnumerable<(Player Player, Thing Army)> armies, Row place) =>
        armies.Sum(army => ExplorerFeature.RateOf(army.Player, army.Army, KindOf(place)));

    void Count(Row place, long now)
    {
        var minutes = (now - place.Long("counted")) / Minute;
        if (minutes < 1) return;
        var (armies, most) = (ArmiesAt(PlaceOf(place)), KindOf(place).Int("TotalValue"));
        place["counted"] = place.Long("counted") + minutes * Minute;
        if (RateOf(armies, place) is not (> 0 and var rate)) return;
        // After a pause of the server nobody learns more than there is.
        minutes = Math.Min(minutes, (long)Math.Ceiling((most - place.Int("value")) / rate));
        foreach (var army in armies) Add(place, army.Player, (int)(minutes * RateOf([army], place)));
        if (place.Int("value") >= most) Finish(place);
        else Show(place);
    }

    IEnumerable<Row> SharesOf(Row place) => server.World.Tiles.Rows(Shares, place.Int("x"), place.Int("y"));

    void Add(Row place, Player player, int value)
    {
        var share = SharesOf(place).FirstOrDefault(share => share.Text("player") == player.Uid)
            ?? Frontier.Add(server.World, Shares, ("packed tile", PackedOf(place)), ("player", player.Uid));
        share["value"] = share.Int("value") + value;
        place["value"] = place.Int("value") + value;
    }

    /// <summary>Nothing is left to learn, or it vanishes. Whoever had a part in it gets as much of what it yields, wherever he is now.</summary>
    void Finish(Row place)
    {
        var (kind, shares) = (KindOf(place), SharesOf(place).ToList());
        var letter = place.Int("value") >= kind.Int("TotalValue") ? "Singularity_LetterText" : "Singularity_LetterGone";
        var yields = Rewards.Draw(kind.Int("Drop"));
        Show(place);
        (place["x"], place["y"], place["found"], place["value"], place["back"]) = (0, 0, 0, 0, server.Clock.Now + BackSeconds);
        foreach (var share in shares)
        {
            var part = Math.Min(1, (double)share.Int("value") / kind.Int("TotalValue"));
            share.Table.Remove(share);
            if (server.World.PlayerBy(share.Text("player")) is not { } player) continue;
            Mails.Send(player, MailKind.System, "Letter_Realm", "Singularity_Letter",
                $"{letter}#{Math.Max(1, (int)(part * Percent))}", server.Clock.Now,
                [.. yields.Select(drop => drop with { Count = Math.Max(1, (int)Math.Round(drop.Count * part)) })]);
        }
    }

    // ---------- what clients hear

    /// <summary>Armies there, how many find room, what is known, and when all of it will be.</summary>
    public (int Armies, int Most, int Value, long Ends) StateOf(Row place)
    {
        var (armies, kind) = (ArmiesAt(PlaceOf(place)), KindOf(place));
        var left = kind.Int("TotalValue") - place.Int("value");
        return (armies.Count, kind.Int("TotalPeople"), place.Int("value"),
            RateOf(armies, place) is > 0 and var rate ? place.Long("counted") + Minute * (long)Math.Ceiling(left / rate) : 0);
    }

    void Tell(Session session, Row place)
    {
        var (kind, state, rate) = (KindOf(place), StateOf(place), RateOf(ArmiesAt(PlaceOf(place)), place));
        var skills = kind.List("Skills").SelectMany(skill => new object[] { int.Parse(skill), kind.Int("SkillLevel") }).ToList();
        session.Reply(SingularityS2C.SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET, [
            place["x"], place["y"], new WideText(kind["NickNameID"]), place["kind"], place["level"],
            kind.Float("Policy"), skills.Count / 2, .. skills,
            state.Armies, state.Most, (float)state.Value, kind.Float("TotalValue"), rate, Math.Max(0, state.Ends - server.Clock.Now),
            state.Value * Percent / kind.Int("TotalValue"),
        ]);
    }

    /// <summary>What all armies there learn in a minute, what there is to know, and how much stamina it took and is left.</summary>
    void TellStudy(Session session, Row place)
    {
        var armies = ArmiesAt(PlaceOf(place));
        session.Reply(SingularityS2C.SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, place["x"], place["y"], (int)RateOf(armies, place),
            (long)place.Int("value"),
            KindOf(place).Long("TotalValue"), armies.Count * MarchPrice.Of(March.Study, GameTables.Setting),
            (int)armies.Sum(static army => Armies.StaminaOf(army.Player, army.Army)));
    }

    /// <summary>Of the place near the player's city: its name once it is found, and before what kind of land it lies in.</summary>
    public void TellSeed(Session session)
    {
        var place = PlaceNear(session.Me) is { } row && row.Int("x") > 0 ? row : null;
        var found = place?.Int("found") == 1;
        var (x, y) = place is null ? Cities.HomeOf(session.Me) ?? default : found ? PlaceOf(place) : Near(place);
        session.Reply(EstateAnswers.SC_QUERY_SINGU_SEED_INFO, place is null ? Unknown : found ? Known : Heard,
            x, y, Province, new WideText(found ? KindOf(place!)["NickNameID"] : ""), 0, 0, 0);
    }

    /// <summary>Where exactly it hides is for explorers to find out. Those who survey the land there do, however little they know.</summary>
    static (int X, int Y) Near(Row place)
    {
        const int step = 12;
        return (place.Int("x") / step * step + step / 2, place.Int("y") / step * step + step / 2);
    }
}
