using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The contests of each era. When it ends, the best in their rankings get a prize by mail. Wars between alliances are
/// contests, too, and reward each fighter for what they did.
/// </summary>
sealed class ContestFeature(LocalServer server) : IFeature
{
    const int New = 1;
    const int WholeNumber = 2;
    const int Peace = 0;
    const int War = 1;
    const int TileBits = 16;
    const int MostHolders = 10;
    const string Record = "DynamicActivityRec";

    /// <summary>Contests of the last eras, which include other worlds.</summary>
    static readonly string[] crossWorldContests = ["13", "14"];

    readonly Rankings rankings = new(server);

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_QUERY_GUILD_ACTIVITY_INFO, (session, _) => SendStanding(session));
        router.On(HegemonyOrders.AskTimes, (session, _) =>
            session.Reply(HegemonyAnswers.Times, Eras.StartOf(server.World), End)
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_GUILD_PRO, (session, args) =>
        {
            if (args.Text() != TreasureHunts.Score || Alliances.Of(session.Me) is not { } alliance)
                return;
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_PRO,
                TreasureHunts.Score,
                WholeNumber,
                alliance.Int("treasure score")
            );
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK, (session, _) =>
        {
            var holders = server
                .World.All(Alliances.Kind)
                .Select(alliance =>
                    (Alliance: alliance, Seconds: FamousCities.WonderSeconds(alliance, session.Clock.Now))
                )
                .Where(static holder => holder.Seconds > 0)
                .OrderByDescending(static holder => holder.Seconds)
                .ToList();
            var own = Alliances.Of(session.Me);
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_WONDERWAR_RANKINFO,
                [
                    holders.Find(holder => holder.Alliance == own).Seconds,
                    0,
                    .. holders
                        .Take(MostHolders)
                        .SelectMany(static holder =>
                            new object[] { new WideText(holder.Alliance.Text("name")), holder.Seconds }
                        ),
                ]
            );
        });
        router.On(NoticeSeenOrders.Contest, static (session, args) =>
        {
            if (session.Role.Table(Record).RowBy("activity id", args.Int()) is { } row)
                row["red point"] = 0;
        });
        foreach (var question in Enum.GetValues<S2CSW_QUERY>())
            router.On(question, (session, _) => TellWar(session, question));
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Follow(player));
        router.EverySecond(_ =>
        {
            EndEras();
            foreach (var (player, session) in server.Sessions)
            {
                Follow(player);
                if (told.TryGetValue(player, out var known) && known != ScoreFor(player))
                    TellWar(session, S2CSW_QUERY.S2CSW_QUERY_DECL);
            }
        });
    }

    // ---------- current contests

    static string[] Of(int era) => Eras.Row(era)?.List("AllianceActivity") ?? [];

    long End => Eras.StartOf(server.World) + (Eras.Row(Eras.Now(server.World))?.Long("MaxTime") ?? 0);

    /// <summary>
    /// Updates the player's list of contests. New ones are marked until the player has looked at them.
    /// </summary>
    void Follow(Player player)
    {
        var rows = player.Thing.Table(Record);
        var running = Of(Eras.Now(server.World)).Select(id => (Id: int.Parse(id), End)).ToList();
        if (WarOf(player) is { } war)
            running.InsertRange(
                0,
                new[] { false, true }.Select(walls => (WarContests.Of(WorldType, walls), war.Long("ends")))
            );
        if (rows.Rows.Select(static row => (row.Int("activity id"), row.Long("end time"))).SequenceEqual(running))
            return;
        var seen = rows
            .Rows.Where(static row => row.Int("red point") == 0)
            .Select(static row => (row.Int("activity id"), row.Long("end time")))
            .ToHashSet();
        player.Thing["HegemonyFlag"] = running.Exists(static contest => crossWorldContests.Contains($"{contest.Id}"))
            ? 1
            : 0;
        rows.Clear();
        foreach (var contest in running)
            rows.Add(
                ("activity id", contest.Id),
                ("end time", contest.End),
                ("red point", seen.Contains(contest) ? 0 : New)
            );
    }

    void SendStanding(Session session)
    {
        var own = Alliances.Of(session.Me);
        var home = own is null ? session.Me : server.World.PlayerBy(own.Text("leader"));
        var members = own is null ? [] : Alliances.MembersOf(server.World, own);
        var cities = new List<HeldFamousCity>();
        foreach (var alliance in server.World.All(Alliances.Kind))
        foreach (var city in FamousCities.Of(alliance))
            cities.Add(
                new()
                {
                    X = city.Int("x"),
                    Y = city.Int("y"),
                    Level = city.Int("level"),
                    Holder = alliance.Text("name"),
                }
            );
        session.Reply(
            AllianceAnswers.SC_GUILD_QUERY_GUILD_ACTIVITY_INFO,
            new ContestStanding
            {
                State = own?.Int("state") ?? 0,
                Region = home?.Thing.Int("BornSuperRegion") ?? 0,
                Level = own?.Int("level") ?? 0,
                Exploit = members.Sum(static member => member.Player.Thing.Long("ExploitTotal")),
                Fields = own is null ? 0 : AllianceLand.Of(own).Count,
                Overlord = GetOverlord(),
                Cities = cities,
            }
        );
    }

    /// <summary>
    /// Returns the name of the alliance that gets the first prize for its rank as a nation, or an empty text. Several
    /// alliances may have the highest rank, one in each region, but only the first in the ranking wins.
    /// </summary>
    string GetOverlord() =>
        rankings.Best("union_rank_list") is [var (uid, state), ..] && state == Nations.Highest
            ? server.World.Find(Alliances.Kind, uid)!.Text("name")
            : "";

    // ---------- prizes

    /// <summary>
    /// Gives the prizes for each era once, after its end. No other era follows the last one, so its own time decides.
    /// </summary>
    void EndEras()
    {
        var calendar = server.World.Only("calendar");
        var era = Eras.Now(server.World);
        var judged = calendar.Int("eras judged");
        var over =
            Eras.Row(era + 1) is null && Eras.StartOf(server.World) > 0 && server.Clock.Now >= End ? era + 1 : era;
        if (judged >= over)
            return;
        calendar["eras judged"] = over;
        foreach (var id in Of(over - 1))
            if (
                GameTables.Get("Contest").Find("ID", id) is { } contest
                && GameTables.Get("AllianceActivityMain").Find("ID", id) is { } row
            )
                Reward(contest, row.List("Group"));
    }

    /// <summary>
    /// Gives the prizes of a contest. The first prize goes to all places up to the first limit, the second to those up
    /// to the next, and so on. Alliances with the same number of cities share a place, as the contest's window says.
    /// </summary>
    void Reward(PlainRow contest, string[] prizes)
    {
        var best = rankings.Best(contest["List"]);
        var steps = prizes.Zip(contest.List("Places").Select(int.Parse)).ToList();
        foreach (var (at, (uid, value)) in best.Index())
        {
            var place =
                1 + (contest["List"] == "famouscity_rank_list" ? best.FindIndex(other => other.Value == value) : at);
            if (steps.Find(step => place <= step.Second) is not ({ } prize, _))
                break;
            var winners = server.World.Find(Alliances.Kind, uid) is { } alliance
                ? Alliances.MembersOf(server.World, alliance).Select(static member => member.Player)
                : [server.World.PlayerBy(uid)!];
            foreach (var winner in winners)
                Send(winner, contest["ID"], prize, $"Letter_ContestText#@,{NameOf(contest["ID"])},{place}");
        }
    }

    static string NameOf(string contest) => "AllianceActivityScrollItem" + contest;

    /// <summary>
    /// Sends a prize by mail. Its title is the name of the contest, because several prizes may arrive at once.
    /// </summary>
    void Send(Player winner, string contest, string prize, string text) =>
        Mails.Send(
            winner,
            MailKind.System,
            "Letter_Realm",
            NameOf(contest),
            text,
            server.Clock.Now,
            [.. Rewards.Of(GameTables.Get("AllianceActivityTask").Find("ID", prize)!.Int("RewardID"))]
        );

    // ---------- wars

    /// <summary>
    /// Returns the war that matters to the player: the one in which they have done most, or else the oldest.
    /// </summary>
    Thing? WarOf(Player player) =>
        Alliances.Of(player) is { } alliance
            ? Wars.Of(server.World, alliance).MaxBy(war => Wars.ExploitOf(war, player) + Wars.WallDamageOf(war, player))
            : null;

    /// <summary>
    /// Returns whether the player's alliance holds the city that the war is about. Its members need to break fewer
    /// walls for a prize.
    /// </summary>
    bool HoldsCity(Player player, Thing war) =>
        Wars.HolderAt(server, war.Int("x"), war.Int("y")) is { } holder && Alliances.Of(player) == holder;

    int WorldType => WorldTypes.Of(Eras.Now(server.World));

    /// <summary>Rewards everybody who fought in a war, after its end.</summary>
    public void RewardFighters(Thing war)
    {
        foreach (var player in Wars.FightersOf(server.World, war))
        {
            var exploit = Wars.ExploitOf(war, player);
            var walls = Wars.WallDamageOf(war, player);
            server.Events.Tell(player, GameEvent.WarFought, "", exploit);
            Reward(player, forWalls: false, "Exploit", exploit, "Letter_FighterText");
            Reward(
                player,
                forWalls: true,
                HoldsCity(player, war) ? "WinScore" : "LostScore",
                walls,
                "Letter_WallsText"
            );
        }

        void Reward(Player fighter, bool forWalls, string needed, int points, string letter)
        {
            var contest = GameTables.Get("AllianceActivityMain").Find("ID", WarContests.Of(WorldType, forWalls))!;
            // Prizes are listed from best to worst.
            if (
                contest
                    .List("Group")
                    .FirstOrDefault(id =>
                        points
                        >= int.Parse(GameTables.Get("AllianceActivityTask").Find("ID", id)![needed].Split('-')[0])
                    ) is
                { } prize
            )
                Send(fighter, contest["ID"], prize, News.Write(letter, [News.Text(ToldAmount.Of(points))]));
        }
    }

    /// <summary>For each player, the state of their war that they were told last.</summary>
    readonly Dictionary<Player, (string, int, int, int, int, bool)> told = [];

    (string War, int Mine, int Theirs, int Walls, int Home, bool Holds) ScoreFor(Player player)
    {
        if (WarOf(player) is not { } war)
            return default;
        var (own, other) = Sides(player, war);
        return (
            war.Uid,
            Wars.ScoreOf(war, own),
            Wars.ScoreOf(war, other),
            Wars.WallDamageOf(war, player),
            PlaceOf(war, war.Text("attacker")),
            HoldsCity(player, war)
        );
    }

    static (string Own, string Other) Sides(Player player, Thing war) =>
        war.Text("attacker") == Alliances.Of(player)!.Uid
            ? (war.Text("attacker"), war.Text("target"))
            : (war.Text("target"), war.Text("attacker"));

    void TellWar(Session session, S2CSW_QUERY question)
    {
        var me = session.Me;
        var war = WarOf(session.Me);
        void Reply(params ReadOnlySpan<object> values) => session.Reply(question, values);
        if (question == S2CSW_QUERY.S2CSW_QUERY_DECL)
            told[me] = ScoreFor(me);
        if (question == S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT_2)
            Reply(war is null ? 0 : Wars.ExploitOf(war, me));
        else if (question == S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT)
            Reply(Walls());
        else if (question != S2CSW_QUERY.S2CSW_QUERY_DECL || war is null)
            Reply(Peace);
        else
        {
            var (own, other) = Sides(me, war);
            Reply(
                War,
                Name(own),
                PlaceOf(war, own),
                Wars.ScoreOf(war, own),
                Name(other),
                PlaceOf(war, other),
                Wars.ScoreOf(war, other)
            );
            session.Reply(S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT_2, Wars.ExploitOf(war, me));
            session.Reply(S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT, Walls());
        }

        // The damage that the player has done to walls, and whether their alliance holds the city.
        object[] Walls() => war is null ? [0, 0] : [Wars.WallDamageOf(war, me), HoldsCity(me, war) ? 1 : 0];

        WideText Name(string alliance) => new(server.World.Find(Alliances.Kind, alliance)?.Text("name") ?? "");
    }

    /// <summary>
    /// Returns the place of an alliance in a war: for the defender the city that it is about, for the attacker the home
    /// of its leader.
    /// </summary>
    int PlaceOf(Thing war, string alliance)
    {
        if (war.Text("target") == alliance)
            return war.Int("x") << TileBits | war.Int("y");
        var leader = server.World.PlayerBy(server.World.Find(Alliances.Kind, alliance)?.Text("leader") ?? "");
        return leader is not null && Cities.HomeOf(leader) is var (x, y) ? x << TileBits | y : 0;
    }
}
