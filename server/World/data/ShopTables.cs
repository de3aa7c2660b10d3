namespace Server.World;

// The rows of tables. The .tsv files say which columns they have, see Things.cs.

/// <summary>The player's amount of one currency.</summary>
[Rows("player", "player_capital_rec", "Currencies")]
public sealed partial class Currency;

/// <summary>How often the player has bought an offer of the conquerors' shop.</summary>
[Rows("player", "CSShopRec", "ConquerPurchases")]
public sealed partial class ConquerPurchases;

/// <summary>How often the player has exchanged certain items today, and how often a day allows it.</summary>
[Rows("player", "ExChangeRec", "ItemExchanges")]
public sealed partial class ItemExchange;

/// <summary>A product that the player has paid for, and how often.</summary>
[Rows("player", "charge_item_record", "BoughtProducts")]
public sealed partial class BoughtProduct;

/// <summary>An order that the player has placed at a store, and perhaps paid.</summary>
[Rows("player", "order_rec", "StoreOrders")]
public sealed partial class PlacedOrder;

/// <summary>The state of an order at a store.</summary>
public enum OrderState
{
    Unpaid = 0,
    Delivered = 1,

    /// <summary>The player couldn't have the product any more, so the store returns the money.</summary>
    Refunded = 2,
}

/// <summary>How often the player has bought an offer of the weekly shop in one week.</summary>
[Rows("player", "limit_shop_rec", "WeeklyPurchases")]
public sealed partial class OfferPurchases;

/// <summary>How often the player has bought an offer of the mall today.</summary>
[Rows("player", "mall_rec", "MallPurchases")]
public sealed partial class TodaysMallPurchase;

/// <summary>An item of the nation's shop that the player has bought today.</summary>
[Rows("player", "nation_shop_buy_rec", "NationPurchases")]
public sealed partial class NationPurchase;

// ---------- the wheel of fortune

/// <summary>How many tickets of one kind for the wheel of fortune the player has bought today.</summary>
[Rows("player", "lottery_buy_count_rec", "LotteryPurchases")]
public sealed partial class LotteryPurchase;
