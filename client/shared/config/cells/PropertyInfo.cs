using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>One hero of an NPC army.</summary>
[MemoryPackable]
public sealed partial class PropertyInfo
{
    /// <summary>The hero's id.</summary>
    public string Config { get; set; } = "";

    /// <summary>The row of the table CustomPropHero that replaces the hero's soldiers; 0 for none.</summary>
    public int ReloadProp { get; set; }

    /// <summary>The row of the table CustomRecHero with the hero's skill and its level; 0 for none.</summary>
    public int ReloadRec { get; set; }

    /// <summary>The hero's position in the formation.</summary>
    public int FormationPos { get; set; }

    /// <summary>Not in use.</summary>
    public int DynamicResProp { get; set; }
    public int Level { get; set; }

    /// <summary>The number of soldiers that the hero leads.</summary>
    public int Soliders { get; set; }
}
