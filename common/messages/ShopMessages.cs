namespace Common;

/// <summary>Orders about the exploit shop, the arena shop and the mall.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SHOP)]
public enum ShopOrders
{
    /// <summary>Buys something in the exploit shop or the arena shop: <see cref="BuyShopGoods"/>.</summary>
    C2S_SUB_MSG_SHOP_BUY = 1,

    /// <summary>
    /// Replaces the goods of the exploit shop or the arena shop with new ones, for silver. Values: number of the shop.
    /// </summary>
    C2S_SUB_MSG_SHOP_REFRESH = 2,

    /// <summary>
    /// Asks for today's special offers of the mall, and how often the player has bought each of its offers today.
    /// </summary>
    AskMall = 3,

    /// <summary>Buys something in the mall. Values: id of the offer.</summary>
    BuyInMall = 5,
}

/// <summary>Answers about the shops and the mall.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SHOP)]
public enum ShopAnswers
{
    /// <summary>The purchase in a shop succeeded: <see cref="BoughtShopGoods"/>.</summary>
    S2C_SUB_MSG_SHOP_BUY = 1,

    /// <summary>Says what the player has bought in the mall today: <see cref="MallPurchases"/>.</summary>
    MallBought = 3,

    /// <summary>Lists what the mall sells only today: <see cref="MallOffers"/>.</summary>
    MallToday = 4,

    /// <summary>The purchase in the mall succeeded: <see cref="BoughtMallGoods"/>.</summary>
    BoughtInMall = 5,
}

/// <summary>Orders about the market of a city, and the exchange of resources.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_MARKET)]
public enum MarketOrders
{
    /// <summary>Buys something in the market: <see cref="BuyMarketGoods"/>.</summary>
    C2S_SUB_MSG_MARKET_BUY = 1,

    /// <summary>Replaces the goods of the market with new ones, for silver. Values: city id.</summary>
    C2S_SUB_MSG_MARKET_REFRESH = 2,

    /// <summary>Exchanges one resource for another: <see cref="ResourceExchange"/>.</summary>
    C2S_SUB_MSG_MARKET_EXCHANGE = 3,
}

/// <summary>Answers about the market and the exchange.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_MARKET)]
public enum MarketAnswers
{
    /// <summary>The resources were exchanged. No values.</summary>
    S2C_SUB_MSG_MARKET_EXCHANGE = 1,

    /// <summary>The purchase in the market succeeded. Values: row of the goods.</summary>
    S2C_SUB_MSG_MARKET_BUY = 2,
}
