using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Construction work in cities, with two crews in each. The queue always changes before the building, because clients
/// look there for a free crew as soon as they hear of a changed building.
/// </summary>
sealed class BuildingFeature(LocalServer server) : IFeature
{
    const int FreeRegion = (int)RegionState.UNLOCKED;

    /// <summary>Seconds by which a client's clock may differ from the server's.</summary>
    const int ClockSlack = 2;

    public void Register(Router router)
    {
        router.On(BuildOperteType.Build, OnBuild);
        router.On(BuildOperteType.Cancel, OnCancel);
        router.On(BuildOperteType.CS_BUILD_QUICK, OnHurry);
        router.On(BuildOperteType.UseCard, OnCard);
        router.On(BuildOperteType.CS_BUILD_UPDATE_REWARD, OnReward);
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var city in player.Own(Schema.CityOwner))
                for (var i = 0; i < Buildings(city).Count; i++)
                    if (Buildings(city)[i].Long("end time") is > 0 and var end && end <= now)
                        Finish(player, city, Buildings(city)[i]);
        });
    }

    void OnBuild(Session session, Args args)
    {
        var type = args.Int();
        var plot = args.Int();
        if (CityOf(session, args.Text()) is not { } city)
            return;
        var standing = city.Table("BuildingIndexRec").RowBy("chunk id", plot);
        var level = standing?.Int("level") ?? 0;
        var plots = CityLand.Plots(BuildingEffects.IsBranch(session.Me, city));
        if (
            standing?.Long("end time") > 0
            || plots.FirstOrDefault(row => row.Int("ChunkID") == plot) is not { } place
            || !IsAllowed(city, place, type, standing)
            || Step(type, level + 1) is not { } step
        )
        {
            session.Refuse("UIPreBuildNotBuild");
            return;
        }
        var kind = GameTables.Get("InnerCityBuild").Find("BuildType", type)!;
        var cost = step.Pairs("CostProperty").Select(part => (int.Parse(part.Name), part.Value)).ToList();
        if (standing == null && Buildings(city).Count(row => row.Int("building type") == type) >= kind.Int("MaxNum"))
            session.Refuse("UIConstructFull", kind["BuildName"], kind.Int("MaxNum"));
        else if (type == (int)BuildType.BUILD_TYPE_CASTLE && level >= Eras.CastleLimit(session.World))
            session.Refuse(
                "UIWorldTrendBuildLevel",
                Eras.Row(Eras.Now(session.World))?["AgeName"] ?? "",
                Eras.CastleLimit(session.World)
            );
        else if (city.Table("BuildingQueueRec").Rows.Count >= BuildingKinds.Crews)
            session.Refuse("UIBuildQueueBusy");
        else if (!step.Pairs("PreBuild").All(needed => Highest(city, int.Parse(needed.Name)) >= needed.Value))
            session.Refuse("UIPreBuildNotBuild");
        else if (!Purse.Pay(session.Me, cost))
            session.Refuse("UILessRes");
        else
        {
            var time = BuildingEffects.WorkTime(city, step.Int("Time"));
            var end = session.Clock.Now + time - Help(session.Me, time);
            var saved = BuildingEffects.WorkRefund(city);
            if (saved > 0)
                foreach (var (id, amount) in cost)
                    Purse.GiveBeyondLimit(session.Me, id, amount * saved / 100);
            city.Table("BuildingQueueRec").Add(("chunk id of the queue slot", plot));
            if (standing != null)
            {
                standing["end time"] = end;
                return;
            }
            city.Table("BuildingIndexRec")
                .Add(("chunk id", plot), ("area id", place.Int("AreaID")), ("building type", type), ("end time", end));
            session.Reply(SCBuildConstuct.Begun, plot, type);
        }
    }

    /// <returns>The seconds that allies save. They don't help with work that is short enough to be finished for
    /// free.</returns>
    int Help(Player player, int time)
    {
        var (helpers, seconds) = BuildingEffects.HelpOf(player);
        if (seconds <= 0 || time <= GameTables.Setting("FreeTime"))
            return 0;
        News.Tell(server, player, "Embassy_Helped", helpers, Math.Min(seconds, time) / 60);
        return Math.Min(seconds, time);
    }

    void OnCancel(Session session, Args args)
    {
        args.Int();
        if (Working(session, args.Int(), args.Text()) is not var (city, building))
            return;
        foreach (
            var (kind, amount) in Step(building.Int("building type"), building.Int("level") + 1)!.Pairs("CostProperty")
        )
            Purse.GiveBeyondLimit(session.Me, int.Parse(kind), amount / 2);
        LeaveQueue(city, building);
        if (building.Int("level") == 0)
            city.Table("BuildingIndexRec").Remove(building);
        else
            building["end time"] = 0;
    }

    void OnHurry(Session session, Args args)
    {
        args.Int();
        var plot = args.Int();
        var option = args.Int();
        if (Working(session, plot, args.Text()) is not var (city, building))
            return;
        var left = building.Long("end time") - session.Clock.Now;
        var paid = left - GameTables.Setting("FreeTime");
        if (option == QuickWork.ForFree)
        {
            if (paid > ClockSlack)
                return;
            Shorten(session, city, building, left);
        }
        else if (option == QuickWork.AtOnce)
        {
            if (!PaySilver(session, PriceOf(paid)))
                return;
            Shorten(session, city, building, left);
        }
        else
        {
            if (
                GameTables.Get("BuildSpeedUp").Find("ID", option) is not { } row
                || row.Int("Type") != 0
                || !PaySilver(session, row.Int("Cost"))
            )
                return;
            Shorten(session, city, building, row.Int("Time"));
        }
        session.Reply(SCBuildConstuct.Hurried, plot);
    }

    void OnCard(Session session, Args args)
    {
        args.Int();
        var plot = args.Int();
        var uid = args.Text();
        var card = args.Text();
        if (Working(session, plot, uid) is not var (city, building))
            return;
        if (GameTables.Get("BuildSpeedUp").Find("ConfigID", card) is not { } row)
            return;
        if (!Bag.Take(session.Me, card, 1))
            return;
        Shorten(session, city, building, row.Int("Time"));
        session.Reply(SCBuildConstuct.CardUsed, plot);
    }

    /// <summary>
    /// Gives the reward for a range of levels, once for each. Players who didn't ask in time also get those of the
    /// earlier ranges.
    /// </summary>
    static void OnReward(Session session, Args args)
    {
        var type = args.Int();
        var plot = args.Int();
        var building = CityOf(session, args.Text())?.Table("BuildingIndexRec").RowBy("chunk id", plot);
        if (building is null || building.Int("building type") != type)
            return;
        var taken = session.Role.Table("build_update_get_reward_rec");
        var until = taken.RowBy("building type", type)?.Int("level obtained") ?? 0;
        var due = GameTables
            .Get("BuildLevelReward")
            .Rows.Where(row =>
                row.Int("BuildType") == type
                && row.Int("StartLevel") <= building.Int("level")
                && row.Int("EndLevel") > until
            )
            .ToList();
        if (due.Count == 0)
            return;
        (taken.RowBy("building type", type) ?? taken.Add(("building type", type)))["level obtained"] = due.Max(
            static row => row.Int("EndLevel")
        );
        Rewards.Show(session, Rewards.Give(session.Me, due.SelectMany(static row => Rewards.Draw(row.Int("DropID")))));
    }

    /// <summary>Returns the price for finishing work at once. The last part of the time is always free.</summary>
    static int PriceOf(long seconds) =>
        Prices.Waiting(seconds, GameTables.Setting("QuickPerMinute"), GameTables.Setting("SpeedUpMaxCost"));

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
        if (building.Int("building type") == (int)BuildType.BUILD_TYPE_CASTLE)
        {
            if (city.Uid == player.Thing.Text("MainCityUID"))
                player.Thing["MainCityLevel"] = level;
            if (player.Thing.Table("city_rec").RowBy("city uid", city.Uid) is { } known)
                known["level"] = level;
        }
        LeaveQueue(city, building);
        building["level"] = level;
        building["end time"] = 0;
        server.Rules.BuildingRaised(player, building);
    }

    static void LeaveQueue(Thing city, Row building)
    {
        var queue = city.Table("BuildingQueueRec");
        if (queue.RowBy("chunk id of the queue slot", building.Int("chunk id")) is { } crew)
            queue.Remove(crew);
    }

    /// <summary>
    /// Returns whether a plot of a free region can hold a type of building. An empty one takes all types in its list,
    /// others only what stands there.
    /// </summary>
    static bool IsAllowed(Thing city, PlainRow plot, int type, Row? standing) =>
        city.Table("UnlockAreaRec").RowBy("region id", plot.Int("AreaID"))?.Int("region state") == FreeRegion
        && (
            standing != null
                ? standing.Int("building type") == type
                : plot.List("BuildTypeList").Contains(type.ToString())
        );

    static IReadOnlyList<Row> Buildings(Thing city) => city.Table("BuildingIndexRec").Rows;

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

    static (Thing City, Row Building)? Working(Session session, int plot, string uid)
    {
        if (
            CityOf(session, uid) is not { } city
            || city.Table("BuildingIndexRec").RowBy("chunk id", plot) is not { } building
        )
            return null;
        return building.Long("end time") > 0 ? (city, building) : null;
    }
}
