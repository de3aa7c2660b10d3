namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The texts that players see while their world waits for a new map.</summary>
public sealed class DWaitForCleanMapSer : XmlSerializer<DWaitForCleanMapInfo>, ITableFile
{
    public static string FileName => GetXMLName("WaitForCleanMap");

    protected override DWaitForCleanMapInfo Read(XMLNode row) => new(row);

    public DWaitForCleanMapInfo? GetByBlackType(int blacktype) =>
        mArrays.First(blacktype, static (row, key) => row.BlackType == key);

    // ---------- not in use

    public DWaitForCleanMapInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);
}

/// <summary>What players see during one kind of waiting period.</summary>
public sealed class DWaitForCleanMapInfo(XMLNode row) : DInfoBase
{
    /// <summary>The kind of waiting period, as in the player's property of the same name.</summary>
    public int BlackType { get; } = Int(row, "@BlackType");

    /// <summary>The text key of what players read while they wait.</summary>
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>The contests after the waiting period, as ids of the table AllianceActivityMain.</summary>
    public List<string> NextActivityID { get; } = ParseStringList(Text(row, "@NextActivityID"), ',');

    /// <summary>The picture behind the text that players read while they wait.</summary>
    public string BgImg { get; } = Text(row, "@BgImg");
}
