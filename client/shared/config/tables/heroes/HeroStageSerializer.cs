using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The stars that each hero can get, with their prices and bonuses.</summary>
public sealed class HeroStageSerializer : Serializer<HeroStageInfo>, ITableFile
{
    public static string FileName => "HeroStage";

    Dictionary<(string ConfigID, int TargetStage), HeroStageInfo>? byConfigIDTargetStage;

    public HeroStageInfo? GetHeroStageInfo(string configID, int nStage) =>
        mArrays.Find(ref byConfigIDTargetStage, (configID, nStage), static row => (row.ConfigID, row.TargetStage));
}

/// <summary>One star of a hero.</summary>
[MemoryPackable]
public sealed partial class HeroStageInfo
{
    /// <summary>The hero's id in the table Hero.</summary>
    public string ConfigID { get; set; } = "";

    /// <summary>The number of stars that the hero has after the upgrade.</summary>
    public int TargetStage { get; set; }

    /// <summary>The price of this star, by the hero's quality: a MoneyID of the table HeroMoney.</summary>
    public int ConsumeMoney { get; set; }

    /// <summary>The bonuses of this star: a row of the table HeroPropPack.</summary>
    public string AddPropsID { get; set; } = "";
}
