namespace Common;

/// <summary>The trade houses: fleets that fetch goods, errands, and what is exchanged there.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TRADE_HOUSE)]
public enum SeaborneTradeC2S
{
    /// <summary>What a house wants: house.</summary>
    CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO = 0,
    /// <summary>A fleet sets out: house, task, army.</summary>
    CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK = 1,
    /// <summary>It hands over what it brought: house, task, army.</summary>
    CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK = 2,
    /// <summary>It buys now, after the player lacked the money: house, task, army.</summary>
    CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM = 3,
    /// <summary>It comes home without the goods: house, task, army.</summary>
    CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY = 4,
    /// <summary>Turns over one of the prizes: house, task, which.</summary>
    CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD = 5,
    /// <summary>Leaves the others: house, task.</summary>
    CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD = 6,
    /// <summary>All houses.</summary>
    CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY = 8,
    /// <summary>What errand a house has: house.</summary>
    CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID = 10,
    /// <summary>Takes it on: house, errand, and an army if it takes one.</summary>
    CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID = 11,
    /// <summary>Hands it in: house, errand.</summary>
    CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID = 12,
    /// <summary>What a house exchanges: house.</summary>
    CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO = 20,
    /// <summary>Exchanges it: house, row.</summary>
    CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID = 21,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TRADE_HOUSE)]
public enum SeaborneTradeS2C
{
    SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO = 0,
    SC_TRADE_HOUSE_SUB_MSG_ACCECT_TASK = 1,
    SC_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK = 2,
    SC_TRADE_HOUSE_SUB_MSG_BUY_ITEM = 3,
    SC_TRADE_HOUSE_SUB_MSG_CANEL_BUY = 4,
    SC_TRADE_HOUSE_SUB_MSG_OBTAIN_REWARD = 5,
    SC_TRADE_HOUSE_SUB_MSG_DEL_TASK = 6,
    SC_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY_RET = 8,
    SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID = 10,
    SC_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID = 11,
    SC_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID = 12,
    SC_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO = 20,
    SC_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID = 21,
}
