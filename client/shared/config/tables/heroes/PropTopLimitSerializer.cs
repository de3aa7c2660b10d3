using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>How much of an attribute a hero can learn from masters on the map in total, by era.</summary>
public sealed class PropTopLimitSerializer : Serializer<PropTopLimitInfo>, ITableFile
{
    public static string FileName => "PropTopLimit";

    Dictionary<int, PropTopLimitInfo>? byEra;

    public PropTopLimitInfo? Get(int era) => mArrays.Find(ref byEra, era, static row => row.Era);
}

/// <summary>How much heroes can learn from masters on the map in one era.</summary>
[MemoryPackable]
public sealed partial class PropTopLimitInfo
{
    public int ID { get; set; }
    public int Era { get; set; }

    /// <summary>The highest total that a hero can learn from masters, for each attribute.</summary>
    public int PropLimit { get; set; }
}
