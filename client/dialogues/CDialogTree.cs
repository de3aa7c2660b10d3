using CDialogNodeState = Ordovan.GameLogic.CDialogNode.CDialogNodeState;

namespace Ordovan.GameLogic;

/// <summary>Walks through a conversation, and keeps its steps until the end: one may still wait for the server.</summary>
public sealed class CDialogTree(CDialogDataFromOuter cdialogDataFromOuter)
{
    readonly List<CDialogNode> nodes = [];

    public CDialogDataFromOuter mDialogDataFromOuter => cdialogDataFromOuter;
    /// <summary>The one that is shown.</summary>
    public CDialogNode? mCurrentNode { get; private set; }
    /// <summary>Of the last step.</summary>
    public CDialogNodeState mtreeState { get; private set; } = CDialogNodeState.Running;

    internal void Add(CDialogNode node) => nodes.Add(node);

    /// <summary>The first step decides by its kind how the conversation begins.</summary>
    public CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        if ((mCurrentNode ?? CDialogNodeFactory.CreateNode(this, cdialogDataFromOuter.mDialogIndex)) is not { } from)
            return mtreeState = CDialogNodeState.Failure;
        mtreeState = from.DoAction(dialogID, out next);
        mCurrentNode = next ?? mCurrentNode;
        return mtreeState;
    }

    /// <summary>For a step that learns later what follows.</summary>
    public void InsertDialogNode(CDialogNode next, CDialogNodeState state)
    {
        mCurrentNode = next;
        API.Event.Send(EventDefine.DialogueNode_Change, VarStores.Of(next, (int)state));
    }

    public void Destroy()
    {
        foreach (var node in nodes) node.Destroy();
        nodes.Clear();
    }
}

/// <summary>A conversation that is to begin, and what it is about.</summary>
/// <param name="title">The key of the title for windows that open beside it.</param>
/// <param name="uiVarstore">What these windows are opened with.</param>
/// <param name="onJudgeFinishDialogCallback">When the player has heard it to the end.</param>
public sealed class CDialogDataFromOuter(int dialogIndex, string title, VarStore? uiVarstore, OnActionCallback? onJudgeFinishDialogCallback)
{
    public int mDialogIndex => dialogIndex;
    public string mSubPanelTitleName { get; } = API.Text.GetUIString(title);
    public VarStore? mUIVarstore { get; set; } = uiVarstore;
    public OnActionCallback? mOnDoFinishDialogCallback => onJudgeFinishDialogCallback;

    /// <summary>Of the conversation's own window; empty for none.</summary>
    public string mMainPanelTitleName { get; init; } = "";
    /// <summary>The trade house, and the task that it gives.</summary>
    public IntVector2 mPos { get; init; }
    public int mTradeID { get; set; }
    public int mTaskID { get; set; }

    public string RegionName => API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(mPos.x, mPos.y));
    public TaskMainInfo? Task => mTaskID == 0 ? null : API.DataService.Running<TaskDataService>()?.GetTaskMainInfo(mTaskID);
    public string mAwardID => Task?.AwardID ?? "";

    /// <summary>The player's army that trades here.</summary>
    public ArmyInfo? CanGetTaskArmyInfo => TradePlaces.FleetAt(mPos.x, mPos.y);
}
