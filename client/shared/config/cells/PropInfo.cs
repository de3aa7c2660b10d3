using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// One bonus of a property pack, written as name:type:value. Type 0 adds the value, 1 multiplies by it.
/// </summary>
[MemoryPackable]
public sealed partial class PropInfo : CustomItemInfo
{
    public string PropName { get; set; } = "";
    public int PropType { get; set; }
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
    public string Config { get; set; } = "";
    public int ReloadProp { get; set; }
    public int ReloadRec { get; set; }
    public int FormationPos { get; set; }
    public int DynamicResProp { get; set; }
    public int Level { get; set; }
    public int Soliders { get; set; }
}
