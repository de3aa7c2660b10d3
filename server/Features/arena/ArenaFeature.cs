using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// A day in the arena. Players sign up armies and fight during opening hours. Afterwards their points decide whether
/// they change grade, and the grade decides their prize.
/// </summary>
sealed class ArenaFeature(LocalServer server) : IFeature
{
    const int Success = 0;
    const int MostArmies = 50;
    const int MostRows = 50;
    const int Unranked = -1;

    public void Register(Router router)
    {
        router.On(ArenaOrders.CS_ARENA_USER_REGISTER, OnSignUp);
        router.On<AskArenaRanking>(ArenaOrders.CS_ARENA_USER_RANK, OnRanks);
        router.On(ArenaOrders.CS_ARENA_GET_REWARD, (session, _) => OnTakePrize(session));
        router.EverySecond(_ =>
        {
            if (Arena.IsOver(server.Clock))
                foreach (var player in server.World.Players)
                    EndDay(player);
            places.Clear();
        });
        router.EveryDay(Begin);
    }

    // ---------- days

    /// <summary>
    /// The players' ranks by grade, taken before the first player is judged: somebody who changes grade must not move
    /// the others up or down.
    /// </summary>
    readonly Dictionary<int, Dictionary<Player, int>> places = [];

    int PlaceOf(Player player, int grade)
    {
        if (!places.TryGetValue(grade, out var ranked))
            places[grade] = ranked = Arena
                .Ranked(server.World, grade)
                .Select(static (one, i) => (one.Player, Place: i + 1))
                .Where(static one => one.Player is not null)
                .ToDictionary(static one => one.Player!, static one => one.Place);
        return ranked.GetValueOrDefault(player);
    }

    /// <summary>Decides the player's prize and new grade, once for each day that they signed up for.</summary>
    void EndDay(Player player)
    {
        var role = player.Role;
        if (role.ArenaTodayStatus != BattleState.State2)
            return;
        role.ArenaTodayStatus = BattleState.State3;
        // Players who signed up but never fought get no prize and keep their grade.
        if (role.ArenaTodayChallengeCount == 0)
            return;
        var grade = Arena.GradeOf(player);
        var score = role.ArenaScore;
        var terms = Arena.TermsOf(player);
        role.ArenaRank = PlaceOf(player, grade);
        // Today's prize replaces the last one, so send that by mail if the player never took it.
        if (role.ArenaPrize is > 0 and var lastPrize)
            Mails.Send(
                player,
                SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM,
                "Letter_Realm",
                "Letter_Arena",
                "Letter_ArenaText",
                server.Clock.Now,
                [.. Rewards.Of(lastPrize)]
            );
        role.ArenaPrize = (int)terms.Reward.First().Value;
        if (grade < Arena.Highest(server.World) && Arena.Terms(grade + 1) is { } next && score >= next.BaseScore)
            Move(grade + 1, score);
        else if (grade > 1 && role.ArenaTodayScore < terms.DailyScore)
            Move(grade - 1, Math.Min(score, terms.BaseScore - 1));

        void Move(int newGrade, int newScore)
        {
            role.ArenaRegion = newGrade;
            role.ArenaScore = newScore;
            role.ArenaRank = 0;
        }
    }

    /// <summary>
    /// Starts the player's next day. The previous one may still have to be judged, if the server wasn't running when it
    /// ended.
    /// </summary>
    void Begin(Player player, long days)
    {
        EndDay(player);
        var role = player.Role;
        var wonBefore = role.ArenaWonYesterday;
        var wonLast = role.ArenaTodayVictory;
        (role.ArenaWonBefore, role.ArenaWonYesterday) = days switch
        {
            1 => (wonBefore, wonLast),
            2 => (wonLast, 0),
            _ => (0, 0),
        };
        foreach (
            var count in new string[]
            {
                "ArenaTodayVictory",
                "ArenaTodayDraw",
                "ArenaTodayChallengeCount",
                "ArenaTodayScore",
                "ArenaRefills",
            }
        )
            role[count] = 0;
        role.ArenaOffers.Clear();
        role.BeatenOpponents.Clear();
        Arena.Refill(player);
        role.ArenaTodayStatus = role.ArenaTomorrowStatus;
        role.ArenaTomorrowStatus = BattleState.None;
    }

    void OnTakePrize(Session session)
    {
        var prize = session.Role.ArenaPrize;
        if (prize == 0)
            session.Refuse("Arena_NoPrize");
        else if (Arena.TimeAt(server.Clock) == BattleTimeState.State3)
            session.Refuse("Arena_Settling");
        else
        {
            session.Role.ArenaPrize = 0;
            Rewards.Give(session.Me, Rewards.Of(prize));
            session.Reply(SC_ARENA_USER.SC_ARENA_GET_REWARD, Success);
        }
    }

    // ---------- signing up

    /// <summary>Signs up armies for today's fights, or for tomorrow's if today's are over.</summary>
    void OnSignUp(Session session, Args args)
    {
        var player = session.Me;
        var count = args.Int();
        if (count is < 1 or > MostArmies)
            return;
        var armies = Enumerable
            .Range(0, count)
            .Select(_ => args.Text())
            .Distinct()
            .Select(uid => Armies.Of(player, uid))
            .ToList();
        var day = Arena.IsOver(server.Clock) ? "ArenaTomorrowStatus" : "ArenaTodayStatus";
        if (Arena.TimeAt(server.Clock) == BattleTimeState.State3)
            session.Refuse("Arena_Settling");
        else if (session.Role.GetInt(day) >= (int)BattleState.State2)
            session.Refuse("Arena_SignedUp");
        else if (armies.Exists(static army => army is null || !Armies.IsLed(army)))
            session.Refuse("BattleArenaPanel010");
        else if (armies.Exists(static army => army!.TotalCount < army.SoldierCountMax))
            session.Refuse("Arena_NotFull");
        else
        {
            if (session.Role.ArenaRegion == 0)
                session.Role.ArenaRegion = 1;
            Arena.ReplaceEntries(player, armies.Select(static army => army!.Uid));
            session.Role[day] = BattleState.State2;
            session.Reply(SC_ARENA_USER.SC_ARENA_USER_REGISTER, Success, Arena.ToOpening(server.Clock));
        }
    }

    // ---------- ranks

    /// <summary>
    /// Sends part of a grade's ranking. For the player's own grade, the requested offset counts from their rank.
    /// </summary>
    void OnRanks(Session session, AskArenaRanking order)
    {
        var player = session.Me;
        var role = session.Role;
        var ownGrade = Arena.GradeOf(session.Me);
        if (order.Grade != AskArenaRanking.OwnGrade && Arena.Terms(order.Grade) is null)
            return;
        var grade = order.Grade == AskArenaRanking.OwnGrade ? ownGrade : order.Grade;
        var ranked = Arena.Ranked(server.World, grade);
        var rank = Arena.RankOf(player, grade == ownGrade ? ranked : Arena.Ranked(server.World, ownGrade));
        // Players without a rank start at the top of the list.
        var origin = order.Grade == AskArenaRanking.OwnGrade ? Math.Max(0, rank - 1) : 0;
        var count = Math.Clamp(order.Count, 0, MostRows);
        var first = (int)Math.Clamp((long)origin + order.First, 0, ranked.Count);
        var last = (int)Math.Clamp((long)origin + order.First + count, first, ranked.Count);
        session.Reply(
            SC_ARENA_USER.SC_ARENA_USER_RANK,
            new ArenaRanking
            {
                AskedGrade = order.Grade,
                First = first - origin,
                Grade = ownGrade,
                Points = role.ArenaScore,
                VictoriesToday = role.ArenaTodayVictory,
                DrawsToday = role.ArenaTodayDraw,
                FightsToday = role.ArenaTodayChallengeCount,
                Prize = role.ArenaPrize,
                Rank = rank == 0 ? Unranked : rank,
                PointsToday = role.ArenaTodayScore,
                Today = role.ArenaTodayStatus,
                Tomorrow = role.ArenaTomorrowStatus,
                Rows =
                [
                    .. Enumerable.Range(first, last - first).Select(index => RowOf(grade, index + 1, ranked[index])),
                ],
            }
        );
    }

    static ArenaRankingRow RowOf(int grade, int rank, Gladiator gladiator)
    {
        if (gladiator.Player is not { Role: var role } player)
            return new()
            {
                Grade = grade,
                Rank = rank,
                Name = gladiator.Npc!.Name,
                Alliance = "",
                Portrait = gladiator.Npc.Photo,
                Kind = ArenaChoice.Keeper,
                VictoriesYesterday = gladiator.Npc.Wins,
                VictoriesBeforeYesterday = gladiator.Npc.Wins,
                RanksGained = 0,
                Points = gladiator.Score,
            };
        return new()
        {
            Grade = grade,
            Rank = rank,
            Name = player.Name,
            Alliance = role.GuildName,
            Portrait = role.PhotoID,
            Kind = ArenaChoice.Lord,
            VictoriesYesterday = role.ArenaWonYesterday,
            VictoriesBeforeYesterday = role.ArenaWonBefore,
            RanksGained = role.ArenaRank == 0 ? 0 : role.ArenaRank - rank,
            Points = gladiator.Score,
        };
    }
}
