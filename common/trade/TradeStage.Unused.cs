namespace Common;

/// <summary>Older names for the stages of a trade.</summary>
public enum TaskState
{
    TH_TASK_STATE_NULL = TradeStage.None,
    TH_TASK_STATE_SRC_TO_DST = TradeStage.SailingOut,
    TH_TASK_STATE_NO_MONEY = TradeStage.LacksCopper,
    TH_TASK_STATE_BUY_DONE = TradeStage.Bought,
    TH_TASK_STATE_DST_TO_SRC = TradeStage.SailingBack,
    TH_TASK_STATE_CAN_SUBMIT = TradeStage.Returned,
    TH_TASK_STATE_CAN_GET_REWARD = TradeStage.Sold,
    TH_TASK_STATE_GETTED_REWARD = TradeStage.FreeBoxesOpen,
    TH_TASK_STATE_COMPLETE = TradeStage.Over,
}

/// <summary>Older names for the answers of a trade house to players who ask for an errand.</summary>
public enum SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_IDState
{
    Success = ErrandOffer.New,
    AcceptOnlyOneTask = ErrandOffer.OnlyOneAtATime,
    AllDone = ErrandOffer.AllDone,
}
