using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// Not in use. The looks for the inside of a city, which are in <see cref="StyleConfSerializer"/> now.
/// </summary>
public sealed class InnerStyleConfSerializer : Serializer<InnerstyleconfInfo>, ITableFile
{
    public static string FileName => "InnerStyleConf";

    // ---------- not in use

    Dictionary<int, InnerstyleconfInfo>? byID;

    public InnerstyleconfInfo[]? GetInfos() => mArrays;

    public InnerstyleconfInfo? GetInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class InnerstyleconfInfo
{
    public int ID { get; set; }
    public string Desc { get; set; } = "";
    public string Img { get; set; } = "";
}
