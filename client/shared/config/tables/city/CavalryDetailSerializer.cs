using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The stables by level: the recruits per minute and the number of reserves that they hold.</summary>
public sealed class CavalryDetailSerializer : Serializer<CavalryDetailInfo>, ITableFile
{
    public static string FileName => "CavalryDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public CavalryDetailInfo? GetCastleDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the stables.</summary>
[MemoryPackable]
public sealed partial class CavalryDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many soldiers the building trains per minute, without bonuses.</summary>
    public string Time { get; set; } = "";

    /// <summary>How many trained soldiers without an army the building has room for.</summary>
    public string Res { get; set; } = "";
}
