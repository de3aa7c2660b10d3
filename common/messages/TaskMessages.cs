namespace Common;

/// <summary>Orders about tasks.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TASK_MSG)]
public enum CS_TaskSubMsg
{
    /// <summary>Hands in a finished task and collects its reward. Values: task id.</summary>
    CS_TASK_SUB_SUBMIT = 2,

    /// <summary>Pays the goods that an exchange task requires. Values: task id.</summary>
    CS_TASK_SUB_EXCHANGE = 3,
}

/// <summary>Answers about tasks.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TASK_MSG)]
public enum SC_TaskSubMsg
{
    /// <summary>
    /// The player has paid for an exchange task, and got something for it: <see cref="TaskExchange"/>.
    /// </summary>
    SC_TASK_SUB_EXCHANGE_SUCCESS = 2,

    /// <summary>The reward of a task was given. Values: task id.</summary>
    SC_TASK_SUB_SUBMIT_SUCCESS = 3,
}

/// <summary>Orders about affairs, in which people of the city ask the player to decide something.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DAILY_AFFAIRS)]
public enum CS_Affairs_Sub_Msg
{
    /// <summary>Chooses an option of an affair: <see cref="DecideAffair"/>.</summary>
    CS_AFFAIRS_CHOOSE = 1,

    /// <summary>Asks for the first options of an affair. Values: affair id.</summary>
    CS_AFFAIRS_GET_CHOOSE = 2,
}

/// <summary>Answers about affairs.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_AFFAIRS)]
public enum SC_Affairs_Sub_Msg
{
    /// <summary>Lists the first options of an affair. Values: <see cref="AffairOptions"/>.</summary>
    SC_AFFAIRS_GET_CHOOSE = 1,

    /// <summary>
    /// The player's choice in an affair was accepted. Values: the id of its reward, or 0 if it has none.
    /// </summary>
    SC_AFFAIRS_CHOOSE_SUC = 2,
}

/// <summary>Orders about the boxes that the player earns with the day's tasks.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DAILY_VITALITY)]
public enum VitalityOrders
{
    /// <summary>Opens a box for the day's tasks. Values: number of the box.</summary>
    Take = 1,
}

/// <summary>Answers about the boxes that the player earns with the day's tasks.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_VITALITY)]
public enum VitalityAnswers
{
    /// <summary>A box for the day's tasks was opened. Values: number of the box.</summary>
    Taken = 1,
}

/// <summary>
/// Orders about gifts, mostly for logging in, about rewards that purchases pay out in steps, and about packs that are
/// sold a limited number of times.
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD)]
public enum CS_LOGIN_REWARD
{
    /// <summary>Asks for the list of daily gifts for logging in.</summary>
    CS_LOGIN_REWARD_LIST = 0,

    /// <summary>Collects a daily gift for logging in. Values: gift id.</summary>
    CS_LOGIN_REWARD_GET = 1,

    /// <summary>Asks for the rewards of the first seven days.</summary>
    CS_LOGIN_WEEK_REWARD_LIST = 2,

    /// <summary>Collects the reward of one of the first seven days. Values: day.</summary>
    CS_LOGIN_WEEK_REWARD_GET = 3,

    /// <summary>Asks for the rewards of the growth fund, the investment plans and the first purchase.</summary>
    CS_LOGIN_PAY_REWARD_LIST = 4,

    /// <summary>Collects a payout of a purchase. Values: payout id.</summary>
    CS_LOGIN_PAY_REWARD_GET = 5,

    /// <summary>Collects the gift for players who follow the game on its community page.</summary>
    CS_LOGIN_FB_REWARD_GET = 6,

    /// <summary>The player has opened the community page, so the gift for followers is ready.</summary>
    CS_LOGIN_FB_REWARD_ACTIVE = 7,

    /// <summary>Asks for the packs that players can buy again each week.</summary>
    CS_ONE_WEEK_REWARD_LIST = 8,

    /// <summary>Not in use: collects a weekly pack.</summary>
    CS_ONE_WEEK_REWARD_GET = 9,

    /// <summary>Asks for the packs that players can buy again each month.</summary>
    CS_ONE_MONTY_REWARD_LIST = 10,

    /// <summary>Not in use: collects a monthly pack.</summary>
    CS_ONE_MONTY_REWARD_GET = 11,

    /// <summary>Asks for the growth packs, which are unlocked by the levels of the player's heroes.</summary>
    CS_LEVELUP_REWARD_LIST = 12,

    /// <summary>Not in use: collects a growth pack.</summary>
    CS_LEVELUP_REWARD_GET = 13,
}

/// <summary>
/// Answers about gifts, mostly for logging in, about rewards that purchases pay out in steps, and about packs that are
/// sold a limited number of times.
/// </summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD)]
public enum SC_LOGIN_REWARD
{
    /// <summary>Lists the daily gifts for logging in. Values: <see cref="MonthGifts"/>.</summary>
    SC_LOGIN_REWARD_LIST = 0,

    /// <summary>
    /// Answers the order to collect a daily gift for logging in. Values: <see cref="CollectedReward"/>.
    /// </summary>
    SC_LOGIN_REWARD_GET = 1,

    /// <summary>Lists the rewards of the first seven days. Values: <see cref="FirstDays"/>.</summary>
    SC_LOGIN_WEEK_REWARD_LIST = 2,

    /// <summary>Answers the order to collect the reward of a day. Values: <see cref="CollectedReward"/>.</summary>
    SC_LOGIN_WEEK_REWARD_GET = 3,

    /// <summary>
    /// Lists the rewards of the growth fund, the investment plans and the first purchase. Values: <see
    /// cref="PayoutList"/>.
    /// </summary>
    SC_LOGIN_PAY_REWARD_LIST = 4,

    /// <summary>Answers the order to collect a payout. Values: <see cref="CollectedPayout"/>.</summary>
    SC_LOGIN_PAY_REWARD_GET = 5,

    /// <summary>
    /// A purchase was paid. Values: its <see cref="WelfareType"/>, or <see cref="WelfareType.FirstCharge"/> for
    /// products that don't pay out in steps.
    /// </summary>
    SC_LOGIN_PAY_REWARD_NOTIFY = 6,

    /// <summary>Answers the order to collect the gift for followers. Values: <see cref="FollowerGift"/>.</summary>
    SC_LOGIN_FB_REWARD_GET = 7,

    /// <summary>Lists the weekly packs. Values: <see cref="PackOffers"/>.</summary>
    SC_ONE_WEEK_REWARD_LIST = 8,

    /// <summary>Not in use: a weekly pack was collected.</summary>
    SC_ONE_WEEK_REWARD_GET = 9,

    /// <summary>Lists the monthly packs. Values: <see cref="PackOffers"/>.</summary>
    SC_ONE_MONTY_REWARD_LIST = 10,

    /// <summary>Not in use: a monthly pack was collected.</summary>
    SC_ONE_MONTY_REWARD_GET = 11,

    /// <summary>Lists the growth packs. Values: <see cref="PackOffers"/>.</summary>
    SC_LEVELUP_REWARD_LIST = 12,

    /// <summary>Not in use: a growth pack was collected.</summary>
    SC_LEVELUP_REWARD_GET = 13,
}
