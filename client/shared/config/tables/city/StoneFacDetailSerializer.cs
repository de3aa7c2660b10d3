using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The masons' yard by level: how much it increases the stone yield, in percent.</summary>
public sealed class StoneFacDetailSerializer : Serializer<StoneFacDetailInfo>, ITableFile
{
    public static string FileName => "StoneFacDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public StoneFacDetailInfo? GetStoneFacDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the masons' yard.</summary>
[MemoryPackable]
public sealed partial class StoneFacDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many percent more stone the city yields.</summary>
    public string StoneSpeedAdd { get; set; } = "";
}
