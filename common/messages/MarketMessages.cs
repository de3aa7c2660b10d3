namespace Common;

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
