using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The effects of buffs, with the sets of bonuses that they give.</summary>
public sealed class EffectTypeSerializer : Serializer<EffectTypeInfo>, ITableFile
{
    public static string FileName => "EffectType";

    Dictionary<int, EffectTypeInfo>? byEffectID;

    public EffectTypeInfo? GetEffectTypeInfo(int nEffectID) =>
        mArrays.Find(ref byEffectID, nEffectID, static row => row.EffectID);
}

[MemoryPackable]
public sealed partial class EffectTypeInfo
{
    public string EffectPath { get; set; } = "";
    public string Des { get; set; } = "";
    public int EffectType { get; set; }
    public string Packages { get; set; } = "";
    public string EffectTitle { get; set; } = "";
    public string EffectDes1 { get; set; } = "";
    public string EffectDes2 { get; set; } = "";
    public int EffectID { get; set; }
    public string Skills { get; set; } = "";
}
