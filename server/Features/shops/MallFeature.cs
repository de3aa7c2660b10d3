/*
 * Sells permanent goods together with special offers that depend on the day. FindOffer turns both
 * kinds into MallTerms, so OnBuy treats them alike. Purchases of both are counted by offer id in
 * the player's MallPurchases, which limit further purchases and help to set the price until they
 * are cleared for the new day. SendOffers reports the special offers and these counts, on request
 * and after a purchase.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The mall. It always sells what <see cref="ShopList"/> contains for it, and each day a few other goods at a discount.
/// </summary>
sealed class MallFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// Built once, when the feature is created. If an id occurs more than once, its first entry
    /// counts; without DistinctBy, ToDictionary would throw.
    /// </summary>
    readonly Dictionary<string, MallTerms> permanentOffers = server
        .MallGoods.DistinctBy(static offer => offer.Id)
        .ToDictionary(static offer => offer.Id);

    public void Register(Router router)
    {
        router.On(ShopOrders.AskMall, (session, _) => SendOffers(session));
        router.On<string>(ShopOrders.BuyInMall, OnBuy);
        // Clearing the counts restarts the limits, and the prices that depend on them, for
        // permanent goods as well.
        router.EveryDay(static player => player.Role.MallPurchases.Clear());
    }

    /// <summary>Returns the rows of today's special offers. A server without a mall has none.</summary>
    List<MallSpecialConfig> GetSpecialOffers()
    {
        if (permanentOffers.Count == 0)
            return [];
        var offers = GameTables.Get<MallSpecialConfig>().Rows;
        // Turns count from 0: with a highest turn of 6 there are 7 selections, and day 20 shows
        // turn 6. Max needs at least one row.
        var turns = offers.Max(static offer => offer.Turn) + 1;
        return [.. offers.Where(offer => offer.Turn == server.World.Day % turns)];
    }

    /// <summary>
    /// Multiplies before it divides, because the integer division would otherwise turn any discount
    /// from 1 to 100 into a price of 0. The result is rounded down: 99 at 15 percent off is 8415 /
    /// 100 = 84.
    /// </summary>
    static int PriceOf(MallSpecialConfig offer) => offer.Price * (100 - offer.Discount) / 100;

    /// <summary>Returns how often the player has bought an offer today.</summary>
    static int CountPurchases(Player player, string offer) =>
        player.Role.MallPurchases.Find(purchase => purchase.Good == offer)?.Times ?? 0;

    void SendOffers(Session session)
    {
        var begin = Clock.StartOf(server.World.Day);
        var end = Clock.StartOf(server.World.Day + 1);
        session.Reply(
            ShopAnswers.MallToday,
            new MallOffers
            {
                Offers = GetSpecialOffers()
                    .ConvertAll(offer => new MallOffer
                    {
                        Id = offer.ID,
                        Price = PriceOf(offer),
                        Limit = offer.Limit,
                        Goods = MallOffer.WriteGoods(offer.Item, offer.Amount),
                        Begin = begin,
                        End = end,
                        Bought = CountPurchases(session.Me, offer.ID),
                        Discount = offer.Discount,
                        Currency = offer.Money,
                    }),
            }
        );
        // The first answer has counts for today's special offers only, so this one adds those of
        // the permanent goods.
        var purchases = session.Role.MallPurchases.Select(static purchase => new MallPurchase
        {
            Offer = purchase.Good,
            Times = purchase.Times,
        });
        session.Reply(ShopAnswers.MallBought, new MallPurchases { Purchases = [.. purchases] });
    }

    /// <summary>
    /// A permanent offer wins over a special one with the same id. Special offers of other days
    /// aren't found, so OnBuy refuses them.
    /// </summary>
    MallTerms? FindOffer(string id)
    {
        if (permanentOffers.TryGetValue(id, out var offer))
            return offer;
        return GetSpecialOffers().Find(special => special.ID == id) is { } special
            ? new(id, special.Item, special.Amount, [PriceOf(special)], special.Money, special.Limit)
            : null;
    }

    void OnBuy(Session session, string id)
    {
        // The count before this purchase decides whether any are left and what the next one costs.
        var times = CountPurchases(session.Me, id);
        if (FindOffer(id) is not { } offer || !MallRules.IsLeft(offer.Limit, times))
        {
            session.Refuse(MarketRules.Sold);
            return;
        }
        // Payment must succeed before anything is recorded or given.
        if (!Costs.Pay(session, (Currencies.IdOf(offer.Currency), MallRules.PriceOf(offer.Prices, times))))
            return;
        var purchases = session.Role.MallPurchases;
        var purchase = purchases.Find(purchase => purchase.Good == id) ?? purchases.Add(new() { Good = id });
        // Also right for a row that was just added: 0 purchases before make 1 now.
        purchase.Times = times + 1;
        Rewards.Give(session.Me, [Rewards.One(offer.Item, offer.Amount)]);
        server.Events.Tell(session.Me, GameEvent.Bought, Shops.MallPurchases);
        session.Reply(
            ShopAnswers.BoughtInMall,
            new BoughtMallGoods
            {
                Offer = id,
                Item = offer.Item,
                Amount = offer.Amount,
            }
        );
        // Sent last, so that the client's counts include this purchase.
        SendOffers(session);
    }
}
