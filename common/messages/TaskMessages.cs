namespace Common;

/// <summary>Tasks.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_TASK_MSG)]
public enum CS_TaskSubMsg
{
    /// <summary>Takes the prize of one: task.</summary>
    CS_TASK_SUB_SUBMIT = 2,
    /// <summary>Pays what one asks for: task.</summary>
    CS_TASK_SUB_EXCHANGE = 3,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_TASK_MSG)]
public enum SC_TaskSubMsg
{
    SC_TASK_SUB_EXCHANGE_SUCCESS = 2,
    SC_TASK_SUB_SUBMIT_SUCCESS = 3,
}

/// <summary>People who come with a question each day.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DAILY_AFFAIRS)]
public enum CS_Affairs_Sub_Msg
{
    /// <summary>Answers one: row, option.</summary>
    CS_AFFAIRS_CHOOSE = 1,
    /// <summary>What can be answered: affair.</summary>
    CS_AFFAIRS_GET_CHOOSE = 2,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_AFFAIRS)]
public enum SC_Affairs_Sub_Msg
{
    SC_AFFAIRS_GET_CHOOSE = 1,
    /// <summary>What the answer brought.</summary>
    SC_AFFAIRS_CHOOSE_SUC = 2,
}

[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DAILY_VITALITY)]
public enum VitalityOrders
{
    /// <summary>Opens a box of the day's work: which.</summary>
    Take = 1,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_VITALITY)]
public enum VitalityAnswers
{
    Taken = 1,
}

/// <summary>Gifts for those who come again, and passes that are sold.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD)]
public enum CS_LOGIN_REWARD
{
    /// <summary>Gifts of the month.</summary>
    CS_LOGIN_REWARD_LIST = 0,
    /// <summary>Takes one: which.</summary>
    CS_LOGIN_REWARD_GET = 1,
    /// <summary>Gifts of the first seven days.</summary>
    CS_LOGIN_WEEK_REWARD_LIST = 2,
    /// <summary>Takes one: day.</summary>
    CS_LOGIN_WEEK_REWARD_GET = 3,
    /// <summary>Passes that were bought.</summary>
    CS_LOGIN_PAY_REWARD_LIST = 4,
    /// <summary>Takes a gift of theirs: row.</summary>
    CS_LOGIN_PAY_REWARD_GET = 5,
    /// <summary>The gift for those who follow the game where its players meet.</summary>
    CS_LOGIN_FB_REWARD_GET = 6,
    /// <summary>He went there.</summary>
    CS_LOGIN_FB_REWARD_ACTIVE = 7,
    /// <summary>Packs that are sold once a week.</summary>
    CS_ONE_WEEK_REWARD_LIST = 8,
    /// <summary>Not in use.</summary>
    CS_ONE_WEEK_REWARD_GET = 9,
    /// <summary>Once a month.</summary>
    CS_ONE_MONTY_REWARD_LIST = 10,
    /// <summary>Not in use.</summary>
    CS_ONE_MONTY_REWARD_GET = 11,
    /// <summary>Once at a level.</summary>
    CS_LEVELUP_REWARD_LIST = 12,
    /// <summary>Not in use.</summary>
    CS_LEVELUP_REWARD_GET = 13,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD)]
public enum SC_LOGIN_REWARD
{
    SC_LOGIN_REWARD_LIST = 0,
    SC_LOGIN_REWARD_GET = 1,
    SC_LOGIN_WEEK_REWARD_LIST = 2,
    SC_LOGIN_WEEK_REWARD_GET = 3,
    SC_LOGIN_PAY_REWARD_LIST = 4,
    SC_LOGIN_PAY_REWARD_GET = 5,
    SC_LOGIN_PAY_REWARD_NOTIFY = 6,
    SC_LOGIN_FB_REWARD_GET = 7,
    SC_ONE_WEEK_REWARD_LIST = 8,
    SC_ONE_WEEK_REWARD_GET = 9,
    SC_ONE_MONTY_REWARD_LIST = 10,
    SC_ONE_MONTY_REWARD_GET = 11,
    SC_LEVELUP_REWARD_LIST = 12,
    SC_LEVELUP_REWARD_GET = 13,
}
