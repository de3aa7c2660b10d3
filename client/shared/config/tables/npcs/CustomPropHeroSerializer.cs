using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Replacements for the soldiers of a hero's card in NPC armies.</summary>
public sealed class CustomPropHeroSerializer : Serializer<CustomPropHeroInfo>, ITableFile
{
    public static string FileName => "CustomPropHero";

    Dictionary<int, CustomPropHeroInfo>? byCustomPropIndex;

    public CustomPropHeroInfo? GetCustomPropHero(int PropIndex) =>
        mArrays.Find(ref byCustomPropIndex, PropIndex, static row => row.CustomPropIndex);
}

[MemoryPackable]
public sealed partial class CustomPropHeroInfo
{
    public int CustomPropIndex { get; set; }
    public int SoldierLvType { get; set; }
    public int Stage { get; set; }
}
