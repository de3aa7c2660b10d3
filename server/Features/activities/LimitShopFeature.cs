using System.Globalization;
using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The weekly shop, which sells a few discounted goods for silver. The selection changes every week.
/// </summary>
sealed class LimitShopFeature(LocalServer server) : IFeature
{
    const int Success = 0;
    const int FullPercent = 100;

    long Week => server.Clock.Week;

    IEnumerable<LimitShopConfig> Offers
    {
        get
        {
            var all = GameTables.Get<LimitShopConfig>().Rows;
            var turn = Week % (all.Max(static row => row.Turn) + 1);
            return all.Where(row => row.Turn == turn);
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
    int Left(Player player, LimitShopConfig offer) => offer.Times - (FindPurchases(player, offer)?.Times ?? 0);

    /// <summary>Returns the row that counts the player's purchases of an offer this week, or null.</summary>
    WeeklyPurchaseRow? FindPurchases(Player player, LimitShopConfig offer) =>
        player.Role.WeeklyPurchases.FirstOrDefault(row => row.Goods == offer.ID && row.Week == Week);

    /// <summary>
    /// Sends the goods as text, separated by bars. Each has sixteen fields, separated by semicolons, and none may be
    /// empty.
    /// </summary>
    void SendOffers(Session session)
    {
        const int unused = 0;
        var firstDay = WriteDate(Clock.FirstDayOf(Week));
        var lastDay = WriteDate(Clock.FirstDayOf(Week + 1) - 1);
        session.Reply(
            PayShopCallBack.REFRESH_ADD_ITEM_MALL,
            Success,
            new WideText(string.Join('|', Offers.Select(Write)))
        );

        string Write(LimitShopConfig offer)
        {
            var items = offer.Items.Select(static item => $"{item.Name},{item.Value},{unused}");
            return string.Join(
                ';',
                offer["ID"],
                offer.Name,
                unused,
                offer["Price"],
                string.Join(',', items),
                offer.Desc,
                unused,
                firstDay,
                lastDay,
                Left(session.Me, offer),
                offer.Recommend,
                unused,
                offer["Discount"],
                unused,
                unused,
                "-"
            );
        }

        static string WriteDate(long day) =>
            DateTimeOffset
                .FromUnixTimeSeconds(Clock.StartOf(day))
                .ToLocalTime()
                .ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }

    void Sell(Session session, int id)
    {
        if (Offers.FirstOrDefault(offer => offer.ID == id) is not { } offer || Left(session.Me, offer) <= 0)
            session.Refuse("UIMarketPanel001");
        else if (Costs.Pay(session, ("Silver", offer.Price * offer.Discount / FullPercent)))
        {
            var rows = session.Role.WeeklyPurchases;
            foreach (var old in rows.Where(row => row.Week != Week).ToList())
                rows.Remove(old);
            var row = FindPurchases(session.Me, offer) ?? rows.Add(new() { Goods = id, Week = Week });
            row.Times += 1;
            Rewards.Show(
                session,
                Rewards.Give(session.Me, offer.Items.Select(static item => Rewards.One(item.Name, (int)item.Value)))
            );
        }
        // Send the offers after a refusal too, because the player may still be looking at last week's.
        SendOffers(session);
    }
}
