using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The ranked challenge, with a season of one week. Players rank by the number of armies that they have beaten. Each
/// army forbids certain formations or soldiers, and their strength depends on the player's castle and the era. After
/// the season, rewards for the ranks come by mail.
/// </summary>
sealed class RankChallengeFeature(LocalServer server)
    : Drill(server, (int)ChallengeType.CHALLENGE_FORMATION_RANK, static role => role.RankingChallenges)
{
    const int FirstCastle = 6;
    const int ByArmies = 0;
    const int ByRank = 1;
    const int Listed = 100;
    const int Few = 0;
    const int Many = -10;
    const int ManyArmies = 10;
    const int Taken = 1;

    /// <summary>
    /// Returns the difficulty for a player. At the highest castle level it rises with the era, because heroes still
    /// become stronger.
    /// </summary>
    int DifficultyFor(Player player) =>
        !BuildingFeature.IsHighestCastle(player.Role.MainCityLevel)
            ? 50
            : Eras.Now(Server.World) switch
            {
                >= 5 => 80,
                >= 3 => 70,
                _ => 60,
            };

    public override void Register(Router router)
    {
        base.Register(router);
        router.EverySecond(_ => EndSeason());
        router.EveryDay(player =>
        {
            if (StateOf(player) is { } state)
                state.Count = 0;
        });
        Server.Events.Listen(GameEvent.Entered, (player, _, _) => EnterSeason(player));
        Server.Events.Listen(GameEvent.Built, (player, _, _) => EnterSeason(player));
        // Another city may have become the main one, with another level of castle.
        Server.Events.Listen(GameEvent.CityMoved, (player, _, _) => EnterSeason(player));
    }

    long Season => Server.Clock.Week;

    void EnterSeason(Player player)
    {
        if (StateOf(player) is null && player.Role.MainCityLevel >= FirstCastle)
            BeginSeason(
                player,
                player.Role.RankingChallenges.Add(new() { Type = (int)ChallengeType.CHALLENGE_FORMATION_RANK })
            );
    }

    void BeginSeason(Player player, Challenge state)
    {
        var height = DifficultyFor(player);
        var row = GameTables.Get<FormationChallengeConf>().Find("DifficultID", height)!;
        state.Difficulty = height;
        state.Count = 0;
        state.TotalCount = row.DayNums;
        state.TotalArmies = row.ArmyNums;
        player.Role.RankChallengeVecNum = 0;
        player.Role.RankingRewards.Clear();
        SetOpponent(state, row.ArmyNums);
    }

    /// <summary>Sets how many opponents are left, and which one is next.</summary>
    static void SetOpponent(Challenge state, int left)
    {
        state.Armies = left;
        state.NPCArmyId = (int)(state.NPCGroup = GetRound(state)?.Int("NpcGroupID") ?? 0);
    }

    static PlainRow? GetRound(Challenge state) =>
        GameTables.Get($"RankChallenge{state.Difficulty}").Find("RoundID", state.TotalArmies - state.Armies + 1);

    protected override string? Refusal(Player player, Challenge state, Army army)
    {
        if (!HasOpenTry(state))
            return "UIChallenge002";
        var round = GetRound(state);
        if (round is null)
            return "UIChallenge002";
        if (round.List("FormationNo").Contains(Armies.KindOf(army.Formation).ToString()))
            return "Challenge_Formation";
        return Armies
            .HeroesOf(player, army)
            .Any(hero => round.List("SoldierNo").Contains(Soldiers.SubClassOf(hero.SoldierLvType).ToString()))
            ? "Challenge_ForbiddenSoldiers"
            : null;
    }

    protected override void OnSetOut(Challenge state) => state.Count += 1;

    protected override void Fight(Player player, Army army, Challenge state)
    {
        if (GameTables.Get<NpcArmyConf>().Find(state.NPCArmyId) is not { } npc)
            return;
        var more = ChallengeRules.Growth(
            GameTables.Get<FormationChallengeConf>().Find("DifficultID", state.Difficulty)!.SoldierAddPercent
        );
        if (!Fight(player, army, npc, GetRound(state), more).Battle.Won)
            return;
        var beaten = player.Role.RankChallengeVecNum + 1;
        player.Role.RankChallengeVecNum = beaten;
        SetOpponent(state, state.Armies - 1);
        if (FindReward(state.Difficulty, ByArmies, row => row.Int("ConditionNum") == beaten) is not { } prize)
            return;
        Rewards.Give(player, Rewards.Of(prize));
        player.Role.RankingRewards.Add(
            new()
            {
                Wins = beaten,
                Difficulty = state.Difficulty,
                State = Taken,
            }
        );
        Server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, prize);
    }

    static int? FindReward(int height, int kind, Func<PlainRow, bool> wanted) =>
        GameTables
            .Get<RankChallengeRewardConfig>()
            .Rows.FirstOrDefault(row => row.DifficultID == height && row.RewardType == kind && wanted(row))
            ?.RewardID;

    /// <summary>
    /// Ends a season. All players in the ranking get the reward for their rank before anybody's result is reset.
    /// </summary>
    void EndSeason()
    {
        var calendar = Server.World.Only<Calendar>();
        var last = calendar.RankedSeason;
        var now = Season;
        if (last == now)
            return;
        calendar.RankedSeason = now;
        if (last == 0)
            return;
        foreach (var (before, (uid, _)) in new Rankings(Server).Best(ChallengeRules.Ranking).Index())
        {
            var player = Server.World.PlayerBy(uid)!;
            var rank = before + 1;
            var many = player.Role.RankChallengeVecNum >= ManyArmies ? Many : Few;
            if (
                FindReward(0, ByRank, row =>
                    rank <= Listed ? row.Int("ConditionNum") >= rank : row.Int("ConditionNum") == many
                ) is
                { } prize
            )
                Mails.Send(
                    player,
                    SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM,
                    "Letter_Realm",
                    "Letter_RankChallenge",
                    $"Letter_RankChallengeText#{rank}",
                    Server.Clock.Now,
                    [.. Rewards.Of(prize)]
                );
        }
        foreach (var player in Server.World.Players)
            if (StateOf(player) is { } state)
                BeginSeason(player, state);
    }
}
