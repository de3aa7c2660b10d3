namespace Common;

/// <summary>The kinds of tasks, by their numbers in the column "Type" of the table "TaskMain".</summary>
public enum TaskKind
{
    None = 0,

    /// <summary>The main tasks, which follow each other.</summary>
    Main = 1,

    /// <summary>Side tasks.</summary>
    Branch = 2,

    /// <summary>Tasks for the first seven days on which the player logs in.</summary>
    FirstDays = 3,

    /// <summary>Tasks for the growth of the player.</summary>
    Growth = 4,
    Conquest = 5,

    /// <summary>The tasks of the ruins, which begin anew each day.</summary>
    Ruins = 6,

    /// <summary>A task of a trade house.</summary>
    TradeHouse = 7,

    /// <summary>A task that the player has promised to do for a guest of the pub.</summary>
    Guest = 9,
}

/// <summary>Older names for the kinds of tasks. The list of tasks uses them as the text keys of its headings.</summary>
public enum TaskTypes
{
    TASK_TYPE_NONE = TaskKind.None,
    TASK_TYPE_MAIN = TaskKind.Main,
    TASK_TYPE_BRANCH = TaskKind.Branch,
    TASK_TYPE_SEVEN_LOGIN = TaskKind.FirstDays,
    TASK_TYPE_GROW = TaskKind.Growth,
    TASK_TYPE_CONQUER = TaskKind.Conquest,
    TASK_TYPE_RUINS_BATTLE = TaskKind.Ruins,
    TASK_TYPE_ACCESS_RESOURCE = TaskKind.TradeHouse,

    /// <summary>Not in use: the number of types above.</summary>
    TASK_TYPE_TOTAL = 8,
    TASK_TYPE_GUEST = TaskKind.Guest,
}

/// <summary>How far the player has come with a task.</summary>
public enum TaskStatusTypes
{
    /// <summary>Not in use: the task has no state.</summary>
    TASK_STATUS_NONE = 0,

    /// <summary>The task isn't done yet.</summary>
    TASK_STATUS_DOING = 1,

    /// <summary>The task is done, and its reward can be taken.</summary>
    TASK_STATUS_CANSUBMIT = 2,

    /// <summary>The task can't be done any more. The server doesn't use this yet.</summary>
    TASK_STATUS_FAILED = 3,

    /// <summary>The reward was collected.</summary>
    TASK_STATUS_REWARDED = 4,
    TASK_STATUS_MAX = 5,
}
