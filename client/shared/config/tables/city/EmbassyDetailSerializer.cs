using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The embassy by level: how often allies can help with a construction, and how many seconds each help saves.
/// </summary>
public sealed class EmbassyDetailSerializer : Serializer<EmbassyDetailInfo>, ITableFile
{
    public static string FileName => "EmbassyDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public EmbassyDetailInfo? GetEmbassyDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the embassy.</summary>
[MemoryPackable]
public sealed partial class EmbassyDetailInfo
{
    public int Level { get; set; }

    /// <summary>By how many seconds each ally who helps shortens building work.</summary>
    public string HelpTimeReduce { get; set; } = "";

    /// <summary>The highest number of allies who help with the same building work.</summary>
    public string HelpNumbers { get; set; } = "";
}
