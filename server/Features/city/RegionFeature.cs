using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The regions of a city, some of which are held by guards. When the player meets a region's conditions, one of their
/// armies can drive the guards away, and the player gets the land with its first buildings.
/// </summary>
sealed class RegionFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The seconds after which the player gets a region, even if their client hasn't reported that they have watched
    /// the victory.
    /// </summary>
    const long MaxReplaySeconds = 45;

    public void Register(Router router)
    {
        router.On<AttackRegion>(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA, OnAttack);
        router.On<string>(C2S_DELAY_BATTLE.C2S_DELAY_BATTLE_REWARD_GET_REWARD, (session, battle) =>
            OnVictoryWatched(session.Me, battle)
        );
        server.Events.Listen(GameEvent.CityMoved, static (player, _, _) => UpdateRegions(player));
        router.EverySecond(now =>
        {
            // Copy the lists, because a reward can add to the player's possessions, which are being enumerated.
            foreach (var (player, city, army) in FindDue(now, UNLOCK_LINE_DIRECTION.UNLOCK_LINE_FORWARD).ToArray())
                Fight(player, city, army);
            foreach (var (player, city, army) in FindDue(now, UNLOCK_LINE_DIRECTION.UNLOCK_LINE_BACK).ToArray())
                GiveRegion(player, city, army);
        });
    }

    /// <summary>
    /// Returns the armies that have reached the guards, or whose victory the player has had time to watch.
    /// </summary>
    IEnumerable<(Player, City, RegionArmy)> FindDue(long now, UNLOCK_LINE_DIRECTION direction) =>
        from player in server.World.Players
        from city in player.Own<City>()
        from army in city.RegionArmies
        where army.Direction == direction && army.DueTime <= now
        select (player, city, army);

    /// <summary>Sets up the regions of a new city, with the default buildings in those that are open.</summary>
    public static void Begin(City city)
    {
        foreach (var region in CityLand.Regions)
        {
            var state = region.NeedUnlock ? RegionState.NOTUNLOCK : RegionState.UNLOCKED;
            city.Regions.Add(new() { RegionId = region.AreaID, RegionState = state });
            if (!region.NeedUnlock)
                AddDefaultBuildings(city, region.AreaID);
        }
    }

    /// <summary>Returns the state of a region, or null if the city doesn't have this region.</summary>
    public static RegionState? StateOf(City city, int region) =>
        city.Regions.Find(known => known.RegionId == region)?.RegionState;

    /// <summary>
    /// Lets guards appear in each region whose conditions the player now meets, so that it can be attacked. Regions
    /// that the player has already freed in an earlier city are freed immediately.
    /// </summary>
    public static void UpdateRegions(Player player)
    {
        foreach (var city in player.Own<City>())
        foreach (var region in city.Regions)
        {
            if (region.RegionState != RegionState.NOTUNLOCK)
                continue;
            if (WasFreedElsewhere(player, region.RegionId))
                Free(city, region);
            else if (FindMissingLevel(player, region.RegionId) is null)
                region.RegionState = RegionState.CANUNLOCK;
        }
    }

    /// <summary>
    /// Returns whether the player has already freed this region in a city that they no longer have. The region is then
    /// free in their next city. Otherwise they could beat the same guards, and get the reward, again and again.
    /// </summary>
    static bool WasFreedElsewhere(Player player, int region)
    {
        var victories = Totals.Of(player, new(GameEvent.RegionFreed, $"{region}"));
        var freeRegions = player.Own<City>().Count(city => StateOf(city, region) == RegionState.UNLOCKED);
        return victories > freeRegions;
    }

    static void Free(City city, CityRegion region)
    {
        region.RegionState = RegionState.UNLOCKED;
        AddDefaultBuildings(city, region.RegionId);
    }

    /// <summary>
    /// Returns the castle level that the player needs before guards appear in a region, or null if they have it.
    /// </summary>
    static int? FindMissingLevel(Player player, int region) =>
        RegionRules.FindMissingValue(
            (FindRegion(region)?.ConditionList ?? [])
                .Select(static id => GameTables.Get<UnlockConditionConfig>().Find(id)!)
                .Select(static condition => (condition.Prop, condition.Value)),
            player.Role.GetInt
        );

    static AreaInfoRecConfig? FindRegion(int region) => GameTables.Get<AreaInfoRecConfig>().Find("AreaID", region);

    void OnAttack(Session session, AttackRegion order)
    {
        if (session.Me.City(order.City) is not { } city)
            return;
        var army = Armies.Of(session.Me, order.Army);
        if (city.RegionArmies.Exists(army => army.RegionId == order.Region))
            session.Refuse(RegionRules.IsUnderAttack);
        else if (StateOf(city, order.Region) != RegionState.CANUNLOCK)
            RefuseAttack(session, order.Region);
        else if (army is null || army.CityUID != city.Uid || !Armies.IsIdle(army))
            session.Refuse("UIUnLockRegion_ArmyBusy");
        else if (Armies.Obstacle(army) is { } obstacle)
            session.Refuse(obstacle);
        else
        {
            army.IsOnUnlock = true;
            var route = FindRegion(order.Region)!.LineID;
            city.RegionArmies.Add(
                new()
                {
                    RegionId = order.Region,
                    ArmyUid = order.Army,
                    LineId = route,
                    Direction = UNLOCK_LINE_DIRECTION.UNLOCK_LINE_FORWARD,
                    DueTime = session.Clock.Now + MarchSeconds(route),
                }
            );
            session.Reply(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_ARMY_BEGIN_SUC);
        }
    }

    /// <summary>Tells the player which condition of a region isn't met, or that the region can't be attacked.</summary>
    static void RefuseAttack(Session session, int region)
    {
        if (FindMissingLevel(session.Me, region) is { } missingLevel)
            session.Refuse(RegionRules.NeedsCastle, missingLevel);
        else
            session.Refuse("UIUnLockRegion_Closed");
    }

    static long MarchSeconds(int route) =>
        GameTables.Get<InnerArmyLineConfig>().Find(route)?.ForwardTime / TimeSpan.MillisecondsPerSecond ?? 0;

    /// <summary>Lets an army fight the guards that it has reached.</summary>
    void Fight(Player player, City city, RegionArmy regionArmy)
    {
        var army = Armies.Of(player, regionArmy.ArmyUid);
        // The army is free again, however the fight ends. In fights for regions, armies lose no soldiers.
        army?.IsOnUnlock = false;
        var guard = GameTables.Get<NpcArmyConf>().Find(FindRegion(regionArmy.RegionId)!.ArmyID);
        if (army is null || guard is null || FightGuard(player, army, guard, regionArmy.RegionId) is not { } victory)
        {
            city.RegionArmies.Remove(regionArmy);
            return;
        }
        regionArmy.Direction = UNLOCK_LINE_DIRECTION.UNLOCK_LINE_BACK;
        regionArmy.Fight = victory;
        // The player should watch the victory before they get the reward.
        if (server.Sessions.ContainsKey(player))
            regionArmy.DueTime += MaxReplaySeconds;
    }

    /// <summary>Returns the uid of the battle if the army wins, otherwise null.</summary>
    string? FightGuard(Player player, Army army, NpcArmyConf guard, int region)
    {
        var (uid, seed) = Battles.Begin(server.World);
        var mine = BattleSide.Of(player, army);
        var theirs = BattleSide.Of(guard) with { Name = FindReward(guard.ID)?.ArmyName ?? "" };
        var battle = Battles.Fight(Battles.WriteArmy(player, army), Battles.WriteArmy(guard), seed);
        Deeds.RewardBeatenSoldiers(player, army, theirs.SoldiersBefore - battle.LivingDefenders, theirs.LeaderLevel);
        // The player watches the fight, and learns the result from it.
        var prize = BattlePrize.Region(army, region);
        if (battle.Won)
            prize = prize with
            {
                AttackResult = AttackResult.BATTLE_REPORT_IS_OCCUPY,
                Prestige = StandingFeature.PrestigeOfRegion,
            };
        BattleReports.AddReport(
            player,
            isAttacker: true,
            new(uid, seed, prize, mine, theirs, battle),
            server.Clock.Now
        );
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                S2C_DELAYPULLINFO.S2C_DELAY_BATTLE_PULL_FIGHT_INFO,
                new FightToWatch
                {
                    Battle = uid,
                    Kind = BattleType.BT_UNLOCK,
                    Opponent = guard.ID.ToString(),
                }
            );
        return battle.Won ? uid : null;
    }

    /// <summary>
    /// Gives the player a region after they have watched the fight for it. Clients also report other fights, whose
    /// rewards have already been given.
    /// </summary>
    void OnVictoryWatched(Player player, string fight)
    {
        foreach (var city in player.Own<City>().ToList())
            if (fight.Length > 0 && city.RegionArmies.Find(army => army.Fight == fight) is { } army)
                GiveRegion(player, city, army);
    }

    static AreaUnlockArmyConfig? FindReward(int guard) => GameTables.Get<AreaUnlockArmyConfig>().Find("ArmyID", guard);

    void GiveRegion(Player player, City city, RegionArmy army)
    {
        var region = army.RegionId;
        var guard = FindRegion(region)!.ArmyID;
        city.RegionArmies.Remove(army);
        server.Rules.Feature<StandingFeature>().RegionFreed(player, city, guard);
        Free(city, city.Regions.Find(freed => freed.RegionId == region)!);
        ListUnlockedPlots(player, region);
        server.Rules.UpdateYieldsAndLimits(player);
        server.Events.Tell(player, GameEvent.RegionFreed, region);
        var reward = FindReward(guard)?.AwardID ?? 0;
        if (reward == 0)
            return;
        Rewards.Give(player, Rewards.Of(reward));
        server.Sessions.GetValueOrDefault(player)?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GET_AWARDID, reward);
    }

    /// <summary>
    /// Adds the plots of a region to the player's table of unlocked plots. Neither the server nor the client reads this
    /// table: a plot can be used when its region is free.
    /// </summary>
    static void ListUnlockedPlots(Player player, int region)
    {
        var plots = player.Role.UnlockedPlots;
        foreach (var id in PlotsIn(region).Select(static plot => plot.ChunkID))
            if (!plots.Exists(plot => plot.ChunkId == id))
                plots.Add(new() { ChunkId = id });
    }

    static void AddDefaultBuildings(City city, int region)
    {
        foreach (var plot in PlotsIn(region))
        {
            if (plot.UnlockDefault > 0)
                city.Buildings.Add(
                    new()
                    {
                        ChunkId = plot.ChunkID,
                        AreaId = region,
                        BuildingType = plot.UnlockDefault,
                        Level = 1,
                    }
                );
        }
    }

    static IEnumerable<InnerCityChunkConfig> PlotsIn(int region) =>
        CityLand.Plots().Where(plot => plot.AreaID == region);
}
