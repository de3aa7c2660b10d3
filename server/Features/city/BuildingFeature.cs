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
            foreach (var city in player.Own(Schema.CityOwner))
                for (var i = 0; i < Buildings(city).Count; i++)
                {
                    var end = Buildings(city)[i].Long("end time");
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
        var building = city.Table(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE).RowBy("chunk id", plot);
        var level = building?.Int("level") ?? 0;
        var plots = CityLand.Plots(BuildingEffects.IsBranch(session.Me, city));
        if (
            building?.Long("end time") > 0
            || plots.FirstOrDefault(row => row.Int("ChunkID") == plot) is not { } place
            || !IsAllowed(city, place, type, building)
            || Step(type, level + 1) is not { } step
        )
        {
            session.Refuse("UIPreBuildNotBuild");
            return;
        }
        var kind = GameTables.Get("InnerCityBuild").Find("BuildType", type)!;
        var cost = step.Pairs("CostProperty").Select(part => (int.Parse(part.Name), part.Value)).ToList();
        if (building is null && Buildings(city).Count(row => row.Int("building type") == type) >= kind.Int("MaxNum"))
            session.Refuse("UIConstructFull", kind["BuildName"], kind.Int("MaxNum"));
        else if (type == (int)BuildType.BUILD_TYPE_CASTLE && level >= Eras.CastleLimit(session.World))
            session.Refuse(
                "UIWorldTrendBuildLevel",
                Eras.Row(Eras.Now(session.World))?["AgeName"] ?? "",
                Eras.CastleLimit(session.World)
            );
        else if (city.Table(RecordNameDefine.RECORDNAME_BUILD_QUEUE).Rows.Count >= BuildingKinds.MaxBuildingWorks)
            session.Refuse("UIBuildQueueBusy");
        else if (!step.Pairs("PreBuild").All(needed => Highest(city, int.Parse(needed.Name)) >= needed.Value))
            session.Refuse("UIPreBuildNotBuild");
        else if (!Purse.Pay(session.Me, cost))
            session.Refuse("UILessRes");
        else
        {
            var seconds = BuildingEffects.WorkTime(city, step.Int("Time"));
            var end = session.Clock.Now + seconds - SecondsSavedByAllies(session.Me, seconds);
            var refundPercent = BuildingEffects.WorkRefund(city);
            if (refundPercent > 0)
                foreach (var (id, amount) in cost)
                    Purse.GiveBeyondLimit(session.Me, id, amount * refundPercent / 100);
            city.Table(RecordNameDefine.RECORDNAME_BUILD_QUEUE).Add(("chunk id of the queue slot", plot));
            if (building is not null)
            {
                building["end time"] = end;
                return;
            }
            city.Table(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE)
                .Add(("chunk id", plot), ("area id", place.Int("AreaID")), ("building type", type), ("end time", end));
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
        foreach (
            var (kind, amount) in Step(building.Int("building type"), building.Int("level") + 1)!.Pairs("CostProperty")
        )
            Purse.GiveBeyondLimit(session.Me, int.Parse(kind), amount / 2);
        LeaveQueue(city, building);
        if (building.Int("level") == 0)
            city.Table(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE).Remove(building);
        else
            building["end time"] = 0;
    }

    void OnHurry(Session session, HurryBuilding order)
    {
        if (FindWork(session, order.Plot, order.City) is not var (city, building))
            return;
        var secondsLeft = building.Long("end time") - session.Clock.Now;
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
                var row = GameTables.Get("BuildSpeedUp").Find("ID", order.Option);
                if (row?.Int("Type") != 0 || !PaySilver(session, row.Int("Cost")))
                    return;
                savedSeconds = row.Int("Time");
                break;
        }
        Shorten(session, city, building, savedSeconds);
        session.Reply(SCBuildConstuct.Hurried, order.Plot);
    }

    void OnUseCard(Session session, UseBuildingCard order)
    {
        if (FindWork(session, order.Plot, order.City) is not var (city, building))
            return;
        if (GameTables.Get("BuildSpeedUp").Find("ConfigID", order.Card) is not { } row)
            return;
        if (!Bag.Take(session.Me, order.Card, 1))
            return;
        Shorten(session, city, building, row.Int("Time"));
        session.Reply(SCBuildConstuct.CardUsed, order.Plot);
    }

    /// <summary>
    /// Gives the rewards for all ranges of levels that the building has reached, and that the player hasn't collected
    /// yet.
    /// </summary>
    static void OnCollectReward(Session session, BuildingOrder order)
    {
        var type = (int)order.Kind;
        var building = CityOf(session, order.City)
            ?.Table(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE)
            .RowBy("chunk id", order.Plot);
        if (building?.Int("building type") != type)
            return;
        var collected = session.Role.Table(RecordNameDefine.BUILD_UPDATE_GET_REWARD_REC);
        var collectedLevel = collected.RowBy("building type", type)?.Int("level obtained") ?? 0;
        var rewards = GameTables
            .Get("BuildLevelReward")
            .Rows.Where(row =>
                row.Int("BuildType") == type
                && row.Int("StartLevel") <= building.Int("level")
                && row.Int("EndLevel") > collectedLevel
            )
            .ToList();
        if (rewards.Count == 0)
            return;
        var collectedRow = collected.RowBy("building type", type) ?? collected.Add(("building type", type));
        collectedRow["level obtained"] = rewards.Max(static row => row.Int("EndLevel"));
        Rewards.Show(
            session,
            Rewards.Give(session.Me, rewards.SelectMany(static row => Rewards.Draw(row.Int("DropID"))))
        );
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

    void Shorten(Session session, Thing city, Row building, long seconds)
    {
        var end = building.Long("end time") - seconds;
        if (end <= session.Clock.Now)
            Finish(session.Me, city, building);
        else
            building["end time"] = end;
    }

    void Finish(Player player, Thing city, Row building)
    {
        var level = building.Int("level") + 1;
        if (building.Is("building type", BuildType.BUILD_TYPE_CASTLE))
        {
            if (city.Uid == player.Thing.Text("MainCityUID"))
                player.Thing["MainCityLevel"] = level;
            if (player.Thing.Table(RecordNameDefine.RECORDNAME_CITY).RowBy("city uid", city.Uid) is { } cityRow)
                cityRow["level"] = level;
        }
        LeaveQueue(city, building);
        building["level"] = level;
        building["end time"] = 0;
        server.Rules.BuildingRaised(player, building);
    }

    static void LeaveQueue(Thing city, Row building)
    {
        var queue = city.Table(RecordNameDefine.RECORDNAME_BUILD_QUEUE);
        if (queue.RowBy("chunk id of the queue slot", building.Int("chunk id")) is { } crew)
            queue.Remove(crew);
    }

    /// <summary>
    /// Returns whether a type of building can be built or upgraded on a plot. The plot's region must be free. An empty
    /// plot takes all types in its list.
    /// </summary>
    /// <param name="building">The building that stands on the plot, or null.</param>
    static bool IsAllowed(Thing city, PlainRow plot, int type, Row? building)
    {
        if (
            city.Table(RecordNameDefine.RECORDNAME_UNLOCK_AREA)
                .RowBy("region id", plot.Int("AreaID"))
                ?.Is("region state", RegionState.UNLOCKED) != true
        )
            return false;
        return building is null
            ? plot.List("BuildTypeList").Contains(type.ToString())
            : building.Int("building type") == type;
    }

    static IReadOnlyList<Row> Buildings(Thing city) =>
        city.Table(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE).Rows;

    static int Highest(Thing city, int type) =>
        Buildings(city)
            .Where(row => row.Int("building type") == type)
            .Select(row => row.Int("level"))
            .DefaultIfEmpty()
            .Max();

    public static bool IsHighestCastle(int level) => Step((int)BuildType.BUILD_TYPE_CASTLE, level + 1) is null;

    static PlainRow? Step(int type, int level) =>
        GameTables
            .Get("InnerCityLevelup")
            .Rows.FirstOrDefault(row => row.Int("BuildType") == type && row.Int("Level") == level);

    /// <summary>Returns one of the player's cities. Without an id it is the one that the client is showing.</summary>
    static Thing? CityOf(Session session, string uid) => uid == "" ? session.City : session.Me.City(uid);

    /// <summary>Returns the building on a plot and its city, or null if no work on it is in progress.</summary>
    static (Thing City, Row Building)? FindWork(Session session, int plot, string uid)
    {
        if (
            CityOf(session, uid) is not { } city
            || city.Table(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE).RowBy("chunk id", plot)
                is not { } building
        )
            return null;
        return building.Long("end time") > 0 ? (city, building) : null;
    }
}
