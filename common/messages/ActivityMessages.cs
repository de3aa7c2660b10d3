namespace Common;

/// <summary>Orders about activities, most of which run for a day or a week and then start again.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY)]
public enum CS_DYNAMIC_ACT
{
    /// <summary>Asks which activities are running. Values: 0, which the server ignores.</summary>
    CS_DYNAMIC_ACT_LIST = 0,

    /// <summary>Asks for the description of an activity. Values: activity id.</summary>
    CS_DYNAMIC_ACT_INFO = 1,

    /// <summary>Asks for the prizes of an activity and the player's progress. Values: activity id.</summary>
    CS_DYNAMIC_ACT_SUB_INFO = 2,

    /// <summary>Collects a prize: <see cref="CollectPrize"/>.</summary>
    CS_DYNAMIC_ACT_GET_AWARD = 3,

    /// <summary>Asks which activities are running, for the red points.</summary>
    CS_DYNAMIC_ACT_LIST_RED = 7,
}

/// <summary>Answers about activities.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DYNAMIC_ACTIVITY)]
public enum SC_DYNAMIC_ACT
{
    /// <summary>Lists the running activities. Values: <see cref="ActivityList"/>.</summary>
    SC_DYNAMIC_ACT_LIST = 0,

    /// <summary>Describes an activity. Values: <see cref="ActivityDescription"/>.</summary>
    SC_DYNAMIC_ACT_INFO = 1,

    /// <summary>Lists the prizes of an activity. Values: <see cref="ActivityPrizes"/>.</summary>
    SC_DYNAMIC_ACT_SUB_INFO = 2,

    /// <summary>Answers the order to collect a prize. Values: <see cref="CollectedPrize"/>.</summary>
    SC_DYNAMIC_ACT_GET_AWARD = 3,

    /// <summary>Lists the running activities for the red points. Values: <see cref="ActivityList"/>.</summary>
    SC_DYNAMIC_ACT_LIST_RED = 7,
}

/// <summary>
/// Orders that tell the server that the player has looked at something new, so that its red point disappears.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CANCEL_NEWNOTIFY)]
public enum NoticeSeenOrders
{
    /// <summary>The player has looked at a contest. Values: contest id.</summary>
    Contest = 1,

    /// <summary>The player has looked at an activity. Values: activity id.</summary>
    Activity = 2,
}

/// <summary>
/// Orders about the rewards for strong armies, which depend on the largest number of soldiers that all armies of the
/// player together have ever had.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARMY_CAPACITY_REWARD)]
public enum CS_ARMY_REWARD
{
    /// <summary>Asks for the state of all rewards for strong armies.</summary>
    CS_ARMY_REWARD_LIST = 0,

    /// <summary>Collects a reward for strong armies. Values: reward id.</summary>
    CS_ARMY_REWARD_GET = 1,
}

/// <summary>Answers about the rewards for strong armies.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARMY_CAPACITY_REWARD)]
public enum SC_ARMY_REWARD
{
    /// <summary>Lists the rewards for strong armies. Values: <see cref="ArmyRewards"/>.</summary>
    SC_ARMY_REWARD_LIST = 0,

    /// <summary>Answers the order to collect a reward. Values: <see cref="CollectedReward"/>.</summary>
    SC_ARMY_REWARD_GET = 1,
}
