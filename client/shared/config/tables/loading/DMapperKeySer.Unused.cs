namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Not in use. The pictures on the map for each kind of resource, level and climate.</summary>
public sealed class DMapperKeySer : XmlSerializer<DResIdMapperKeyInfo>, ITableFile
{
    public static string FileName => "ResIDMapperKey";

    protected override DResIdMapperKeyInfo Read(XMLNode row) => new(row);

    public DResIdMapperKeyInfo? Get(int type, int level, int climate, int styleID) =>
        mArrays.First((type, level, climate, styleID), static (row, key) =>
            (row.Type, row.Level, row.Climate, row.StyleID) == key
        );
}

/// <summary>Not in use: the pictures for one kind of resource at one level.</summary>
public sealed class DResIdMapperKeyInfo(XMLNode row) : DInfoBase
{
    public int Type { get; } = Int(row, "@Type");
    public int Level { get; } = Int(row, "@Level");
    public int Climate { get; } = Int(row, "@Climate");
    public int StyleID { get; } = Int(row, "@StyleID");

    /// <summary>Not in use: the ids of the pictures in ResIDMapperValue.</summary>
    public List<int> MapIDList { get; } = AllInts(Text(row, "@MapID"), ';');

    /// <summary>Not in use: the rows of ResIDMapperValue that MapIDList refers to.</summary>
    public List<DResIdMapperValueInfo> MapValueInfoList { get; private set; } = [];

    // ---------- not in use

    public void SetMapValueInfoList(List<DResIdMapperValueInfo> list) => MapValueInfoList = list;
}
