using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The archery range by level: the recruits per minute and the number of reserves that it holds.</summary>
public sealed class ArcherDetailSerializer : Serializer<ArcherDetailInfo>, ITableFile
{
    public static string FileName => "ArcherDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public ArcherDetailInfo? GetArcherDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the archery range.</summary>
[MemoryPackable]
public sealed partial class ArcherDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many soldiers the building trains per minute, without bonuses.</summary>
    public string Time { get; set; } = "";

    /// <summary>How many trained soldiers without an army the building has room for.</summary>
    public string Res { get; set; } = "";
}
