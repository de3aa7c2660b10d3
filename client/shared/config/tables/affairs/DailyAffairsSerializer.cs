using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The affairs: stories that the townspeople tell the player, one per day and person.</summary>
public sealed class DailyAffairsSerializer : Serializer<DailyAffairsInfo>, ICityStyleFile
{
    public static string FileName => "DailyAffairs";

    Dictionary<int, DailyAffairsInfo>? byID;

    public DailyAffairsInfo? GetAffairsInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

[MemoryPackable]
public sealed partial class DailyAffairsInfo
{
    public int ID { get; set; }
    public string StartSoliloquy { get; set; } = "";
    public int Quality { get; set; }
    public int NpcType { get; set; }
    public List<int> Option { get; set; } = [];
    public int OverOption { get; set; }
    public string BG { get; set; } = "";
}
