namespace Common;

/// <summary>Activities that come and go.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY)]
public enum CS_DYNAMIC_ACT
{
    /// <summary>Which there are.</summary>
    CS_DYNAMIC_ACT_LIST = 0,
    /// <summary>About one: activity.</summary>
    CS_DYNAMIC_ACT_INFO = 1,
    /// <summary>Its prizes, and how far the player is.</summary>
    CS_DYNAMIC_ACT_SUB_INFO = 2,
    /// <summary>Takes one: activity, prize.</summary>
    CS_DYNAMIC_ACT_GET_AWARD = 3,
    /// <summary>As the first, for the red marks.</summary>
    CS_DYNAMIC_ACT_LIST_RED = 7,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DYNAMIC_ACTIVITY)]
public enum SC_DYNAMIC_ACT
{
    SC_DYNAMIC_ACT_LIST = 0,
    SC_DYNAMIC_ACT_INFO = 1,
    SC_DYNAMIC_ACT_SUB_INFO = 2,
    SC_DYNAMIC_ACT_GET_AWARD = 3,
    SC_DYNAMIC_ACT_LIST_RED = 7,
}

/// <summary>The player has seen what is new.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_CANCEL_NEWNOTIFY)]
public enum NoticeSeenOrders
{
    /// <summary>A contest of alliances: which.</summary>
    Contest = 1,
    /// <summary>An activity: which.</summary>
    Activity = 2,
}

/// <summary>Prizes for strong armies.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_ARMY_CAPACITY_REWARD)]
public enum CS_ARMY_REWARD
{
    CS_ARMY_REWARD_LIST = 0,
    /// <summary>Takes one: stage.</summary>
    CS_ARMY_REWARD_GET = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_ARMY_CAPACITY_REWARD)]
public enum SC_ARMY_REWARD
{
    SC_ARMY_REWARD_LIST = 0,
    SC_ARMY_REWARD_GET = 1,
}

/// <summary>The day's treasures on the map.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_PLAYER_RES)]
public enum C2S_RESET
{
    /// <summary>New ones come, for nothing.</summary>
    CS_SUB_MSG_FREE_RESET = 1,
    /// <summary>New ones come, for money.</summary>
    CS_SUB_MSG_RESET = 2,
    /// <summary>Where one lies: its item.</summary>
    Where = 3,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_PLAYER_RES)]
public enum S2C_RESET
{
    SC_SUB_MSG_FREE_RESET = 1,
    SC_SUB_MSG_RESET = 2,
    Where = 3,
}

/// <summary>A rebate for those who paid before.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_REQUEST_GIFT), Answers(ServerMsgDefine.SERVER_CUSTOMMSG_REQUEST_GIFT)]
public enum GLOBAL_EAI_SUB
{
    /// <summary>Whether there is one.</summary>
    REQUEST_GLOBAL_EAI_GIFT = 0,
    /// <summary>Takes it.</summary>
    GET_GLOBAL_EAI_GIFT = 1,
}

/// <summary>Heroes as prizes of tasks.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_WELFARE)]
public enum HeroWelfareOrders
{
    /// <summary>The page opens.</summary>
    CS_CHALLENGE_MSG_HEROW_OPEN_FORM = 0,
    /// <summary>Takes one: task.</summary>
    CS_CHALLENGE_MSG_HEROW_GET_REWARD = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_WELFARE)]
public enum HeroWelfareAnswers
{
    SC_SUB_MSG_HEROW_GET_REWARD_SUCCE = 0,
}

[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_SPEED_UPGRADE)]
public enum FastUpgradeOrders
{
    /// <summary>What it takes to buy the offer of quick growth.</summary>
    SPEED_UPGRADE_CS_QUERY_BUY = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_SPEED_UPGRADE)]
public enum FastUpgradeAnswers
{
    SPEED_UPGRADE_SC_QUERY_BUY = 1,
    SPEED_UPGRADE_SC_UPDATE_HERO = 2,
}

[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_LOTTERY)]
public enum LotteryOrders
{
    /// <summary>Turns the wheel: ticket.</summary>
    CS_CHALLENGE_MSG_LOTTERY_BUY = 0,
    /// <summary>What one of its places may bring: ticket, place.</summary>
    AskChances = 1,
}
