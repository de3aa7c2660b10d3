using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Each city with a market has a few goods, and new ones several times a day. "MarketToTime" is when they come next; once all are
/// sold it stays at the last time, since the client shows goods as waiting until then.
/// </summary>
sealed class MarketFeature(LocalServer server) : IFeature
{
    const int Market = 13, Sold = 1, SecondsOfDay = 86400;

    public void Register(Router router)
    {
        router.On(MarketOrders.C2S_SUB_MSG_MARKET_BUY, OnBuy);
        router.On(MarketOrders.C2S_SUB_MSG_MARKET_REFRESH, OnRenew);
        // A larger market has more to sell at once.
        server.Events.Listen(GameEvent.Built, (player, building, _) =>
        {
            if (building != $"{Market}") return;
            foreach (var city in player.Own(Schema.CityOwner))
                if (LevelOf(city) > 0) Fill(city, server.Clock.Now, kept: city.Table("MarketRec").Rows.Count);
        });
        router.EveryDay(player =>
        {
            foreach (var city in player.Own(Schema.CityOwner)) city["MarketRefresh"] = 0;
        });
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                foreach (var city in player.Own(Schema.CityOwner))
                    if (LevelOf(city) > 0 && IsDue(city, now)) Fill(city, now);
        });
    }

    static void OnBuy(Session session, Args args)
    {
        if (session.Me.City(args.Text()) is not { } city) return;
        var (goods, number) = (city.Table("MarketRec"), args.Int());
        if (number < 0 || number >= goods.Rows.Count || goods.Rows[number].Int("state") == Sold) session.Refuse("UIMarketPanel001");
        else if (GameTables.Get("MarketGoods").Find("ID", goods.Rows[number].Int("index")) is { } offer && Shops.Sell(session, offer))
        {
            goods.Rows[number]["state"] = Sold;
            if (goods.Rows.All(row => row.Int("state") == Sold)) city["MarketToTime"] = TimeBefore(session.Clock.Now);
            session.Server.Events.Tell(session.Me, GameEvent.Bought, "MarketGoods");
            session.Reply(MarketAnswers.S2C_SUB_MSG_MARKET_BUY, number);
        }
    }

    static void OnRenew(Session session, Args args)
    {
        if (session.Me.City(args.Text()) is not { } city || LevelOf(city) == 0) return;
        var (prices, bought) = (GameTables.Get("GameConfig").Find("ID", "FreshMarketCost")!.List("Value"), city.Int("MarketRefresh"));
        if (bought >= prices.Length) session.Refuse("UI_ShopMeritorious_04");
        else if (!Purse.PayMoney(session.Me, Purse.Silver, int.Parse(prices[bought]))) session.Refuse("UISpeedUpLessMoney");
        else
        {
            city["MarketRefresh"] = bought + 1;
            Fill(city, session.Clock.Now);
        }
    }

    static int LevelOf(Thing city) => city.Table("BuildingIndexRec").RowBy("building type", Market)?.Int("level") ?? 0;

    static bool IsDue(Thing city, long now)
    {
        var rows = city.Table("MarketRec").Rows;
        if (rows.Count == 0) return true;
        var last = city.Long("MarketToTime");
        return now >= (rows.Any(row => row.Int("state") != Sold) ? last : TimeAfter(last));
    }

    static void Fill(Thing city, long now, int kept = 0)
    {
        var level = LevelOf(city);
        Shops.Fill(city.Table("MarketRec"), GameTables.Get("MarketGoods").Rows.Where(row => row.Int("Level") <= level),
            GameTables.Get("TradeDetail").Find("Level", level)?.Int("GroupCount") ?? 0, kept);
        // Where all is sold and no place was added, the next goods still come in time.
        if (kept == 0 || city.Table("MarketRec").Rows.Count > kept) city["MarketToTime"] = TimeAfter(now);
    }

    // The times stand in seconds after midnight, as players read them on the clock.

    static long TimeAfter(long moment) => Times(moment).First(time => time > moment);
    static long TimeBefore(long moment) => Times(moment).Last(time => time <= moment);

    /// <summary>Those of the day before, of this day and of the next.</summary>
    static IEnumerable<long> Times(long moment)
    {
        var offset = (long)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(moment)).TotalSeconds;
        var midnight = (moment + offset) / SecondsOfDay * SecondsOfDay - offset;
        var times = GameTables.Get("GameConfig").Find("ID", "MarketOpenList")!.List("Value").Select(long.Parse).Order().ToList();
        return Enumerable.Range(-1, 3).SelectMany(day => times.Select(time => midnight + day * SecondsOfDay + time));
    }
}
