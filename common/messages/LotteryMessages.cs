namespace Common;

/// <summary>Orders about the prize wheels. They are answered by <see cref="SC_ITEM"/>.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_LOTTERY)]
public enum LotteryOrders
{
    /// <summary>
    /// Spins a wheel. Without a ticket, the player buys one if it is for sale. Values: item id of the ticket.
    /// </summary>
    CS_CHALLENGE_MSG_LOTTERY_BUY = 0,

    /// <summary>Asks what a field of the wheel can bring: <see cref="AskWheelChances"/>.</summary>
    AskChances = 1,
}
