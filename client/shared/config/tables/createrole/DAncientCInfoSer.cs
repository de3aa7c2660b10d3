namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The provinces with their old nations, as the file lists them. <see cref="AncientCountrySerializer"/> combines
/// the rows of each province.
/// </summary>
public sealed class DAncientCInfoSer : XmlSerializer<DAncientCInfo>, ITableFile
{
    public static string FileName => "AncientCountry";

    Dictionary<int, DAncientCInfo>? byRegionID;

    protected override DAncientCInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the first row of a province, or null.</summary>
    /// <param name="regionId">The id of the province.</param>
    public DAncientCInfo? GetData(int regionId) => mArrays.Find(ref byRegionID, regionId, static row => row.RegionID);
}

/// <summary>A province and its old nation.</summary>
public sealed class DAncientCInfo(XMLNode row) : DInfoBase
{
    /// <summary>The id of the province.</summary>
    public int RegionID { get; } = Int(row, "@RegionID");

    /// <summary>The number of the old nation to which the province belongs; 5 for none.</summary>
    public int AncientID { get; } = Int(row, "@AncientID");

    /// <summary>1 if the province was discovered late.</summary>
    public int NewLand { get; } = Int(row, "@NewLand");

    /// <summary>
    /// 1 if the province is the heart of the nation. On servers with old nations, alliances can't release the
    /// cities of their members there.
    /// </summary>
    public int isCore { get; } = Int(row, "@isCore");

    // ---------- not in use: the table has no such columns

    public int Type { get; } = Int(row, "@Type");
    public int isNewLand { get; } = Int(row, "@isNewLand");
}
