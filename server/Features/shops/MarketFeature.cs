using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The markets of cities. Each offers a few goods, which are replaced several times a day. The property "MarketToTime"
/// is the time of the next goods, and until then clients remind the player that there is something to buy. When all
/// goods are sold, the property is set to a time in the past, which ends the reminder.
/// </summary>
sealed class MarketFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<BuyMarketGoods>(MarketOrders.C2S_SUB_MSG_MARKET_BUY, OnBuy);
        router.On<string>(MarketOrders.C2S_SUB_MSG_MARKET_REFRESH, OnRefresh);
        // A market with a higher level offers more goods, so add some when it has been upgraded.
        server.Events.Listen(GameEvent.Built, (player, building, _) =>
        {
            if (building != $"{BuildType.BUILD_TYPE_TRADE:D}")
                return;
            foreach (var city in player.Own<City>())
                if (LevelOf(city) > 0)
                    Fill(city, server.Clock.Now, kept: city.MarketSlots.Count);
        });
        router.EveryDay(player =>
        {
            foreach (var city in player.Own<City>())
                city.MarketRefresh = 0;
        });
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var city in player.Own<City>())
                if (LevelOf(city) > 0 && IsDue(city, now))
                    Fill(city, now);
        });
    }

    static void OnBuy(Session session, BuyMarketGoods order)
    {
        if (session.Me.City(order.City) is not { } city)
            return;
        if (city.MarketSlots.ElementAtOrDefault(order.Row) is not { State: false } slot)
        {
            session.Refuse(MarketRules.Sold);
            return;
        }
        if (GameTables.Get<MarketGoodsConfig>().Find(slot.Index) is not { } good || !Shops.Sell(session, good))
            return;
        slot.State = true;
        if (IsSoldOut(city))
            city.MarketToTime = TimeBefore(session.Clock.Now);
        session.Server.Events.Tell(session.Me, GameEvent.Bought, Shops.MarketGoods);
        session.Reply(MarketAnswers.S2C_SUB_MSG_MARKET_BUY, order.Row);
    }

    static void OnRefresh(Session session, string uid)
    {
        if (session.Me.City(uid) is not { } city || LevelOf(city) == 0)
            return;
        var prices = MarketRules.ReadPrices(GameTables.TextSetting(MarketRules.PricesSetting));
        if (MarketRules.PriceOfNewGoods(prices, city.MarketRefresh) is not { } price)
            session.Refuse(MarketRules.NoMoreNewGoods);
        else if (Costs.Pay(session, (Currencies.Silver, price)))
        {
            city.MarketRefresh += 1;
            Fill(city, session.Clock.Now);
        }
    }

    /// <summary>Returns the level of a city's market, 0 if it has none.</summary>
    static int LevelOf(City city) =>
        city.Buildings.Find(building => building.BuildingType == BuildType.BUILD_TYPE_TRADE)?.Level ?? 0;

    static bool IsSoldOut(City city) => city.MarketSlots.All(static slot => slot.State);

    /// <summary>Returns whether a city's market must get new goods now.</summary>
    static bool IsDue(City city, long now)
    {
        if (city.MarketSlots.Count == 0)
            return true;
        var nextGoodsTime = IsSoldOut(city) ? TimeAfter(city.MarketToTime) : city.MarketToTime;
        return now >= nextGoodsTime;
    }

    /// <summary>Replaces the goods of a market.</summary>
    /// <param name="kept">The number of goods at the beginning of the list that stay.</param>
    static void Fill(City city, long now, int kept = 0)
    {
        var level = LevelOf(city);
        Shops.Fill(
            city.MarketSlots,
            GameTables.Get<MarketGoodsConfig>().Rows.Where(good => good.Level <= level),
            GameTables.Get<TradeDetailConfig>().Find("Level", level)?.GroupCount ?? 0,
            kept
        );
        // If an upgrade brings no additional good, keep the time. A new one would remind the player of the market even
        // if everything is sold out.
        if (kept == 0 || city.MarketSlots.Count > kept)
            city.MarketToTime = TimeAfter(now);
    }

    // ---------- the times of new goods, in seconds since 1970

    static long TimeAfter(long moment) => moment + MarketRules.SecondsToNext(Times, TimeOfDay(moment));

    static long TimeBefore(long moment) => moment - MarketRules.SecondsSinceLast(Times, TimeOfDay(moment));

    static List<int> Times => MarketRules.ReadTimes(GameTables.TextSetting(MarketRules.TimesSetting));

    /// <summary>Returns the seconds since midnight, local time.</summary>
    static int TimeOfDay(long moment) =>
        (int)DateTimeOffset.FromUnixTimeSeconds(moment).ToLocalTime().TimeOfDay.TotalSeconds;
}
