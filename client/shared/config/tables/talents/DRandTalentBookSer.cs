namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The books of loose pages, each of which turns into a random talent book when it is bound.</summary>
public sealed class DRandTalentBookSer : XmlSerializer<DRandBookNode>, ITableFile
{
    public static string FileName => GetXMLName("RandTalentBook");

    Dictionary<string, DRandBookNode>? byID;

    protected override DRandBookNode Read(XMLNode row) => new(row);

    /// <summary>Reads the books, which are child elements of the file's rows.</summary>
    public override void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table)
    {
        foreach (var book in table.GetNodeList("RandBook") ?? [])
            Append(Read(book));
    }

    public DRandBookNode? GetRandBookInfo(string? id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>
/// A talent book that turns into another, random book. First the colour of that book is drawn, then the book itself.
/// </summary>
public sealed class DRandBookNode(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public DOutColorNode[] Arrays { get; } = Children(row, "OutColor", color => new DOutColorNode(color));
}

public sealed class DOutColorNode(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public float Weight { get; } = Float(row, "@Weight");
    public DOutBookInfo[] Arrays { get; } = Children(row, "OutBook", book => new DOutBookInfo(book));

    public sealed class DOutBookInfo(XMLNode row) : DInfoBase
    {
        public string ID { get; } = Text(row, "@ID");
        public float Weight { get; } = Float(row, "@Weight");
    }
}
