namespace Common;

/// <summary>The exploit shop, the arena shop and the general store.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SHOP)]
public enum ShopOrders
{
    /// <summary>In one of the first two: which, row.</summary>
    C2S_SUB_MSG_SHOP_BUY = 1,
    /// <summary>New goods come: which.</summary>
    C2S_SUB_MSG_SHOP_REFRESH = 2,
    /// <summary>How often each good of the store was bought today.</summary>
    AskStore = 3,
    /// <summary>Buys in the store: good.</summary>
    BuyInStore = 5,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SHOP)]
public enum ShopAnswers
{
    S2C_SUB_MSG_SHOP_BUY = 1, StoreBought = 3,
    /// <summary>What the store has today only.</summary>
    StoreToday = 4,
    BoughtInStore = 5,
}
