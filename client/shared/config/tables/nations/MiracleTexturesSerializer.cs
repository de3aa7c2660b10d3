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

[MemoryPackable]
public sealed partial class MiracleTexturesInfo
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    public int ResourceID { get; set; }
    public string ResPrefab { get; set; } = "";
}
