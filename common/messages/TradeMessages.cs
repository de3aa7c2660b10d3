namespace Common;

/// <summary>Orders about the trade houses: voyages that fetch goods, errands, and exchanges.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TRADE_HOUSE)]
public enum SeaborneTradeC2S
{
    /// <summary>Asks what a house orders. Values: house id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO = 0,

    /// <summary>Accepts an order, and sends a fleet for the goods. Values: house id, order id, army id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK = 1,

    /// <summary>Hands over the goods that the fleet has brought. Values: house id, order id, army id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK = 2,

    /// <summary>
    /// Buys the goods, after the player lacked the money when the fleet arrived. Values: house id, order id, army id.
    /// </summary>
    CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM = 3,

    /// <summary>Calls the fleet home without the goods. Values: house id, order id, army id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY = 4,

    /// <summary>Opens one of the boxes at the end of a voyage. Values: house id, order id, box from 0.</summary>
    CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD = 5,

    /// <summary>Leaves the other boxes closed, and ends the voyage. Values: house id, order id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD = 6,

    /// <summary>Asks for an overview of all houses.</summary>
    CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY = 8,

    /// <summary>Asks which errand a house has for the player. Values: house id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID = 10,

    /// <summary>Accepts an errand. Values: house id, task id, id of the army that is at the house.</summary>
    CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID = 11,

    /// <summary>Takes the reward of a finished errand. Values: house id, task id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID = 12,

    /// <summary>Asks what a house exchanges. Values: house id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO = 20,

    /// <summary>Makes an exchange. Values: house id, row.</summary>
    CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID = 21,
}

/// <summary>Answers about the trade houses.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TRADE_HOUSE)]
public enum SeaborneTradeS2C
{
    /// <summary>
    /// Lists the orders of a house. Values: voyages made today, most voyages a day, house id, price of its own goods,
    /// number of orders, then for each: order id, house to sail to, price that is paid, price of the goods, load, how
    /// often the player can still accept it, how often in all, colour; then 0, or 1 with the voyage that is under way:
    /// army id, begin in seconds since 1970, state.
    /// </summary>
    SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO = 0,

    /// <summary>The fleet has set sail. Values: order id, army id, 1.</summary>
    SC_TRADE_HOUSE_SUB_MSG_ACCECT_TASK = 1,

    /// <summary>The goods were handed over. Values: order id, army id, 1.</summary>
    SC_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK = 2,

    /// <summary>Not in use.</summary>
    SC_TRADE_HOUSE_SUB_MSG_BUY_ITEM = 3,

    /// <summary>Not in use.</summary>
    SC_TRADE_HOUSE_SUB_MSG_CANEL_BUY = 4,

    /// <summary>A box was opened. Values: house id, order id, 1.</summary>
    SC_TRADE_HOUSE_SUB_MSG_OBTAIN_REWARD = 5,

    /// <summary>The voyage is over. Values: house id, order id, 1.</summary>
    SC_TRADE_HOUSE_SUB_MSG_DEL_TASK = 6,

    /// <summary>
    /// An overview of all houses. Values: voyages made today, most voyages a day, voyages under way, number of houses,
    /// then for each: house id, how many voyages are left, how many there were; then the trend of the day: kind, 0,
    /// house id, province.
    /// </summary>
    SC_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY_RET = 8,

    /// <summary>
    /// Says which errand a house has. Values: 0 for a new one, 1 if the player has another to finish first, 2 if all
    /// are done, house id, task id (0 for none).
    /// </summary>
    SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID = 10,

    /// <summary>The errand was accepted. Values: house id, task id.</summary>
    SC_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID = 11,

    /// <summary>The reward of the errand was given. Values: house id, task id.</summary>
    SC_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID = 12,

    /// <summary>
    /// Lists the exchanges of a house. Values: house id, number of exchanges, then for each: row, exchange id, how
    /// often the player can still make it, when new ones come in seconds since 1970.
    /// </summary>
    SC_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO = 20,

    /// <summary>The exchange was made. Values: the list of exchanges as it is now.</summary>
    SC_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID = 21,
}
