namespace Ordovan.GameLogic;

/// <summary>
/// A step of a conversation: one row of its table, and what follows it. Steps that do more than continue with another
/// row override <see cref="DoAction"/>.
/// </summary>
public class CDialogNode
{
    /// <summary>
    /// The state of a step. In the state Wait, the step waits for the server. In this state and in Stop, the player
    /// can't click an answer.
    /// </summary>
    public enum CDialogNodeState
    {
        None,

        /// <summary>The conversation hasn't carried out its first step yet.</summary>
        Running,

        /// <summary>The step hasn't been carried out yet.</summary>
        Stop,

        /// <summary>The step waits for the server.</summary>
        Wait,

        /// <summary>The step couldn't be carried out.</summary>
        Failure,
        Success,

        /// <summary>The conversation has ended.</summary>
        Destroy,
    }

    /// <summary>The state of a task for the player. The table uses these names to say which row follows.</summary>
    public enum DialogTaskState
    {
        /// <summary>The player has no task here, and can't get one.</summary>
        None,

        /// <summary>The player can accept a new task.</summary>
        CanAccept,

        /// <summary>The player is busy with the task.</summary>
        Doing,

        /// <summary>The task is done, and its reward can be collected.</summary>
        CanSubmit,
    }

    /// <summary>
    /// The id with which <see cref="DoAction"/> is called for hidden steps. They ignore it and choose the next row.
    /// </summary>
    const int AnyRow = 0;

    public CDialogTree mDialogTree { get; private set; } = null!;

    /// <summary>The row of this step. It is a copy, so it can be changed.</summary>
    public DCDialogInfo mDialogInfo { get; private set; } = null!;

    public CDialogNodeState mState { get; protected set; } = CDialogNodeState.Stop;

    protected CDialogDataFromOuter Data => mDialogTree.mDialogDataFromOuter;

    internal void Begin(CDialogTree tree, DCDialogInfo row)
    {
        mDialogTree = tree;
        mDialogInfo = row;
        DecorateDialogInfo();
    }

    /// <summary>Called once at the start. Override it to change the row's text, or to listen to the server.</summary>
    protected virtual void DecorateDialogInfo() { }

    /// <summary>Continues with another row.</summary>
    /// <param name="next">The next step to show, or null if the current step stays, for example until the server has
    /// answered.</param>
    public virtual CDialogNodeState DoAction(int dialogID, out CDialogNode? next) => ContinueWith(dialogID, out next);

    /// <summary>
    /// Continues with another row. Some rows aren't shown, but carried out immediately. They then decide which row
    /// follows.
    /// </summary>
    protected CDialogNodeState ContinueWith(int dialogID, out CDialogNode? next)
    {
        next = CDialogNodeFactory.CreateNode(mDialogTree, dialogID);
        if (next is null)
            mState = CDialogNodeState.Failure;
        else if (next.mDialogInfo.IsHidden)
            mState = next.DoAction(AnyRow, out next);
        else
            mState = CDialogNodeState.Success;
        return mState;
    }

    /// <summary>Continues with the row that the current row lists for a result.</summary>
    protected CDialogNodeState ContinueWith(string option, out CDialogNode? next)
    {
        if (mDialogInfo.SpecialOptions.TryGetValue(option, out var row))
            return ContinueWith(row, out next);
        next = null;
        mState = CDialogNodeState.Failure;
        return mState;
    }

    public virtual void Destroy() => mState = CDialogNodeState.Destroy;
}

/// <summary>Creates the steps of a conversation. The row's kind decides which class a step has.</summary>
public static class CDialogNodeFactory
{
    /// <summary>Creates a step for a row of the conversation's table. Returns null if there is no such row.</summary>
    public static CDialogNode? CreateNode(CDialogTree dialogTree, int dialogID)
    {
        if (Tables.Get<DCDialogSer>()?.GetByID(dialogID) is not { } row)
            return null;
        CDialogNode node = row.nodeType switch
        {
            NodeType.TradeSelectorNode => new TradeSelectorNode(),
            NodeType.AutoSelectorHaveTradeNode => new AutoSelectorHaveTradeNode(),
            NodeType.ActionTradeExchangeCond => new ActionTradeExchangeCondNode(),
            NodeType.ActionQueryTaskNode => new ActionQueryTaskNode(),
            NodeType.ActionAcceptTaskNode => new ActionAcceptTaskNode(),
            NodeType.ActionSubmitTaskNode => new ActionSubmitTaskNode(),
            NodeType.ActionGoToTaskNode => new ActionGoToTaskNode(),
            _ => new(),
        };
        dialogTree.Add(node);
        node.Begin(dialogTree, row);
        return node;
    }
}
