using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The looks for cities on the map, which are in <see cref="StyleConfSerializer"/> now.</summary>
public sealed class OuterStyleConfSerializer : Serializer<OuterStyleConfInfo>, ITableFile
{
    public static string FileName => "OuterStyleConf";

    // ---------- not in use

    Dictionary<int, OuterStyleConfInfo>? byID;

    public OuterStyleConfInfo[]? GetInfos() => mArrays;

    public OuterStyleConfInfo? GetInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class OuterStyleConfInfo
{
    public int ID { get; set; }
    public string Desc { get; set; } = "";
    public string Img { get; set; } = "";

    /// <summary>The currency of the look's price.</summary>
    public int MoneyType { get; set; }
    public int Price { get; set; }

    /// <summary>Whether players have the look from the start.</summary>
    public int IsInit { get; set; }

    /// <summary>The bonus that the look gives.</summary>
    public string Buff { get; set; } = "";
}
