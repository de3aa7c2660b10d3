namespace Common;

/// <summary>
/// Orders about the wheels of fortune. The answers are <see cref="SC_ITEM.SC_SUB_MSG_USE_ITEM"/> and
/// <see cref="SC_ITEM.Chances"/>.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_LOTTERY)]
public enum LotteryOrders
{
    /// <summary>
    /// Turns a wheel. Without a ticket, the player buys one if it is for sale. Values: item id of the ticket.
    /// </summary>
    CS_CHALLENGE_MSG_LOTTERY_BUY = 0,

    /// <summary>Asks what a field of the wheel can bring: <see cref="AskWheelChances"/>.</summary>
    AskChances = 1,
}
