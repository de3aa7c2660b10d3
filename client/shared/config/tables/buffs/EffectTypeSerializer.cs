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

/// <summary>An effect of a buff, with its bonuses and its texts.</summary>
[MemoryPackable]
public sealed partial class EffectTypeInfo
{
    /// <summary>Not in use. The name of the effect's icon.</summary>
    public string EffectPath { get; set; } = "";

    /// <summary>The text key of what the effect does.</summary>
    public string Des { get; set; } = "";

    /// <summary>Not in use. The group of the effect: 1 fight, 2 economy, 3 support.</summary>
    public int EffectType { get; set; }

    /// <summary>The bonuses of the effect, as an id in the table CityPropPack.</summary>
    public string Packages { get; set; } = "";

    /// <summary>The text keys of the bonuses' names, with commas between them.</summary>
    public string EffectTitle { get; set; } = "";

    /// <summary>
    /// The text keys of the bonuses before a nation rises to the next rank, in the order of the names.
    /// </summary>
    public string EffectDes1 { get; set; } = "";

    /// <summary>
    /// The text keys of the bonuses after a nation has risen to the next rank, in the order of the names.
    /// </summary>
    public string EffectDes2 { get; set; } = "";
    public int EffectID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Skills { get; set; } = "";
}
