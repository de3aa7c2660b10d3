namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's tasks, daily tasks and affairs. The service also hands in tasks, and sends the player's decisions in
/// affairs. The part about affairs is in client/affairs.
/// </summary>
public sealed partial class TaskDataService : BaseService
{
    readonly TaskRecord tasks = new();
    readonly VitalityTaskRecord vitality = new();

    static RolePropertyManager Role => API.Role;
    static TaskMainSerializer? Table => Tables.Get<TaskMainSerializer>();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(tasks, (_, _, task, _) =>
        {
            ReportRedPoints();
            API.Event.Send(EventDefine.OnTaskRecordChange, VarStores.Of(task));
        });
        Keep(vitality, (_, _, task, _) =>
        {
            if (task is not null)
                API.Event.Send(EventDefine.OnVitalityTaskRecordChange, VarStores.Of(task));
        });
        Receive<int>(SC_TaskSubMsg.SC_TASK_SUB_SUBMIT_SUCCESS, OnReciveTaskMsg);
        // Only log the exchange, because the task's record shows its result. The warning doesn't mean that anything is
        // wrong.
        Receive<TaskExchange>(SC_TaskSubMsg.SC_TASK_SUB_EXCHANGE_SUCCESS, static exchange =>
            LogHelper.LogWarning("Task ", exchange.Task, " was exchanged: ", exchange.Item)
        );
        StartAffairs();
        ReportRedPoints();
    }

    void ReportRedPoints()
    {
        API.Event.Send(EventDefine.OnTaskRedPointChange, VarStores.Of(GetRedPoint()));
        API.Event.Send(EventDefine.OnTaskLoginRedPointChange, VarStores.Of(GetSevenLoginRedPoint()));
    }

    // ---------- queries

    /// <summary>Returns the player's tasks of a type.</summary>
    public List<TaskData> GetTasks(TaskKind type) => tasks.Data.FindAll(task => task.TaskType == type);

    /// <summary>Returns the player's task, or null if they don't have it.</summary>
    public TaskData? FindTask(int id) => tasks.Data.Find(task => task.TaskID == id);

    /// <summary>Returns the description of a task from the table, even if the player doesn't have the task.</summary>
    public TaskMainInfo? GetTaskMainInfo(int TaskID) => Table?.GetTaskMainInfo(TaskID);

    public VitalityTaskData? GetVitalityTaskData(int ID) => vitality.Data.Find(task => task.ID == ID);

    /// <summary>Returns data for showing a task that the player doesn't have yet.</summary>
    public static TaskData Preview(TaskMainInfo info) =>
        new()
        {
            TaskID = info.TaskID,
            TaskType = info.Kind,
            CurrentProgress = "0",
            TotalProgress = info.TotalCount.ToString(),
        };

    /// <summary>
    /// Returns the two tasks for the main screen. The first is a main task, or another one if there is none. The second
    /// is the task of the ruins while the player is there, otherwise preferably a finished one.
    /// </summary>
    public void GetShowTask(out TaskMainInfo? mainInfo, out TaskMainInfo? subInfo)
    {
        // A growth or conquest task only appears where there is no other task to show.
        var firstTask = FindLatest(TaskKind.Main, finishedOnly: true)
            ?? FindLatest(TaskKind.Main)
            ?? FindLatest(TaskKind.Branch, finishedOnly: true)
            ?? FindLatest(TaskKind.Branch)
            ?? FindLatest(TaskKind.TradeHouse)
            ?? FindLatest(TaskKind.Growth)
            ?? FindLatest(TaskKind.Conquest);
        var ruinsTask = Ruins.IsInside ? FindLatest(TaskKind.Ruins) : null;
        mainInfo = firstTask;
        subInfo = ruinsTask
            ?? FindLatest(TaskKind.TradeHouse, finishedOnly: true, except: firstTask)
            ?? FindLatest(TaskKind.Branch, finishedOnly: true, except: firstTask)
            ?? FindLatest(TaskKind.TradeHouse, except: firstTask)
            ?? FindLatest(TaskKind.Branch, except: firstTask)
            ?? (firstTask?.Kind == TaskKind.Main ? null : FindLatest(TaskKind.Conquest, except: firstTask));
    }

    /// <summary>
    /// Returns the player's latest task of a type. Among branch tasks, unfinished ones for buildings come first.
    /// </summary>
    TaskMainInfo? FindLatest(TaskKind type, bool finishedOnly = false, TaskMainInfo? except = null)
    {
        var latestTasks = Enumerable
            .Reverse(finishedOnly ? ListFinished(type) : GetTasks(type))
            .Select(task => GetTaskMainInfo(task.TaskID))
            .OfType<TaskMainInfo>()
            .Where(info => info.Show && info != except && IsOfThisWorld(type, info))
            .ToList();
        var buildingTask =
            type == TaskKind.Branch && !finishedOnly
                ? latestTasks.Find(static info => info.CriteriaType == TaskCriteria.Build)
                : null;
        return buildingTask ?? latestTasks.FirstOrDefault();
    }

    // ---------- red points

    IEnumerable<TaskData> ListFinished(TaskKind type) =>
        tasks.Data.Where(task => task.TaskType == type && task.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT);

    /// <summary>Returns whether the reward of a main, branch or guest task can be collected.</summary>
    public bool GetRedPoint() =>
        ListFinished(TaskKind.Main).Concat(ListFinished(TaskKind.Branch)).Concat(ListFinished(TaskKind.Guest)).Any();

    /// <summary>
    /// Returns whether the reward of a task from the first seven days can be collected. Tasks of later days wouldn't count
    /// yet, but this server doesn't give them in advance.
    /// </summary>
    public bool GetSevenLoginRedPoint() =>
        Tables.Get<SevenLoginSerializer>() is { } days
        && ListFinished(TaskKind.FirstDays)
            .Select(task => days.GetDayByTaskID(task.TaskID))
            .Any(static day => day != SevenLoginSerializer.NoDay && day <= Role.LoginDays);

    /// <summary>Returns whether the reward of a growth or conquest task can be collected.</summary>
    public bool GetOtherTaskRedPoint(TaskKind type) =>
        ListFinished(type).Any(task => GetTaskMainInfo(task.TaskID) is { } info && IsOfThisWorld(type, info));

    /// <summary>
    /// Returns whether a task belongs to the current type of world. Growth tasks of earlier types remain. Conquest
    /// tasks remain until a later type has its own. All other tasks are the same in all worlds.
    /// </summary>
    public static bool IsOfThisWorld(TaskKind type, TaskMainInfo info) =>
        type switch
        {
            TaskKind.Conquest => info.WorldType == Table?.WorldOfConquests(Role.WorldTaskIndex),
            TaskKind.Growth => info.WorldType <= Role.WorldTaskIndex,
            _ => true,
        };

    /// <summary>
    /// Returns how much the player still has to do for the current main task, or 0 if it is done or asks for something
    /// else.
    /// </summary>
    /// <param name="criteria">One of <see cref="TaskCriteria"/>.</param>
    public int GetMainTaskRemainder(int criteria) =>
        tasks
            .Data.Where(task =>
                task is { TaskType: TaskKind.Main, TaskState: not TaskStatusTypes.TASK_STATUS_CANSUBMIT }
                && GetTaskMainInfo(task.TaskID)?.CriteriaType == criteria
            )
            .Select(static task => Tolerant.Int(task.TotalProgress) - Tolerant.Int(task.CurrentProgress))
            .FirstOrDefault();

    // ---------- requests

    /// <summary>
    /// Hands in a task to collect its reward. Tasks from a trade house must be handed in there, so the map moves to it.
    /// </summary>
    public bool SubmitTask(int taskID)
    {
        if (GetTaskMainInfo(taskID) is not { } info)
            return false;
        if (info.Kind == TaskKind.TradeHouse)
            return GoToTradeHouse(taskID);
        return Helper.Net.Send(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, taskID);
    }

    /// <summary>Pays the goods that an exchange task requires.</summary>
    public void ExchangeTask(int TaskID) => Helper.Net.Send(CS_TaskSubMsg.CS_TASK_SUB_EXCHANGE, TaskID);

    static bool GoToTradeHouse(int taskID)
    {
        if (
            API.DataService.Running<VivuzovedTradeDataService>()?.mTradeHouseNewTaskUIDRec?.GetDataByTaskUID(taskID)
            is not { } task
        )
        {
            LogHelper.LogError("No trade house gave the task ", taskID);
            return false;
        }
        if (TradePlaces.Find(task.SrcTradeID) is { } house)
            API.GoToTools.GoToTile(house.PosX, house.PosZ, then: () => EnterTradeHouse(house));
        return true;
    }

    /// <summary>
    /// Opens the trade house if the player has an army there. Otherwise tells the player why it is closed, and shows
    /// the commands for the tile if an army must be sent there first.
    /// </summary>
    static void EnterTradeHouse(DTradeHouseBaseDataInfo house)
    {
        if (!TradeVisits.EnterOrExplain(house))
            API.GoToTools.GoToTile(house.PosX, house.PosZ, touch: true);
    }

    /// <summary>Shows the reward of a task that was handed in.</summary>
    void OnReciveTaskMsg(int task)
    {
        if (GetTaskMainInfo(task) is not { } info)
            return;
        if (info.Kind == TaskKind.TradeHouse)
            ShowThanks(info);
        else
            API.CommonUI.ShowAwardPanel([info.AwardID]);
        API.Event.Send(EventDefine.OnCommitTaskSuccess);
    }

    /// <summary>Shows the reward for the task of a trade house, with a text of thanks.</summary>
    static void ShowThanks(TaskMainInfo info)
    {
        var rewards = RewardItems.AddUp(RewardItems.Of(info.AwardID));
        if (rewards.Count == 0)
            return;
        API.UIService.Open<FullRewardPanelService>(
            new FullRewardClass
            {
                items =
                [
                    .. rewards.Select(static item => new PropItemCellClass2.ItemData(item.ItemID, item.ItemCount)),
                ],
                strItemRewardContent = "UI_CDialog_TradeHouse_03", // "The trade house thanks you"
            }
        );
    }
}
