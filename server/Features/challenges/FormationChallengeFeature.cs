using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The formation challenge. A few times a day an army fights a row of camps, one after the other, for as long as it
/// wins. Only one class of soldiers takes part, which changes every day.
/// </summary>
sealed class FormationChallengeFeature(LocalServer server)
    : ChallengeFeature(server, ChallengeType.CHALLENGE_FORMATION_NEW, static role => role.FormationChallenges)
{
    public override void Register(Router router)
    {
        base.Register(router);
        router.EveryDay(Begin);
    }

    /// <summary>Starts a new day. Players who beat all camps of a level face stronger ones.</summary>
    void Begin(Player player)
    {
        var state = StateOf(player) ?? player.Role.FormationChallenges.Add(new() { Type = Kind, Difficulty = 1 });
        if (state.Cleared && GetLevel(state.Difficulty + 1) is not null)
            state.Difficulty += 1;
        var level = GetLevel(state.Difficulty)!;
        var armies = GetCamps(state).ArmiesByDay;
        var soldierClass = (int)(Server.World.Day % armies.Count);
        var guards = player.Role.ChallengeGuards;
        guards.Clear();
        foreach (var npc in armies[soldierClass])
            guards.Add(new() { NPCArmyId = int.Parse(npc), Percent = 1f });
        state.Count = 0;
        state.TotalCount = level.DayNums;
        state.ArmyType = soldierClass + 1;
        state.Cleared = false;
        state.TotalArmies = guards.Count;
        state.Armies = guards.Count;
    }

    static FormationChallengeCampsConfig GetCamps(Challenge state) =>
        GameTables.Get<FormationChallengeCampsConfig>().Find("DifficultID", state.Difficulty)!;

    static FormationChallengeLevelConfig? GetLevel(int difficulty) =>
        GameTables.Get<FormationChallengeLevelConfig>().Find("DifficultID", difficulty);

    protected override string? Refusal(Player player, Challenge state, Army army)
    {
        if (!HasOpenTry(state))
            return ChallengeRules.NoTriesLeft;
        return Armies.HeroesOf(player, army).Any(hero => CanFight(state, hero)) ? null : "Challenge_Soldiers";
    }

    protected override void OnSetOut(Challenge state) => state.Count += 1;

    static bool CanFight(Challenge state, Hero hero) =>
        hero.SoldierType == ChallengeRules.SoldiersOf(state.ArmyType) && hero.SoldierCount > 0;

    protected override void Fight(Player player, Army army, Challenge state)
    {
        var soldierFactor = ChallengeRules.Growth(GetLevel(state.Difficulty)!.SoldierAddPercent);
        // The soldiers that each hero still has, by the uids of the heroes.
        var soldiers = Armies
            .HeroesOf(player, army)
            .Where(hero => CanFight(state, hero))
            .ToDictionary(static hero => hero.Uid, static hero => hero.SoldierCount);
        // The day may have changed while the army was on its way, and with it the class of soldiers that can fight.
        if (soldiers.Count == 0)
            return;
        // An army that set out the day before fights today's camps, so it uses one of today's tries.
        state.Count = Math.Max(1, state.Count);
        var leader = Armies.HeroesOf(player, army).First(hero => soldiers.ContainsKey(hero.Uid));
        uint? seedOfFirst = null;
        foreach (var guard in player.Role.ChallengeGuards.Where(static guard => !guard.Defeated).ToList())
        {
            var npc = GameTables.Get<NpcArmyConf>().Find(guard.NPCArmyId)!;
            var battle = FightNpcs(
                player,
                army,
                npc,
                GetCamps(state).Terrian,
                soldierFactor,
                detachment: new(SoldiersOf, leader, seedOfFirst)
            );
            seedOfFirst ??= battle.Seed;
            foreach (var hero in Armies.HeroesOf(player, army).Where(hero => soldiers.ContainsKey(hero.Uid)))
                soldiers[hero.Uid] = battle.Outcome.Living(Armies.PlaceOf(hero));
            if (!battle.Outcome.Won)
                return;
            guard.Defeated = true;
            state.Armies -= 1;
            GiveRewards(player, state);
            if (soldiers.Values.Sum() == 0)
                return;
        }

        int SoldiersOf(Hero hero) => soldiers.GetValueOrDefault(hero.Uid);
    }

    /// <summary>Gives the rewards for reaching certain numbers of beaten armies, and for beating all of them.</summary>
    void GiveRewards(Player player, Challenge state)
    {
        var beatenArmies = state.TotalArmies - state.Armies;
        var rewards = GameTables
            .Get<FormationChallengeRewardConfig>()
            .Rows.Where(reward => reward.DifficultID == state.Difficulty)
            .ToList();
        if (rewards.Find(reward => reward.ConditionNum == beatenArmies) is { } partReward)
            Give(int.Parse(partReward.RewardID[0]));
        if (state.Armies > 0)
            return;
        state.Cleared = true;
        var (armyType, difficulty) = (state.ArmyType, state.Difficulty);
        var clearedLevels = player.Role.ClearedChallenges;
        if (!clearedLevels.Exists(level => level.SubType == armyType && level.Difficulty == difficulty))
            clearedLevels.Add(
                new()
                {
                    SubType = armyType,
                    Difficulty = difficulty,
                    State = Given,
                }
            );
        if (rewards.Find(static reward => reward.ConditionNum == ChallengeRules.AllArmies) is { } fullReward)
            Give(int.Parse(fullReward.RewardID[(int)ChallengeRules.SoldiersOf(armyType)]));

        void Give(int reward)
        {
            Rewards.Give(player, Rewards.Of(reward));
            Server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, reward);
        }
    }
}
