using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

public sealed class EmbassyDetailSerializer : Serializer<EmbassyDetailInfo>, ITableFile
{
    public static string FileName => "EmbassyDetail";

    public int Count => mArrays?.Length ?? 0;

    // ---------- not in use

    public EmbassyDetailInfo? GetEmbassyDetailInfo(int index) => mArrays.At(index);
}

[MemoryPackable]
public sealed partial class EmbassyDetailInfo
{
    public int Level { get; set; }
    public string HelpTimeReduce { get; set; } = "";
    public string HelpNumbers { get; set; } = "";
}
