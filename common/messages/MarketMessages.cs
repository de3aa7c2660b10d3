namespace Common;

/// <summary>The market of a city, and the exchange of resources.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_MARKET)]
public enum MarketOrders
{
    /// <summary>City, row.</summary>
    C2S_SUB_MSG_MARKET_BUY = 1,
    /// <summary>New goods come: city.</summary>
    C2S_SUB_MSG_MARKET_REFRESH = 2,
    /// <summary>Gives some of one resource for another: what, how much, for what.</summary>
    C2S_SUB_MSG_MARKET_EXCHANGE = 3,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_MARKET)]
public enum MarketAnswers
{
    S2C_SUB_MSG_MARKET_EXCHANGE = 1,
    /// <summary>Row.</summary>
    S2C_SUB_MSG_MARKET_BUY = 2,
}
