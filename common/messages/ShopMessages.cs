namespace Common;

/// <summary>Orders about the exploit shop, the arena shop and the mall.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SHOP)]
public enum ShopOrders
{
    /// <summary>Buys something in the exploit shop or the arena shop. Values: shop, row.</summary>
    C2S_SUB_MSG_SHOP_BUY = 1,

    /// <summary>
    /// Replaces the goods of the exploit shop or the arena shop with new ones, for silver. Values: shop.
    /// </summary>
    C2S_SUB_MSG_SHOP_REFRESH = 2,

    /// <summary>
    /// Asks for the day's offers of the mall, and how often the player has bought each of its goods today.
    /// </summary>
    AskMall = 3,

    /// <summary>Buys something in the mall. Values: id of the goods.</summary>
    BuyInMall = 5,
}

/// <summary>Answers about the shops and the mall.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SHOP)]
public enum ShopAnswers
{
    /// <summary>The purchase in a shop succeeded. Values: shop, row.</summary>
    S2C_SUB_MSG_SHOP_BUY = 1,

    /// <summary>
    /// Says what the player has bought in the mall today. Values: number of goods, then for each: id, how often.
    /// </summary>
    MallBought = 3,

    /// <summary>
    /// Lists what the mall sells only today. Values: number of goods, then for each: id, empty text, 0, price, empty
    /// text, limit (0 for none), "item id:amount", begin and end in seconds since 1970, how often the player has bought
    /// it, 0, 0, discount, currency.
    /// </summary>
    MallToday = 4,

    /// <summary>The purchase in the mall succeeded. Values: id of the goods, item id, amount.</summary>
    BoughtInMall = 5,
}
