using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

public sealed class CastleDetailSerializer : Serializer<CastleDetailInfo>, ITableFile
{
    public static string FileName => "CastleDetail";

    public int Count => mArrays?.Length ?? 0;

    // ---------- not in use

    public CastleDetailInfo? GetCastleDetailInfo(int index) => mArrays.At(index);
}

[MemoryPackable]
public sealed partial class CastleDetailInfo
{
    public int Level { get; set; }
    public string EffectDes { get; set; } = "";
    public string CastleTaxAdd { get; set; } = "";
}

public sealed class CastleDetailSubSerializer : Serializer<CastleDetailSubInfo>, ITableFile
{
    public static string FileName => "CastleDetailSub";

    public int Count => mArrays?.Length ?? 0;

    // ---------- not in use

    public CastleDetailSubInfo? GetCastleDetailSubInfo(int index) => mArrays.At(index);
}

[MemoryPackable]
public sealed partial class CastleDetailSubInfo
{
    public int Level { get; set; }
    public string EffectDes { get; set; } = "";
    public string CastleTaxAdd { get; set; } = "";
}
