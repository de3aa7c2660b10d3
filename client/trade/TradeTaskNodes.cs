using static Common.SeaborneTradeC2S;
using static Common.SeaborneTradeS2C;

namespace Ordovan.GameLogic;

/// <summary>
/// A step at a trade house that can ask the server before it continues: DoAction sends an order, and OnAnswer chooses
/// the row of the conversation's table that follows.
/// </summary>
/// <typeparam name="T">The record with the values of the answer.</typeparam>
public abstract class TradeTaskNode<T>(SeaborneTradeC2S order, SeaborneTradeS2C answer) : CDialogNode
{
    readonly Subscriptions subscriptions = new();

    /// <summary>
    /// Subscribes to the answer. All steps of the conversation stay subscribed until its end, but only the one that
    /// waits for an answer reacts.
    /// </summary>
    protected override void DecorateDialogInfo()
    {
        subscriptions.Receive<T>(answer, values =>
        {
            if (mState == CDialogNodeState.Wait)
                OnAnswer(values);
        });
    }

    public override void Destroy()
    {
        subscriptions.End();
        base.Destroy();
    }

    protected abstract void OnAnswer(T values);

    /// <summary>Sends the order of this step, which then waits for the answer.</summary>
    protected CDialogNodeState Ask(IMessageValues values)
    {
        Helper.Net.Send(order, values);
        return mState = CDialogNodeState.Wait;
    }

    /// <inheritdoc cref="Ask(IMessageValues)"/>
    protected CDialogNodeState Ask(int house)
    {
        Helper.Net.Send(order, house);
        return mState = CDialogNodeState.Wait;
    }

    /// <summary>Continues the conversation with the row that this step's own row lists for a result.</summary>
    protected void ShowResult(string option)
    {
        ContinueWith(option, out var next);
        if (next is not null)
            mDialogTree.InsertDialogNode(next, mState);
    }
}

/// <summary>
/// A step that finds out which task the trade house has for the player, and asks the server if necessary.
/// </summary>
public sealed class ActionQueryTaskNode()
    : TradeTaskNode<ErrandReply>(CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID, SC_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID)
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        if (
            TradeConversation.Trade is not { } trade
            || API.DataService.Running<TaskDataService>() is not { } tasks
            || Data.FindTradeHouse() is not { } tradeHouse
        )
            return mState = CDialogNodeState.Failure;
        Data.mTradeID = tradeHouse.TradeID;
        if (trade.mTradeHouseNewTaskUIDRec.GetDataByTradeID(tradeHouse.TradeID) is not { TaskID: not 0 and var id })
            return Ask(tradeHouse.TradeID);
        Data.mTaskID = id;
        return tasks.FindTask(id)?.TaskState switch
        {
            TaskStatusTypes.TASK_STATUS_DOING => ContinueWith(nameof(DialogTaskState.Doing), out next),
            TaskStatusTypes.TASK_STATUS_CANSUBMIT => ContinueWith(nameof(DialogTaskState.CanSubmit), out next),
            null or TaskStatusTypes.TASK_STATUS_FAILED or TaskStatusTypes.TASK_STATUS_REWARDED => Ask(
                tradeHouse.TradeID
            ),
            _ => mState = CDialogNodeState.Failure,
        };
    }

    protected override void OnAnswer(ErrandReply reply)
    {
        if (reply.House != Data.mTradeID)
            return;
        Data.mTaskID = reply.Task;
        var isNew = reply.State == ErrandOffer.New;
        ShowResult(isNew ? nameof(DialogTaskState.CanAccept) : nameof(DialogTaskState.None));
    }
}

/// <summary>A step that accepts the task for the player's fleet at this trade house.</summary>
public sealed class ActionAcceptTaskNode()
    : TradeTaskNode<HouseErrand>(CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID, SC_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID)
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        if (Data.CanGetTaskArmyInfo is not { } army)
            return mState = CDialogNodeState.Failure;
        if (Data.FindDestination() is not { } destination)
            return Ask(Data.CreateAcceptance(army, route: null));
        if (TradeConversation.FindRoute(destination, army) is { Count: > 0 } route)
            return Ask(Data.CreateAcceptance(army, route));
        TradeConversation.ShowOnMap(destination, isInFog: true);
        return mState = CDialogNodeState.Failure;
    }

    protected override void OnAnswer(HouseErrand errand)
    {
        // In spite of its name, the second result is only a fallback for rows that don't list the first one.
        var hasSuccess = mDialogInfo.SpecialOptions.ContainsKey("AcceptTaskSucessful");
        if (errand.House == Data.mTradeID)
            ShowResult(hasSuccess ? "AcceptTaskSucessful" : "AcceptTaskFailure");
    }
}

/// <summary>A step that hands in what the trade house has asked for.</summary>
public sealed class ActionSubmitTaskNode()
    : TradeTaskNode<HouseErrand>(CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID, SC_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID)
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        return Ask(
            new SubmitErrand
            {
                House = Data.mTradeID,
                Task = Data.mTaskID,
                Army = Data.CanGetTaskArmyInfo?.strUID,
            }
        );
    }

    protected override void OnAnswer(HouseErrand errand)
    {
        if (errand.House == Data.mTradeID)
            ShowResult("SubmitTaskSucessful");
    }
}

/// <summary>
/// A step that shows the player where the task leads. If the player has a fleet at this trade house, the step also
/// accepts the task for it.
/// </summary>
public sealed class ActionGoToTaskNode : CDialogNode
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        if (Data.Task is not { } task)
            return mState = CDialogNodeState.Failure;
        var destination = Data.FindDestination();
        if (Data.CanGetTaskArmyInfo is { } army)
            Helper.Net.Send(
                CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID,
                Data.CreateAcceptance(army, destination is null ? null : TradeConversation.FindRoute(destination, army))
            );
        if (destination is not null)
            TradeConversation.ShowOnMap(
                destination,
                isInFog: !WorldMapManager.Instance.IsExplored(destination.PosX, destination.PosZ)
            );
        var isShown =
            destination is not null
            || (task.NeedLoc && TaskTypeFactory.Find(task.CriteriaType)?.GoToTask(task) == true);
        // Showing the trade house on the map can close the window, which ends this conversation.
        if (mState == CDialogNodeState.Destroy)
            return mState;
        // This world's table lists no row for either result, so the keeper says nothing more.
        return ContinueWith(isShown ? "GoToSucessful" : "GoToFailure", out next);
    }
}
