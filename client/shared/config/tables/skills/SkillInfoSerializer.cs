using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The skills of heroes and soldiers, with their texts, pictures and sounds.</summary>
public sealed class SkillInfoSerializer : Serializer<SkillInfo>, ITableFile
{
    public static string FileName => "SkillInfo";

    Dictionary<string, SkillInfo>? byID;

    public SkillInfo? GetSkillInfoById(string? Id) => mArrays.Find(ref byID, Id, static row => row.ID);

    // ---------- not in use

    /// <summary>All rows of the table.</summary>
    public SkillInfo[]? mSkillDescs => mArrays;

    public string GetSkillEffect(string id)
    {
        if (GetSkillInfoById(id) is { } skill)
            return skill.EffectName;
        LogHelper.LogWarning("SkillInfoSerializer::GetSkillEffect not found id = ", id);
        return "";
    }
}

/// <summary>The texts, pictures and sounds of a skill.</summary>
[MemoryPackable]
public sealed partial class SkillInfo
{
    public string ID { get; set; } = "";
    public string Desc { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The name of the skill's picture.</summary>
    public string TextureName { get; set; } = "";

    /// <summary>For each number in the description, its first value and the increase per level.</summary>
    public string GrowDesc { get; set; } = "";

    /// <summary>The text key of the kind of skill.</summary>
    public string TypeDesc { get; set; } = "";

    /// <summary>The text key of the troops that the skill affects, such as the whole army.</summary>
    public string TargetDesc { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string EffectName { get; set; } = "";

    /// <summary>How the camera shakes when the skill is used: a row of the table CameraEffect.</summary>
    public string CameraEffect { get; set; } = "";

    /// <summary>The sound of the skill: its id in the table Sounds.</summary>
    public string Sound { get; set; } = "";
}
