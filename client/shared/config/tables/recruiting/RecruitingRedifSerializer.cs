using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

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
