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
                for (var i = 0; i < Buildings(city).Count; i++)
                {
                    var end = Buildings(city)[i].EndTime;
                    if (end > 0 && end <= now)
                        Finish(player, city, Buildings(city)[i]);
                }
        });
    }

    void OnBuild(Session session, BuildingOrder order)
    {
        var type = (int)order.Kind;
        var plot = order.Plot;
        if (CityOf(session, order.City) is not { } city)
            return;
        var building = city.Buildings.Find(row => row.ChunkId == plot);
        var level = building?.Level ?? 0;
        var plots = CityLand.Plots(BuildingEffects.IsBranch(session.Me, city));
        if (
            building?.EndTime > 0
            || plots.FirstOrDefault(row => row.Int("ChunkID") == plot) is not { } place
            || !IsAllowed(city, place, type, building)
            || Step(type, level + 1) is not { } step
        )
        {
            session.Refuse("UIPreBuildNotBuild");
            return;
        }
        var kind = GameTables.Get<InnerCityBuildConfig>().Find("BuildType", type)!;
        var cost = step.CostProperty.Select(part => (int.Parse(part.Name), part.Value)).ToList();
        if (building is null && Buildings(city).Count(row => row.BuildingType == (BuildType)type) >= kind.MaxNum)
            session.Refuse("UIConstructFull", kind.BuildName, kind.MaxNum);
        else if (type == (int)BuildType.BUILD_TYPE_CASTLE && level >= Eras.CastleLimit(session.World))
            session.Refuse(
                "UIWorldTrendBuildLevel",
                Eras.Row(Eras.Now(session.World))?.AgeName ?? "",
                Eras.CastleLimit(session.World)
            );
        else if (city.BuildingSites.Count >= BuildingKinds.MaxBuildingWorks)
            session.Refuse("UIBuildQueueBusy");
        else if (!step.PreBuild.All(needed => Highest(city, int.Parse(needed.Name)) >= needed.Value))
            session.Refuse("UIPreBuildNotBuild");
        else if (!Purse.Pay(session.Me, cost))
            session.Refuse("UILessRes");
        else
        {
            var seconds = BuildingEffects.WorkTime(city, step.Time);
            var end = session.Clock.Now + seconds - SecondsSavedByAllies(session.Me, seconds);
            var refundPercent = BuildingEffects.WorkRefund(city);
            if (refundPercent > 0)
                foreach (var (id, amount) in cost)
                    Purse.GiveBeyondLimit(session.Me, id, amount * refundPercent / 100);
            city.BuildingSites.Add(new() { ChunkIdOfTheQueueSlot = plot });
            if (building is not null)
            {
                building.EndTime = end;
                return;
            }
            city.Buildings.Add(
                new()
                {
                    ChunkId = plot,
                    AreaId = place.Int("AreaID"),
                    BuildingType = (BuildType)type,
                    EndTime = end,
                }
            );
            session.Reply(SCBuildConstuct.Begun, plot, type);
        }
    }

    /// <summary>
    /// Returns the seconds that allies save, and tells the player about their help. Allies don't help with work that is
    /// short enough to be finished for free.
    /// </summary>
    int SecondsSavedByAllies(Player player, int workSeconds)
    {
        var (helpers, seconds) = BuildingEffects.HelpOf(player);
        if (seconds <= 0 || workSeconds <= GameTables.Setting("FreeTime"))
            return 0;
        var saved = Math.Min(seconds, workSeconds);
        News.Tell(server, player, "Embassy_Helped", helpers, saved / 60);
        return saved;
    }

    void OnCancel(Session session, BuildingOrder order)
    {
        if (FindWork(session, order.Plot, order.City) is not var (city, building))
            return;
        foreach (var (kind, amount) in Step((int)building.BuildingType, building.Level + 1)!.CostProperty)
            Purse.GiveBeyondLimit(session.Me, int.Parse(kind), amount / 2);
        LeaveQueue(city, building);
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
        var secondsToPay = secondsLeft - GameTables.Setting("FreeTime");
        var savedSeconds = secondsLeft;
        switch (order.Option)
        {
            case QuickWork.ForFree:
                if (secondsToPay > ClockSlack)
                    return;
                break;
            case QuickWork.AtOnce:
                if (!PaySilver(session, PriceOf(secondsToPay)))
                    return;
                break;
            default:
                var row = GameTables.Get<BuildSpeedUpConfig>().Find(order.Option);
                if (row?.Type != false || !PaySilver(session, row.Cost))
                    return;
                savedSeconds = row.Time;
                break;
        }
        Shorten(session, city, building, savedSeconds);
        session.Reply(SCBuildConstuct.Hurried, order.Plot);
    }

    void OnUseCard(Session session, UseBuildingCard order)
    {
        if (FindWork(session, order.Plot, order.City) is not var (city, building))
            return;
        if (GameTables.Get<BuildSpeedUpConfig>().Find("ConfigID", order.Card) is not { } row)
            return;
        if (!Bag.Take(session.Me, order.Card, 1))
            return;
        Shorten(session, city, building, row.Time);
        session.Reply(SCBuildConstuct.CardUsed, order.Plot);
    }

    /// <summary>
    /// Gives the rewards for all ranges of levels that the building has reached, and that the player hasn't collected
    /// yet.
    /// </summary>
    static void OnCollectReward(Session session, BuildingOrder order)
    {
        var type = (int)order.Kind;
        var building = CityOf(session, order.City)?.Buildings.Find(row => row.ChunkId == order.Plot);
        if (building?.BuildingType != (BuildType)type)
            return;
        var collected = session.Role.BuildingRewards;
        var collectedLevel = collected.Find(row => row.BuildingType == type)?.LevelObtained ?? 0;
        var rewards = GameTables
            .Get<BuildLevelRewardConfig>()
            .Rows.Where(row =>
                row.BuildType == type && row.StartLevel <= building.Level && row.EndLevel > collectedLevel
            )
            .ToList();
        if (rewards.Count == 0)
            return;
        var collectedRow = collected.Find(row => row.BuildingType == type)
            ?? collected.Add(new() { BuildingType = type });
        collectedRow.LevelObtained = rewards.Max(static row => row.EndLevel);
        Rewards.Show(session, Rewards.Give(session.Me, rewards.SelectMany(static row => Rewards.Draw(row.DropID))));
    }

    /// <summary>Returns the price in silver for finishing work immediately.</summary>
    /// <param name="seconds">The remaining time without its last part, which is always free.</param>
    static int PriceOf(long seconds) =>
        Prices.SilverForWaiting(seconds, GameTables.Setting("QuickPerMinute"), GameTables.Setting("SpeedUpMaxCost"));

    static bool PaySilver(Session session, int price)
    {
        if (Purse.PayMoney(session.Me, Purse.Silver, price))
            return true;
        session.Refuse("UISpeedUpLessMoney");
        return false;
    }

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
            if (player.Role.Cities.Find(row => row.CityUid == city.Uid) is { } cityRow)
                cityRow.Level = level;
        }
        LeaveQueue(city, building);
        building.Level = level;
        building.EndTime = 0;
        server.Rules.BuildingRaised(player, building);
    }

    static void LeaveQueue(City city, Building building)
    {
        var queue = city.BuildingSites;
        if (queue.Find(row => row.ChunkIdOfTheQueueSlot == building.ChunkId) is { } crew)
            queue.Remove(crew);
    }

    /// <summary>
    /// Returns whether a type of building can be built or upgraded on a plot. The plot's region must be free. An empty
    /// plot takes all types in its list.
    /// </summary>
    /// <param name="building">The building that stands on the plot, or null.</param>
    static bool IsAllowed(City city, PlainRow plot, int type, Building? building)
    {
        if (city.Regions.Find(row => row.RegionId == plot.Int("AreaID"))?.RegionState == RegionState.UNLOCKED != true)
            return false;
        return building is null
            ? plot.List("BuildTypeList").Contains(type.ToString())
            : building.BuildingType == (BuildType)type;
    }

    static IReadOnlyList<Building> Buildings(City city) => city.Buildings;

    static int Highest(City city, int type) =>
        Buildings(city)
            .Where(row => row.BuildingType == (BuildType)type)
            .Select(row => row.Level)
            .DefaultIfEmpty()
            .Max();

    public static bool IsHighestCastle(int level) => Step((int)BuildType.BUILD_TYPE_CASTLE, level + 1) is null;

    static InnerCityLevelupConfig? Step(int type, int level) =>
        GameTables
            .Get<InnerCityLevelupConfig>()
            .Rows.FirstOrDefault(row => row.BuildType == type && row.Level == level);

    /// <summary>Returns one of the player's cities. Without an id it is the one that the client is showing.</summary>
    static City? CityOf(Session session, string uid) => uid == "" ? session.City : session.Me.City(uid);

    /// <summary>Returns the building on a plot and its city, or null if no work on it is in progress.</summary>
    static (City City, Building Building)? FindWork(Session session, int plot, string uid)
    {
        if (CityOf(session, uid) is not { } city || city.Buildings.Find(row => row.ChunkId == plot) is not { } building)
            return null;
        return building.EndTime > 0 ? (city, building) : null;
    }
}
