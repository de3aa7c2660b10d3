namespace Common;

/// <summary>The stage of a trade, in which a fleet brings goods to a trade house.</summary>
public enum TaskState
{
    /// <summary>The fleet has no trade. This server doesn't send it.</summary>
    TH_TASK_STATE_NULL = 0,

    /// <summary>The fleet sails to the house that sells the goods.</summary>
    TH_TASK_STATE_SRC_TO_DST = 1,

    /// <summary>The fleet waits at the house that sells the goods, until the player can pay for them.</summary>
    TH_TASK_STATE_NO_MONEY = 2,

    /// <summary>
    /// The goods are bought. This server doesn't send it, because the fleet sails back immediately.
    /// </summary>
    TH_TASK_STATE_BUY_DONE = 3,

    /// <summary>The fleet brings the goods back.</summary>
    TH_TASK_STATE_DST_TO_SRC = 4,

    /// <summary>The goods can be sold.</summary>
    TH_TASK_STATE_CAN_SUBMIT = 5,

    /// <summary>The goods are sold, and the player can open boxes.</summary>
    TH_TASK_STATE_CAN_GET_REWARD = 6,

    /// <summary>All free boxes are open.</summary>
    TH_TASK_STATE_GETTED_REWARD = 7,

    /// <summary>The trade is over. This server doesn't send it, but removes the trade.</summary>
    TH_TASK_STATE_COMPLETE = 8,
}

/// <summary>The possible answers of a house when the player asks it for an errand.</summary>
public enum SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_IDState
{
    /// <summary>The player gets a new errand.</summary>
    Success,

    /// <summary>The player has another errand of a trade house, and can't have two.</summary>
    AcceptOnlyOneTask,

    /// <summary>The house has no more errands for the player.</summary>
    AllDone,
}
