using System.Text.Json;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The orders that players make at stores, and the delivery of what they have paid for.</summary>
public static class Payments
{
    const string Silver = "Silver";
    const int DaysOfYear = 365;

    // The numbers of the cards in the conditions of tasks.
    const int MonthCard = 1;
    const int QuarterCard = 2;

    /// <summary>The largest number of unpaid orders that a player can have. A new one replaces the oldest.</summary>
    const int MaxUnpaidOrders = 50;

    /// <summary>Returns a product by its id, or null if it isn't sold.</summary>
    internal static Product? Find(LocalServer server, string id) =>
        HasStore(server) && server.Sold.FirstOrDefault(row => row.GetValueOrDefault("ID") == id) is { } row
            ? new(row)
            : null;

    /// <summary>
    /// Returns whether anything is sold for money here. If not, the offers are hidden, and players can use standing
    /// orders without paying.
    /// </summary>
    public static bool HasStore(LocalServer server) =>
        !server.Off.Contains(SWITCH_FUNCTION.SWITCH_FUNCTION_SHOP_PAY)
        && ShopList.IsOpen(GameTables.TextSetting(ShopList.Setting), server.Sold.Count);

    /// <summary>
    /// Lets the player give standing orders to armies for a year, if this privilege can't be bought here. Each login
    /// renews it.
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
    /// Updates the properties by which clients decide whether to remind players of an offer. They are true if there is
    /// no reminder, because the player already has the offer or can't buy it here.
    /// </summary>
    internal static void UpdateReminders(LocalServer server, Player player)
    {
        var hasFund = Has(player, PayOffers.Fund);
        var isFundSold = Find(server, PayOffers.Fund) is not null;
        var isPlanSold = Find(server, PayOffers.SmallPlan) is not null || Find(server, PayOffers.GreatPlan) is not null;
        player.Role.FirstPayGift = !HasStore(server) || PayoutFeature.HasFirstGift(player);
        player.Role.GrowingCardState = hasFund || !isFundSold;
        player.Role.InvestCardState = Offers.HasPlan(player) || !isPlanSold;
    }

    /// <summary>Returns the days on which the player paid for a product.</summary>
    internal static IEnumerable<long> DaysOf(Player player, string id) =>
        player
            .Role.StoreOrders.Where(order => order.Delivered == OrderState.Delivered && order.Product == id)
            .Select(static order => order.Day);

    internal static bool Has(Player player, string id) => DaysOf(player, id).Any();

    internal static bool HasPaid(Player player) => player.Role.BoughtProducts.Count > 0;

    /// <summary>
    /// Records an order that the cashier has just created for a player. If another player has guessed its number and
    /// reported it first, their order is deleted.
    /// </summary>
    internal static bool RecordCashierOrder(LocalServer server, Player player, string number, Product product)
    {
        foreach (var other in server.World.Players)
            if (FindOrder(other, number) is { Delivered: OrderState.Unpaid } claimedOrder)
                other.Role.StoreOrders.Remove(claimedOrder);
        return RecordOrder(server, player, number, product);
    }

    static PlacedOrder? FindOrder(Player player, string number) =>
        player.Role.StoreOrders.Find(order => order.Order == number);

    /// <summary>Records an order that a client has reported. Reporting it again changes nothing.</summary>
    /// <returns>False if another player has reported this number. The goods would go to them, so the player must not
    /// pay for it.</returns>
    internal static bool RecordOrder(LocalServer server, Player player, string number, Product product)
    {
        if (FindOrder(player, number) is not null)
            return true;
        if (server.World.Players.Any(other => FindOrder(other, number) is not null))
            return false;
        var orders = player.Role.StoreOrders;
        var unpaidOrders = orders.Where(static order => order.Delivered == OrderState.Unpaid).ToList();
        if (unpaidOrders.Count >= MaxUnpaidOrders)
            orders.Remove(unpaidOrders[0]);
        orders.Add(
            new()
            {
                Order = number,
                Product = product.Id,
                Goods = JsonSerializer.Serialize(product.Row),
            }
        );
        return true;
    }

    /// <summary>Returns the product of an order, even if it is no longer sold.</summary>
    static Product? ProductOf(LocalServer server, PlacedOrder order) =>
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
            if (FindOrder(player, number) is { } order)
                return HandlePayment(server, player, order, product);
        return false;
    }

    static bool HandlePayment(LocalServer server, Player player, PlacedOrder order, string product)
    {
        if (order.Delivered != OrderState.Unpaid)
            return order.Delivered == OrderState.Delivered;
        if (ProductOf(server, order) is not { } orderedProduct || orderedProduct.StoreId != product)
            return false;
        // An order that was refused once stays refused, even if the player could buy the product later: the money is
        // already on its way back.
        var isAllowed = Offers.MayBuy(server, player, orderedProduct);
        order.Delivered = isAllowed ? OrderState.Delivered : OrderState.Refunded;
        order.Day = server.World.Day;
        if (isAllowed)
            Deliver(server, player, orderedProduct);
        return isAllowed;
    }

    static void Deliver(LocalServer server, Player player, Product product)
    {
        var isFirstPurchase = !HasPaid(player);
        CountPurchase(player, product.StoreId);
        RebateFeature.AddRebate(player, product.Rebate);
        UpdateReminders(server, player);

        var goods = Rewards.Of(product.Gift);
        if (product.Silver > 0)
            goods.Add(Rewards.One(Silver, product.Silver));
        if (isFirstPurchase)
            goods.AddRange(Rewards.Of(product.FirstGift));
        var given = Rewards.Give(player, goods);
        if (product.Silver > 0)
            server.Events.Tell(player, GameEvent.Charged, Silver, product.Silver);
        ProlongCard(player, product.Id, server.Clock);
        server.Rules.Feature<ShipyardFeature>().Update(player);
        server.Rules.Feature<LuckGiftFeature>().Give(player, LuckGifts.Portions(product.ShowPrice));
        server.Events.Tell(player, GameEvent.Purchased, product.Id);
        News.Tell(server, player, given, "Letter_Paid");
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            SendCards(session);
    }

    static void CountPurchase(Player player, string storeId)
    {
        var products = player.Role.BoughtProducts;
        var boughtProduct = products.Find(bought => bought.Product == storeId)
            ?? products.Add(new() { Product = storeId });
        boughtProduct.Count += 1;
    }

    // ---------- cards

    /// <summary>Prolongs the card that a product contains, and the time in which armies march by themselves.</summary>
    static void ProlongCard(Player player, string product, Clock clock)
    {
        var days = PayCards.DaysOf(product);
        if (days == 0)
            return;
        var role = player.Role;
        if (product == PayCards.Month)
            role.MonthCardEndDate = Math.Max(role.MonthCardEndDate, Today(clock)) + days;
        else if (product == PayCards.Quarter)
            role.QuarterCardEndDate = Math.Max(role.QuarterCardEndDate, Today(clock)) + days;
        role.AutoDefendEndDate = Math.Max(role.AutoDefendEndDate, clock.Now) + days * ServerDays.Seconds;
    }

    /// <summary>
    /// Returns the current date as the properties of the cards store it, in days since 30 December 1899.
    /// </summary>
    static double Today(Clock clock) => PayCards.DateAt(clock.Now).Date.ToOADate();

    /// <summary>Returns the days that a card is valid after today, or a negative number if it has expired.</summary>
    /// <param name="endDate">The last day of the card, as the player's property stores it.</param>
    static int DaysLeft(double endDate, Clock clock) => (int)(endDate - Today(clock));

    /// <summary>Returns whether the player has a valid card.</summary>
    /// <param name="card"><see cref="MonthCard"/> or <see cref="QuarterCard"/>.</param>
    internal static bool HasCard(Player player, int card, Clock clock) =>
        card switch
        {
            MonthCard => DaysLeft(player.Role.MonthCardEndDate, clock) >= 0,
            QuarterCard => DaysLeft(player.Role.QuarterCardEndDate, clock) >= 0,
            _ => false,
        };

    /// <summary>Returns how many valid cards the player has.</summary>
    internal static int CardsOf(Player player, Clock clock) =>
        new int[] { MonthCard, QuarterCard }.Count(card => HasCard(player, card, clock));

    internal static void SendCards(Session session)
    {
        session.Reply(
            PayShopCallBack.SC_QUERY_CARD_LEFT_DAY,
            new CardTimes
            {
                Month = TimeOf(session.Role.MonthCardEndDate),
                Quarter = TimeOf(session.Role.QuarterCardEndDate),
            }
        );

        CardTime TimeOf(double endDate)
        {
            var daysLeft = DaysLeft(endDate, session.Clock);
            return new() { IsValid = daysLeft >= 0, DaysLeft = Math.Max(0, daysLeft) };
        }
    }
}
