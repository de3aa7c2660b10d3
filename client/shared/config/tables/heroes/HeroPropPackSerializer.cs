using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Sets of bonuses for heroes. Equipment, stars, talents and other tables refer to them by id.</summary>
public sealed class HeroPropPackSerializer : Serializer<HeroPropPackInfo>, ITableFile
{
    public static string FileName => "HeroPropPack";

    Dictionary<int, HeroPropPackInfo>? byID;

    public HeroPropPackInfo? GetPackInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    // ---------- not in use

    /// <summary>The same as <see cref="GetPackInfo"/>.</summary>
    public HeroPropPackInfo? GetProppackInfoById(int id) => GetPackInfo(id);
}

/// <summary>A set of bonuses for a hero.</summary>
[MemoryPackable]
public sealed partial class HeroPropPackInfo
{
    public int ID { get; set; }
    public List<PropInfo> PropList { get; set; } = [];

    /// <summary>How much the attack increases.</summary>
    public float AtkAdd => GetPropValue("AtkAdd");

    /// <summary>How much the skill in building increases.</summary>
    public float DevelopAdd => GetPropValue("DevelopAdd");

    /// <summary>How much the defence increases.</summary>
    public float DefAdd => GetPropValue("DefAdd");

    /// <summary>How much the skill in politics increases.</summary>
    public float PolicyAdd => GetPropValue("PolicyAdd");

    /// <summary>Returns the bonus for an attribute, or 0 if the set has none.</summary>
    public float GetPropValue(string propName)
    {
        foreach (var prop in PropList)
            if (prop.PropName == propName)
                return prop.PropVaule;
        return 0;
    }
}
