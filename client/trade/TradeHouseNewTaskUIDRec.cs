namespace Ordovan.GameLogic.Net;

/// <summary>The current task of a trade house, and the tasks that were finished before it.</summary>
public sealed class TradeHouseNewTaskUID : IRecordRow
{
    /// <summary>The id of the trade house that gives the tasks.</summary>
    public int SrcTradeID { get; set; }

    /// <summary>The id of the task that the player is doing for the trade house, or 0.</summary>
    public int TaskID { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        SrcTradeID = vStore.GetInt();
        TaskID = vStore.GetInt();
        FinishedTaskList =
        [
            .. vStore
                .GetString()
                .Split(':')
                .Select(pair => pair.Split(','))
                .Where(pair => pair.Length > 1)
                .Select(pair => KeyValuePair.Create(Tolerant.Int(pair[0]), Tolerant.Int(pair[1]))),
        ];
    }

    // ---------- not in use

    /// <summary>The ids of the finished tasks, each followed by the number 1.</summary>
    public List<KeyValuePair<int, int>> FinishedTaskList { get; private set; } = [];
}

/// <summary>The record of the tasks that trade houses have given to the player.</summary>
public sealed class TradeHouseNewTaskUIDRec()
    : Record<TradeHouseNewTaskUID>(RecordNameDefine.TRADE_HOUSE_NEW_TASK_UID_REC)
{
    /// <summary>Returns the trade house for which the player is doing this task, or null if there is none.</summary>
    public TradeHouseNewTaskUID? GetDataByTaskUID(int TaskID) => m_data.Find(task => task.TaskID == TaskID);

    /// <summary>
    /// Returns a task of a trade house: the last one that the player can hand in, or else the first one. Null if there
    /// is none.
    /// </summary>
    public TradeHouseNewTaskUID? GetDataByTradeID(int SrcTradeID)
    {
        if (API.DataService.Running<TaskDataService>() is not { } taskService)
            return null;
        var tasksOfHouse = m_data.FindAll(task => task.SrcTradeID == SrcTradeID);
        return tasksOfHouse.FindLast(task =>
            taskService.FindTask(task.TaskID)?.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT
        ) ?? tasksOfHouse.FirstOrDefault();
    }
}
