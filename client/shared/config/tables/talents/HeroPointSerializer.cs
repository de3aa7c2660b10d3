using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The talent points that a hero gets for an upgrade.</summary>
public sealed class HeroPointSerializer : Serializer<HeroPointInfo>, ITableFile
{
    public static string FileName => "HeroPoint";

    Dictionary<int, HeroPointInfo>? byID;

    public HeroPointInfo? Get(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>The talent points for one upgrade.</summary>
[MemoryPackable]
public sealed partial class HeroPointInfo
{
    public int ID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int PointID { get; set; }

    /// <summary>The talent points for normal heroes.</summary>
    public int NormalPoint { get; set; }

    /// <summary>The talent points for special heroes, whose SuperCard is 1 in the table Hero.</summary>
    public int SuperPoint { get; set; }
}
