using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The cost of a hero training and the experience it gives, by the level of the camp.</summary>
public sealed class HeroTrainingSerializer : Serializer<HeroTrainingInfo>, ITableFile
{
    public static string FileName => "HeroTraining";

    Dictionary<int, HeroTrainingInfo>? byCampLevel;

    public HeroTrainingInfo? GetHeroTrainingInfo(int level) =>
        mArrays.FindLast(ref byCampLevel, level, static row => row.CampLevel);
}

[MemoryPackable]
public sealed partial class HeroTrainingInfo
{
    public int ID { get; set; }
    public int CampLevel { get; set; }
    public int CostCoin { get; set; }
    public string CostRes { get; set; } = "";
    public int GetExp { get; set; }
    public int GetExpNew { get; set; }
}
