/*
 * Lets an army drill against the day's camps and pays for those it beats. Begin sets up the camps
 * and attempts each day, OnAttack sends an army off, and a check every second lets GoOn take it
 * through the fight, the way home and back to rest. All steps share the player's challenge row of
 * this Kind, whose "state" tells where the army is, and the table of camps. Losses are counted
 * only in a local tally in Fight, never written to the heroes here.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// A few times a day an army of the city tries itself against a row of camps. Only the day's kind of soldiers fights, one camp after the
/// other, until they are beaten. It is a drill: everybody comes home.
/// </summary>
sealed class FormationChallengeFeature(LocalServer server) : IFeature
{
    const int Kind = 4;
    const int Attack = 1, AttackAgain = 3;                                                  // requests
    const int Over = 1, Marches = 2, Returns = 3;                                           // what the city shows of the army
    const int ShowReward = 1, Granted = 1;
    /// <summary>
    /// Drills and Idle are values of an army's MoveStatus; the other three are values of "state" in
    /// the challenge row.
    /// </summary>
    const int Drills = 11, Idle = 0, AtRest = 0, OnTheWay = 1, GoesHome = 4;
    const long WaySeconds = 6;

    /// <summary>
    /// The columns with the day's camps, by kind of soldiers. The index counts from 0, while "army
    /// type" in the challenge row stores it plus 1.
    /// </summary>
    static readonly string[] armies = ["NpcIDA", "NpcIDB", "NpcIDC"];

    public void Register(Router router)
    {
        foreach (var attack in (int[])[Attack, AttackAgain])
            router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CHALLENGE, attack, (session, args) => { if (args.Int() == Kind) OnAttack(session, args.Text()); });
        router.EveryDay(Begin);
        // Each leg takes WaySeconds: an army sent at 100 fights at 106 and is at rest from 112.
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                if (StateOf(player) is { } state && state.Int("state") != AtRest && state.Long("start time") + WaySeconds <= now) GoOn(player, state);
        });
    }

    static Row? StateOf(Player player) => player.Thing.Table("challenge_rec_new").RowBy("type", Kind);

    /// <summary>Whoever beat all camps of a level finds stronger ones the next day.</summary>
    void Begin(Player player)
    {
        var state = StateOf(player) ?? player.Thing.Table("challenge_rec_new").Add(("type", Kind), ("difficulty", 1));
        // After the highest level there is no next one, so the player repeats it.
        var next = state.Int("cleared") == 1 && Level(state.Int("difficulty") + 1) is not null ? 1 : 0;
        state["difficulty"] = state.Int("difficulty") + next;
        // The kind changes daily in a cycle of three: day 7 gives 7 % 3 = 1, which is NpcIDB and
        // army type 2.
        var (level, soldiers) = (Level(state.Int("difficulty"))!, (int)(server.Clock.Day % armies.Length));
        var guards = player.Thing.Table("challenge_guard_rec");
        guards.Clear();
        foreach (var npc in GameTables.Get("FormationChallengeNew").Find("DifficultID", state.Int("difficulty"))!.List(armies[soldiers]))
            guards.Add(("NPC army id", int.Parse(npc)), ("percent", 1f));
        (state["count"], state["total count"], state["army type"], state["cleared"]) = (0, level.Int("DayNums"), soldiers + 1, 0);
        (state["total armies"], state["armies"]) = (guards.Rows.Count, guards.Rows.Count);
    }

    static PlainRow? Level(int difficulty) => GameTables.Get("FormationChallengeConf").Find("DifficultID", difficulty);

    /// <summary>
    /// An attempt is used up when the army leaves, whether or not it wins. An unknown army gets no
    /// answer.
    /// </summary>
    static void OnAttack(Session session, string uid)
    {
        if (StateOf(session.Me) is not { } state || Armies.Of(session.Me, uid) is not { } army) return;
        if (state.Int("state") != AtRest) session.Refuse("UIChallenge003");
        else if (state.Int("count") >= state.Int("total count") || state.Int("armies") == 0) session.Refuse("UIChallenge002");
        else if (!Armies.IsFree(army)) session.Refuse("UIArmyInBusy");
        else if (!Armies.HeroesOf(session.Me, army).Any(hero => Fights(state, hero))) session.Refuse("Challenge_Soldiers");
        else
        {
            (state["count"], state["own army uid"], state["start time"], state["state"]) = (state.Int("count") + 1, uid, session.Clock.Now, OnTheWay);
            // Marks the army as occupied until GoOn sets it back to Idle.
            army["MoveStatus"] = Drills;
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CHALLENGE, Marches, Kind, army.Text("CityUID"));
        }
    }

    static bool Fights(Row state, Thing hero) => hero.Int("SoldierType") == state.Int("army type") - 1 && hero.Int("SoldierCount") > 0;

    /// <summary>
    /// Takes the next step once a leg is over. If the army no longer exists, the state goes
    /// straight to rest, so that the player can start again.
    /// </summary>
    void GoOn(Player player, Row state)
    {
        var army = Armies.Of(player, state.Text("own army uid"));
        if (army is not null && state.Int("state") == OnTheWay)
        {
            Fight(player, army, state);
            (state["state"], state["start time"]) = (GoesHome, server.Clock.Now);
            Tell(Returns);
            return;
        }
        army?["MoveStatus"] = Idle;
        (state["state"], state["own army uid"]) = (AtRest, "");
        Tell(Over);

        void Tell(int what) => server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CHALLENGE, what, Kind, army?.Text("CityUID") ?? "");
    }

    void Fight(Player player, Thing army, Row state)
    {
        // Strengthens the camps by level: a SoldierAddPercent of 20 makes the factor 1.2.
        var more = 1 + Level(state.Int("difficulty"))!.Int("SoldierAddPercent") / 100f;
        // The soldiers still standing, by hero, for those of the day's kind. This tally shrinks
        // from camp to camp.
        var standing = Armies.HeroesOf(player, army).Where(hero => Fights(state, hero)).ToDictionary(static hero => hero.Uid, static hero => hero.Int("SoldierCount"));
        uint? series = null;
        // Camps beaten in an earlier attempt today are skipped, so a new attempt goes on where the
        // last one stopped.
        foreach (var guard in player.Thing.Table("challenge_guard_rec").Rows.Where(static guard => guard.Int("defeated") == 0).ToList())
        {
            var npc = GameTables.Get("npc_army_conf").Find("ID", guard.Int("NPC army id"))!;
            var (uid, now) = (server.World.NextUid('B'), server.Clock.Now);
            var seed = uint.Parse(uid.AsSpan(1));
            // The seed of the first battle marks all reports of this attempt as one series.
            series ??= seed;
            var (mine, theirs) = (BattleSide.Of(player, army) with { Soldiers = standing.Values.Sum() }, BattleSide.Of(npc));
            // Heroes of another kind aren't in the tally and so enter with 0 soldiers.
            var battle = Battles.Fight(Battles.ArmyOf(player, army, soldiers: hero => standing.GetValueOrDefault(hero.Uid)), Battles.ArmyOf(npc, more), seed);
            BattleReports.Tell(player, true, uid, seed, now, BattlePrize.Drill(army, npc.Int("ID"), Kind) with { Series = series }, mine, theirs, battle);
            foreach (var hero in Armies.HeroesOf(player, army).Where(hero => standing.ContainsKey(hero.Uid))) standing[hero.Uid] = battle.Living(Armies.PlaceOf(hero));
            // A draw ends the attempt too. The camp's losses aren't kept, so it meets the next
            // attempt at full strength.
            if (!battle.Won) return;
            (guard["defeated"], state["armies"]) = (1, state.Int("armies") - 1);
            Reward(player, state);
            if (standing.Values.Sum() == 0) return;
        }
    }

    /// <summary>For each bracket that is full, and for all of them.</summary>
    void Reward(Player player, Row state)
    {
        // Called after each victory, so the number rises by one and meets each bracket once a day.
        // With 5 camps and 2 left, it is 3.
        var beaten = state.Int("total armies") - state.Int("armies");
        var rows = GameTables.Get("FormationChallengeReward").Rows.Where(row => row.Int("DifficultID") == state.Int("difficulty")).ToList();
        if (rows.Find(row => row.Int("ConditionNum") == beaten) is { } bracket) Give(bracket.List("RewardID")[0]);
        if (state.Int("armies") > 0) return;
        // Begin reads this the next day to raise the level.
        state["cleared"] = 1;
        // The row with ConditionNum 0 is for beating all camps. Its list needs an entry for each
        // kind of soldiers.
        if (rows.Find(static row => row.Int("ConditionNum") == 0) is { } all) Give(all.List("RewardID")[state.Int("army type") - 1]);

        void Give(string reward)
        {
            Rewards.Give(player, Rewards.Of(int.Parse(reward)));
            // A player who is offline still gets the reward, just not this message.
            server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GENERAL_REWARD, ShowReward, Granted, 0, int.Parse(reward));
        }
    }
}
