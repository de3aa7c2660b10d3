namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The provinces in which new players can start, with the share of taken places from which each counts as busy or full.
/// </summary>
public sealed class PriorityBornRegionSer : XmlSerializer<PriorityBornRegionInfo>, IWorldFile
{
    public static string FileName => WorldIndex("PriorityBornRegion");

    Dictionary<int, PriorityBornRegionInfo>? byRegionID;

    protected override PriorityBornRegionInfo Read(XMLNode row) => new(row);

    public PriorityBornRegionInfo? GetInfoByRegionID(int regionID) =>
        mArrays.Find(ref byRegionID, regionID, static row => row.RegionID);
}

public sealed class PriorityBornRegionInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int Priority { get; } = Int(row, "@Priority");
    public int RegionID { get; } = Int(row, "@RegionID");
    public int ForbidRate { get; } = Int(row, "@ForbidRate");
    public int BusyRate { get; } = Int(row, "@BusyRate");
    public int NextRate { get; } = Int(row, "@NextRate");
    public RegionStatusEnum RegionStatus { get; } = (RegionStatusEnum)Int(row, "@RegionStatus");

    public enum RegionStatusEnum
    {
        RegionStatus_NORMAL,
        RegionStatus_DESOLATE,
        RegionStatus_NEWLATE,
    }
}
