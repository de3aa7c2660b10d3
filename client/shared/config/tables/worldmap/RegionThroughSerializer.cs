namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The era from which on armies can no longer cross the unowned land of a province.</summary>
public sealed class RegionThroughSerializer : XmlSerializer<RegionThroughInfo>, ITableFile
{
    public static string FileName => "RegionThrough";

    DictionaryEx<int, RegionThroughInfo>? dictionary;

    protected override RegionThroughInfo Read(XMLNode row) => new(row);

    public DictionaryEx<int, RegionThroughInfo> GetRegionThroughInfoDic() =>
        mArrays.Ordered(ref dictionary, static row => row.RegionID);

    public RegionThroughInfo? GetRegionThroughInfo(int id) => GetRegionThroughInfoDic().GetValueOrDefault(id);
}

public sealed class RegionThroughInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int RegionID { get; } = Int(row, "@RegionID");
    public int NPCPassEra { get; } = Int(row, "@NPCPassEra");
    public int PlayrPassEra { get; } = Int(row, "@PlayrPassEra");
}
