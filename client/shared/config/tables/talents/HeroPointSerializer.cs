using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The talent points that a hero gets for an upgrade.</summary>
public sealed class HeroPointSerializer : Serializer<HeroPointInfo>, ITableFile
{
    public static string FileName => "HeroPoint";

    Dictionary<int, HeroPointInfo>? byID;

    public HeroPointInfo? Get(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class HeroPointInfo
{
    public int ID { get; set; }
    public int PointID { get; set; }
    public int NormalPoint { get; set; }
    public int SuperPoint { get; set; }
}
