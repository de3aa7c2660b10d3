using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The answers that players can give in an affair, each with its reward.</summary>
public sealed class AffairsOptionSerializer : Serializer<AffairsOptionInfo>, ITableFile
{
    public static string FileName => "AffairsOption";

    Dictionary<int, AffairsOptionInfo>? byID;

    public AffairsOptionInfo? GetAffairsOptionInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

[MemoryPackable]
public sealed partial class AffairsOptionInfo
{
    public int ID { get; set; }
    public List<int> Option { get; set; } = [];
    public string SatrtSoliloquy { get; set; } = "";
    public string EndSoliloquy { get; set; } = "";
    public string Context { get; set; } = "";
}
