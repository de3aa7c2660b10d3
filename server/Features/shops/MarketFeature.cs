using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The markets of cities. Each has a few goods, which are replaced several times a day. "MarketToTime" is the time of
/// the next goods. When all are sold, it is set back to that of the last ones, because until then clients remind the
/// player that there is something to buy.
/// </summary>
sealed class MarketFeature(LocalServer server) : IFeature
{
    const int Sold = 1;

    public void Register(Router router)
    {
        router.On(MarketOrders.C2S_SUB_MSG_MARKET_BUY, OnBuy);
        router.On(MarketOrders.C2S_SUB_MSG_MARKET_REFRESH, OnRenew);
        // A larger market can sell more goods at once, so fill its new places.
        server.Events.Listen(GameEvent.Built, (player, building, _) =>
        {
            if (building != $"{BuildType.BUILD_TYPE_TRADE:D}")
                return;
            foreach (var city in player.Own(Schema.CityOwner))
                if (LevelOf(city) > 0)
                    Fill(city, server.Clock.Now, kept: city.Table("MarketRec").Rows.Count);
        });
        router.EveryDay(player =>
        {
            foreach (var city in player.Own(Schema.CityOwner))
                city["MarketRefresh"] = 0;
        });
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var city in player.Own(Schema.CityOwner))
                if (LevelOf(city) > 0 && IsDue(city, now))
                    Fill(city, now);
        });
    }

    static void OnBuy(Session session, Args args)
    {
        if (session.Me.City(args.Text()) is not { } city)
            return;
        var goods = city.Table("MarketRec");
        var number = args.Int();
        if (number < 0 || number >= goods.Rows.Count || goods.Rows[number].Int("state") == Sold)
            session.Refuse("UIMarketPanel001");
        else if (
            GameTables.Get("MarketGoods").Find("ID", goods.Rows[number].Int("index")) is { } offer
            && Shops.Sell(session, offer)
        )
        {
            goods.Rows[number]["state"] = Sold;
            if (goods.Rows.All(row => row.Int("state") == Sold))
                city["MarketToTime"] = TimeBefore(session.Clock.Now);
            session.Server.Events.Tell(session.Me, GameEvent.Bought, "MarketGoods");
            session.Reply(MarketAnswers.S2C_SUB_MSG_MARKET_BUY, number);
        }
    }

    static void OnRenew(Session session, Args args)
    {
        if (session.Me.City(args.Text()) is not { } city || LevelOf(city) == 0)
            return;
        var prices = GameTables.Get("GameConfig").Find("ID", "FreshMarketCost")!.List("Value");
        var bought = city.Int("MarketRefresh");
        if (bought >= prices.Length)
            session.Refuse("UI_ShopMeritorious_04");
        else if (!Purse.PayMoney(session.Me, Purse.Silver, int.Parse(prices[bought])))
            session.Refuse("UISpeedUpLessMoney");
        else
        {
            city["MarketRefresh"] = bought + 1;
            Fill(city, session.Clock.Now);
        }
    }

    static int LevelOf(Thing city) =>
        city.Table("BuildingIndexRec").RowBy("building type", BuildType.BUILD_TYPE_TRADE)?.Int("level") ?? 0;

    static bool IsDue(Thing city, long now)
    {
        var rows = city.Table("MarketRec").Rows;
        if (rows.Count == 0)
            return true;
        var last = city.Long("MarketToTime");
        return now >= (rows.Any(row => row.Int("state") != Sold) ? last : TimeAfter(last));
    }

    static void Fill(Thing city, long now, int kept = 0)
    {
        var level = LevelOf(city);
        Shops.Fill(
            city.Table("MarketRec"),
            GameTables.Get("MarketGoods").Rows.Where(row => row.Int("Level") <= level),
            GameTables.Get("TradeDetail").Find("Level", level)?.Int("GroupCount") ?? 0,
            kept
        );
        // If everything was sold and there is no new place, the next goods still come at the planned time.
        if (kept == 0 || city.Table("MarketRec").Rows.Count > kept)
            city["MarketToTime"] = TimeAfter(now);
    }

    // These times are in seconds since midnight, local time.

    static long TimeAfter(long moment) => Times(moment).First(time => time > moment);

    static long TimeBefore(long moment) => Times(moment).Last(time => time <= moment);

    /// <summary>Returns the times of the previous, the current and the next day.</summary>
    static IEnumerable<long> Times(long moment)
    {
        var offset = (long)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(moment)).TotalSeconds;
        var midnight = (moment + offset) / ServerDays.Seconds * ServerDays.Seconds - offset;
        var times = GameTables
            .Get("GameConfig")
            .Find("ID", "MarketOpenList")!
            .List("Value")
            .Select(long.Parse)
            .Order()
            .ToList();
        return Enumerable
            .Range(-1, 3)
            .SelectMany(day => times.Select(time => midnight + day * ServerDays.Seconds + time));
    }
}
