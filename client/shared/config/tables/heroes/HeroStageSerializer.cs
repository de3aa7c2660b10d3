using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The stars of each hero, with the cost and the bonuses of the next one.</summary>
public sealed class HeroStageSerializer : Serializer<HeroStageInfo>, ITableFile
{
    public static string FileName => "HeroStage";

    Dictionary<(string ConfigID, int TargetStage), HeroStageInfo>? byConfigIDTargetStage;

    public HeroStageInfo? GetHeroStageInfo(string configID, int nStage) =>
        mArrays.Find(ref byConfigIDTargetStage, (configID, nStage), static row => (row.ConfigID, row.TargetStage));
}

[MemoryPackable]
public sealed partial class HeroStageInfo
{
    public string ConfigID { get; set; } = "";
    public int TargetStage { get; set; }
    public int ConsumeMoney { get; set; }
    public string AddPropsID { get; set; } = "";
}
