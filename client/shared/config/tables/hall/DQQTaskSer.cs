namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Suggestions that players see when they are about to leave the game.</summary>
public sealed partial class DQQTaskSer : XmlSerializer<DQQTaskInfo>, ITableFile
{
    public static string FileName => "QQTask";

    protected override DQQTaskInfo Read(XMLNode row) => new(row);

    public DQQTaskInfo[]? GetData() => mArrays;
}

/// <summary>A suggestion for players who are about to leave the game.</summary>
public sealed class DQQTaskInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>
    /// The players who see the suggestion: 0 all, 1 those in their first days, 2 those after their first days,
    /// 3 those below a level.
    /// </summary>
    public int ShowCondition { get; } = Int(row, "@ShowCondition");

    /// <summary>The level below which players see the suggestion, if that is the condition.</summary>
    public string Value { get; } = Text(row, "@Value");

    /// <summary>The text key of the suggestion's title.</summary>
    public string TaskName { get; } = Text(row, "@TaskName");

    /// <summary>The text key of the suggestion's description.</summary>
    public string TaskDes { get; } = Text(row, "@TaskDes");

    /// <summary>
    /// The place to which the suggestion leads: 0 contest, 1 building plot, 2 map, 3 window, 4 plot and window, 6
    /// alliance.
    /// </summary>
    public int Local { get; } = Int(row, "@Local");

    /// <summary>
    /// The number of the contest or plot, or the name of the window, to which the suggestion leads. A plot and a window
    /// have a colon between them.
    /// </summary>
    public string TargetPos { get; } = Text(row, "@TargetPos");
}
