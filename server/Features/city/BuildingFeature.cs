using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Construction work in cities, with two crews in each. The table of crews must always change before the building:
/// clients look there for a free crew as soon as a building changes.
/// </summary>
sealed class BuildingFeature(LocalServer server) : IFeature
{
    /// <summary>Seconds by which a client's clock may differ from the server's.</summary>
    const int ClockSlack = 2;

    public void Register(Router router)
    {
        router.On<BuildingOrder>(BuildOperteType.Build, OnBuild);
        router.On<BuildingOrder>(BuildOperteType.Cancel, OnCancel);
        router.On<HurryBuilding>(BuildOperteType.CS_BUILD_QUICK, OnHurry);
        router.On<UseBuildingCard>(BuildOperteType.UseCard, OnUseCard);
        router.On<BuildingOrder>(BuildOperteType.CS_BUILD_UPDATE_REWARD, OnCollectReward);
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var city in player.Own<City>())
                for (var i = 0; i < city.Buildings.Count; i++)
                {
                    var building = city.Buildings[i];
                    if (building.IsInWork && building.EndTime <= now)
                        Finish(player, city, building);
                }
        });
    }

    void OnBuild(Session session, BuildingOrder order)
    {
        if (session.Me.City(order.City) is not { } city)
            return;
        var building = FindBuilding(city, order.Plot);
        var plots = CityLand.Plots(BuildingEffects.IsBranch(session.Me, city));
        if (
            building is { IsInWork: true }
            || plots.FirstOrDefault(plot => plot.ChunkID == order.Plot) is not { } plot
            || !IsAllowed(city, plot, order.Kind, building)
            || FindLevel(order.Kind, (building?.Level ?? 0) + 1) is not { } nextLevel
        )
        {
            // Clients only send such an order if their data is outdated, so one text is enough for all cases.
            session.Refuse(BuildingRules.NeedsBuilding);
            return;
        }
        if (!CheckConditions(session, city, nextLevel))
            return;
        var end = PayForWork(session, city, nextLevel);
        city.BusyCrews.Add(new() { ChunkIdOfTheQueueSlot = order.Plot });
        if (building is not null)
        {
            building.EndTime = end;
            return;
        }
        city.Buildings.Add(
            new()
            {
                ChunkId = order.Plot,
                AreaId = plot.AreaID,
                BuildingType = order.Kind,
                EndTime = end,
            }
        );
        session.Reply(SCBuildConstuct.Begun, new NewBuilding { Plot = order.Plot, Kind = order.Kind });
    }

    /// <summary>Returns whether work on a level can begin now. Otherwise tells the player why not.</summary>
    static bool CheckConditions(Session session, City city, InnerCityLevelupConfig level)
    {
        var kind = level.BuildType;
        var limits = GameTables.Get<InnerCityBuildConfig>().Find("BuildType", (int)kind)!;
        var isNew = level.Level == 1;
        if (isNew && city.Buildings.Count(building => building.BuildingType == kind) >= limits.MaxNum)
        {
            session.Refuse(BuildingRules.HasAllOfKind, limits.BuildName, limits.MaxNum);
            return false;
        }
        var maxCastleLevel = Eras.CastleLimit(session.World);
        var refusal = BuildingRules.Refusal(
            kind,
            level.Level,
            city.BusyCrews.Count,
            level.PreBuild,
            needed => BuildingEffects.LevelOf(city, needed),
            hasResources: Purse.CanPay(session.Me, level.CostProperty),
            maxCastleLevel
        );
        if (refusal == BuildingRules.NeedsNextEra)
            session.Refuse(refusal, Eras.Row(Eras.Now(session.World))?.AgeName ?? "", maxCastleLevel);
        else if (refusal is not null)
            session.Refuse(refusal);
        return refusal is null;
    }

    /// <summary>Pays for the work on a level, and returns the time at which it ends.</summary>
    long PayForWork(Session session, City city, InnerCityLevelupConfig level)
    {
        Purse.Pay(session.Me, level.CostProperty);
        var seconds = BuildingEffects.WorkTime(city, level.Time);
        var end = session.Clock.Now + seconds - SecondsSavedByAllies(session.Me, seconds);
        Purse.Refund(session.Me, level.CostProperty, BuildingEffects.WorkRefund(city));
        return end;
    }

    /// <summary>
    /// Returns the seconds that allies save, and tells the player about their help. Allies don't help with work that is
    /// short enough to be finished for free.
    /// </summary>
    int SecondsSavedByAllies(Player player, int workSeconds)
    {
        var (helpers, seconds) = BuildingEffects.HelpOf(player);
        if (seconds <= 0 || workSeconds <= FreeSeconds)
            return 0;
        var saved = Math.Min(seconds, workSeconds);
        News.Tell(server, player, "Embassy_Helped", helpers, saved / TimeSpan.SecondsPerMinute);
        return saved;
    }

    void OnCancel(Session session, BuildingOrder order)
    {
        if (FindWork(session, order.Plot, order.City) is not var (city, building))
            return;
        var cancelledLevel = FindLevel(building.BuildingType, building.Level + 1)!;
        Purse.RefundHalf(session.Me, cancelledLevel.CostProperty);
        FreeCrew(city, building);
        if (building.Level == 0)
            city.Buildings.Remove(building);
        else
            building.EndTime = 0;
    }

    void OnHurry(Session session, HurryBuilding order)
    {
        if (FindWork(session, order.Plot, order.City) is not var (city, building))
            return;
        var secondsLeft = building.EndTime - session.Clock.Now;
        var savedSeconds = secondsLeft;
        switch (order.Option)
        {
            case QuickWork.ForFree:
                if (secondsLeft > FreeSeconds + ClockSlack)
                    return;
                break;
            case QuickWork.AtOnce:
                var price = BuildingRules.PriceOfFinishing(secondsLeft, GameTables.TextSetting);
                if (!Costs.Pay(session, (Currencies.Silver, price)))
                    return;
                break;
            default:
                var offer = GameTables.Get<BuildSpeedUpConfig>().Find(order.Option);
                if (offer is null || offer.NeedsCard || !Costs.Pay(session, (Currencies.Silver, offer.Cost)))
                    return;
                savedSeconds = offer.Time;
                break;
        }
        Shorten(session, city, building, savedSeconds);
        session.Reply(SCBuildConstuct.Hurried, order.Plot);
    }

    void OnUseCard(Session session, UseBuildingCard order)
    {
        if (FindWork(session, order.Plot, order.City) is not var (city, building))
            return;
        var offers = GameTables.Get<BuildSpeedUpConfig>().Rows;
        if (offers.FirstOrDefault(offer => offer.NeedsCard && offer.Card == order.Card) is not { } card)
            return;
        if (!Bag.Take(session.Me, order.Card, amount: 1))
            return;
        Shorten(session, city, building, card.Time);
        session.Reply(SCBuildConstuct.CardUsed, order.Plot);
    }

    /// <summary>
    /// Gives the rewards for all ranges of levels that the building has reached, and that the player hasn't collected
    /// yet.
    /// </summary>
    static void OnCollectReward(Session session, BuildingOrder order)
    {
        var kind = order.Kind;
        if (session.Me.City(order.City) is not { } city || FindBuilding(city, order.Plot) is not { } building)
            return;
        if (building.BuildingType != kind)
            return;
        var collectedRewards = session.Role.BuildingRewards;
        var collected = collectedRewards.Find(reward => reward.BuildingType == kind);
        var collectedLevel = collected?.LevelObtained ?? 0;
        var rewards = GameTables
            .Get<BuildLevelRewardConfig>()
            .Rows.Where(reward =>
                reward.BuildType == kind && reward.StartLevel <= building.Level && reward.EndLevel > collectedLevel
            )
            .ToList();
        if (rewards.Count == 0)
            return;
        collected ??= collectedRewards.Add(new() { BuildingType = kind });
        collected.LevelObtained = rewards.Max(static reward => reward.EndLevel);
        Rewards.Show(
            session,
            Rewards.Give(session.Me, rewards.SelectMany(static reward => Rewards.Draw(reward.DropID)))
        );
    }

    static int FreeSeconds => BuildingRules.FreeSeconds(GameTables.TextSetting);

    void Shorten(Session session, City city, Building building, long seconds)
    {
        var end = building.EndTime - seconds;
        if (end <= session.Clock.Now)
            Finish(session.Me, city, building);
        else
            building.EndTime = end;
    }

    void Finish(Player player, City city, Building building)
    {
        var level = building.Level + 1;
        if (building.BuildingType == BuildType.BUILD_TYPE_CASTLE)
        {
            if (city.Uid == player.Role.MainCityUID)
                player.Role.MainCityLevel = level;
            if (player.Role.Cities.Find(mapCity => mapCity.CityUid == city.Uid) is { } cityOnMap)
                cityOnMap.Level = level;
        }
        FreeCrew(city, building);
        building.Level = level;
        building.EndTime = 0;
        server.Rules.BuildingRaised(player, building);
    }

    static void FreeCrew(City city, Building building)
    {
        var crews = city.BusyCrews;
        if (crews.Find(crew => crew.ChunkIdOfTheQueueSlot == building.ChunkId) is { } crew)
            crews.Remove(crew);
    }

    /// <summary>
    /// Returns whether a kind of building can be built or upgraded on a plot. The plot's region must be free. An empty
    /// plot takes all kinds in its list.
    /// </summary>
    /// <param name="building">The building that stands on the plot, or null.</param>
    static bool IsAllowed(City city, InnerCityChunkConfig plot, BuildType kind, Building? building)
    {
        if (RegionFeature.StateOf(city, plot.AreaID) != RegionState.UNLOCKED)
            return false;
        return building is null ? plot.BuildTypeList.Contains(kind) : building.BuildingType == kind;
    }

    public static bool IsHighestCastle(int level) => FindLevel(BuildType.BUILD_TYPE_CASTLE, level + 1) is null;

    /// <summary>Returns the cost and requirements of a level, or null if there is no such level.</summary>
    static InnerCityLevelupConfig? FindLevel(BuildType kind, int number) =>
        GameTables
            .Get<InnerCityLevelupConfig>()
            .Rows.FirstOrDefault(level => level.BuildType == kind && level.Level == number);

    static Building? FindBuilding(City city, int plot) => city.Buildings.Find(building => building.ChunkId == plot);

    /// <summary>Returns the building on a plot and its city, or null if no work on it is in progress.</summary>
    static (City City, Building Building)? FindWork(Session session, int plot, string uid)
    {
        if (session.Me.City(uid) is not { } city || FindBuilding(city, plot) is not { } building)
            return null;
        return building.IsInWork ? (city, building) : null;
    }
}
