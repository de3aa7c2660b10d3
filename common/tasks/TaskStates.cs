namespace Common;

/// <summary>The types of tasks.</summary>
public enum TaskTypes
{
    TASK_TYPE_NONE = 0,

    /// <summary>The main tasks, which follow each other.</summary>
    TASK_TYPE_MAIN = 1,

    /// <summary>Side tasks.</summary>
    TASK_TYPE_BRANCH = 2,

    /// <summary>Tasks for the first seven days on which the player logs in.</summary>
    TASK_TYPE_SEVEN_LOGIN = 3,

    /// <summary>Tasks for the growth of the player.</summary>
    TASK_TYPE_GROW = 4,

    /// <summary>Tasks for conquests.</summary>
    TASK_TYPE_CONQUER = 5,

    /// <summary>The daily tasks in the ruins.</summary>
    TASK_TYPE_RUINS_BATTLE = 6,

    /// <summary>A task of a trade house.</summary>
    TASK_TYPE_ACCESS_RESOURCE = 7,

    /// <summary>Not in use: the number of types above.</summary>
    TASK_TYPE_TOTAL = 8,

    /// <summary>A task that the player has promised to do for a guest of the pub.</summary>
    TASK_TYPE_GUEST = 9,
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
