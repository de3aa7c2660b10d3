using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The assets that are loaded before the city opens.</summary>
public sealed class PreEnTryCitySerializer : Serializer<PreEnTryCityInfo>, ITableFile
{
    public static string FileName => "PreEnTryCity";

    /// <summary>All assets that are loaded before the city opens.</summary>
    public PreEnTryCityInfo[]? Arrays => mArrays;
}

/// <summary>An asset that is loaded before the city opens.</summary>
[MemoryPackable]
public sealed partial class PreEnTryCityInfo
{
    /// <summary>0 to create several copies of the asset in advance. All rows have 0.</summary>
    public int LoadType { get; set; }
    public string AssetName { get; set; } = "";
    public string AssetPath { get; set; } = "";

    /// <summary>Whether a single object is created, instead of several copies.</summary>
    [MemoryPackIgnore]
    public bool IsSingle => LoadType != 0;
}
