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

[MemoryPackable]
public sealed partial class RecruitingredifInfo
{
    public int Level { get; set; }
    public int RedifType { get; set; }
    public int RecruitPerMin { get; set; }
    public int TrainingNum { get; set; }
    public int MaxCount { get; set; }
}
