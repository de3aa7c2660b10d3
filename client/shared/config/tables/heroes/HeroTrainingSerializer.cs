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

/// <summary>A hero training at one level of the camp.</summary>
[MemoryPackable]
public sealed partial class HeroTrainingInfo
{
    public int ID { get; set; }

    /// <summary>The level of the camp for the hero's soldiers.</summary>
    public int CampLevel { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int CostCoin { get; set; }

    /// <summary>The price of the training in resources, written as resource:amount,resource:amount.</summary>
    public string CostRes { get; set; } = "";

    /// <summary>Not in use: the table has only GetExpNew.</summary>
    public int GetExp { get; set; }

    /// <summary>The experience that the hero gains from the training.</summary>
    public int GetExpNew { get; set; }
}
