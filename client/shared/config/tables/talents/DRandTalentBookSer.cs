namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The loose pages that turn into a random talent book when they are bound.</summary>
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
/// Loose pages that turn into a random talent book. First its quality is chosen at random, then the book itself.
/// </summary>
public sealed class DRandBookNode(XMLNode row) : DInfoBase
{
    /// <summary>The id of the loose pages that are bound.</summary>
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The possible qualities of the new book.</summary>
    public DOutColorNode[] Arrays { get; } = Children(row, "OutColor", color => new DOutColorNode(color));
}

/// <summary>One possible quality of the new book.</summary>
public sealed class DOutColorNode(XMLNode row) : DInfoBase
{
    /// <summary>A quality that the new book can have.</summary>
    public int ID { get; } = Int(row, "@ID");

    /// <summary>How likely this quality is, compared to the others.</summary>
    public float Weight { get; } = Float(row, "@Weight");

    /// <summary>The possible books of this quality.</summary>
    public DOutBookInfo[] Arrays { get; } = Children(row, "OutBook", book => new DOutBookInfo(book));

    /// <summary>A book that can be the result.</summary>
    public sealed class DOutBookInfo(XMLNode row) : DInfoBase
    {
        /// <summary>The id of the new book.</summary>
        public string ID { get; } = Text(row, "@ID");

        /// <summary>How likely this book is, compared to the others of its quality.</summary>
        public float Weight { get; } = Float(row, "@Weight");
    }
}
