using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The buff that each climate gives.</summary>
public sealed class ClimateBuffSerializer : Serializer<ClimateBuffInfo>, ITableFile
{
    public static string FileName => "ClimateBuff";

    Dictionary<int, ClimateBuffInfo>? byClimate;

    public ClimateBuffInfo? GetClimateBuff(int ID) => mArrays.Find(ref byClimate, ID, static row => row.Climate);
}

[MemoryPackable]
public sealed partial class ClimateBuffInfo
{
    public int Climate { get; set; }
    public string BuffID { get; set; } = "";
    public string BuffName { get; set; } = "";
    public string BuffIcon { get; set; } = "";
    public string BuffDes { get; set; } = "";
    public List<int> EffectID { get; set; } = [];
}
