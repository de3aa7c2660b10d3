using System.Text.Json;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>What players ordered in the store, and got for it.</summary>
public static class Payments
{
    const string Orders = "order_rec", Charged = "charge_item_record";
    const string MonthCard = "MonthCardEndDate", QuarterCard = "QuarterCardEndDate", Silver = "Silver";
    /// <summary>Until when armies march by themselves.</summary>
    const string StandingOrders = "AutoDefendEndDate";
    const int DaysOfYear = 365, Delivered = 1;
    const long Day = 24 * 3600;
    /// <summary>Of those that nobody has paid for, the oldest are forgotten.</summary>
    const int MostOpen = 50;

    /// <summary>Null for what is not sold. Funds and plans pay out step by step; this server can't, so it takes no money for them.</summary>
    internal static IReadOnlyDictionary<string,
        string>? Product(LocalServer server, string id) => server.Sold.FirstOrDefault(product => product.GetValueOrDefault("ID") == id
        && Enum.TryParse<PayType>(product.GetValueOrDefault("PayType"), out var kind) && kind is not (PayType.Plan or PayType.Fund));

    /// <summary>Whether anything is sold for money here. What needs a purchase asks this: where nobody sells, it is open by play.</summary>
    public static bool Sells(LocalServer server) => !server.Off.Contains(ShopList.Switch)
        && ShopList.Sells(GameTables.Get("GameConfig").Find("ID", ShopList.Setting)?["Value"] ?? "", server.Sold.Count);

    /// <summary>Gives the player what he can't buy here. It lasts until long after his next login.</summary>
    internal static void OpenByPlay(LocalServer server, Player player)
    {
        if (!Sells(server)) player.Thing[StandingOrders] = server.Clock.Now + DaysOfYear * Day;
    }

    /// <summary>Nobody is reminded each day of what he has bought, or of the plans and funds that this server does not sell.</summary>
    internal static void Remember(Player player) => (player.Thing["FirstPayGift"], player.Thing["GrowingCardState"], player.Thing["InvestCardState"]) =
        (player.Thing.Table(Charged).Rows.Count > 0 ? 1 : 0, 1, 1);

    /// <summary>An order that is told again is the same one.</summary>
    /// <returns>False when somebody else has told of this number: whoever pays for it would get nothing.</returns>
    internal static bool Note(LocalServer server, Player player, string order, IReadOnlyDictionary<string, string> product)
    {
        var orders = player.Thing.Table(Orders);
        if (orders.RowBy("order", order) is not null) return true;
        if (server.World.Players.Any(other => other.Thing.Table(Orders).RowBy("order", order) is not null)) return false;
        var open = orders.Rows.Where(static row => row.Int("delivered") != Delivered).ToList();
        if (open.Count >= MostOpen) orders.Remove(open[0]);
        orders.Add(("order", order), ("product", product["ID"]), ("goods", JsonSerializer.Serialize(product)));
        return true;
    }

    /// <summary>What was ordered, also once it is no longer sold.</summary>
    static IReadOnlyDictionary<string, string>? Ordered(LocalServer server, Row order) =>
        order.Text("goods") is { Length: > 0 } goods ? JsonSerializer.Deserialize<Dictionary<string, string>>(goods) : Product(server, order.Text("product"));

    /// <summary>
    /// The store has the money. It may say so twice, late, or while the player is away: he gets the goods once. On the world's thread.
    /// </summary>
    /// <param name="product">What was paid for, as the store calls it. What the client said of the order has to agree.</param>
    /// <returns>False when nobody has ordered this.</returns>
    public static bool Paid(LocalServer server, string order, string product)
    {
        foreach (var player in server.World.Players)
            if (player.Thing.Table(Orders).RowBy("order", order) is { } row)
            {
                if (row.Int("delivered") == Delivered) return true;
                if (Ordered(server, row) is not { } ordered || ordered.GetValueOrDefault("ProductID") != product) return false;
                row["delivered"] = Delivered;
                Deliver(server, player, ordered);
                return true;
            }
        return false;
    }

    static void Deliver(LocalServer server, Player player, IReadOnlyDictionary<string, string> product)
    {
        var (id, store) = (product.GetValueOrDefault("ID", ""), product.GetValueOrDefault("ProductID", ""));
        var bought = player.Thing.Table(Charged);
        var first = bought.Rows.Count == 0;
        var row = bought.RowBy("product", store) ?? bought.Add(("product", store));
        row["count"] = row.Int("count") + 1;
        Remember(player);

        var goods = Rewards.Of(Number("GiftReward"));
        if (Number("QuorlCoin") is > 0 and var coins) goods.Add(Rewards.One(Silver, coins));
        if (first) goods.AddRange(Rewards.Of(Number("FirstReward")));
        var given = Rewards.Give(player, goods);
        if (Number("QuorlCoin") is > 0 and var silver) server.Events.Tell(player, GameEvent.Charged, Silver, silver);
        switch (id)
        {
            case PayCards.Month: Prolong(MonthCard); break;
            case PayCards.Quarter: Prolong(QuarterCard); break;
        }
        if (PayCards.DaysOf(id) is > 0 and var days) player.Thing[StandingOrders] = Math.Max(player.Thing.Long(StandingOrders), server.Clock.Now) + days * Day;
        server.Rules.Feature<ShipyardFeature>().Recount(player);
        server.Rules.Feature<LuckGiftFeature>().Give(player, LuckGifts.Portions(product.GetValueOrDefault("ShowPrice")));
        News.Tell(server, player, given, "Letter_Paid");
        if (server.Sessions.GetValueOrDefault(player) is { } session) TellCards(session);

        int Number(string name) => int.TryParse(product.GetValueOrDefault(name), out var number) ? number : 0;
        void Prolong(string card) => player.Thing[card] = Math.Max((double)player.Thing[card], Today(server.Clock)) + PayCards.DaysOf(id);
    }

    static double Today(Clock clock) => clock.OnTheWall.Date.ToOADate();

    /// <summary>Days that are left after today; less than 0 without the card.</summary>
    static int LeftOf(Player player, string card, Clock clock) => (int)((double)player.Thing[card] - Today(clock));

    /// <summary>Whether the player holds a card now: 1 for the monthly one, 2 for that of a season.</summary>
    internal static bool Holds(Player player, int card, Clock clock) => card is 1 or 2 && LeftOf(player, card == 1 ? MonthCard : QuarterCard, clock) >= 0;

    /// <summary>How many cards he holds now.</summary>
    internal static int CardsOf(Player player, Clock clock) =>
        (LeftOf(player, MonthCard, clock) >= 0 ? 1 : 0) + (LeftOf(player, QuarterCard, clock) >= 0 ? 1 : 0);

    /// <summary>Whether he has each card, and for how many days.</summary>
    internal static void TellCards(Session session)
    {
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_PAY, [(int)PayShopCallBack.SC_QUERY_CARD_LEFT_DAY, .. Of(MonthCard), .. Of(QuarterCard)]);

        object[] Of(string card) => LeftOf(session.Me, card, session.Clock) is >= 0 and var left ? [1, left] : [0, 0];
    }
}
