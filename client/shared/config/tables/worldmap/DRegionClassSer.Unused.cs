namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Not in use. The regions of the world and the provinces in them.</summary>
public sealed class DRegionClassSer : XmlSerializer<DRegionClassInfo>, ITableFile
{
    public static string FileName => GetXMLName("RegionClass");

    Dictionary<int, DRegionClassInfo>? byRegionID;

    protected override DRegionClassInfo Read(XMLNode row) => new(row);

    public DRegionClassInfo[]? GetData() => mArrays;

    public DRegionClassInfo? GetByRegionID(int regionid) =>
        mArrays.Find(ref byRegionID, regionid, static row => row.RegionID);

    public DRegionClassInfo? GetByType(int type) => mArrays.First(type, static (row, key) => row.Type == key);

    public DRegionClassInfo? GetByParent(int parent) => mArrays.First(parent, static (row, key) => row.Parent == key);

    public DRegionClassInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);
}

public sealed class DRegionClassInfo(XMLNode row) : DInfoBase
{
    /// <summary>0 for a region, 1 for a province.</summary>
    public int Type { get; } = Int(row, "@Type");

    /// <summary>The region that the province lies in, or 0 for a region.</summary>
    public int Parent { get; } = Int(row, "@Parent");

    /// <summary>The number of the region or province.</summary>
    public int RegionID { get; } = Int(row, "@RegionID");
    public string Name { get; } = Text(row, "@Name");
}
