using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Sets of bonuses. Buffs, technologies, player levels and others refer to them by id.</summary>
public sealed class CityPropPackSerializer : Serializer<CityPropPackInfo>, ITableFile
{
    public static string FileName => "CityPropPack";

    Dictionary<int, CityPropPackInfo>? byID;

    public CityPropPackInfo? GetPackInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>A set of bonuses, for example for production or for heroes.</summary>
[MemoryPackable]
public sealed partial class CityPropPackInfo
{
    public int ID { get; set; }
    public List<PropInfo> PropList { get; set; } = [];
}
