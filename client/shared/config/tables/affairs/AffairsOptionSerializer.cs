using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The options that players can choose in the affairs.</summary>
public sealed class AffairsOptionSerializer : Serializer<AffairsOptionInfo>, ITableFile
{
    public static string FileName => "AffairsOption";

    Dictionary<int, AffairsOptionInfo>? byID;

    public AffairsOptionInfo? GetAffairsOptionInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

/// <summary>An option that the player can choose in an affair.</summary>
[MemoryPackable]
public sealed partial class AffairsOptionInfo
{
    /// <summary>The id of the option. If the option has a reward, the reward has the same id.</summary>
    public int ID { get; set; }

    /// <summary>The options that the player can choose next. If there are none, the affair ends.</summary>
    public List<int> Option { get; set; } = [];

    /// <summary>The text key of what the other person says before the player's next options.</summary>
    public string SatrtSoliloquy { get; set; } = "";

    /// <summary>The text key of how the other person replies to this option.</summary>
    public string EndSoliloquy { get; set; } = "";

    /// <summary>The text key of the option.</summary>
    public string Context { get; set; } = "";
}
