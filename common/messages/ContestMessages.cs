namespace Common;

/// <summary>Orders about the times of the contests.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HEGEMONY)]
public enum ContestOrders
{
    /// <summary>Asks when the contests of the current era begin and end.</summary>
    AskTimes = 0,
}

/// <summary>Answers about the times of the contests.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_HEGEMONY)]
public enum ContestAnswers
{
    /// <summary>The times at which the contests of the current era begin and end: <see cref="ContestTimes"/>.</summary>
    Times = 0,
}
