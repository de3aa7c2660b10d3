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
    /// <summary>0 if the game creates several copies of the asset in advance, otherwise one. All rows have 0.</summary>
    public int LoadType { get; set; }
    public string AssetName { get; set; } = "";
    public string AssetPath { get; set; } = "";

    /// <summary>Whether the game creates only one copy of the asset in advance.</summary>
    [MemoryPackIgnore]
    public bool IsSingle => LoadType != 0;
}
