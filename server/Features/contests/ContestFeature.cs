using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The contests of each era. When the era ends, the best players and alliances in the rankings get a prize by mail.
/// Wars between alliances are contests, too, and reward each fighter for what they did.
/// </summary>
sealed partial class ContestFeature(LocalServer server) : IFeature
{
    /// <summary>The largest number of alliances in the ranking by the time for which they have held wonders.</summary>
    const int MaxHolders = 10;

    readonly Rankings rankings = new(server);

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_QUERY_GUILD_ACTIVITY_INFO, (session, _) => SendStanding(session));
        RegisterUnused(router);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK, (session, _) => SendHoldersOfWonders(session));
        router.On<int>(NoticeSeenOrders.Contest, static (session, id) =>
        {
            if (session.Role.Contests.Find(contest => contest.ActivityId == id) is { } contest)
                contest.RedPoint = false;
        });
        server.Events.Listen(GameEvent.Entered, (player, _, _) => UpdateContests(player));
        router.EverySecond(_ =>
        {
            GivePrizesOfEndedEra();
            foreach (var player in server.Sessions.Keys)
                UpdateContests(player);
        });
    }

    void SendHoldersOfWonders(Session session)
    {
        var own = Alliances.Of(session.Me);
        var holders = rankings
            .Best(RankingNames.Wonders)
            .Take(MaxHolders)
            .Select(holder => new WonderHolder
            {
                Alliance = server.World.Find<Alliance>(holder.Uid)!.Name,
                Seconds = (int)holder.Value,
            });
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_WONDERWAR_RANKINFO,
            new WonderHolderList
            {
                OwnSeconds = own is null ? 0 : FamousCities.WonderSeconds(own, session.Clock.Now),
                Holders = [.. holders],
            }
        );
    }

    // ---------- current contests

    /// <summary>Returns the ids of the contests that belong to an era.</summary>
    static string[] ContestsOf(int era) => Eras.Row(era)?.AllianceActivity ?? [];

    /// <summary>
    /// Updates the player's list of contests. New ones are marked until the player has looked at them.
    /// </summary>
    void UpdateContests(Player player)
    {
        var shownContests = player.Role.Contests;
        var contests = new List<(int Id, long End)>();
        if (Wars.MainOf(player) is { } war)
        {
            contests.Add((WarContests.Of(WorldType, forWalls: false), war.Ends));
            contests.Add((WarContests.Of(WorldType, forWalls: true), war.Ends));
        }
        foreach (var id in ContestsOf(Eras.Now(server.World)))
            contests.Add((int.Parse(id), Eras.EndOf(server.World)));
        if (shownContests.Select(static contest => (contest.ActivityId, contest.EndTime)).SequenceEqual(contests))
            return;
        var seenContests = shownContests
            .Where(static contest => !contest.RedPoint)
            .Select(static contest => (contest.ActivityId, contest.EndTime))
            .ToHashSet();
        // During the contest for the hegemony, the players of several worlds can chat with each other.
        player.Role.HegemonyFlag = contests.Exists(static contest =>
            contest.Id is ContestIds.LastCrown or ContestIds.MastersAdvice
        );
        shownContests.Clear();
        foreach (var contest in contests)
            shownContests.Add(
                new()
                {
                    ActivityId = contest.Id,
                    EndTime = contest.End,
                    RedPoint = !seenContests.Contains(contest),
                }
            );
    }

    void SendStanding(Session session)
    {
        var own = Alliances.Of(session.Me);
        var leader = own is null ? session.Me : server.World.PlayerBy(own.Leader);
        var members = own is null ? [] : Alliances.MembersOf(server.World, own);
        var cities = new List<HeldFamousCity>();
        foreach (var alliance in server.World.All<Alliance>())
        foreach (var city in FamousCities.Of(alliance))
            cities.Add(
                new()
                {
                    X = city.X,
                    Y = city.Y,
                    Level = city.Level,
                    Holder = alliance.Name,
                }
            );
        session.Reply(
            AllianceAnswers.SC_GUILD_QUERY_GUILD_ACTIVITY_INFO,
            new ContestStanding
            {
                Rank = own?.State ?? 0,
                Region = leader?.Role.BornSuperRegion ?? 0,
                Level = own?.Level ?? 0,
                Exploit = members.Sum(static member => member.Player.Role.ExploitTotal),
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
    string GetOverlord()
    {
        if (rankings.Best(RankingNames.AllianceRank) is not [var (uid, rank), ..] || rank != NationRanks.Overlord)
            return "";
        return server.World.Find<Alliance>(uid)!.Name;
    }

    // ---------- prizes

    /// <summary>
    /// Gives the prizes for an era once, after its end. An era ends when the next one begins, and the last era when its
    /// time is over.
    /// </summary>
    void GivePrizesOfEndedEra()
    {
        var calendar = server.World.Only<Calendar>();
        var era = Eras.Now(server.World);
        var isLastEra = Eras.Row(era + 1) is null;
        var isLastEraOver = isLastEra && Eras.IsTimeOver(server.World, server.Clock.Now);
        var endedEras = isLastEraOver ? era + 1 : era;
        if (calendar.ErasJudged >= endedEras)
            return;
        calendar.ErasJudged = endedEras;
        foreach (var id in ContestsOf(endedEras - 1))
            if (
                GameTables.Get<ContestConfig>().Find(id) is { } contest
                && GameTables.Get<AllianceActivityMainConfig>().Find(id) is { } details
            )
                GivePrizes(contest, details.Group);
    }

    /// <summary>
    /// Gives the prizes of a contest. Each prize is for a range of ranks, and the first prize for the highest ranks.
    /// In contests for cities or exploit, alliances can share a rank.
    /// </summary>
    void GivePrizes(ContestConfig contest, string[] prizes)
    {
        var ranking = rankings.Best(contest.Ranking);
        var haveSharedRanks = contest.Ranking is RankingNames.FamousCities or RankingNames.AllianceExploit;
        var lowestRanks = contest.Places.Select(int.Parse).ToList();
        foreach (var (index, (uid, value)) in ranking.Index())
        {
            var rank = haveSharedRanks ? SharedRank.Of(value, ranking.Select(static row => row.Value)) : 1 + index;
            var prizeIndex = lowestRanks.FindIndex(lowest => rank <= lowest);
            if (prizeIndex < 0 || prizeIndex >= prizes.Length)
                break;
            var winners = server.World.Find<Alliance>(uid) is { } alliance
                ? Alliances.MembersOf(server.World, alliance).Select(static member => member.Player)
                : [server.World.PlayerBy(uid)!];
            foreach (var winner in winners)
                SendPrize(
                    winner,
                    contest.ID,
                    prizes[prizeIndex],
                    $"Letter_ContestText#@,{ContestIds.NameOf(contest.ID)},{rank}"
                );
        }
    }

    /// <summary>
    /// Sends a prize by mail. Its title is the name of the contest, because several prizes may arrive at the same time.
    /// </summary>
    void SendPrize(Player winner, string contest, string prize, string text) =>
        Mails.Send(
            winner,
            ContestIds.NameOf(contest),
            text,
            server.Clock.Now,
            [.. Rewards.Of(GameTables.Get<AllianceActivityTaskConfig>().Find(prize)!.RewardID)]
        );

    // ---------- wars

    int WorldType => WorldTypes.Of(Eras.Now(server.World));

    /// <summary>Rewards everybody who fought in a war, after its end.</summary>
    public void RewardFighters(War war)
    {
        foreach (var player in Wars.FightersOf(server.World, war))
        {
            server.Events.Tell(player, GameEvent.WarFought, amount: Wars.ExploitOf(war, player));
            RewardFighter(player, war, forWalls: false, "Letter_FighterText");
            RewardFighter(player, war, forWalls: true, "Letter_WallsText");
        }
    }

    /// <summary>
    /// Sends a fighter's prize from one of the two contests of a war. Fighters who don't meet its conditions get none.
    /// </summary>
    /// <param name="forWalls">Whether this is the contest for damaged walls, not the one for defeated soldiers.</param>
    void RewardFighter(Player fighter, War war, bool forWalls, string letter)
    {
        var contest = GameTables.Get<AllianceActivityMainConfig>().Find(WarContests.Of(WorldType, forWalls))!;
        var exploit = Wars.ExploitOf(war, fighter);
        var wallDamage = Wars.WallDamageOf(war, fighter);
        var holdsCity = Wars.HoldsCity(server, fighter, war);
        foreach (var prize in contest.Group)
        {
            var conditions = GameTables.Get<AllianceActivityTaskConfig>().Find(prize)!.War;
            var points = conditions.GetPoints(exploit, wallDamage, holdsCity);
            if (points > 0)
                SendPrize(fighter, contest.ID, prize, News.Write(letter, [News.Text(AmountArgument.Of(points))]));
        }
    }
}
