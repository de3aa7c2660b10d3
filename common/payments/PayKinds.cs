namespace Common;

/// <summary>What a payment message to the server is about.</summary>
public enum ChargeNetStateType
{
    CS_PAY_SAVE_TRACE_ORDER = 1, CS_PAY_CAN_PAY_ITEM = 7, CS_PAY_RETURN_IDFA = 8, CS_PAY_EXCHANGE_ITEM_CARD = 10, CS_BUY_PLUS_ITEM = 13,
    CS_REFRESH_PlUS_ITEM = 14, CS_QUERY_CARD_LEFT_DAY = 15, Deliver_HuaWei_Product = 16, Consume_HuaWei_Point = 17, CS_GET_QQ_ORDER = 18,
    CS_GET_QQ_LANZUAN = 19, CS_STARM_ORDER = 20, CS_STARM_GET_USERINFO = 22, CS_DELETE_ACCOUNT = 30,
}

/// <summary>What its answer is about.</summary>
public enum PayShopCallBack
{
    SC_PAY_PAYMENT_SERIAL = 1, SC_PAY_CAN_PAY_ITEM = 5, SC_PAY_GET_IDFA = 6, REFRESH_ADD_ITEM_MALL = 9, SC_QUERY_CARD_LEFT_DAY = 11,
    NOTIFY_CONSUME_HUAWEI_POINT = 12, SC_GET_QQ_ORDER = 13, SC_STEAM_USERINFO = 16, SC_DELETE_ACCOUNT = 30,
}

/// <summary>Kinds of products.</summary>
public enum PayType { Diamond = 1, Card = 2, Plan = 3, Fund = 4, Reward = 5 }

/// <summary>Who made an order.</summary>
public static class PayOrders
{
    /// <summary>The maker's cashier or a hall: what its page needs to know comes with the order, and goes back with its number.</summary>
    public const int WithPage = 6;

    /// <summary>Behind it in a player's ticket stands what some stores want to see when he pays.</summary>
    public const string Token = "$tjxm$";
}
