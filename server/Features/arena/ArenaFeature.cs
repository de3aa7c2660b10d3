using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// A day in the arena. Players sign up armies and fight during opening hours. Afterwards their points decide whether
/// they change grade, and the grade decides their prize.
/// </summary>
sealed class ArenaFeature(LocalServer server) : IFeature
{
    const int MaxArmies = 50;
    const int MaxRows = 50;

    /// <summary>The rank that clients receive for a player who has no rank in their own grade.</summary>
    const int Unranked = -1;

    public void Register(Router router)
    {
        router.On<SignUpForArena>(ArenaOrders.CS_ARENA_USER_REGISTER, OnSignUp);
        router.On<AskArenaRanking>(ArenaOrders.CS_ARENA_USER_RANK, OnRanks);
        router.On(ArenaOrders.CS_ARENA_GET_REWARD, (session, _) => OnTakePrize(session));
        router.EverySecond(_ =>
        {
            if (Arena.IsOver(server.Clock))
                foreach (var player in server.World.Players)
                    EndDay(player);
            ranksByGrade.Clear();
        });
        router.EveryDay(BeginDay);
    }

    // ---------- days

    /// <summary>
    /// The players' ranks by grade. Those of a grade are calculated when its first player is judged, and stay the same
    /// until all have been judged: players who change grade must not move the others up or down.
    /// </summary>
    readonly Dictionary<int, Dictionary<Player, int>> ranksByGrade = [];

    int RankOf(Player player, int grade)
    {
        if (!ranksByGrade.TryGetValue(grade, out var ranks))
        {
            ranks = [];
            foreach (var (index, gladiator) in Arena.RankingOf(server.World, grade).Index())
                if (gladiator.Player is { } ranked)
                    ranks[ranked] = index + 1;
            ranksByGrade[grade] = ranks;
        }
        return ranks.GetValueOrDefault(player);
    }

    /// <summary>Decides the player's prize and new grade, once for each day that they signed up for.</summary>
    void EndDay(Player player)
    {
        var role = player.Role;
        if (role.ArenaTodayStatus != BattleState.SignedUp)
            return;
        role.ArenaTodayStatus = BattleState.Finished;
        // Players who signed up but never fought get no prize and keep their grade.
        if (role.ArenaTodayChallengeCount == 0)
            return;
        var grade = Arena.GradeOf(player);
        var score = role.ArenaScore;
        var rules = Arena.RulesFor(player);
        role.ArenaRank = RankOf(player, grade);
        // Today's prize replaces the last one, so send that by mail if the player never took it.
        if (role.ArenaPrize is > 0 and var lastPrize)
            Mails.Send(player, "Letter_Arena", "Letter_ArenaText", server.Clock.Now, [.. Rewards.Of(lastPrize)]);
        role.ArenaPrize = rules.DailyPrize;
        if (grade < Arena.HighestGrade(server.World) && Arena.RulesOf(grade + 1) is { } next && score >= next.BaseScore)
            Move(grade + 1, score);
        else if (grade > 1 && role.ArenaTodayScore < rules.DailyScore)
            Move(grade - 1, Math.Min(score, rules.BaseScore - 1));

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
    /// <param name="days">The number of days since this was last done for the player.</param>
    void BeginDay(Player player, long days)
    {
        EndDay(player);
        var role = player.Role;
        var victoriesLastDay = role.ArenaTodayVictory;
        var victoriesDayBefore = role.ArenaWonYesterday;
        (role.ArenaWonBefore, role.ArenaWonYesterday) = days switch
        {
            1 => (victoriesDayBefore, victoriesLastDay),
            2 => (victoriesLastDay, 0),
            _ => (0, 0),
        };
        role.ArenaTodayVictory = 0;
        role.ArenaTodayDraw = 0;
        role.ArenaTodayChallengeCount = 0;
        role.ArenaTodayScore = 0;
        role.ArenaRefills = 0;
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
            session.Refuse(Rewards.NothingToCollect);
        else if (Arena.StepOf(session.Me, server.Clock) == ArenaStep.WaitForResults)
            session.Refuse("Arena_Settling");
        else
        {
            session.Role.ArenaPrize = 0;
            Rewards.Give(session.Me, Rewards.Of(prize));
            session.Reply(SC_ARENA_USER.SC_ARENA_GET_REWARD, 0);
        }
    }

    // ---------- signing up

    /// <summary>Signs up armies for today's fights, or for tomorrow's if today's are over.</summary>
    void OnSignUp(Session session, SignUpForArena order)
    {
        var player = session.Me;
        var role = session.Role;
        if (order.Armies.Count is < 1 or > MaxArmies)
            return;
        var armies = order.Armies.Distinct().Select(uid => Armies.Of(player, uid)).ToList();
        if (WhyNotSignUp(player, armies) is { } refusal)
        {
            session.Refuse(refusal);
            return;
        }
        if (role.ArenaRegion == 0)
            role.ArenaRegion = 1;
        Arena.ReplaceEntries(player, armies.Select(static army => army!.Uid));
        if (Arena.IsOver(server.Clock))
            role.ArenaTomorrowStatus = BattleState.SignedUp;
        else
            role.ArenaTodayStatus = BattleState.SignedUp;
        session.Reply(
            SC_ARENA_USER.SC_ARENA_USER_REGISTER,
            new ArenaSignUp { SecondsToOpening = Arena.SecondsToOpening(server.Clock) }
        );
    }

    /// <summary>Returns the reason why a player can't sign up these armies now, as a text key, or null if they can.</summary>
    /// <param name="armies">The armies, with null for those that don't exist.</param>
    string? WhyNotSignUp(Player player, List<Army?> armies)
    {
        var step = Arena.StepOf(player, server.Clock);
        if (step == ArenaStep.WaitForResults)
            return "Arena_Settling";
        if (step != ArenaStep.SignUp)
            return "Arena_SignedUp";
        if (armies.Exists(static army => army is null || !Armies.IsLed(army)))
            return ArenaRules.ArmyNotReady;
        return armies.Exists(static army => army!.TotalCount < army.SoldierCountMax) ? "Arena_NotFull" : null;
    }

    // ---------- ranks

    /// <summary>
    /// Sends part of a grade's ranking. With <see cref="AskArenaRanking.OwnGrade"/>, the requested offset counts from
    /// the player's rank.
    /// </summary>
    void OnRanks(Session session, AskArenaRanking order)
    {
        var player = session.Me;
        var role = session.Role;
        var ownGrade = Arena.GradeOf(session.Me);
        var asksOwnGrade = order.Grade == AskArenaRanking.OwnGrade;
        if (!asksOwnGrade && Arena.RulesOf(order.Grade) is null)
            return;
        var grade = asksOwnGrade ? ownGrade : order.Grade;
        var ranking = Arena.RankingOf(server.World, grade);
        var rank = Arena.RankOf(player, grade == ownGrade ? ranking : Arena.RankingOf(server.World, ownGrade));
        // Players without a rank start at the top of the list.
        var origin = asksOwnGrade ? Math.Max(0, rank - 1) : 0;
        var count = Math.Clamp(order.Count, 0, MaxRows);
        var first = (int)Math.Clamp((long)origin + order.First, 0, ranking.Count);
        var end = (int)Math.Clamp((long)origin + order.First + count, first, ranking.Count);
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
                    .. Enumerable.Range(first, end - first).Select(index => RowOf(grade, index + 1, ranking[index])),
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
                Kind = ArenaOpponentKind.Npc,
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
            Kind = ArenaOpponentKind.Player,
            VictoriesYesterday = role.ArenaWonYesterday,
            VictoriesBeforeYesterday = role.ArenaWonBefore,
            RanksGained = role.ArenaRank == 0 ? 0 : role.ArenaRank - rank,
            Points = gladiator.Score,
        };
    }
}
