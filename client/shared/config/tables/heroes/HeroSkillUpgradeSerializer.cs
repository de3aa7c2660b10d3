using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The cost of raising a hero's skill from each level to the next one.</summary>
public sealed class HeroSkillUpgradeSerializer : Serializer<HeroSkillUpgradeInfo>, ITableFile
{
    public static string FileName => "HeroSkillUpgrade";

    Dictionary<int, HeroSkillUpgradeInfo>? byLevel;

    public HeroSkillUpgradeInfo? GetHeroSkillUp(int level) => mArrays.Find(ref byLevel, level, static row => row.Level);

    // ---------- not in use

    public int GetHeroSkillUpCount(int level) => GetHeroSkillUp(level)?.ConsumeNum ?? 0;

    public int MaxLevel => mArrays?.Length ?? 0;
}

/// <summary>The cost of raising a hero's skill from one level.</summary>
[MemoryPackable]
public sealed partial class HeroSkillUpgradeInfo
{
    public string ID { get; set; } = "";
    public int Level { get; set; }

    /// <summary>
    /// The price of raising the skill from this level, by the hero's quality: a MoneyID of the table HeroMoney.
    /// </summary>
    public int ConsumeMoneyID { get; set; }

    /// <summary>How many treatises it costs to raise the skill from this level.</summary>
    public int ConsumeNum { get; set; }
}
