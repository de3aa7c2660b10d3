namespace Common;

/// <summary>Drills and challenges of the city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CHALLENGE)]
public enum CS_CHALLENGE_MSG
{
    /// <summary>An army sets out: which challenge, army, city.</summary>
    CS_CHALLENGE_MSG_CHALLENGE = 1,
    /// <summary>Skips a fight: which challenge.</summary>
    CS_CHALLENGE_MSG_JUMP_OVER = 2,
    /// <summary>As the first, for a stage that was won before.</summary>
    CS_CHALLENGE_MSG_CHALLENGE_TWO = 3,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CHALLENGE)]
public enum ChallengeAnswers
{
    SC_CHALLENGE_MSG_CHALLENGE_OVER = 1,
    /// <summary>The army is on its way.</summary>
    SC_CHALLENGE_MSG_MARCH = 2,
    SC_CHALLENGE_MSG_RETURN = 3,
    SC_CHALLENGE_MSG_OPEN = 4,
    SC_CHALLENGE_MSG_JUMP_OVER = 5,
}

/// <summary>Prizes of the challenges.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_GENERAL_REWARD)]
public enum ChallengeRewardOrders
{
    /// <summary>Takes one: prize, level.</summary>
    CS_CHALLENGE_MSG_GET_REWARD = 1,
    /// <summary>Which there are.</summary>
    CS_CHALLENGE_MSG_QUERY_REWARD = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_GENERAL_REWARD)]
public enum ChallengeRewardAnswers
{
    /// <summary>1 if it is given, level, prize.</summary>
    SC_CHALLENGE_MSG_GET_REWARD = 1,
    SC_CHALLENGE_MSG_QUERY_REWARD = 2,
}

/// <summary>What heroes find while the player is away.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BATTLE_FIELD)]
public enum CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum
{
    /// <summary>What there is by now.</summary>
    CS_ONLINE_REWARD_CAL_ITEM = 0,
    /// <summary>Takes it.</summary>
    CS_ONLINE_REWARD_GET_REWARD = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BATTLE_FIELD)]
public enum SERVER_CUSTOMMSG_BATTLE_FIELD_Enum
{
    SC_ONLINE_REWARD_CAL_ITEM = 0,
    SC_ONLINE_REWARD_GET_REWARD = 1,
}
