using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The city wall by level, with its strength.</summary>
public sealed class WallDetailSerializer : Serializer<WallDetailInfo>, ITableFile
{
    public static string FileName => "WallDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public WallDetailInfo? GetWallDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the city wall.</summary>
[MemoryPackable]
public sealed partial class WallDetailInfo
{
    public int Level { get; set; }

    /// <summary>The strength of the wall, which attackers must break down.</summary>
    public string Durability { get; set; } = "";
}
