namespace Common;

/// <summary>
/// Orders about the trade houses. They offer trades, in which a fleet fetches goods from another house, and also
/// errands and exchanges.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TRADE_HOUSE)]
public enum SeaborneTradeC2S
{
    /// <summary>Asks for the offers of a trade house. Values: house id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO = 0,

    /// <summary>
    /// Accepts an offer for a fleet that is at the house. The fleet then sails to another house for the goods. Values:
    /// <see cref="FleetOffer"/>.
    /// </summary>
    CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK = 1,

    /// <summary>Hands over the goods that the fleet has brought. Values: <see cref="FleetOffer"/>.</summary>
    CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK = 2,

    /// <summary>
    /// Buys the goods, after the player lacked the money when the fleet arrived. Values: <see cref="FleetOffer"/> with
    /// the house that sells the goods.
    /// </summary>
    CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM = 3,

    /// <summary>
    /// Lets the fleet sail back without the goods. Values: <see cref="FleetOffer"/> with the house that sells the
    /// goods.
    /// </summary>
    CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY = 4,

    /// <summary>Opens one of the boxes at the end of a trade. Values: <see cref="TradeBox"/>.</summary>
    CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD = 5,

    /// <summary>Leaves the other boxes closed, and ends the trade: <see cref="EndTrade"/>.</summary>
    CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD = 6,

    /// <summary>Asks for an overview of all trade houses.</summary>
    CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY = 8,

    /// <summary>Asks a trade house for its next errand. Values: house id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID = 10,

    /// <summary>Accepts an errand of a trade house: <see cref="AcceptErrand"/>.</summary>
    CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID = 11,

    /// <summary>Collects the reward for an errand of a trade house: <see cref="SubmitErrand"/>.</summary>
    CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID = 12,

    /// <summary>Asks for the exchanges of a trade house. Values: house id.</summary>
    CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO = 20,

    /// <summary>Makes an exchange at a trade house: <see cref="ExchangeAtHouse"/>.</summary>
    CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID = 21,
}

/// <summary>Answers about the trade houses.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TRADE_HOUSE)]
public enum SeaborneTradeS2C
{
    /// <summary>The offers of a trade house. Values: <see cref="TradeHouseOffers"/>.</summary>
    SC_TRADE_HOUSE_SUB_MSG_QUERY_INFO = 0,

    /// <summary>
    /// An offer of a trade house was accepted, and the fleet can set sail. Values: <see cref="FleetConfirmation"/>.
    /// </summary>
    SC_TRADE_HOUSE_SUB_MSG_ACCECT_TASK = 1,

    /// <summary>
    /// A fleet's goods were handed over to a trade house. Values: <see cref="FleetConfirmation"/>. The client doesn't
    /// wait for this answer.
    /// </summary>
    SC_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK = 2,

    /// <summary>Not in use: the fleet has bought goods.</summary>
    SC_TRADE_HOUSE_SUB_MSG_BUY_ITEM = 3,

    /// <summary>Not in use: the purchase of goods was cancelled.</summary>
    SC_TRADE_HOUSE_SUB_MSG_CANEL_BUY = 4,

    /// <summary>
    /// A box at the end of a trade was opened. Values: <see cref="OfferConfirmation"/>. The client doesn't wait for
    /// this answer.
    /// </summary>
    SC_TRADE_HOUSE_SUB_MSG_OBTAIN_REWARD = 5,

    /// <summary>The trade is over, or was given up. Values: <see cref="OfferConfirmation"/>.</summary>
    SC_TRADE_HOUSE_SUB_MSG_DEL_TASK = 6,

    /// <summary>
    /// An overview of all trade houses. Values: <see cref="TradeOverview"/>. Clients also accept the houses and the
    /// hint alone, without the numbers before them.
    /// </summary>
    SC_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY_RET = 8,

    /// <summary>The next errand of a trade house, if it has one. Values: <see cref="ErrandReply"/>.</summary>
    SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID = 10,

    /// <summary>An errand of a trade house was accepted. Values: <see cref="HouseErrand"/>.</summary>
    SC_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID = 11,

    /// <summary>The reward for an errand of a trade house was given. Values: <see cref="HouseErrand"/>.</summary>
    SC_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID = 12,

    /// <summary>The exchanges of a trade house. Values: <see cref="TradeHouseExchanges"/>.</summary>
    SC_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO = 20,

    /// <summary>An exchange at a trade house was made. Values: the changed <see cref="TradeHouseExchanges"/>.</summary>
    SC_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID = 21,
}
