using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The regions of a city. Guards hold some of them. Once the player fulfils a region's conditions, one of their armies
/// can drive the guards away, and the player gets the land with its first building.
/// </summary>
sealed class RegionFeature(LocalServer server) : IFeature
{
    const int Locked = (int)RegionState.NOTUNLOCK;
    const int Guarded = (int)RegionState.CANUNLOCK;
    const int Open = (int)RegionState.UNLOCKED;
    const int Forward = (int)UNLOCK_LINE_DIRECTION.UNLOCK_LINE_FORWARD;
    const int Back = (int)UNLOCK_LINE_DIRECTION.UNLOCK_LINE_BACK;

    /// <summary>
    /// Seconds after which the player gets a region even if their client hasn't reported that they have watched the
    /// victory.
    /// </summary>
    const long LongestReplaySeconds = 45;

    public void Register(Router router)
    {
        router.On(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA, OnAttack);
        router.On(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_REWARD_GET_REWARD, (session, args) =>
            OnSeen(session.Me, args.Text())
        );
        server.Events.Listen(GameEvent.CityMoved, static (player, _, _) => Recheck(player));
        router.EverySecond(now =>
        {
            // Copy the lists, because a reward can add to the player's possessions, which are being enumerated.
            foreach (var (player, city, line) in Due(now, Forward).ToArray())
                Arrive(player, city, line);
            foreach (var (player, city, line) in Due(now, Back).ToArray())
                Win(player, city, line);
        });
    }

    IEnumerable<(Player, Thing, Row)> Due(long now, int direction) =>
        from player in server.World.Players
        from city in player.Own(Schema.CityOwner)
        from line in city.Table("UnlockLineRec").Rows
        where line.Int("direction") == direction && line.Long("due time") <= now
        select (player, city, line);

    /// <summary>Sets up the regions of a new city, with the default buildings in those that are open.</summary>
    public static void Begin(Thing city)
    {
        foreach (var region in CityLand.Regions)
        {
            var open = !region.Bool("NeedUnlock");
            city.Table("UnlockAreaRec")
                .Add(("region id", region.Int("AreaID")), ("region state", open ? Open : Locked));
            if (open)
                AddDefaultBuildings(city, region.Int("AreaID"));
        }
    }

    /// <summary>
    /// Lets guards appear in each region whose conditions the player now fulfils, so that it can be attacked.
    /// </summary>
    public static void Recheck(Player player)
    {
        foreach (var city in player.Own(Schema.CityOwner))
        foreach (var region in city.Table("UnlockAreaRec").Rows)
        {
            if (region.Int("region state") != Locked || Table(region.Int("region id")) is not { } row)
                continue;
            if (IsBeaten(player, row.Int("AreaID")))
                Free(city, region);
            else if (row.List("ConditionList").All(id => IsMet(player, id)))
                region["region state"] = Guarded;
        }
    }

    /// <summary>
    /// Returns whether the player has already freed this region in a city that they have given up since. The region is
    /// then free in their next city. Otherwise they could beat the same guards, and get the reward, again and again.
    /// </summary>
    static bool IsBeaten(Player player, int region) =>
        Totals.Of(player, new(GameEvent.RegionFreed, $"{region}"))
        > player
            .Own(Schema.CityOwner)
            .Count(city => city.Table("UnlockAreaRec").RowBy("region id", region)?.Int("region state") == Open);

    static void Free(Thing city, Row region)
    {
        region["region state"] = Open;
        AddDefaultBuildings(city, region.Int("region id"));
    }

    static bool IsMet(Player player, string condition) =>
        GameTables.Get("UnlockCondition").Find("ID", condition) is { } row
        && player.Thing.Int(row["Prop"]) >= row.Int("Value");

    static PlainRow? Table(int region) => GameTables.Get("AreaInfoRec").Find("AreaID", region);

    void OnAttack(Session session, Args args)
    {
        var region = args.Int();
        var uid = args.Text();
        var cityUid = args.Text();
        if (session.Me.City(cityUid) is not { } city)
            return;
        var guarded = city.Table("UnlockAreaRec").RowBy("region id", region)?.Int("region state") == Guarded;
        var underAttack = city.Table("UnlockLineRec").RowBy("region id", region) != null;
        if (underAttack)
        {
            session.Refuse("UIUnLockRegion_Underway");
            return;
        }
        if (!guarded)
        {
            if (
                Table(region) is { } row
                && row.List("ConditionList").FirstOrDefault(id => !IsMet(session.Me, id)) is { } missing
            )
                session.Refuse(
                    "UIUnLockRegion_Castle",
                    GameTables.Get("UnlockCondition").Find("ID", missing)?.Int("Value") ?? 0
                );
            else
                session.Refuse("UIUnLockRegion_Closed");
            return;
        }
        if (Armies.Of(session.Me, uid) is not { } army || army.Text("CityUID") != city.Uid || !Armies.IsIdle(army))
        {
            session.Refuse("UIUnLockRegion_ArmyBusy");
            return;
        }
        if (Armies.Obstacle(army) is { } obstacle)
        {
            session.Refuse(obstacle);
            return;
        }
        army["IsOnUnlock"] = 1;
        var line = Table(region)!.Int("LineID");
        city.Table("UnlockLineRec")
            .Add(
                ("region id", region),
                ("army uid", uid),
                ("line id", line),
                ("direction", Forward),
                ("due time", session.Clock.Now + SecondsOf(line))
            );
        session.Reply(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_ARMY_BEGIN_SUC);
    }

    static int SecondsOf(int line) => GameTables.Get("InnerArmyLine").Find("ID", line)?.Int("ForwardTime") / 1000 ?? 0;

    void Arrive(Player player, Thing city, Row line)
    {
        var region = line.Int("region id");
        var army = Armies.Of(player, line.Text("army uid"));
        var guard = Table(region)!.Int("ArmyID");
        // The army is free again, however the fight ends, and has lost nobody: it fights within its own city, where all
        // wounded recover.
        army?["IsOnUnlock"] = 0;
        var victory = "";
        if (army is not null && GameTables.Get("npc_army_conf").Find("ID", guard) is { } defender)
        {
            var uid = server.World.NextUid('B');
            var seed = uint.Parse(uid.AsSpan(1));
            var mine = BattleSide.Of(player, army);
            var theirs = BattleSide.Of(defender) with { Name = Holder(guard)?["ArmyName"] ?? "" };
            var battle = Battles.Fight(Battles.ArmyOf(player, army), Battles.ArmyOf(defender), seed);
            if (battle.Won)
                victory = uid;
            Deeds.Beat(player, army, theirs.Soldiers - battle.LivingDefenders, theirs.Level);
            // The player watches the fight, and learns the result from it.
            var prize = BattlePrize.Region(army, region);
            if (battle.Won)
                prize = prize with { Taken = 1, Prestige = StandingFeature.PrestigeOfRegion };
            BattleReports.Tell(player, true, uid, seed, server.Clock.Now, prize, mine, theirs, battle);
            server
                .Sessions.GetValueOrDefault(player)
                ?.Reply(
                    S2C_DELAYPULLINFO.S2C_DELAY_BATTLE_PULL_FIGHT_INFO,
                    new FightToWatch
                    {
                        Battle = uid,
                        Kind = BattleType.BT_UNLOCK,
                        Opponent = guard.ToString(),
                    }
                );
        }
        if (victory.Length == 0)
        {
            city.Table("UnlockLineRec").Remove(line);
            return;
        }
        // The player should watch the victory before they get the reward.
        line["direction"] = Back;
        line["fight"] = victory;
        line["due time"] = line.Long("due time") + (server.Sessions.ContainsKey(player) ? LongestReplaySeconds : 0);
    }

    /// <summary>
    /// Gives the player a region once they have watched the fight for it. Other fights are ignored: their rewards don't
    /// wait for that.
    /// </summary>
    void OnSeen(Player player, string fight)
    {
        foreach (var city in player.Own(Schema.CityOwner).ToList())
            if (fight.Length > 0 && city.Table("UnlockLineRec").RowBy("fight", fight) is { } line)
                Win(player, city, line);
    }

    static PlainRow? Holder(int guard) => GameTables.Get("AreaUnlockArmy").Find("ArmyID", guard);

    void Win(Player player, Thing city, Row line)
    {
        var region = line.Int("region id");
        var guard = Table(region)!.Int("ArmyID");
        city.Table("UnlockLineRec").Remove(line);
        server.Rules.Feature<StandingFeature>().RegionFreed(player, city, guard);
        Free(city, city.Table("UnlockAreaRec").RowBy("region id", region)!);
        var open = player.Thing.Table("UnlockChunkRec");
        foreach (var plot in CityLand.Plots())
            if (plot.Int("AreaID") == region && open.RowBy("chunk id", plot.Int("ChunkID")) is null)
                open.Add(("chunk id", plot.Int("ChunkID")));
        server.Rules.UpdateProduction(player);
        server.Events.Tell(player, GameEvent.RegionFreed, region);
        var reward = Holder(guard)?.Int("AwardID") ?? 0;
        if (reward == 0)
            return;
        Rewards.Give(player, Rewards.Of(reward));
        server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, reward);
    }

    static void AddDefaultBuildings(Thing city, int region)
    {
        foreach (var plot in CityLand.Plots())
            if (plot.Int("AreaID") == region && plot.Int("UnlockDefault") is > 0 and var type)
                city.Table("BuildingIndexRec")
                    .Add(("chunk id", plot.Int("ChunkID")), ("area id", region), ("building type", type), ("level", 1));
    }
}
