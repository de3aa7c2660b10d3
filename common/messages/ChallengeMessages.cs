namespace Common;

/// <summary>Orders about challenges, for which an army leaves the city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CHALLENGE)]
public enum CS_CHALLENGE_MSG
{
    /// <summary>Sends an army to a challenge. Values: <see cref="SendToChallenge"/>.</summary>
    CS_CHALLENGE_MSG_CHALLENGE = 1,

    /// <summary>Skips a fight and takes the reward of the last stage that was won. Values: kind of challenge.</summary>
    CS_CHALLENGE_MSG_JUMP_OVER = 2,

    /// <summary>
    /// Sends an army to a fight. If it has just fought there, it needn't walk there again. Values:
    /// <see cref="SendToChallenge"/>.
    /// </summary>
    CS_CHALLENGE_MSG_CHALLENGE_TWO = 3,
}

/// <summary>Answers about challenges.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_CHALLENGE)]
public enum ChallengeAnswers
{
    /// <summary>An army is home again from a challenge: <see cref="ChallengeMarch"/>.</summary>
    SC_CHALLENGE_MSG_CHALLENGE_OVER = 1,

    /// <summary>An army has set out for a challenge: <see cref="ChallengeMarch"/>.</summary>
    SC_CHALLENGE_MSG_MARCH = 2,

    /// <summary>
    /// The fight of a challenge is over, and the army returns: <see cref="ChallengeMarch"/>.
    /// </summary>
    SC_CHALLENGE_MSG_RETURN = 3,

    /// <summary>Not in use: a challenge has opened.</summary>
    SC_CHALLENGE_MSG_OPEN = 4,

    /// <summary>The fight was skipped. No values. The client doesn't wait for this answer.</summary>
    SC_CHALLENGE_MSG_JUMP_OVER = 5,
}

/// <summary>Orders about the rewards for the stages of the hero challenge.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_GENERAL_REWARD)]
public enum ChallengeRewardOrders
{
    /// <summary>Takes the reward for a stage of the hero challenge: <see cref="TakeStageReward"/>.</summary>
    CS_CHALLENGE_MSG_GET_REWARD = 1,

    /// <summary>Asks for the rewards of the hero challenge, and which of them the player has.</summary>
    CS_CHALLENGE_MSG_QUERY_REWARD = 2,
}

/// <summary>Answers about the rewards for the stages of the hero challenge.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_GENERAL_REWARD)]
public enum ChallengeRewardAnswers
{
    /// <summary>Answers the order to take a reward. Values: <see cref="ChallengeRewardTaken"/>.</summary>
    SC_CHALLENGE_MSG_GET_REWARD = 1,

    /// <summary>Lists the rewards of the hero challenge. Values: <see cref="ChallengeRewards"/>.</summary>
    SC_CHALLENGE_MSG_QUERY_REWARD = 2,
}

/// <summary>
/// Orders about idle rewards: items and experience that accumulate by themselves, even while the player is offline.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BATTLE_FIELD)]
public enum CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum
{
    /// <summary>Asks which items have accumulated since the server last counted them.</summary>
    CS_ONLINE_REWARD_CAL_ITEM = 0,

    /// <summary>Collects the items and the experience that have accumulated.</summary>
    CS_ONLINE_REWARD_GET_REWARD = 1,
}

/// <summary>
/// Answers about idle rewards: items and experience that accumulate by themselves, even while the player is offline.
/// </summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_BATTLE_FIELD)]
public enum SERVER_CUSTOMMSG_BATTLE_FIELD_Enum
{
    /// <summary>
    /// Lists the items that have accumulated since the server last counted them. Values: <see cref="ItemsFound"/>.
    /// </summary>
    SC_ONLINE_REWARD_CAL_ITEM = 0,

    /// <summary>The player has received idle rewards. Values: <see cref="IdleRewards"/>.</summary>
    SC_ONLINE_REWARD_GET_REWARD = 1,
}
