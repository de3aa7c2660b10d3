using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The affairs: stories in which people in the city ask the player to decide something.</summary>
public sealed class DailyAffairsSerializer : Serializer<DailyAffairsInfo>, ICityStyleFile
{
    public static string FileName => "DailyAffairs";

    Dictionary<int, DailyAffairsInfo>? byID;

    public DailyAffairsInfo? GetAffairsInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

/// <summary>An affair: a story with choices that a person in the city tells the player.</summary>
[MemoryPackable]
public sealed partial class DailyAffairsInfo
{
    public int ID { get; set; }

    /// <summary>The text key of the first thing that the person says.</summary>
    public string StartSoliloquy { get; set; } = "";

    /// <summary>Not in use: the quality of the story.</summary>
    public int Quality { get; set; }

    /// <summary>The job of the person who tells the story.</summary>
    public int NpcType { get; set; }

    /// <summary>
    /// Not in use: the options between which the player first chooses. The window gets them from the server, which
    /// reads this column.
    /// </summary>
    public List<int> Option { get; set; } = [];

    /// <summary>Not in use: the table has no such column.</summary>
    public int OverOption { get; set; }

    /// <summary>The name of the picture behind the story.</summary>
    public string BG { get; set; } = "";
}
