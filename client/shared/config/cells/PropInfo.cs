using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>One bonus of a property pack, written as name:type:value.</summary>
[MemoryPackable]
public sealed partial class PropInfo : CustomItemInfo
{
    /// <summary>The name of the property that the bonus changes, such as AtkAdd.</summary>
    public string PropName { get; set; } = "";

    /// <summary>0 for an amount, 1 for a percentage. Only used for the description of technologies.</summary>
    public int PropType { get; set; }

    /// <summary>
    /// The size of the bonus. Its unit depends on the property; for CropOutputAdd, 0.1 means 10 percent more.
    /// </summary>
    public float PropVaule { get; set; }

    [MemoryPackConstructor]
    public PropInfo() { }

    public PropInfo(string propname, int type, float vaule)
    {
        PropName = propname;
        PropType = type;
        PropVaule = vaule;
    }

    public override void SetValue(string? strValue)
    {
        var parts = strValue?.Split(':') ?? [];
        if (parts.Length == 3)
        {
            PropName = parts[0];
            PropType = Tolerant.Int(parts[1]);
            PropVaule = Tolerant.Float(parts[2]);
        }
        else if (!string.IsNullOrEmpty(strValue))
            Tolerant.Unreadable?.Invoke(strValue);
    }
}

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
