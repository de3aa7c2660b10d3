namespace Common;

/// <summary>Orders about activities, most of which run for a day or a week and then start again.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY)]
public enum CS_DYNAMIC_ACT
{
    /// <summary>Asks which activities are running.</summary>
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

/// <summary>Orders about the small treasures around the player's city.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PLAYER_RES)]
public enum C2S_RESET
{
    /// <summary>
    /// Places the small treasures around the player's city anew, for free and once a day. Extra ones, such as those
    /// from a treasure hunt, stay where they are.
    /// </summary>
    CS_SUB_MSG_FREE_RESET = 1,

    /// <summary>
    /// Places the small treasures around the player's city anew for money, once a day and only after the free renewal.
    /// Extra ones, such as those from a treasure hunt, stay where they are.
    /// </summary>
    CS_SUB_MSG_RESET = 2,

    /// <summary>
    /// Asks where the nearest small treasure of a kind lies. Values: the kind's item id, or an empty text for any kind.
    /// </summary>
    Where = 3,
}

/// <summary>Answers about the small treasures around the player's city.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PLAYER_RES)]
public enum S2C_RESET
{
    /// <summary>The small treasures around the city were replaced for free. No values.</summary>
    SC_SUB_MSG_FREE_RESET = 1,

    /// <summary>The small treasures around the city were replaced for money. No values.</summary>
    SC_SUB_MSG_RESET = 2,

    /// <summary>The place of the nearest small treasure: <see cref="MapPoint"/>.</summary>
    Where = 3,
}

/// <summary>
/// The rebate: silver that some purchases bring back, and that waits until the player collects it. Orders and answers
/// have the same numbers.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_REQUEST_GIFT), Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REQUEST_GIFT)]
public enum GLOBAL_EAI_SUB
{
    /// <summary>Asks how much silver is waiting. Values of the answer: the amount.</summary>
    REQUEST_GLOBAL_EAI_GIFT = 0,

    /// <summary>Collects the silver. The server answers with <see cref="ReceivedItems"/>.</summary>
    GET_GLOBAL_EAI_GIFT = 1,
}

/// <summary>Orders about the tasks that reward players for gaining heroes and making them stronger.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_WELFARE)]
public enum HeroWelfareOrders
{
    /// <summary>
    /// The player has opened the page. The server has nothing to do, because the page reads a table that the client
    /// already has.
    /// </summary>
    CS_CHALLENGE_MSG_HEROW_OPEN_FORM = 0,

    /// <summary>Collects the reward of a finished task. Values: task id.</summary>
    CS_CHALLENGE_MSG_HEROW_GET_REWARD = 1,
}

/// <summary>Answers about the rewards for gaining heroes and making them stronger.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_WELFARE)]
public enum HeroWelfareAnswers
{
    /// <summary>The reward of a task was given. Values: task id.</summary>
    SC_SUB_MSG_HEROW_GET_REWARD_SUCCE = 0,
}

/// <summary>Orders about the purchase that immediately raises one hero to a high level.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SPEED_UPGRADE)]
public enum FastUpgradeOrders
{
    /// <summary>Asks which hero the purchase would raise.</summary>
    SPEED_UPGRADE_CS_QUERY_BUY = 1,
}

/// <summary>Answers about the purchase that raises one hero to a high level.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SPEED_UPGRADE)]
public enum FastUpgradeAnswers
{
    /// <summary>Says which hero would be raised. Values: <see cref="HeroToRaise"/>.</summary>
    SPEED_UPGRADE_SC_QUERY_BUY = 1,

    /// <summary>The purchase was paid and the hero has been raised. Values: 1.</summary>
    SPEED_UPGRADE_SC_UPDATE_HERO = 2,
}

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
