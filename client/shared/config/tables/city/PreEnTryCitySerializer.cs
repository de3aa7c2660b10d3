using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The assets that are loaded before the city opens.</summary>
public sealed class PreEnTryCitySerializer : Serializer<PreEnTryCityInfo>, ITableFile
{
    public static string FileName => "PreEnTryCity";

    public PreEnTryCityInfo[]? Arrays => mArrays;
}

[MemoryPackable]
public sealed partial class PreEnTryCityInfo
{
    public int LoadType { get; set; }
    public string AssetName { get; set; } = "";
    public string AssetPath { get; set; } = "";
}
