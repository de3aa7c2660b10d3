using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The skills of heroes, with their texts, pictures and sounds.</summary>
public sealed class SkillInfoSerializer : Serializer<SkillInfo>, ITableFile
{
    public static string FileName => "SkillInfo";

    Dictionary<string, SkillInfo>? byID;

    public SkillInfo? GetSkillInfoById(string? Id) => mArrays.Find(ref byID, Id, static row => row.ID);

    public SkillInfo[]? mSkillDescs => mArrays;

    public string GetSkillEffect(string id)
    {
        if (GetSkillInfoById(id) is { } skill)
            return skill.EffectName;
        LogHelper.LogWarning("SkillInfoSerializer::GetSkillEffect not found id = ", id);
        return "";
    }
}

[MemoryPackable]
public sealed partial class SkillInfo
{
    public string ID { get; set; } = "";
    public string Desc { get; set; } = "";
    public string Name { get; set; } = "";
    public string TextureName { get; set; } = "";
    public string GrowDesc { get; set; } = "";
    public string TypeDesc { get; set; } = "";
    public string TargetDesc { get; set; } = "";
    public string EffectName { get; set; } = "";
    public string CameraEffect { get; set; } = "";
    public string Sound { get; set; } = "";
}
