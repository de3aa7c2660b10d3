/*
 * Handles the conversation steps at a trade house, most of which need the server's answer before
 * the next step is known. DoAction fails, continues at once, or sends a question through Ask and
 * leaves the step in Wait. The reply arrives in OnTradeMsg, goes on to OnAnswer, and Announce puts
 * the following step into the tree. The steps share the conversation's Data: the query step fills
 * in mTradeID and mTaskID, which the others rely on. ActionGoToTaskNode sends its message without
 * waiting.
 */
using static Common.SeaborneTradeC2S;

namespace Ordovan.GameLogic;

/// <summary>
/// A step at a trade house that asks the server and continues with its answer. All such steps get the messages, but
/// only the one that is waiting reacts.
/// </summary>
public abstract class TradeTaskNode(SeaborneTradeC2S question) : CDialogNode
{
    /// <summary>
    /// The message has its sub-command at position 2, and the values of the answer start at 3,
    /// which OnAnswer gets as its at.
    /// </summary>
    const int SubCommand = 2;
    const int First = 3;

    /// <summary>
    /// The registration lasts until Destroy, which has to remove the same handler.
    /// </summary>
    protected override void DecorateDialogInfo() =>
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_TRADE_HOUSE, OnTradeMsg);

    public override void Destroy()
    {
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_TRADE_HOUSE, OnTradeMsg);
        base.Destroy();
    }

    void OnTradeMsg(VarStore args)
    {
        if (mState == CDialogNodeState.Wait && args.GetInt(SubCommand) == (int)question)
            OnAnswer(args, First);
    }

    protected abstract void OnAnswer(VarStore args, int at);

    protected CDialogNodeState Ask(params ReadOnlySpan<object?> about)
    {
        Helper.Net.Send(question, about);
        // The caller's next stays null, so the tree keeps this step as the current one until
        // Announce replaces it.
        return mState = CDialogNodeState.Wait;
    }

    protected void Announce(string option)
    {
        ContinueWith(option, out var next);
        if (next is not null)
            mDialogTree.InsertDialogNode(next, mState);
    }
}

/// <summary>A step that asks the server which task the trade house has for the player.</summary>
public sealed class ActionQueryTaskNode() : TradeTaskNode(CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID)
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        if (
            TradeHouses.Trade is not { } trade
            || API.DataService.Running<TaskDataService>() is not { } tasks
            || Data.HouseOf() is not { } house
        )
            return mState = CDialogNodeState.Failure;
        Data.mTradeID = house.TradeID;
        // A missing record or a TaskID of 0 means that no task is known here, so the server is
        // asked. With a TaskID of 12, the state of task 12 decides below.
        if (trade.mTradeHouseNewTaskUIDRec.GetDataByTradeID(house.TradeID) is not { TaskID: not 0 and var id })
            return Ask(house.TradeID);
        Data.mTaskID = id;
        // A running or finished task needs no question. For a task that is unknown, failed or
        // already rewarded, mTaskID keeps the old id until the answer overwrites it.
        return tasks.GetTaskData(id)?.TaskState switch
        {
            TaskStatusTypes.TASK_STATUS_DOING => ContinueWith(nameof(DialogTaskState.Doing), out next),
            TaskStatusTypes.TASK_STATUS_CANSUBMIT => ContinueWith(nameof(DialogTaskState.CanSubmit), out next),
            null or TaskStatusTypes.TASK_STATUS_FAILED or TaskStatusTypes.TASK_STATUS_REWARDED => Ask(house.TradeID),
            _ => mState = CDialogNodeState.Failure,
        };
    }

    protected override void OnAnswer(VarStore args, int at)
    {
        // Read starts at Position, so this has to come first to skip the sub-command.
        args.Position = at;
        var reply = args.Read<ErrandReply>();
        // An answer about another house is ignored, and the step goes on waiting.
        if (reply.House != Data.mTradeID)
            return;
        Data.mTaskID = reply.Task;
        var isNew = reply.State == SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_IDState.Success;
        Announce(isNew ? nameof(DialogTaskState.CanAccept) : nameof(DialogTaskState.None));
    }
}

/// <summary>A step that accepts the task for the player's fleet at this trade house.</summary>
public sealed class ActionAcceptTaskNode() : TradeTaskNode(CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID)
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        if (Data.CanGetTaskArmyInfo is not { } army)
            return mState = CDialogNodeState.Failure;
        // Without a goal the order is sent with no way. With a goal that the fleet can't reach,
        // nothing is sent: the player is shown the goal and the step fails.
        if (Data.Goal() is not { } goal)
            return Ask(Data.Order(army, way: null));
        if (TradeHouses.WayTo(goal, army) is { Count: > 0 } way)
            return Ask(Data.Order(army, way));
        TradeHouses.Show(goal, inFog: true);
        return mState = CDialogNodeState.Failure;
    }

    protected override void OnAnswer(VarStore args, int at)
    {
        if (args.GetInt(at) == Data.mTradeID)
            Announce(
                mDialogInfo.SpecialOptions.ContainsKey("AcceptTaskSucessful")
                    ? "AcceptTaskSucessful"
                    : "AcceptTaskFailure"
            );
    }
}

/// <summary>A step that hands in what the trade house has asked for.</summary>
public sealed class ActionSubmitTaskNode() : TradeTaskNode(CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID)
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        // The message has a third value, the fleet's id, only if a fleet is there.
        return Data.CanGetTaskArmyInfo is { } army
            ? Ask(Data.mTradeID, Data.mTaskID, army.strUID)
            : Ask(Data.mTradeID, Data.mTaskID);
    }

    protected override void OnAnswer(VarStore args, int at)
    {
        if (args.GetInt(at) == Data.mTradeID)
            Announce("SubmitTaskSucessful");
    }
}

/// <summary>
/// A step that shows the player where the task leads, which ends the conversation. The fleet at this trade house sets
/// out.
/// </summary>
public sealed class ActionGoToTaskNode : CDialogNode
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        if (Data.Task is not { } task)
            return mState = CDialogNodeState.Failure;
        var goal = Data.Goal();
        if (Data.CanGetTaskArmyInfo is { } army)
            Helper.Net.Send(
                CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID,
                Data.Order(army, goal is null ? null : TradeHouses.WayTo(goal, army))
            );
        if (goal is not null)
            TradeHouses.Show(goal, inFog: !WorldMapManager.Instance.bFogWarTile(goal.PosX, goal.PosZ));
        // A goal is enough. Otherwise the task must need a location and LocationTask must return
        // true; a null anywhere in that chain counts as false.
        var went =
            goal is not null
            || task.NeedLoc
                && API.DataService.Running<TaskDataService>()?.CreatTaskType(task.CriteriaType)?.LocationTask(task)
                    == true;
        // If the step has been destroyed by now, next stays null and no further step opens.
        return mState == CDialogNodeState.Destroy
            ? mState
            : ContinueWith(went ? "GoToSucessful" : "GoToFailure", out next);
    }
}
