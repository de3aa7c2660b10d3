namespace Common;

/// <summary>Orders about payments, gift codes, the weekly shop and the player's account.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PAY)]
public enum ChargeNetStateType
{
    /// <summary>
    /// Tells the server of an order that a store has created for the player, before they pay: <see cref="StoreOrder"/>.
    /// </summary>
    CS_PAY_SAVE_TRACE_ORDER = 1,

    /// <summary>Asks whether the player may buy a product now. Values: product id.</summary>
    CS_PAY_CAN_PAY_ITEM = 7,

    /// <summary>Tells the ids of the player's device: <see cref="DeviceIds"/>. This server doesn't use them.</summary>
    CS_PAY_RETURN_IDFA = 8,

    /// <summary>Redeems a gift code. Values: code.</summary>
    CS_PAY_EXCHANGE_ITEM_CARD = 10,

    /// <summary>Buys an offer of the weekly shop: <see cref="WeeklyPurchase"/>.</summary>
    CS_BUY_PLUS_ITEM = 13,

    /// <summary>Asks for the offers of the weekly shop.</summary>
    CS_REFRESH_PlUS_ITEM = 14,

    /// <summary>Asks how long the player's cards are still valid.</summary>
    CS_QUERY_CARD_LEFT_DAY = 15,

    /// <summary>Reports a purchase in a phone maker's store. This server doesn't use it.</summary>
    Deliver_HuaWei_Product = 16,

    /// <summary>
    /// Reports that the player has spent points of a phone maker's store. This server doesn't use it.
    /// </summary>
    Consume_HuaWei_Point = 17,

    /// <summary>Asks the server to create an order at the player's game hall: <see cref="HallPurchase"/>.</summary>
    CS_GET_QQ_ORDER = 18,

    /// <summary>
    /// Tells the server how to ask the game hall for the player's membership: <see cref="HallAccount"/>.
    /// </summary>
    CS_GET_QQ_LANZUAN = 19,

    /// <summary>
    /// Asks the server to create an order at a store that then asks the player for the money itself. Values: product
    /// id.
    /// </summary>
    CS_STARM_ORDER = 20,

    /// <summary>Asks what the store knows about the player, such as their currency.</summary>
    CS_STARM_GET_USERINFO = 22,

    /// <summary>
    /// Asks for the deletion of the player's account, which a partner keeps: <see cref="AccountDeletion"/>.
    /// </summary>
    CS_DELETE_ACCOUNT = 30,
}

/// <summary>Answers about payments, the weekly shop and the account.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PAY)]
public enum PayShopCallBack
{
    /// <summary>The server has recorded the order, and the player can pay: <see cref="RecordedOrder"/>.</summary>
    SC_PAY_PAYMENT_SERIAL = 1,

    /// <summary>Says whether the player may buy a product: <see cref="ProductPermission"/>.</summary>
    SC_PAY_CAN_PAY_ITEM = 5,

    /// <summary>Not in use: asks for the ids of the player's device.</summary>
    SC_PAY_GET_IDFA = 6,

    /// <summary>Lists the offers of the weekly shop: <see cref="WeeklyOffers"/>.</summary>
    REFRESH_ADD_ITEM_MALL = 9,

    /// <summary>Says how long the player's cards are still valid: <see cref="CardTimes"/>.</summary>
    SC_QUERY_CARD_LEFT_DAY = 11,

    /// <summary>
    /// Asks the client to tell a phone maker's store that a purchase was delivered. This server doesn't send it.
    /// </summary>
    NOTIFY_CONSUME_HUAWEI_POINT = 12,

    /// <summary>The order at the game hall. Values: the hall's answer.</summary>
    SC_GET_QQ_ORDER = 13,

    /// <summary>The store's data about the player. Values: the store's answer.</summary>
    SC_STEAM_USERINFO = 16,

    /// <summary>Answers the order to delete the account: <see cref="AccountDeletionAnswer"/>.</summary>
    SC_DELETE_ACCOUNT = 30,
}

/// <summary>
/// The rebate: silver that some purchases bring back, and that waits until the player collects it. Orders and answers
/// have the same numbers.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_REQUEST_GIFT), Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REQUEST_GIFT)]
public enum GLOBAL_EAI_SUB
{
    /// <summary>Asks how much silver is waiting. Values of the answer: the amount.</summary>
    REQUEST_GLOBAL_EAI_GIFT = 0,

    /// <summary>Collects the silver. The server answers with <see cref="ReceivedItems"/>.</summary>
    GET_GLOBAL_EAI_GIFT = 1,
}
