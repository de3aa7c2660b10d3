namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The places and panels that tasks and tips lead to.</summary>
public sealed partial class DGoToSer : XmlSerializer<DGoToInfo>, ITableFile
{
    public static string FileName => GetXMLName("GoTo");

    Dictionary<int, DGoToInfo>? byID;

    protected override DGoToInfo Read(XMLNode row) => new(row);

    public DGoToInfo? GetByID(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>A place or panel that a task or tip leads to.</summary>
public sealed class DGoToInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The kind of place to which the player is taken, such as a plot of the city or the map.</summary>
    public LocalTypeEnum Local { get; } = (LocalTypeEnum)Int(row, "@Local");

    /// <summary>The plot of the city, the tile of the map, or the tab of the activity window.</summary>
    public string TargetPos { get; } = Text(row, "@TargetPos");

    /// <summary>The text key of a message to show in a window. The table has no such column.</summary>
    public string ShowMsgBox { get; } = Text(row, "@ShowMsgBox");

    /// <summary>The text key of a short message to show. The table has no such column.</summary>
    public string ShowSystemText { get; } = Text(row, "@ShowSystemText");
    public List<string> OpenPanel { get; } = ParseStringList(Text(row, "@OpenPanel"), ';');

    /// <summary>The windows to close. The table has no such column.</summary>
    public List<string> ClosePanel { get; } = ParseStringList(Text(row, "@ClosePanel"), ';');

    /// <summary>The dialogue to open for the building on the plot. The table has no such column.</summary>
    public int CDialogInnerBuildKVID { get; } = Int(row, "@CDialogInnerBuildKVID");

    readonly string parameters = Text(row, "@OpenPanelParams");

    /// <summary>
    /// Returns the parameters for opening a panel, or null if there are none. They are written as
    /// Panel@type:value,type:value#Panel2@...
    /// </summary>
    public VarStore? GetPanelParams(string panelName)
    {
        foreach (var entry in parameters.Split('#', StringSplitOptions.RemoveEmptyEntries))
            if (entry.Split('@') is [var panel, var values] && panel == panelName)
                return API.UITools.ParseParams(ParseListII<SS_ItemInfo>(values, ','));
        return null;
    }
}

/// <summary>
/// The kind of destination of a row. Daily tasks use <see cref="LocalType"/>, where 3 has another meaning.
/// </summary>
public enum LocalTypeEnum
{
    /// <summary>Not in use.</summary>
    OpenCDialogPanel = -1,

    /// <summary>No place. The row can still open windows and show messages.</summary>
    None = 0,

    /// <summary>A plot of the city.</summary>
    LocalInner = 1,

    /// <summary>A tile of the world map.</summary>
    LocalWorld = 2,

    /// <summary>A trade house on the world map.</summary>
    LocalWorldTrade = 3,

    /// <summary>A tab of the activity window.</summary>
    LocalOperationActivity = 7,
}
