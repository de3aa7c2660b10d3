using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The answers that players can give in the affairs.</summary>
public sealed class AffairsOptionSerializer : Serializer<AffairsOptionInfo>, ITableFile
{
    public static string FileName => "AffairsOption";

    Dictionary<int, AffairsOptionInfo>? byID;

    public AffairsOptionInfo? GetAffairsOptionInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

/// <summary>An answer that the player can give in an affair.</summary>
[MemoryPackable]
public sealed partial class AffairsOptionInfo
{
    /// <summary>The id of the answer. If the answer ends the affair, its reward has the same id.</summary>
    public int ID { get; set; }

    /// <summary>The answers that the player can give next. If there are none, the affair ends.</summary>
    public List<int> Option { get; set; } = [];

    /// <summary>The text key of what the other person says before the player's next answers.</summary>
    public string SatrtSoliloquy { get; set; } = "";

    /// <summary>The text key of how the other person replies to this answer.</summary>
    public string EndSoliloquy { get; set; } = "";

    /// <summary>The text key of the answer.</summary>
    public string Context { get; set; } = "";
}
