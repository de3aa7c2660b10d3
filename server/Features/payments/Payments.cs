using System.Text.Json;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The orders that players make at stores, and the delivery of what they have paid for.</summary>
public static class Payments
{
    const string Orders = "order_rec";
    const string Charged = RecordNameDefine.RECORDNAME_CHARGEITEMREC;
    const string MonthCard = "MonthCardEndDate";
    const string QuarterCard = "QuarterCardEndDate";
    const string Silver = "Silver";

    const int DaysOfYear = 365;

    // Values of the column "delivered". The money for a refused order goes back to the player.
    const int Open = 0;
    const int Delivered = 1;
    const int Refused = 2;

    /// <summary>The largest number of unpaid orders that a player can have. A new one replaces the oldest.</summary>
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
        && ShopList.IsOpen(GameTables.Get<GameConfig>().Find(ShopList.Setting)?.Value ?? "", server.Sold.Count);

    /// <summary>
    /// Gives the player standing orders for a year if they can't be bought here. Each login renews this.
    /// </summary>
    internal static void GrantStandingOrders(LocalServer server, Player player)
    {
        string[] cards = [PayCards.Month, PayCards.Quarter, PayCards.Orders];
        if (cards.Any(card => Find(server, card) is not null))
            return;
        var inAYear = server.Clock.Now + DaysOfYear * ServerDays.Seconds;
        player.Role.AutoDefendEndDate = Math.Max(player.Role.AutoDefendEndDate, inAYear);
    }

    /// <summary>
    /// Updates the properties by which clients decide whether to remind players of an offer. A value of 1 means no
    /// reminder, because the player already has the offer or can't buy it here.
    /// </summary>
    internal static void UpdateReminders(LocalServer server, Player player)
    {
        var hasFund = Has(player, PayOffers.Fund);
        var isFundSold = Find(server, PayOffers.Fund) is not null;
        var isPlanSold = Find(server, PayOffers.SmallPlan) is not null || Find(server, PayOffers.GreatPlan) is not null;
        player.Role.FirstPayGift = !HasStore(server) || PlanFeature.HasFirstGift(player) ? 1 : 0;
        player.Role.GrowingCardState = hasFund || !isFundSold ? 1 : 0;
        player.Role.InvestCardState = Offers.HasPlan(player) || !isPlanSold ? 1 : 0;
    }

    /// <summary>Returns the days on which the player paid for a product.</summary>
    internal static IEnumerable<long> DaysOf(Player player, string id) =>
        player
            .Role.StoreOrders.Where(order => order.Delivered == Delivered && order.Product == id)
            .Select(static order => order.Day);

    internal static bool Has(Player player, string id) => DaysOf(player, id).Any();

    internal static bool HasPaid(Player player) => player.Role.BoughtProducts.Count > 0;

    /// <summary>
    /// Records an order that the cashier has just created for a player. If another player has guessed its number and
    /// reported it first, their order is deleted.
    /// </summary>
    internal static bool RecordCashierOrder(LocalServer server, Player player, string order, Product product)
    {
        foreach (var other in server.World.Players)
            if (other.Role.StoreOrders.Find(row => row.Order == order) is { } claimed && claimed.Delivered == Open)
                claimed.Table.Remove(claimed);
        return RecordOrder(server, player, order, product);
    }

    /// <summary>Records an order that a client has reported. Reporting it again changes nothing.</summary>
    /// <returns>False if another player has reported this number. The goods would go to them, so the player must not
    /// pay for it.</returns>
    internal static bool RecordOrder(LocalServer server, Player player, string order, Product product)
    {
        var orders = player.Role.StoreOrders;
        if (orders.Find(row => row.Order == order) is not null)
            return true;
        if (server.World.Players.Any(other => other.Role.StoreOrders.Find(row => row.Order == order) is not null))
            return false;
        var open = orders.Where(static row => row.Delivered == Open).ToList();
        if (open.Count >= MostUnpaid)
            orders.Remove(open[0]);
        orders.Add(
            new()
            {
                Order = order,
                Product = product.Id,
                Goods = JsonSerializer.Serialize(product.Row),
            }
        );
        return true;
    }

    /// <summary>Returns the product of an order, even if it is no longer sold.</summary>
    static Product? ProductOf(LocalServer server, StoreOrderRow order) =>
        order.Goods is { Length: > 0 } goods
            ? new(JsonSerializer.Deserialize<Dictionary<string, string>>(goods)!)
            : Find(server, order.Product);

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
        server.Saved(() => HandlePayment(server, order, product));

    static bool HandlePayment(LocalServer server, string number, string product)
    {
        foreach (var player in server.World.Players)
            if (player.Role.StoreOrders.Find(row => row.Order == number) is { } order)
                return HandlePayment(server, player, order, product);
        return false;
    }

    static bool HandlePayment(LocalServer server, Player player, StoreOrderRow order, string product)
    {
        if (order.Delivered != Open)
            return order.Delivered == Delivered;
        if (ProductOf(server, order) is not { } ordered || ordered.StoreId != product)
            return false;
        // An order that was refused once stays refused, even if the player could buy the product later: the money is
        // already on its way back.
        var isAllowed = Offers.MayBuy(server, player, ordered);
        order.Delivered = isAllowed ? Delivered : Refused;
        order.Day = server.World.Day;
        if (isAllowed)
            Deliver(server, player, ordered);
        return isAllowed;
    }

    static void Deliver(LocalServer server, Player player, Product product)
    {
        var bought = player.Role.BoughtProducts;
        var isFirst = !HasPaid(player);
        var row = bought.Find(other => other.Product == product.StoreId)
            ?? bought.Add(new() { Product = product.StoreId });
        row.Count += 1;
        RebateFeature.AddRebate(player, product.Rebate);
        UpdateReminders(server, player);

        var goods = Rewards.Of(product.Gift);
        if (product.Silver > 0)
            goods.Add(Rewards.One(Silver, product.Silver));
        if (isFirst)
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
            player.Role.AutoDefendEndDate =
                Math.Max(player.Role.AutoDefendEndDate, server.Clock.Now) + days * ServerDays.Seconds;
        server.Rules.Feature<ShipyardFeature>().Update(player);
        server.Rules.Feature<LuckGiftFeature>().Give(player, LuckGifts.Portions(product.ShowPrice));
        server.Events.Tell(player, GameEvent.Purchased, product.Id);
        News.Tell(server, player, given, "Letter_Paid");
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            SendCards(session);

        void Prolong(string card) =>
            player.Role[card] = Math.Max((double)player.Role[card], Today(server.Clock)) + PayCards.DaysOf(product.Id);
    }

    /// <summary>
    /// Returns the current date as the properties of the cards store it, in days since 30 December 1899.
    /// </summary>
    static double Today(Clock clock) => PayCards.DateAt(clock.Now).Date.ToOADate();

    /// <summary>Returns the days that a card is valid after today, or a negative number without a valid card.</summary>
    static int LeftOf(Player player, string card, Clock clock) => (int)((double)player.Role[card] - Today(clock));

    /// <summary>
    /// Returns whether the player has a valid card: 1 stands for the monthly one, 2 for the quarterly one.
    /// </summary>
    internal static bool HasCard(Player player, int card, Clock clock) =>
        card is 1 or 2 && LeftOf(player, card == 1 ? MonthCard : QuarterCard, clock) >= 0;

    /// <summary>Returns how many valid cards the player has.</summary>
    internal static int CardsOf(Player player, Clock clock) =>
        (LeftOf(player, MonthCard, clock) >= 0 ? 1 : 0) + (LeftOf(player, QuarterCard, clock) >= 0 ? 1 : 0);

    internal static void SendCards(Session session)
    {
        session.Reply(
            PayShopCallBack.SC_QUERY_CARD_LEFT_DAY,
            new CardTimes { Month = TimeOf(MonthCard), Quarter = TimeOf(QuarterCard) }
        );

        CardTime TimeOf(string card)
        {
            var days = LeftOf(session.Me, card, session.Clock);
            return new() { IsValid = days >= 0, DaysLeft = Math.Max(0, days) };
        }
    }
}
