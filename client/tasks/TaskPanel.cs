namespace Ordovan.GameLogic.UI;

/// <summary>A row of the task list: a task, or the heading of a type of tasks.</summary>
/// <param name="IsTileItem">Whether the row is a heading.</param>
/// <param name="IsFinish">Whether the task's reward can be collected.</param>
public sealed record TaskItemData(int TaskID, string ItemName, bool IsTileItem = false, bool IsFinish = false)
{
    public TaskTypeFactory.Subject Subject { get; init; }
    public bool IsSelect { get; set; }
}

/// <summary>The window with the list of tasks, and the details of the selected one.</summary>
[Layout("TaskPanel")]
public sealed class TaskPanel : IPanel
{
    /// <summary>Raised with the <see cref="TaskItemData"/> that was clicked.</summary>
    public const int OnClickTaskItem = 10001;

    /// <summary>Raised when the player collects the reward of a task. Value: the task's id.</summary>
    public const int FinishTask = 10002;

    /// <summary>Raised when the player wants to go to the place of a task. Value: the task's id.</summary>
    public const int LocationTask = 10003;

    /// <summary>Raised when the player hands over the goods that a task requires. Value: the task's id.</summary>
    public const int ExChangeTask = 10004;

    const int AwardCellWidth = 100;
    const int MaxVisibleAwards = 6;

    [Child("Close")]
    CButton mClose = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mLoopVerticalScrollRect = null!;

    [Child("Task")]
    SceneObject mRightTaskObj = null!;

    [Child("Task/TaskDes")]
    CText mTaskDes = null!;

    [Child("Task/TargetDes")]
    CText mTargetDes = null!;

    [Child("Task/TaskAward/LoopHorizontalScrollRect")]
    LoopHorizontalScrollRect loopHorizontal = null!;

    [Child("Task/FinishNormalTaskButton")]
    CButton mFinishNormalTaskButton = null!;

    [Child("Task/FinshTradeTaskButton")]
    CButton mFinishTradeTaskButton = null!;

    [Child("Task/GotoButton")]
    CButton mGotoButton = null!;

    [Child("Task/ExChangeButton")]
    CButton mExchangeButton = null!;

    [Child("None")]
    SceneObject mNone = null!;

    TaskItemData? mCurrentTask;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mLoopVerticalScrollRect.SetCellClass<TaskItemCell>();
        mLoopVerticalScrollRect.On<TaskItemData>(OnClickTaskItem, task => Raise(OnClickTaskItem, task));
        loopHorizontal.SetCellClass<TaskAwardItem>();
        mRightTaskObj.SetActive(false);
        foreach (
            var (button, clickEvent) in new (CButton, int)[]
            {
                (mFinishNormalTaskButton, FinishTask),
                (mFinishTradeTaskButton, FinishTask),
                (mGotoButton, LocationTask),
                (mExchangeButton, ExChangeTask),
            }
        )
            button.Clicked.Add(() =>
            {
                if (mCurrentTask is not { } task)
                    return;
                // Disable the button, so that a second click can't collect again. The server's answer brings the next
                // task.
                if (clickEvent == FinishTask)
                    button.Interactable = false;
                Raise(clickEvent, task.TaskID);
            });
    }

    public void UpdateGrid(List<TaskItemData> list)
    {
        mNone.SetActive(list.Count == 0);
        if (list.Count == 0)
            mRightTaskObj.SetActive(false);
        mLoopVerticalScrollRect.Renew(list);
    }

    public void ShowTask(
        TaskItemData item,
        TaskMainInfo info,
        string description,
        string target,
        List<AwardItemCellData> awards
    )
    {
        mRightTaskObj.SetActive(true);
        mTaskDes.text = description;
        mTargetDes.text = target;
        // Fit the list to a few rewards, so that they are centred. With many, the first six are visible.
        if (loopHorizontal.Transform.Parent is CanvasRect row)
            row.SizeDelta = row.SizeDelta with { X = AwardCellWidth * Math.Min(awards.Count, MaxVisibleAwards) };
        loopHorizontal.Fill(awards);
        if (mCurrentTask is { } previousTask)
            previousTask.IsSelect = false;
        item.IsSelect = true;
        mCurrentTask = item;
        mLoopVerticalScrollRect.RefreshCells();

        var isTrade = info.Kind == TaskKind.TradeHouse;
        mFinishTradeTaskButton.Owner.SetActive(isTrade && item.IsFinish);
        mFinishNormalTaskButton.Owner.SetActive(!isTrade && item.IsFinish);
        mGotoButton.Owner.SetActive(info.NeedLoc && !item.IsFinish);
        mExchangeButton.Owner.SetActive(!isTrade && info.CriteriaType == TaskCriteria.GiveItems && !item.IsFinish);
        mFinishNormalTaskButton.Interactable = mFinishTradeTaskButton.Interactable = true;
    }
}

/// <summary>A row of the task list.</summary>
[Layout("TaskItemCell")]
public sealed class TaskItemCell : ScrollCellBase
{
    [Child("TilePart")]
    SceneObject mTilePart = null!;

    [Child("TilePart/Tile")]
    CText mTile = null!;

    [Child("TaskPart")]
    SceneObject mTaskPart = null!;

    [Child("TaskPart/TaskName")]
    CText mTaskName = null!;

    [Child("TaskPart/Sign")]
    CStateImage mSign = null!;

    [Child("TaskPart/FinishFlag")]
    SceneObject mFinishFlag = null!;

    [Child("TaskPart/CImage")]
    CButton mButton = null!;

    [Child("TaskPart/imgSelected")]
    SceneObject mSelected = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() => Raise(TaskPanel.OnClickTaskItem, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not TaskItemData task)
            return;
        mTilePart.SetActive(task.IsTileItem);
        mTaskPart.SetActive(!task.IsTileItem);
        mTile.text = mTaskName.text = API.Text.GetTaskString(task.ItemName);
        mFinishFlag.SetActive(task.IsFinish);
        mSelected.SetActive(task.IsSelect);
        mSign.SetState((int)task.Subject);
    }
}

/// <summary>An entry in the list of a reward, such as an item, a hero or money.</summary>
[Layout("TaskAwardItem")]
public sealed class TaskAwardItem : ScrollCellBase
{
    [Child("PropItem")]
    PropItemBase propItem = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AwardItemCellData award)
            return;
        propItem.Init();
        propItem.SetData(award);
    }

    public override void Destroy()
    {
        propItem.Destroy();
        base.Destroy();
    }
}
