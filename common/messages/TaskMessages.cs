namespace Common;

/// <summary>Orders about tasks.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TASK_MSG)]
public enum CS_TaskSubMsg
{
    /// <summary>Takes the reward of a finished task. Values: task id.</summary>
    CS_TASK_SUB_SUBMIT = 2,

    /// <summary>Pays what an exchange task asks for. Values: task id.</summary>
    CS_TASK_SUB_EXCHANGE = 3,
}

/// <summary>Answers about tasks.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TASK_MSG)]
public enum SC_TaskSubMsg
{
    /// <summary>The exchange is done. Values: task id, item id of what the player got.</summary>
    SC_TASK_SUB_EXCHANGE_SUCCESS = 2,

    /// <summary>The reward was given. Values: task id.</summary>
    SC_TASK_SUB_SUBMIT_SUCCESS = 3,
}

/// <summary>Orders about the daily affairs, in which people ask the player to decide something.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DAILY_AFFAIRS)]
public enum CS_Affairs_Sub_Msg
{
    /// <summary>Decides an affair. Values: row, option.</summary>
    CS_AFFAIRS_CHOOSE = 1,

    /// <summary>Asks which options there are. Values: affair id.</summary>
    CS_AFFAIRS_GET_CHOOSE = 2,
}

/// <summary>Answers about the daily affairs.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_AFFAIRS)]
public enum SC_Affairs_Sub_Msg
{
    /// <summary>Lists the options. Values: affair id, then each option.</summary>
    SC_AFFAIRS_GET_CHOOSE = 1,

    /// <summary>The affair was decided. Values: award id of what it brought (0 for nothing).</summary>
    SC_AFFAIRS_CHOOSE_SUC = 2,
}

/// <summary>Orders about the boxes that the player earns with the day's tasks.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DAILY_VITALITY)]
public enum VitalityOrders
{
    /// <summary>Opens a box. Values: its number.</summary>
    Take = 1,
}

/// <summary>Answers about the boxes that the player earns with the day's tasks.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_VITALITY)]
public enum VitalityAnswers
{
    /// <summary>The box was opened. Values: its number.</summary>
    Taken = 1,
}

/// <summary>Orders about gifts for logging in, and about what purchases pay out.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD)]
public enum CS_LOGIN_REWARD
{
    /// <summary>Asks for the gifts of the month.</summary>
    CS_LOGIN_REWARD_LIST = 0,

    /// <summary>Takes a gift of the month. Values: gift id.</summary>
    CS_LOGIN_REWARD_GET = 1,

    /// <summary>Asks for the gifts of the first seven days.</summary>
    CS_LOGIN_WEEK_REWARD_LIST = 2,

    /// <summary>Takes a gift of the first seven days. Values: day.</summary>
    CS_LOGIN_WEEK_REWARD_GET = 3,

    /// <summary>Asks for the payouts of the growth fund, the investment plans and the first purchase.</summary>
    CS_LOGIN_PAY_REWARD_LIST = 4,

    /// <summary>Takes a payout. Values: its id.</summary>
    CS_LOGIN_PAY_REWARD_GET = 5,

    /// <summary>Takes the gift for players who follow the game on its community page.</summary>
    CS_LOGIN_FB_REWARD_GET = 6,

    /// <summary>The player has opened the community page, so the gift for followers is ready.</summary>
    CS_LOGIN_FB_REWARD_ACTIVE = 7,

    /// <summary>Asks for the packs that are sold once a week.</summary>
    CS_ONE_WEEK_REWARD_LIST = 8,

    /// <summary>Not in use.</summary>
    CS_ONE_WEEK_REWARD_GET = 9,

    /// <summary>Asks for the packs that are sold once a month.</summary>
    CS_ONE_MONTY_REWARD_LIST = 10,

    /// <summary>Not in use.</summary>
    CS_ONE_MONTY_REWARD_GET = 11,

    /// <summary>Asks for the growth packs, which are sold once each.</summary>
    CS_LEVELUP_REWARD_LIST = 12,

    /// <summary>Not in use.</summary>
    CS_LEVELUP_REWARD_GET = 13,
}

/// <summary>
/// Answers about gifts for logging in, and about what purchases pay out. States are 1 not reached, 2 taken, 3 ready.
/// </summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD)]
public enum SC_LOGIN_REWARD
{
    /// <summary>
    /// Lists the gifts of the month. Values: logins this month, number of gifts, then for each: id, state, empty text.
    /// </summary>
    SC_LOGIN_REWARD_LIST = 0,

    /// <summary>Answers the order to take a gift of the month. Values: gift id, 1 if it was given, state now.</summary>
    SC_LOGIN_REWARD_GET = 1,

    /// <summary>
    /// Lists the gifts of the first days. Values: 0, number of days, then for each: day, award id, state.
    /// </summary>
    SC_LOGIN_WEEK_REWARD_LIST = 2,

    /// <summary>
    /// Answers the order to take a gift of the first days. Values: day, 1 if it was given, state now.
    /// </summary>
    SC_LOGIN_WEEK_REWARD_GET = 3,

    /// <summary>
    /// Lists the payouts. Values: 1 if the player has made a purchase, has the fund, the small plan, the great plan; id
    /// and state of the gift for the first purchase; then for the fund and for the plans the number of payouts, and for
    /// each: id, state.
    /// </summary>
    SC_LOGIN_PAY_REWARD_LIST = 4,

    /// <summary>
    /// Answers the order to take a payout. Values: <see cref="WelfareType"/>, payout id, 1 if it was given, state now.
    /// </summary>
    SC_LOGIN_PAY_REWARD_GET = 5,

    /// <summary>A purchase was paid. Values: <see cref="WelfareType"/>.</summary>
    SC_LOGIN_PAY_REWARD_NOTIFY = 6,

    /// <summary>The gift for followers was given. Values: 0, 0, 1, 0.</summary>
    SC_LOGIN_FB_REWARD_GET = 7,

    /// <summary>
    /// Lists the weekly packs. Values: number of packs, then for each: award id, product id, state (0 not open yet, 1
    /// sold, 2 all bought), how many the player can still buy.
    /// </summary>
    SC_ONE_WEEK_REWARD_LIST = 8,

    /// <summary>Not in use.</summary>
    SC_ONE_WEEK_REWARD_GET = 9,

    /// <summary>Lists the monthly packs. Values as for the weekly ones.</summary>
    SC_ONE_MONTY_REWARD_LIST = 10,

    /// <summary>Not in use.</summary>
    SC_ONE_MONTY_REWARD_GET = 11,

    /// <summary>Lists the growth packs. Values as for the weekly ones.</summary>
    SC_LEVELUP_REWARD_LIST = 12,

    /// <summary>Not in use.</summary>
    SC_LEVELUP_REWARD_GET = 13,
}
