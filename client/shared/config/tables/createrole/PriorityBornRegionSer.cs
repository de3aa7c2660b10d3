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

/// <summary>A province in which new players can start.</summary>
public sealed class PriorityBornRegionInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    public int RegionID { get; } = Int(row, "@RegionID");

    /// <summary>Always normal, because the table has no such column.</summary>
    public RegionStatusEnum RegionStatus { get; } = (RegionStatusEnum)Int(row, "@RegionStatus");

    /// <summary>The state of a province. Alliances can't move through desolate ones.</summary>
    public enum RegionStatusEnum
    {
        /// <summary>Alliances can pass the province once it is opened to them.</summary>
        RegionStatus_NORMAL,

        /// <summary>Alliances can't pass the province even if it is opened to them.</summary>
        RegionStatus_DESOLATE,

        /// <summary>Not in use. Alliances could pass such provinces like normal ones.</summary>
        RegionStatus_NEWLATE,
    }

    // ---------- not in use

    /// <summary>The province's position in the order in which provinces are offered.</summary>
    public int Priority { get; } = Int(row, "@Priority");

    /// <summary>The percentage of taken places from which on the province is full.</summary>
    public int ForbidRate { get; } = Int(row, "@ForbidRate");

    /// <summary>The percentage of taken places from which on the province counts as busy.</summary>
    public int BusyRate { get; } = Int(row, "@BusyRate");

    // ---------- not in use: the table has no such columns

    public int NextRate { get; } = Int(row, "@NextRate");
}
