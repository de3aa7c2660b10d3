namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The contests between alliances or players, and the rewards of wars.</summary>
public sealed partial class DAllianceActivityMainSer : XmlSerializer<DAllianceActivityMainInfo>, ITableFile
{
    public static string FileName => GetXMLName("AllianceActivityMain");

    protected override DAllianceActivityMainInfo Read(XMLNode row) => new(row);

    public DAllianceActivityMainInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);
}

/// <summary>A contest, or the rewards of a war.</summary>
public sealed class DAllianceActivityMainInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>
    /// The prizes of the contest, the best first, as ids in the table AllianceActivityTask with commas between them.
    /// </summary>
    public string Group { get; } = Text(row, "@Group");

    /// <summary>The text key of the contest's goal.</summary>
    public string TitleDesc { get; } = Text(row, "@TitleDesc");

    /// <summary>The text keys of the contest's description, with commas between them.</summary>
    public string ContentDesc { get; } = Text(row, "@ContentDesc");

    /// <summary>
    /// The facts that the window shows about the player or their alliance, as numbers with commas between them.
    /// </summary>
    public string UIType { get; } = Text(row, "@UIType");

    /// <summary>6 for contests between players, 0 for all others.</summary>
    public int Type { get; } = Int(row, "@Type");

    /// <summary>
    /// The path of the picture on the screen that announces a new map. Only a console command opens that screen.
    /// </summary>
    public string SmallImage { get; } = Text(row, "@SmallImage");

    // ---------- not in use: the table has no such columns

    public string BigImage { get; } = Text(row, "@BigImage");
}
