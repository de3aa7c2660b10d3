using System.Text.Json;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The orders of players, and what they got for them.</summary>
public static class Payments
{
    const string Orders = "order_rec";
    const string Charged = "charge_item_record";
    const string MonthCard = "MonthCardEndDate";
    const string QuarterCard = "QuarterCardEndDate";
    const string Silver = "Silver";

    /// <summary>The property with the time until which a player's armies can have standing orders.</summary>
    const string StandingOrders = "AutoDefendEndDate";
    const int DaysOfYear = 365;

    // The state of an order: not paid yet, delivered, or refused, in which case the money goes back.
    const int Open = 0;
    const int Delivered = 1;
    const int Refused = 2;

    /// <summary>The most unpaid orders that are kept for a player. A new one replaces the oldest.</summary>
    const int MostUnpaid = 50;

    /// <summary>Returns a product by its id, or null if it isn't sold.</summary>
    internal static Product? Find(LocalServer server, string id) =>
        HasStore(server) && server.Sold.FirstOrDefault(row => row.GetValueOrDefault("ID") == id) is { } row
            ? new(row)
            : null;

    /// <summary>
    /// Returns whether anything is sold for money here. If not, players can use everything that would otherwise need a
    /// purchase.
    /// </summary>
    public static bool HasStore(LocalServer server) =>
        !server.Off.Contains(ShopList.Switch)
        && ShopList.IsOpen(
            GameTables.Get("GameConfig").Find("ID", ShopList.Setting)?["Value"] ?? "",
            server.Sold.Count
        );

    /// <summary>
    /// Gives the player standing orders for a year if they can't be bought here. Each login renews this.
    /// </summary>
    internal static void GrantStandingOrders(LocalServer server, Player player)
    {
        if (
            !((string[])[PayCards.Month, PayCards.Quarter, PayCards.Orders]).Any(card => Find(server, card) is not null)
        )
            player.Thing[StandingOrders] = Math.Max(
                player.Thing.Long(StandingOrders),
                server.Clock.Now + DaysOfYear * ServerDays.Seconds
            );
    }

    /// <summary>
    /// Updates the properties by which clients remind players of offers. They leave out what a player already has, or
    /// can't buy here.
    /// </summary>
    internal static void Remember(LocalServer server, Player player)
    {
        player.Thing["FirstPayGift"] = !HasStore(server) || PlanFeature.HasFirstGift(player) ? 1 : 0;
        player.Thing["GrowingCardState"] = Has(player, PayOffers.Fund) || Find(server, PayOffers.Fund) is null ? 1 : 0;
        player.Thing["InvestCardState"] =
            Offers.HasPlan(player)
            || Find(server, PayOffers.SmallPlan) is null && Find(server, PayOffers.GreatPlan) is null
                ? 1
                : 0;
    }

    /// <summary>Returns the days on which the player paid for a product.</summary>
    internal static IEnumerable<long> DaysOf(Player player, string id) =>
        player
            .Thing.Table(Orders)
            .Rows.Where(order => order.Int("delivered") == Delivered && order.Text("product") == id)
            .Select(static order => order.Long("day"));

    internal static bool Has(Player player, string id) => DaysOf(player, id).Any();

    internal static bool HasPaid(Player player) => player.Thing.Table(Charged).Rows.Count > 0;

    /// <summary>
    /// Records an order that the cashier has just made for a player. If anybody else has guessed its number and
    /// reported it first, they lose it.
    /// </summary>
    internal static bool RecordCashierOrder(LocalServer server, Player player, string order, Product product)
    {
        foreach (var other in server.World.Players)
            if (other.Thing.Table(Orders).RowBy("order", order) is { } claimed && claimed.Int("delivered") == Open)
                claimed.Table.Remove(claimed);
        return Note(server, player, order, product);
    }

    /// <summary>Records an order that a client has reported. Reporting it again changes nothing.</summary>
    /// <returns>False if another player has reported this number. Whoever pays for it now would get nothing.</returns>
    internal static bool Note(LocalServer server, Player player, string order, Product product)
    {
        var orders = player.Thing.Table(Orders);
        if (orders.RowBy("order", order) is not null)
            return true;
        if (server.World.Players.Any(other => other.Thing.Table(Orders).RowBy("order", order) is not null))
            return false;
        var open = orders.Rows.Where(static row => row.Int("delivered") == Open).ToList();
        if (open.Count >= MostUnpaid)
            orders.Remove(open[0]);
        orders.Add(("order", order), ("product", product.Id), ("goods", JsonSerializer.Serialize(product.Row)));
        return true;
    }

    /// <summary>Returns what was ordered, even if it is no longer sold.</summary>
    static Product? Ordered(LocalServer server, Row order) =>
        order.Text("goods") is { Length: > 0 } goods
            ? new(JsonSerializer.Deserialize<Dictionary<string, string>>(goods)!)
            : Find(server, order.Text("product"));

    /// <summary>
    /// Delivers the goods of a paid order. Stores can report a payment late, twice, or while the player is offline, and
    /// the goods are delivered once. The task ends when they have been saved. If the store gets no answer, it reports
    /// the payment again.
    /// </summary>
    /// <param name="product">The product that was paid for, by the store's name for it. It must match the
    /// order.</param>
    /// <returns>False if the money must be returned: there is no such order, or the player can't have another one of
    /// this product.</returns>
    public static Task<bool> Paid(LocalServer server, string order, string product) =>
        server.Saved(() => Hand(server, order, product));

    static bool Hand(LocalServer server, string order, string product)
    {
        foreach (var player in server.World.Players)
            if (player.Thing.Table(Orders).RowBy("order", order) is { } row)
            {
                if (row.Int("delivered") != Open)
                    return row.Int("delivered") == Delivered;
                if (Ordered(server, row) is not { } ordered || ordered.StoreId != product)
                    return false;
                // A refused order stays refused, even if the player could buy this again later: the money is already on
                // its way back.
                var refused = !Offers.MayBuy(server, player, ordered);
                (row["delivered"], row["day"]) = (refused ? Refused : Delivered, server.World.Day);
                if (!refused)
                    Deliver(server, player, ordered);
                return !refused;
            }
        return false;
    }

    static void Deliver(LocalServer server, Player player, Product product)
    {
        var bought = player.Thing.Table(Charged);
        var first = !HasPaid(player);
        var row = bought.RowBy("product", product.StoreId) ?? bought.Add(("product", product.StoreId));
        row["count"] = row.Int("count") + 1;
        RebateFeature.AddRebate(player, product.Rebate);
        Remember(server, player);

        var goods = Rewards.Of(product.Gift);
        if (product.Silver > 0)
            goods.Add(Rewards.One(Silver, product.Silver));
        if (first)
            goods.AddRange(Rewards.Of(product.FirstGift));
        var given = Rewards.Give(player, goods);
        if (product.Silver > 0)
            server.Events.Tell(player, GameEvent.Charged, Silver, product.Silver);
        switch (product.Id)
        {
            case PayCards.Month:
                Prolong(MonthCard);
                break;
            case PayCards.Quarter:
                Prolong(QuarterCard);
                break;
        }
        if (PayCards.DaysOf(product.Id) is > 0 and var days)
            player.Thing[StandingOrders] =
                Math.Max(player.Thing.Long(StandingOrders), server.Clock.Now) + days * ServerDays.Seconds;
        server.Rules.Feature<ShipyardFeature>().Recount(player);
        server.Rules.Feature<LuckGiftFeature>().Give(player, LuckGifts.Portions(product.ShowPrice));
        server.Events.Tell(player, GameEvent.Purchased, product.Id);
        News.Tell(server, player, given, "Letter_Paid");
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            TellCards(session);

        void Prolong(string card) =>
            player.Thing[card] =
                Math.Max((double)player.Thing[card], Today(server.Clock)) + PayCards.DaysOf(product.Id);
    }

    static double Today(Clock clock) => PayCards.DateAt(clock.Now).Date.ToOADate();

    /// <summary>Returns the days that a card is valid after today, or a negative number without a valid card.</summary>
    static int LeftOf(Player player, string card, Clock clock) => (int)((double)player.Thing[card] - Today(clock));

    /// <summary>
    /// Returns whether the player has a valid card: 1 stands for the monthly one, 2 for the quarterly one.
    /// </summary>
    internal static bool HasCard(Player player, int card, Clock clock) =>
        card is 1 or 2 && LeftOf(player, card == 1 ? MonthCard : QuarterCard, clock) >= 0;

    /// <summary>Returns how many valid cards the player has.</summary>
    internal static int CardsOf(Player player, Clock clock) =>
        (LeftOf(player, MonthCard, clock) >= 0 ? 1 : 0) + (LeftOf(player, QuarterCard, clock) >= 0 ? 1 : 0);

    /// <summary>Sends whether the player has each card, and for how many days.</summary>
    internal static void TellCards(Session session)
    {
        session.Reply(PayShopCallBack.SC_QUERY_CARD_LEFT_DAY, [.. Of(MonthCard), .. Of(QuarterCard)]);

        object[] Of(string card) => LeftOf(session.Me, card, session.Clock) is >= 0 and var left ? [1, left] : [0, 0];
    }
}
