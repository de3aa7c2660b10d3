using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use, and without rows: the architectural style of each province.</summary>
public sealed class RegionStyleSerializer : Serializer<RegionStyleInfo>, ITableFile
{
    public static string FileName => "RegionStyle";

    Dictionary<int, RegionStyleInfo>? byRegionID;

    /// <summary>Returns the architectural style of a province, or 0 if it has none.</summary>
    public int getRegionStyleId(int region) =>
        mArrays.Find(ref byRegionID, region, static row => row.RegionID)?.Style ?? 0;
}

/// <summary>The architectural style of one province.</summary>
[MemoryPackable]
public sealed partial class RegionStyleInfo
{
    public int ID { get; set; }

    /// <summary>The number of the province.</summary>
    public int RegionID { get; set; }
    public int Style { get; set; }
}
