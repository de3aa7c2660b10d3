using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The names and pictures of the wonders.</summary>
public sealed class MiracleTexturesSerializer : Serializer<MiracleTexturesInfo>, ITableFile
{
    public static string FileName => "MiracleTextures";

    Dictionary<int, MiracleTexturesInfo>? byID;

    public IReadOnlyList<MiracleTexturesInfo> All => mArrays ?? [];

    public MiracleTexturesInfo? GetInfo(int cityType) => mArrays.Find(ref byID, cityType, static row => row.ID);
}

/// <summary>The name and picture of a wonder.</summary>
[MemoryPackable]
public sealed partial class MiracleTexturesInfo
{
    public int ID { get; set; }

    /// <summary>The wonder's picture, and the beginning of its text keys.</summary>
    public string Name { get; set; } = "";

    /// <summary>Not in use: the number of the wonder. Its picture has the same name as the wonder.</summary>
    public int ResourceID { get; set; }

    /// <summary>The folder of the wonder's picture.</summary>
    public string ResPrefab { get; set; } = "";
}
