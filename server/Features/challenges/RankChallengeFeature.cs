using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The ranked challenge, with a season of one week. Players rank by the number of enemy armies that they have beaten.
/// Against some of these armies, certain formations or soldiers are forbidden. Their strength depends on the player's
/// castle and the era. After the season, rewards for the ranks come by mail.
/// </summary>
sealed class RankChallengeFeature(LocalServer server)
    : ChallengeFeature(server, ChallengeType.CHALLENGE_FORMATION_RANK, static role => role.RankingChallenges)
{
    /// <summary>
    /// Returns the difficulty for a player, which is the number in the name of a table such as "RankChallenge50". At
    /// the highest castle level it rises with the era, because heroes still become stronger.
    /// </summary>
    int DifficultyFor(Player player)
    {
        if (!BuildingFeature.IsHighestCastle(player.Role.MainCityLevel))
            return 50;
        return Eras.Now(Server.World) switch
        {
            >= 5 => 80,
            >= 3 => 70,
            _ => 60,
        };
    }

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

    /// <summary>The number of the current season.</summary>
    long Season => Server.World.Week;

    void EnterSeason(Player player)
    {
        if (StateOf(player) is null && GetMissingCondition(player) is null)
            BeginSeason(player, player.Role.RankingChallenges.Add(new() { Type = Kind }));
    }

    void BeginSeason(Player player, Challenge state)
    {
        var difficulty = DifficultyFor(player);
        var terms = TermsOf(difficulty);
        state.Difficulty = difficulty;
        // An army that is still on its way fights in the new season, so it uses one of its tries.
        state.Count = state.State == ChallengeState.CHALLENGE_MARCH ? 1 : 0;
        state.TotalCount = terms.DayNums;
        state.TotalArmies = terms.ArmyNums;
        player.Role.RankChallengeVecNum = 0;
        player.Role.RankingRewards.Clear();
        SetOpponent(state, terms.ArmyNums);
    }

    static FormationChallengeLevelConfig TermsOf(int difficulty) =>
        GameTables.Get<FormationChallengeLevelConfig>().Find("DifficultID", difficulty)!;

    /// <summary>Sets how many opponents are left, and which one is next.</summary>
    static void SetOpponent(Challenge state, int remainingArmies)
    {
        state.Armies = remainingArmies;
        state.NPCGroup = GetRound(state)?.Int("NpcGroupID") ?? 0;
        state.NPCArmyId = state.NPCGroup;
    }

    static PlainRow? GetRound(Challenge state) =>
        GameTables.Get($"RankChallenge{state.Difficulty}").Find("RoundID", state.TotalArmies - state.Armies + 1);

    protected override string? Refusal(Player player, Challenge state, Army army)
    {
        if (!HasOpenTry(state) || GetRound(state) is not { } round)
            return ChallengeRules.NoTriesLeft;
        if (round.List("FormationNo").Contains(Armies.KindOf(army.Formation).ToString()))
            return ChallengeRules.WrongFormation;
        var forbiddenSoldiers = round.List("SoldierNo");
        var hasForbiddenSoldiers = Armies
            .HeroesOf(player, army)
            .Any(hero => forbiddenSoldiers.Contains(Soldiers.SubClassOf(hero.SoldierLvType).ToString()));
        return hasForbiddenSoldiers ? ChallengeRules.WrongSoldiers : null;
    }

    protected override void OnSetOut(Challenge state) => state.Count += 1;

    protected override void Fight(Player player, Army army, Challenge state)
    {
        if (GameTables.Get<NpcArmyConf>().Find(state.NPCArmyId) is not { } npc)
            return;
        var soldierFactor = ChallengeRules.Growth(TermsOf(state.Difficulty).SoldierAddPercent);
        var terrain = GetRound(state)?.Int("Terrian") ?? 0;
        if (!FightNpcs(player, army, npc, terrain, soldierFactor).Outcome.Won)
            return;
        var victories = player.Role.RankChallengeVecNum + 1;
        player.Role.RankChallengeVecNum = victories;
        SetOpponent(state, state.Armies - 1);
        if (FindRewardForVictories(state.Difficulty, victories) is not { } reward)
            return;
        Rewards.Give(player, Rewards.Of(reward));
        player.Role.RankingRewards.Add(
            new()
            {
                Wins = victories,
                Difficulty = state.Difficulty,
                State = Given,
            }
        );
        Server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, reward);
    }

    static int? FindRewardForVictories(int difficulty, int victories) =>
        GameTables
            .Get<RankChallengeRewardConfig>()
            .Rows.FirstOrDefault(reward =>
                !reward.IsForRanks && reward.DifficultID == difficulty && reward.ConditionNum == victories
            )
            ?.RewardID;

    static int? FindRewardForRank(int rank, int victories) =>
        GameTables
            .Get<RankChallengeRewardConfig>()
            .Rows.FirstOrDefault(reward =>
                reward.IsForRanks && ChallengeRules.IsForRank(reward.ConditionNum, rank, victories)
            )
            ?.RewardID;

    /// <summary>Ends a season. The rewards for the ranks are sent before anybody's result is reset.</summary>
    void EndSeason()
    {
        var calendar = Server.World.Only<Calendar>();
        var lastSeason = calendar.RankedSeason;
        if (lastSeason == Season)
            return;
        calendar.RankedSeason = Season;
        // In a new world, no season has ended yet.
        if (lastSeason == 0)
            return;
        foreach (var (index, (uid, _)) in new Rankings(Server).Best(RankingNames.RankedChallenge).Index())
        {
            var player = Server.World.PlayerBy(uid)!;
            var rank = index + 1;
            if (FindRewardForRank(rank, player.Role.RankChallengeVecNum) is { } reward)
                Mails.Send(
                    player,
                    "Letter_RankChallenge",
                    $"Letter_RankChallengeText#{rank}",
                    Server.Clock.Now,
                    [.. Rewards.Of(reward)]
                );
        }
        foreach (var player in Server.World.Players)
            if (StateOf(player) is { } state)
                BeginSeason(player, state);
    }
}
