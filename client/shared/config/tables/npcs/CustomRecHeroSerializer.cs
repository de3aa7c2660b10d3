using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The skills that heroes have learned in NPC armies.</summary>
public sealed class CustomRecHeroSerializer : Serializer<CustomRecHeroInfo>, ITableFile
{
    public static string FileName => "CustomRecHero";

    Dictionary<int, CustomRecHeroInfo>? byCustomRecIndex;

    public CustomRecHeroInfo? GetCustomRecHeroInfo(int index) =>
        mArrays.Find(ref byCustomRecIndex, index, static row => row.CustomRecIndex);
}

/// <summary>The skill that replaces the one on a hero's card in an NPC army.</summary>
[MemoryPackable]
public sealed partial class CustomRecHeroInfo
{
    /// <summary>The number by which armies refer to this row, in ReloadRec.</summary>
    public int CustomRecIndex { get; set; }

    /// <summary>The skill and its level, written as id,level.</summary>
    public CustomSkillInfo Skill_rec { get; set; } = new();
}

/// <summary>The skill that replaces an NPC hero's own skill, written as id,level.</summary>
[MemoryPackable]
public sealed partial class CustomSkillInfo : CustomItemInfo
{
    /// <summary>The skill's id. "#" stands for the skill on the hero's card.</summary>
    public string? SkillID { get; set; }
    public int SkillLevel { get; set; }

    public override void SetValue(string? strValue)
    {
        var parts = strValue?.Split(',') ?? [];
        if (parts.Length == 2)
        {
            SkillID = parts[0];
            SkillLevel = Tolerant.Int(parts[1]);
        }
    }

    /// <summary>Returns the skill to use. An id with a "#" keeps the hero's own skill.</summary>
    public string? GetSkill(string? defaultSkill) =>
        SkillID?.Contains('#') == true && defaultSkill?.Split(':') is [var ownSkill, _] ? ownSkill : SkillID;
}
