namespace Ordovan.GameLogic;

/// <summary>A step of a conversation: one row of its table, and how it goes on from there. Kinds that look first override <see cref="DoAction"/>.</summary>
public class CDialogNode
{
    /// <summary>Answers wait for a click unless the step has stopped or waits for the server.</summary>
    public enum CDialogNodeState { None, Running, Stop, Wait, Failure, Success, Destroy }

    /// <summary>How the player stands with a task. Rows name by these what follows.</summary>
    public enum DialogTaskState { None, CanAccept, Doing, CanSubmit }

    public CDialogTree mDialogTree { get; private set; } = null!;
    /// <summary>A copy of its own.</summary>
    public DCDialogInfo mDialogInfo { get; private set; } = null!;
    public CDialogNodeState mState { get; protected set; } = CDialogNodeState.Stop;

    protected CDialogDataFromOuter Data => mDialogTree.mDialogDataFromOuter;

    internal void Begin(CDialogTree tree, DCDialogInfo row)
    {
        (mDialogTree, mDialogInfo) = (tree, row);
        DecorateDialogInfo();
    }

    /// <summary>The place to say something else than the row does, and to listen.</summary>
    protected virtual void DecorateDialogInfo() { }

    /// <summary>Goes on with a row.</summary>
    /// <param name="next">What to show; null to stay, or when the server is asked first.</param>
    public virtual CDialogNodeState DoAction(int dialogID, out CDialogNode? next) => GoOn(dialogID, out next);

    /// <summary>A row that is run at once is not shown: it says itself what follows.</summary>
    protected CDialogNodeState GoOn(int dialogID, out CDialogNode? next)
    {
        next = CDialogNodeFactory.CreateNode(mDialogTree, dialogID);
        if (next is null) return mState = CDialogNodeState.Failure;
        return mState = next.mDialogInfo.ExecuteContinusly == 1 ? next.DoAction(0, out next) : CDialogNodeState.Success;
    }

    /// <summary>Goes on with what the row names by this word.</summary>
    protected CDialogNodeState GoOn(string option, out CDialogNode? next)
    {
        next = null;
        return mDialogInfo.SpecialOptions.TryGetValue(option, out var row) ? GoOn(row, out next) : mState = CDialogNodeState.Failure;
    }

    public virtual void Destroy() => mState = CDialogNodeState.Destroy;
}

/// <summary>Makes the step of a row, by its kind.</summary>
public static class CDialogNodeFactory
{
    public static CDialogNode? CreateNode(CDialogTree dialogTree, int dialogID)
    {
        if (API.Serial.GetXmlSerializer<DCDialogSer>()?.GetByID(dialogID) is not { } row) return null;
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
