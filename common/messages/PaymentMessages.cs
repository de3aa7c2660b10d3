namespace Common;

/// <summary>What a payment message to the server is about.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PAY)]
public enum ChargeNetStateType
{
    CS_PAY_SAVE_TRACE_ORDER = 1,
    CS_PAY_CAN_PAY_ITEM = 7,
    CS_PAY_RETURN_IDFA = 8,
    CS_PAY_EXCHANGE_ITEM_CARD = 10,
    CS_BUY_PLUS_ITEM = 13,
    CS_REFRESH_PlUS_ITEM = 14,
    CS_QUERY_CARD_LEFT_DAY = 15,
    Deliver_HuaWei_Product = 16,
    Consume_HuaWei_Point = 17,
    CS_GET_QQ_ORDER = 18,
    CS_GET_QQ_LANZUAN = 19,
    CS_STARM_ORDER = 20,
    CS_STARM_GET_USERINFO = 22,
    CS_DELETE_ACCOUNT = 30,
}

/// <summary>What its answer is about.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PAY)]
public enum PayShopCallBack
{
    SC_PAY_PAYMENT_SERIAL = 1,
    SC_PAY_CAN_PAY_ITEM = 5,
    SC_PAY_GET_IDFA = 6,
    REFRESH_ADD_ITEM_MALL = 9,
    SC_QUERY_CARD_LEFT_DAY = 11,
    NOTIFY_CONSUME_HUAWEI_POINT = 12,
    SC_GET_QQ_ORDER = 13,
    SC_STEAM_USERINFO = 16,
    SC_DELETE_ACCOUNT = 30,
}
