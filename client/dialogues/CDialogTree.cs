using CDialogNodeState = Ordovan.GameLogic.CDialogNode.CDialogNodeState;

namespace Ordovan.GameLogic;

/// <summary>
/// A running conversation. All steps are kept until the end, because one of them may still be waiting for the server.
/// </summary>
public sealed class CDialogTree(CDialogDataFromOuter cdialogDataFromOuter)
{
    readonly List<CDialogNode> nodes = [];

    public CDialogDataFromOuter mDialogDataFromOuter => cdialogDataFromOuter;

    /// <summary>The step that is on the screen.</summary>
    public CDialogNode? mCurrentNode { get; private set; }

    /// <summary>The state that <see cref="DoAction"/> has returned last. Running before the first call.</summary>
    public CDialogNodeState mtreeState { get; private set; } = CDialogNodeState.Running;

    internal void Add(CDialogNode node) => nodes.Add(node);

    /// <summary>
    /// Carries out the current step, or the first one at the beginning. The step decides which one follows.
    /// </summary>
    public CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        var currentStep = mCurrentNode ?? CDialogNodeFactory.CreateNode(this, cdialogDataFromOuter.mDialogIndex);
        if (currentStep is null)
        {
            mtreeState = CDialogNodeState.Failure;
            return mtreeState;
        }
        mtreeState = currentStep.DoAction(dialogID, out next);
        mCurrentNode = next ?? mCurrentNode;
        return mtreeState;
    }

    /// <summary>Shows a step that was only known after the server's answer.</summary>
    public void InsertDialogNode(CDialogNode next, CDialogNodeState state)
    {
        mCurrentNode = next;
        API.Event.Send(EventDefine.DialogueNode_Change, VarStores.Of(next, state));
    }

    public void Destroy()
    {
        foreach (var node in nodes)
            node.Destroy();
        nodes.Clear();
    }
}

/// <summary>The data of a conversation: where it begins, and what it is about.</summary>
/// <param name="title">The text key of the title for windows that open beside the conversation.</param>
/// <param name="uiVarstore">The arguments for these windows.</param>
/// <param name="onJudgeFinishDialogCallback">Called when the player has reached the end of the conversation.</param>
public sealed class CDialogDataFromOuter(
    int dialogIndex,
    string title,
    VarStore? uiVarstore = null,
    OnActionCallback? onJudgeFinishDialogCallback = null
)
{
    /// <summary>The id of the first step of the conversation.</summary>
    public int mDialogIndex => dialogIndex;
    public string mSubPanelTitleName { get; } = API.Text.GetUIString(title);
    public VarStore? mUIVarstore { get; set; } = uiVarstore;
    public OnActionCallback? mOnDoFinishDialogCallback => onJudgeFinishDialogCallback;

    /// <summary>The title of the conversation's own window. Empty for none.</summary>
    public string mMainPanelTitleName { get; init; } = "";

    /// <summary>The position of the trade house, if the conversation takes place in one.</summary>
    public IntVector2 mPos { get; init; }

    /// <summary>The ID of the trade house.</summary>
    public int mTradeID { get; set; }

    /// <summary>The task that the trade house gives, or 0.</summary>
    public int mTaskID { get; set; }

    public string RegionName => WorldMapManager.ProvinceNameAt(mPos.x, mPos.y);
    public TaskMainInfo? Task =>
        mTaskID == 0 ? null : API.DataService.Running<TaskDataService>()?.GetTaskMainInfo(mTaskID);

    /// <summary>The id of the task's reward; empty without a task.</summary>
    public string mAwardID => Task?.AwardID ?? "";

    /// <summary>The player's fleet at this trade house, or null.</summary>
    public ArmyInfo? CanGetTaskArmyInfo => TradePlaces.FindFleetAt(mPos.x, mPos.y);
}
