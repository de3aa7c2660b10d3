using System.Globalization;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The weekly shop, which sells a few discounted offers for silver. The selection changes every week.
/// </summary>
sealed class WeeklyShopFeature(LocalServer server) : IFeature
{
    long Week => server.World.Week;

    public void Register(Router router)
    {
        router.On(ChargeNetStateType.CS_REFRESH_PlUS_ITEM, (session, _) => SendOffers(session));
        router.On<WeeklyPurchase>(ChargeNetStateType.CS_BUY_PLUS_ITEM, (session, purchase) =>
            Sell(session, purchase.Offer)
        );
    }

    void SendOffers(Session session) =>
        session.Reply(
            PayShopCallBack.REFRESH_ADD_ITEM_MALL,
            new WeeklyOffers { Offers = LimitShopData.Write(GetOffers(session.Me)) }
        );

    /// <summary>Returns this week's offers, with how often the player can still buy each of them.</summary>
    IEnumerable<LimitShopData> GetOffers(Player player)
    {
        var rows = GameTables.Get<LimitShopConfig>().Rows;
        var turn = Week % (rows.Max(static row => row.Turn) + 1);
        return rows.Where(row => row.Turn == turn)
            .Select(row => new LimitShopData
            {
                ID = row.ID,
                Name = row.Name,
                Price = row.Price,
                Items = [.. row.Items.Select(static item => (item.Name, (int)item.Value))],
                ItemDesc = row.Desc,
                BeginTime = WriteDate(Clock.FirstDayOf(Week)),
                EndTime = WriteDate(Clock.FirstDayOf(Week + 1) - 1),
                Count = row.Times - (FindPurchases(player, row.ID)?.Times ?? 0),
                Recommend = row.Recommend,
                PricePercent = row.PricePercent,
            });

        static string WriteDate(long day) =>
            DateTimeOffset
                .FromUnixTimeSeconds(Clock.StartOf(day))
                .ToLocalTime()
                .ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }

    /// <summary>Returns the row that counts the player's purchases of an offer this week, or null.</summary>
    OfferPurchases? FindPurchases(Player player, int offerId)
    {
        var week = Week;
        return player.Role.WeeklyPurchases.Find(purchases => purchases.Goods == offerId && purchases.Week == week);
    }

    void Sell(Session session, int offerId)
    {
        if (GetOffers(session.Me).FirstOrDefault(offer => offer.ID == offerId) is not { Count: > 0 } offer)
            session.Refuse(MarketRules.Sold);
        else if (Costs.Pay(session, (Currencies.Silver, offer.NowPrice)))
        {
            CountPurchase(session.Me, offerId);
            var goods = offer.Items.Select(static item => Rewards.One(item.Id, item.Amount));
            Rewards.Show(session, Rewards.Give(session.Me, goods));
        }
        // Send the offers after a refusal too, because the player may still be looking at last week's.
        SendOffers(session);
    }

    void CountPurchase(Player player, int offerId)
    {
        var allPurchases = player.Role.WeeklyPurchases;
        foreach (var outdated in allPurchases.Where(purchases => purchases.Week != Week).ToList())
            allPurchases.Remove(outdated);
        var purchases = FindPurchases(player, offerId) ?? allPurchases.Add(new() { Goods = offerId, Week = Week });
        purchases.Times += 1;
    }
}
