namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The provinces of the ancient nations, in the rows of the file. <see cref="AncientCountrySerializer"/> combines the
/// rows of each province.
/// </summary>
public sealed class DAncientCInfoSer : XmlSerializer<DAncientCInfo>, ITableFile
{
    public static string FileName => "AncientCountry";

    Dictionary<int, DAncientCInfo>? byRegionID;

    protected override DAncientCInfo Read(XMLNode row) => new(row);

    public DAncientCInfo? GetData(int regionId) => mArrays.Find(ref byRegionID, regionId, static row => row.RegionID);
}

public sealed class DAncientCInfo(XMLNode row) : DInfoBase
{
    public int RegionID { get; } = Int(row, "@RegionID");
    public int AncientID { get; } = Int(row, "@AncientID");
    public int Type { get; } = Int(row, "@Type");
    public int NewLand { get; } = Int(row, "@NewLand");
    public int isCore { get; } = Int(row, "@isCore");
    public int isNewLand { get; } = Int(row, "@isNewLand");
}
