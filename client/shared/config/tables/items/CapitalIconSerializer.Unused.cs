using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The names and icons of the currencies.</summary>
public sealed class CapitalIconSerializer : Serializer<CapitalIconInfo>, ITableFile
{
    public static string FileName => "CapitalIcon";

    // ---------- not in use

    public CapitalIconInfo[]? GetCapitalIconList() => mArrays;
}

[MemoryPackable]
public sealed partial class CapitalIconInfo
{
    public int ID { get; set; }

    /// <summary>The name that other tables use for the currency.</summary>
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Icon { get; set; } = "";
}
