namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The contests between alliances or players, with the eras in which each takes place.</summary>
public sealed class DAllianceActivityMainSer : XmlSerializer<DAllianceActivityMainInfo>, ITableFile
{
    public static string FileName => GetXMLName("AllianceActivityMain");

    protected override DAllianceActivityMainInfo Read(XMLNode row) => new(row);

    public DAllianceActivityMainInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);

    // ---------- not in use

    public DAllianceActivityMainInfo? GetByGroup(string group) =>
        mArrays.First(group, static (row, key) => row.Group == key);

    public DAllianceActivityMainInfo? GetByTitleDesc(string titledesc) =>
        mArrays.First(titledesc, static (row, key) => row.TitleDesc == key);

    public DAllianceActivityMainInfo? GetByUIType(string uitype) =>
        mArrays.First(uitype, static (row, key) => row.UIType == key);
}

public sealed class DAllianceActivityMainInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string Group { get; } = Text(row, "@Group");
    public string TitleDesc { get; } = Text(row, "@TitleDesc");
    public string ContentDesc { get; } = Text(row, "@ContentDesc");
    public string UIType { get; } = Text(row, "@UIType");
    public int Type { get; } = Int(row, "@Type");
    public string SmallImage { get; } = Text(row, "@SmallImage");
    public string BigImage { get; } = Text(row, "@BigImage");
}
