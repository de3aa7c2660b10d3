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
