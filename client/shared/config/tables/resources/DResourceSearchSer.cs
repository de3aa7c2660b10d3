namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The kinds of land that players can search for on the map, with the levels of each.</summary>
public sealed partial class DResourceSearchSer : XmlSerializer<DResourceSearchInfo>, ITableFile
{
    public static string FileName => GetXMLName("ResourceSearch");

    protected override DResourceSearchInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the kinds of land on one tab of the search.</summary>
    /// <param name="type">1 resources, 2 land for alliances, 3 land with a bonus, 4 training yards.</param>
    public List<DResourceSearchInfo> GetResInfoList(int type) =>
        mArrays.All(type, static (row, key) => row.ShowType == key);

    public DResourceSearchInfo? GetByResType(int restype) =>
        mArrays.First(restype, static (row, key) => row.ResType == key);
}

/// <summary>A kind of land that players can search for.</summary>
public sealed class DResourceSearchInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The tab of the search: 1 resources, 2 alliance land, 3 land with a bonus, 4 training yards.</summary>
    public int ShowType { get; } = Int(row, "@ShowType");

    /// <summary>The kind of land, as in the table ResourcesBlock.</summary>
    public int ResType { get; } = Int(row, "@ResType");
    public string Icon { get; } = Text(row, "@Icon");

    /// <summary>The levels that this kind of land has.</summary>
    public List<int> LevelRange { get; } = ParseInt32List(Text(row, "@LevelRange"), ',');

    // ---------- not in use

    /// <summary>The same as LevelRange.</summary>
    public int[] Levels => [.. LevelRange];
}
