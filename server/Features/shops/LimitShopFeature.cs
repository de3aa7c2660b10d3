/*
 * Sells a selection of offers that follows from the number of the week alone. Purchases are
 * counted in rows marked with their week, so limits start anew without a weekly reset. SendOffers
 * describes the selection to the client, and Sell checks an order against the same selection,
 * charges for it and then sends the offers again.
 */
using System.Globalization;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The weekly shop, which sells a few discounted goods for silver. The selection changes every week.
/// </summary>
sealed class LimitShopFeature(LocalServer server) : IFeature
{
    long Week => server.Clock.Week;

    IEnumerable<LimitShopConfig> Offers
    {
        get
        {
            var offers = GameTables.Get<LimitShopConfig>().Rows;
            // Turns count from 0, so a highest turn of 3 makes four selections, and week 10 shows
            // turn 10 % 4 = 2. The table needs at least one row, because Max fails on none.
            var turn = Week % (offers.Max(static offer => offer.Turn) + 1);
            return offers.Where(offer => offer.Turn == turn);
        }
    }

    public void Register(Router router)
    {
        router.On(ChargeNetStateType.CS_REFRESH_PlUS_ITEM, (session, _) => SendOffers(session));
        router.On<WeeklyPurchase>(ChargeNetStateType.CS_BUY_PLUS_ITEM, (session, purchase) =>
            Sell(session, purchase.Offer)
        );
    }

    /// <summary>Returns how often the player can still buy an offer this week.</summary>
    int CountRemaining(Player player, LimitShopConfig offer) =>
        offer.Times - (FindPurchases(player, offer.ID)?.Times ?? 0);

    /// <summary>Returns the row that counts the player's purchases of an offer this week, or null.</summary>
    OfferPurchases? FindPurchases(Player player, int offerId)
    {
        // Rows of other weeks don't match, so they no longer use up the limit even while they are
        // still stored.
        var week = Week;
        return player.Role.WeeklyPurchases.Find(purchases => purchases.Goods == offerId && purchases.Week == week);
    }

    void SendOffers(Session session) =>
        session.Reply(
            PayShopCallBack.REFRESH_ADD_ITEM_MALL,
            new WeeklyOffers { Offers = LimitShopData.Write(Offers.Select(offer => Describe(session.Me, offer))) }
        );

    LimitShopData Describe(Player player, LimitShopConfig offer)
    {
        // EndTime is the last day of sale, not the first day after it: if next week begins on day
        // 107, it is day 106.
        return new()
        {
            ID = offer.ID,
            Name = offer.Name,
            Price = offer.Price,
            Items = [.. offer.Items.Select(static item => (item.Name, (int)item.Value))],
            ItemDesc = offer.Desc,
            BeginTime = WriteDate(Clock.FirstDayOf(Week)),
            EndTime = WriteDate(Clock.FirstDayOf(Week + 1) - 1),
            Count = CountRemaining(player, offer),
            Recommend = offer.Recommend,
            DisCount = offer.PricePercent,
        };

        // Writes the date in the server's time zone, since the same instant can have another date
        // in UTC. The invariant culture keeps the format independent of the system's settings.
        static string WriteDate(long day) =>
            DateTimeOffset
                .FromUnixTimeSeconds(Clock.StartOf(day))
                .ToLocalTime()
                .ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }

    void Sell(Session session, int id)
    {
        // Only this week's offers are searched, so an order from an outdated list is refused like
        // one that is sold out. Payment comes after these checks, and nothing is recorded or given
        // if it fails.
        if (Offers.FirstOrDefault(offer => offer.ID == id) is not { } offer || CountRemaining(session.Me, offer) <= 0)
            session.Refuse("UIMarketPanel001"); // "Sold"
        else if (Costs.Pay(session, (Currencies.Silver, Describe(session.Me, offer).NowPrice)))
        {
            var allPurchases = session.Role.WeeklyPurchases;
            // Outdated rows are dropped here to keep the list short. ToList is needed because the
            // loop removes from the list that it reads.
            foreach (var outdated in allPurchases.Where(purchases => purchases.Week != Week).ToList())
                allPurchases.Remove(outdated);
            var purchases = FindPurchases(session.Me, id) ?? allPurchases.Add(new() { Goods = id, Week = Week });
            // With a limit of 3, the third purchase leaves CountRemaining at 0, and the next order
            // is refused.
            purchases.Times += 1;
            Rewards.Show(
                session,
                Rewards.Give(session.Me, offer.Items.Select(static item => Rewards.One(item.Name, (int)item.Value)))
            );
        }
        // Send the offers after a refusal too, because the player may still be looking at last week's.
        SendOffers(session);
    }
}
