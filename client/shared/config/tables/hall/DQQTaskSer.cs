namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Suggestions that players see when they are about to leave the game.</summary>
public sealed class DQQTaskSer : XmlSerializer<DQQTaskInfo>, ITableFile
{
    public static string FileName => "QQTask";

    protected override DQQTaskInfo Read(XMLNode row) => new(row);

    public DQQTaskInfo[]? GetData() => mArrays;

    // ---------- not in use

    public DQQTaskInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DQQTaskInfo? GetByShowCondition(int showcondition) =>
        mArrays.First(showcondition, static (row, key) => row.ShowCondition == key);

    public DQQTaskInfo? GetByValue(string value) => mArrays.First(value, static (row, key) => row.Value == key);

    public DQQTaskInfo? GetByTaskName(string taskname) =>
        mArrays.First(taskname, static (row, key) => row.TaskName == key);

    public DQQTaskInfo? GetByTaskDes(string taskdes) => mArrays.First(taskdes, static (row, key) => row.TaskDes == key);

    public DQQTaskInfo? GetByLocal(int local) => mArrays.First(local, static (row, key) => row.Local == key);

    public DQQTaskInfo? GetByTargetPos(string targetpos) =>
        mArrays.First(targetpos, static (row, key) => row.TargetPos == key);
}

public sealed class DQQTaskInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int ShowCondition { get; } = Int(row, "@ShowCondition");
    public string Value { get; } = Text(row, "@Value");
    public string TaskName { get; } = Text(row, "@TaskName");
    public string TaskDes { get; } = Text(row, "@TaskDes");
    public int Local { get; } = Int(row, "@Local");
    public string TargetPos { get; } = Text(row, "@TargetPos");
}
