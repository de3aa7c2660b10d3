namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The tasks apart from the daily ones: what they ask for, and their rewards.</summary>
public sealed class TaskMainSerializer : XmlSerializer<TaskMainInfo>, ITableFile
{
    public static string FileName => "TaskMain";

    Dictionary<int, TaskMainInfo>? byTaskID;

    protected override TaskMainInfo Read(XMLNode row) => new(row);

    public TaskMainInfo? GetTaskMainInfo(int TaskID) => mArrays.Find(ref byTaskID, TaskID, static row => row.TaskID);

    /// <summary>
    /// Returns the world type whose conquest tasks are used in worlds of the given type. Not every world type has its
    /// own.
    /// </summary>
    public int WorldOfConquests(int worldType) =>
        WorldTypes.LatestChange(GetTasks(TaskKind.Conquest).Select(static row => row.WorldType), worldType);

    public IEnumerable<TaskMainInfo> GetTasks(TaskKind kind) => (mArrays ?? []).Where(row => row.Kind == kind);
}

/// <summary>A task: what it asks for, and its reward.</summary>
public sealed class TaskMainInfo(XMLNode row) : DInfoBase
{
    public int TaskID { get; } = Int(row, "@ID");

    public int Type { get; } = Int(row, "@Type");
    public TaskKind Kind => (TaskKind)Type;

    /// <summary>What the task asks for: one of the numbers in <see cref="TaskCriteria"/>.</summary>
    public int CriteriaType { get; } = Int(row, "@CriteriaType");

    /// <summary>The text of <see cref="Details"/>.</summary>
    public string CriteriaInfo { get; } = Text(row, "@CriteriaInfo");

    public TaskDetails Details => field ??= new(CriteriaType, CriteriaInfo);

    /// <summary>How often or how much the player must do it, such as 50 trained soldiers.</summary>
    public int TotalCount { get; } = Int(row, "@TotalCount");

    /// <summary>The reward for the task: its id in the table Reward.</summary>
    public string AwardID { get; } = Text(row, "@AwardID");

    /// <summary>Whether a button takes the player to the place of the task.</summary>
    public bool NeedLoc { get; } = Bool(row, "@NeedLoc") || Int(row, "@GoToID") > 0;

    /// <summary>The plot of the city where the player does the task; 0 for none.</summary>
    public int Position { get; } = Int(row, "@Position");

    /// <summary>Whether the lists of tasks show the task.</summary>
    public bool Show { get; } = Bool(row, "@Show");

    /// <summary>The windows that the main screen and the lists open for the task, separated by a comma.</summary>
    public string PanelName { get; } = Text(row, "@PanelName");

    /// <summary>The place that the player is taken to: a row of the table GoTo.</summary>
    public int GoToID { get; } = Int(row, "@GoToID");

    /// <summary>
    /// For growth and conquest tasks, the first world type that has them, where 1 also stands for type 0. Newer
    /// conquest tasks replace older ones.
    /// </summary>
    public int WorldType { get; } = Int(row, "@WorldType");

    // ---------- not in use

    /// <summary>The tutorial that explains the task. Always 0, because the table has no such column yet.</summary>
    public int ClientGuideID { get; } = Int(row, "@ClientGuideID");

    // ---------- not in use: the table has no such columns

    public bool AutoSubmit { get; } = Bool(row, "@AutoSubmit");
}
