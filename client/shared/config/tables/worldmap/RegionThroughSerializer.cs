namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The era from which on armies need the right to pass through the unowned land of a province.</summary>
public sealed class RegionThroughSerializer : XmlSerializer<RegionThroughInfo>, ITableFile
{
    public static string FileName => "RegionThrough";

    DictionaryEx<int, RegionThroughInfo>? dictionary;

    protected override RegionThroughInfo Read(XMLNode row) => new(row);

    public DictionaryEx<int, RegionThroughInfo> GetRegionThroughInfoDic() =>
        mArrays.Ordered(ref dictionary, static row => row.RegionID);

    public RegionThroughInfo? GetRegionThroughInfo(int id) => GetRegionThroughInfoDic().GetValueOrDefault(id);
}

/// <summary>The era from which one province is closed to armies without the right to pass.</summary>
public sealed class RegionThroughInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The number of the province.</summary>
    public int RegionID { get; } = Int(row, "@RegionID");

    /// <summary>
    /// The era from which only armies with the right to pass can cross the province's unowned land. Ignored in the
    /// ruins, which stay open.
    /// </summary>
    public int NPCPassEra { get; } = Int(row, "@NPCPassEra");

    // ---------- not in use

    /// <summary>The era from which only armies with the right to pass can cross players' land.</summary>
    public int PlayrPassEra { get; } = Int(row, "@PlayrPassEra");
}
