using System.Text.Json;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The orders that players make at stores, and the delivery of what they have paid for.</summary>
public static class Payments
{
    /// <summary>The largest number of unpaid orders that a player can have. A new one replaces the oldest.</summary>
    const int MaxUnpaidOrders = 50;

    /// <summary>Returns a product by its id, or null if it isn't sold.</summary>
    internal static Product? Find(LocalServer server, string id) =>
        HasStore(server) && server.PaidProducts.FirstOrDefault(row => row.GetValueOrDefault("ID") == id) is { } row
            ? new(row)
            : null;

    /// <summary>
    /// Returns whether anything is sold for money here. If not, the offers are hidden, and players can use standing
    /// orders without paying.
    /// </summary>
    public static bool HasStore(LocalServer server) =>
        !server.HiddenFunctions.Contains(SWITCH_FUNCTION.SWITCH_FUNCTION_SHOP_PAY)
        && ShopList.IsOpen(GameTables.TextSetting(ShopList.Setting), server.PaidProducts.Count);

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
    /// <param name="storeId">The store's id of the product that was paid for. It must match the order.</param>
    /// <returns>False if the money must be returned: there is no such order, or the player can't have another one of
    /// this product.</returns>
    public static Task<bool> Paid(LocalServer server, string number, string storeId) =>
        server.Saved(() => HandlePayment(server, number, storeId));

    static bool HandlePayment(LocalServer server, string number, string storeId)
    {
        foreach (var player in server.World.Players)
            if (FindOrder(player, number) is { } order)
                return HandlePayment(server, player, order, storeId);
        return false;
    }

    static bool HandlePayment(LocalServer server, Player player, PlacedOrder order, string storeId)
    {
        if (order.Delivered != OrderState.Unpaid)
            return order.Delivered == OrderState.Delivered;
        if (ProductOf(server, order) is not { } product || product.StoreId != storeId)
            return false;
        // An order that was refused once stays refused, even if the player could buy the product later: the money is
        // already on its way back.
        var isAllowed = Offers.MayBuy(server, player, product);
        order.Delivered = isAllowed ? OrderState.Delivered : OrderState.Refunded;
        order.Day = server.World.Day;
        if (isAllowed)
            Deliver(server, player, product);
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
            goods.Add(Rewards.One(Currencies.Silver, product.Silver));
        if (isFirstPurchase)
            goods.AddRange(Rewards.Of(product.FirstGift));
        var given = Rewards.Give(player, goods);
        if (product.Silver > 0)
            server.Events.Tell(player, GameEvent.Charged, Currencies.Silver, product.Silver);
        PaidCards.Prolong(player, product.Id, server.Clock);
        server.Rules.Feature<RedPacketFeature>().Give(player, RedPackets.Portions(product.ShowPrice));
        server.Events.Tell(player, GameEvent.Purchased, product.Id);
        News.Tell(server, player, given, "Letter_Paid");
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            PaidCards.SendTimes(session);
    }

    /// <summary>Counts a purchase in the table that the client sees. The orders are only on the server.</summary>
    static void CountPurchase(Player player, string storeId)
    {
        var products = player.Role.BoughtProducts;
        var boughtProduct = products.Find(bought => bought.Product == storeId)
            ?? products.Add(new() { Product = storeId });
        boughtProduct.Count += 1;
    }
}
