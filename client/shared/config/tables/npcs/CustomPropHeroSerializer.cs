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

/// <summary>The soldiers that replace those on a hero's card in an NPC army.</summary>
[MemoryPackable]
public sealed partial class CustomPropHeroInfo
{
    /// <summary>The number by which armies refer to this row, in ReloadProp.</summary>
    public int CustomPropIndex { get; set; }

    /// <summary>The type of the soldiers, with their level.</summary>
    public int SoldierLvType { get; set; }

    /// <summary>The hero's stars. The table has no such column, so these heroes have none.</summary>
    public int Stage { get; set; }
}
