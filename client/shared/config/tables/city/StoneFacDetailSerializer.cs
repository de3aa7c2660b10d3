using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

public sealed class StoneFacDetailSerializer : Serializer<StoneFacDetailInfo>, ITableFile
{
    public static string FileName => "StoneFacDetail";

    public int Count => mArrays?.Length ?? 0;

    // ---------- not in use

    public StoneFacDetailInfo? GetStoneFacDetailInfo(int index) => mArrays.At(index);
}

[MemoryPackable]
public sealed partial class StoneFacDetailInfo
{
    public int Level { get; set; }
    public string StoneSpeedAdd { get; set; } = "";
}
