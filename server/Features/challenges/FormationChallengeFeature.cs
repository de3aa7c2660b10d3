using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The formation challenge. A few times a day an army fights a row of camps, one after the other, until it is beaten.
/// Only one class of soldiers takes part, which changes every day. It is a drill, so no soldiers are lost.
/// </summary>
sealed class FormationChallengeFeature(LocalServer server)
    : Drill(server, (int)ChallengeType.CHALLENGE_FORMATION_NEW, static role => role.FormationChallenges)
{
    const int Granted = 1;

    static readonly string[] armies = ["NpcIDA", "NpcIDB", "NpcIDC"];

    public override void Register(Router router)
    {
        base.Register(router);
        router.EveryDay(Begin);
    }

    /// <summary>Starts a new day. Players who beat all camps of a level face stronger ones.</summary>
    void Begin(Player player)
    {
        var state = StateOf(player)
            ?? player.Role.FormationChallenges.Add(
                new() { Type = (int)ChallengeType.CHALLENGE_FORMATION_NEW, Difficulty = 1 }
            );
        var next = state.Cleared == 1 && GetLevel(state.Difficulty + 1) is not null ? 1 : 0;
        state.Difficulty += next;
        var level = GetLevel(state.Difficulty)!;
        var soldiers = (int)(Server.Clock.Day % armies.Length);
        var guards = player.Role.ChallengeGuards;
        guards.Clear();
        foreach (var npc in GetCamps(state).List(armies[soldiers]))
            guards.Add(new() { NPCArmyId = int.Parse(npc), Percent = 1f });
        state.Count = 0;
        state.TotalCount = level.DayNums;
        state.ArmyType = soldiers + 1;
        state.Cleared = 0;
        state.TotalArmies = guards.Count;
        state.Armies = guards.Count;
    }

    static FormationChallengeNewConfig GetCamps(Challenge state) =>
        GameTables.Get<FormationChallengeNewConfig>().Find("DifficultID", state.Difficulty)!;

    static FormationChallengeConf? GetLevel(int difficulty) =>
        GameTables.Get<FormationChallengeConf>().Find("DifficultID", difficulty);

    protected override string? Refusal(Player player, Challenge state, Army army) =>
        !HasOpenTry(state) ? "UIChallenge002"
        : Armies.HeroesOf(player, army).Any(hero => CanFight(state, hero)) ? null
        : "Challenge_Soldiers";

    protected override void OnSetOut(Challenge state) => state.Count += 1;

    static bool CanFight(Challenge state, Hero hero) => hero.SoldierType == state.ArmyType - 1 && hero.SoldierCount > 0;

    protected override void Fight(Player player, Army army, Challenge state)
    {
        var more = ChallengeRules.Growth(GetLevel(state.Difficulty)!.SoldierAddPercent);
        var standing = Armies
            .HeroesOf(player, army)
            .Where(hero => CanFight(state, hero))
            .ToDictionary(static hero => hero.Uid, static hero => hero.SoldierCount);
        // The day may have changed while the army was on its way, and with it the class of soldiers that can fight.
        if (standing.Count == 0)
            return;
        var first = Armies.HeroesOf(player, army).First(hero => standing.ContainsKey(hero.Uid));
        uint? series = null;
        foreach (var guard in player.Role.ChallengeGuards.Where(static guard => !guard.Defeated).ToList())
        {
            var npc = GameTables.Get<NpcArmyConf>().Find(guard.NPCArmyId)!;
            var uid = Server.World.NextUid('B');
            var now = Server.Clock.Now;
            var seed = uint.Parse(uid.AsSpan(1));
            series ??= seed;
            var mine = BattleSide.Of(player, army, Standing, hero: first);
            var theirs = BattleSide.Of(npc, more);
            var battle = Battles.Fight(
                Battles.ArmyOf(player, army, soldiers: Standing),
                Battles.ArmyOf(npc, more),
                seed
            );
            BattleReports.AddReport(
                player,
                true,
                uid,
                seed,
                now,
                PrizeOf(army, npc, GetCamps(state)) with
                {
                    Series = series,
                },
                mine,
                theirs,
                battle
            );
            foreach (var hero in Armies.HeroesOf(player, army).Where(hero => standing.ContainsKey(hero.Uid)))
                standing[hero.Uid] = battle.Living(Armies.PlaceOf(hero));
            if (!battle.Won)
                return;
            Server.Events.Tell(player, GameEvent.ChallengeWon, Kind);
            guard.Defeated = true;
            state.Armies -= 1;
            GiveRewards(player, state);
            if (standing.Values.Sum() == 0)
                return;
        }

        int Standing(Hero hero) => standing.GetValueOrDefault(hero.Uid);
    }

    /// <summary>Gives the rewards for reaching certain numbers of beaten camps, and for beating all of them.</summary>
    void GiveRewards(Player player, Challenge state)
    {
        var beaten = state.TotalArmies - state.Armies;
        var rows = GameTables
            .Get<FormationChallengeRewardConfig>()
            .Rows.Where(row => row.DifficultID == state.Difficulty)
            .ToList();
        if (rows.Find(row => row.ConditionNum == beaten) is { } bracket)
            Give(bracket.RewardID[0]);
        if (state.Armies > 0)
            return;
        state.Cleared = 1;
        var kind = state.ArmyType;
        var difficulty = state.Difficulty;
        var cleared = player.Role.ChallengeRewards;
        if (!cleared.Any(row => row.SubType == kind && row.Difficulty == difficulty))
            cleared.Add(
                new()
                {
                    SubType = kind,
                    Difficulty = difficulty,
                    State = Granted,
                }
            );
        if (rows.Find(static row => row.ConditionNum == 0) is { } all)
            Give(all.RewardID[state.ArmyType - 1]);

        void Give(string reward)
        {
            Rewards.Give(player, Rewards.Of(int.Parse(reward)));
            Server
                .Sessions.GetValueOrDefault(player)
                ?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, int.Parse(reward));
        }
    }
}
