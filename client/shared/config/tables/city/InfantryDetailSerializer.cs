using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The infantry camp by level: the recruits per minute and the number of reserves that it holds.</summary>
public sealed class InfantryDetailSerializer : Serializer<InfantryDetailInfo>, ITableFile
{
    public static string FileName => "InfantryDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public InfantryDetailInfo? GetInfantryDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the infantry camp.</summary>
[MemoryPackable]
public sealed partial class InfantryDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many soldiers the building trains per minute, without bonuses.</summary>
    public string Time { get; set; } = "";

    /// <summary>How many trained soldiers without an army the building has room for.</summary>
    public string Res { get; set; } = "";
}
