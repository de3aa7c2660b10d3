using Common;

namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The tasks of the player, with their conditions and rewards.</summary>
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
        WorldTypes.LatestChange(GetTasks(TaskTypes.TASK_TYPE_CONQUER).Select(static row => row.WorldType), worldType);

    public IEnumerable<TaskMainInfo> GetTasks(TaskTypes type) => (mArrays ?? []).Where(row => row.Type == (int)type);
}

public sealed class TaskMainInfo(XMLNode row) : DInfoBase
{
    public int TaskID { get; } = Int(row, "@ID");
    public int Type { get; } = Int(row, "@Type");
    public int CriteriaType { get; } = Int(row, "@CriteriaType");
    public string CriteriaInfo { get; } = Text(row, "@CriteriaInfo");
    public int TotalCount { get; } = Int(row, "@TotalCount");
    public string AwardID { get; } = Text(row, "@AwardID");
    public bool AutoSubmit { get; } = Bool(row, "@AutoSubmit");
    public bool NeedLoc { get; } = Bool(row, "@NeedLoc") || Int(row, "@GoToID") > 0;
    public int Position { get; } = Int(row, "@Position");
    public bool Show { get; } = Bool(row, "@Show");
    public string PanelName { get; } = Text(row, "@PanelName");
    public int ClientGuideID { get; } = Int(row, "@ClientGuideID");
    public int GoToID { get; } = Int(row, "@GoToID");
    public int WorldType { get; } = Int(row, "@WorldType");
}
