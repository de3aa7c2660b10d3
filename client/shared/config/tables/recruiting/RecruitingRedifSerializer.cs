using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The reserves that each camp trains, by the level of the camp: how fast, and how many it holds.</summary>
public sealed class RecruitingRedifSerializer : Serializer<RecruitingredifInfo>, ITableFile
{
    public static string FileName => "RecruitingRedif";

    Dictionary<(int RedifType, int Level), RecruitingredifInfo>? byRedifTypeLevel;

    public RecruitingredifInfo? GetRecruitingredifInfo(int RedifType, int Level) =>
        mArrays.Find(ref byRedifTypeLevel, (RedifType, Level), static row => (row.RedifType, row.Level));
}

/// <summary>One level of a camp for reserves.</summary>
[MemoryPackable]
public sealed partial class RecruitingredifInfo
{
    public int Level { get; set; }

    /// <summary>The type of building that trains these reserves.</summary>
    public int RedifType { get; set; }

    /// <summary>How many soldiers the camp trains per minute, without bonuses.</summary>
    public int RecruitPerMin { get; set; }

    /// <summary>How many soldiers the player can order at a time.</summary>
    public int TrainingNum { get; set; }

    // ---------- not in use

    /// <summary>How many reserves the camp can hold, without bonuses.</summary>
    public int MaxCount { get; set; }
}
