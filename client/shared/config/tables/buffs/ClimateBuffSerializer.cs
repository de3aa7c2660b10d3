using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The buff that each climate gives.</summary>
public sealed class ClimateBuffSerializer : Serializer<ClimateBuffInfo>, ITableFile
{
    public static string FileName => "ClimateBuff";

    Dictionary<int, ClimateBuffInfo>? byClimate;

    public ClimateBuffInfo? GetClimateBuff(int ID) => mArrays.Find(ref byClimate, ID, static row => row.Climate);
}

/// <summary>The buff that a climate gives to cities and armies.</summary>
[MemoryPackable]
public sealed partial class ClimateBuffInfo
{
    public int Climate { get; set; }

    /// <summary>The buff that the climate gives, as an id in the table Buffer.</summary>
    public string BuffID { get; set; } = "";

    /// <summary>The text key of the climate's name.</summary>
    public string BuffName { get; set; } = "";

    /// <summary>The icon of the climate.</summary>
    public string BuffIcon { get; set; } = "";

    /// <summary>The text key of what the buff does.</summary>
    public string BuffDes { get; set; } = "";

    // ---------- not in use

    /// <summary>The effects of the buff, as ids in the table EffectType.</summary>
    public List<int> EffectID { get; set; } = [];
}
