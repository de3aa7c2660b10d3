namespace Common;

/// <summary>The exploit shop, the arena shop and the mall.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SHOP)]
public enum ShopOrders
{
    /// <summary>In one of the first two: which, row.</summary>
    C2S_SUB_MSG_SHOP_BUY = 1,
    /// <summary>New goods come: which.</summary>
    C2S_SUB_MSG_SHOP_REFRESH = 2,
    /// <summary>How often each good of the mall was bought today.</summary>
    AskMall = 3,
    /// <summary>Buys in the mall: good.</summary>
    BuyInMall = 5,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SHOP)]
public enum ShopAnswers
{
    S2C_SUB_MSG_SHOP_BUY = 1,
    MallBought = 3,
    /// <summary>What the mall has today only.</summary>
    MallToday = 4,
    BoughtInMall = 5,
}
