namespace Common;

/// <summary>The war between two alliances. Orders and answers have the same numbers.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SCITY_WAR), Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SCITY_WAR)]
public enum S2CSW_QUERY
{
    /// <summary>
    /// Asks about the fight for a single city. The answer is a <see cref="WarStanding"/>. This server has no such
    /// fights, so it always says that there is peace.
    /// </summary>
    S2CSW_QUERY = 0,

    /// <summary>
    /// Asks how much the player has damaged the enemy's walls. The answer is a <see cref="WarWallDamage"/>.
    /// </summary>
    S2CSW_QUERY_PLAYER_POINT = 1,

    /// <summary>Asks how much exploit the player has earned in the war. The answer's value is that amount.</summary>
    S2CSW_QUERY_PLAYER_POINT_2 = 2,

    /// <summary>Asks for the state of the war. The answer is a <see cref="WarStanding"/>.</summary>
    S2CSW_QUERY_DECL = 3,
}

/// <summary>Orders about the times of the contests.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HEGEMONY)]
public enum HegemonyOrders
{
    /// <summary>Asks when the contests of the current era begin and end.</summary>
    AskTimes = 0,
}

/// <summary>Answers about the times of the contests.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_HEGEMONY)]
public enum HegemonyAnswers
{
    /// <summary>
    /// The times at which the contests of the current era begin and end: <see cref="ContestTimes"/>.
    /// </summary>
    Times = 0,
}
