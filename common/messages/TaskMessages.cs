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

/// <summary>Orders about the boxes that the player opens with the vitality from the daily tasks.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_DAILY_VITALITY)]
public enum VitalityOrders
{
    /// <summary>Opens a box. Values: number of the box.</summary>
    Open = 1,
}

/// <summary>Answers about the boxes for vitality.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_DAILY_VITALITY)]
public enum VitalityAnswers
{
    /// <summary>A box was opened. Values: number of the box.</summary>
    Opened = 1,
}
