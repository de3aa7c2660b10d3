using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The formation challenge. A few times a day an army fights a row of camps, one after the other, until it is beaten.
/// Only one class of soldiers takes part, which changes every day. It is a drill, so no soldiers are lost.
/// </summary>
sealed class FormationChallengeFeature(LocalServer server)
    : Drill(server, (int)ChallengeType.CHALLENGE_FORMATION_NEW, RecordNameDefine.RECORDNAME_NEW_CHALLENGE_REC)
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
            ?? player
                .Thing.Table(RecordNameDefine.RECORDNAME_NEW_CHALLENGE_REC)
                .Add(("type", ChallengeType.CHALLENGE_FORMATION_NEW), ("difficulty", 1));
        var next = state.Int("cleared") == 1 && GetLevel(state.Int("difficulty") + 1) is not null ? 1 : 0;
        state["difficulty"] = state.Int("difficulty") + next;
        var level = GetLevel(state.Int("difficulty"))!;
        var soldiers = (int)(Server.Clock.Day % armies.Length);
        var guards = player.Thing.Table(RecordNameDefine.CHALLENGE_GUARD_REC);
        guards.Clear();
        foreach (var npc in GetCamps(state).List(armies[soldiers]))
            guards.Add(("NPC army id", int.Parse(npc)), ("percent", 1f));
        state["count"] = 0;
        state["total count"] = level.Int("DayNums");
        state["army type"] = soldiers + 1;
        state["cleared"] = 0;
        state["total armies"] = guards.Rows.Count;
        state["armies"] = guards.Rows.Count;
    }

    static PlainRow GetCamps(Row state) =>
        GameTables.Get("FormationChallengeNew").Find("DifficultID", state.Int("difficulty"))!;

    static PlainRow? GetLevel(int difficulty) =>
        GameTables.Get("FormationChallengeConf").Find("DifficultID", difficulty);

    protected override string? Refusal(Player player, Row state, Thing army) =>
        !HasOpenTry(state) ? "UIChallenge002"
        : Armies.HeroesOf(player, army).Any(hero => CanFight(state, hero)) ? null
        : "Challenge_Soldiers";

    protected override void OnSetOut(Row state) => state["count"] = state.Int("count") + 1;

    static bool CanFight(Row state, Thing hero) =>
        hero.Int("SoldierType") == state.Int("army type") - 1 && hero.Int("SoldierCount") > 0;

    protected override void Fight(Player player, Thing army, Row state)
    {
        var more = ChallengeRules.Growth(GetLevel(state.Int("difficulty"))!.Int("SoldierAddPercent"));
        var standing = Armies
            .HeroesOf(player, army)
            .Where(hero => CanFight(state, hero))
            .ToDictionary(static hero => hero.Uid, static hero => hero.Int("SoldierCount"));
        // The day may have changed while the army was on its way, and with it the class of soldiers that can fight.
        if (standing.Count == 0)
            return;
        var first = Armies.HeroesOf(player, army).First(hero => standing.ContainsKey(hero.Uid));
        uint? series = null;
        foreach (
            var guard in player
                .Thing.Table(RecordNameDefine.CHALLENGE_GUARD_REC)
                .Rows.Where(static guard => guard.Int("defeated") == 0)
                .ToList()
        )
        {
            var npc = GameTables.Get("npc_army_conf").Find("ID", guard.Int("NPC army id"))!;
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
            guard["defeated"] = 1;
            state["armies"] = state.Int("armies") - 1;
            GiveRewards(player, state);
            if (standing.Values.Sum() == 0)
                return;
        }

        int Standing(Thing hero) => standing.GetValueOrDefault(hero.Uid);
    }

    /// <summary>Gives the rewards for reaching certain numbers of beaten camps, and for beating all of them.</summary>
    void GiveRewards(Player player, Row state)
    {
        var beaten = state.Int("total armies") - state.Int("armies");
        var rows = GameTables
            .Get("FormationChallengeReward")
            .Rows.Where(row => row.Int("DifficultID") == state.Int("difficulty"))
            .ToList();
        if (rows.Find(row => row.Int("ConditionNum") == beaten) is { } bracket)
            Give(bracket.List("RewardID")[0]);
        if (state.Int("armies") > 0)
            return;
        state["cleared"] = 1;
        var kind = state.Int("army type");
        var difficulty = state.Int("difficulty");
        var cleared = player.Thing.Table(RecordNameDefine.CHALLENGE_REWARD_REC);
        if (!cleared.Rows.Any(row => row.Int("sub type") == kind && row.Int("difficulty") == difficulty))
            cleared.Add(("sub type", kind), ("difficulty", difficulty), ("state", Granted));
        if (rows.Find(static row => row.Int("ConditionNum") == 0) is { } all)
            Give(all.List("RewardID")[state.Int("army type") - 1]);

        void Give(string reward)
        {
            Rewards.Give(player, Rewards.Of(int.Parse(reward)));
            Server
                .Sessions.GetValueOrDefault(player)
                ?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, int.Parse(reward));
        }
    }
}
