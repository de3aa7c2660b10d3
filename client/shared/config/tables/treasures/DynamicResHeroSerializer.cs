using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The attribute that each master on the map teaches to the hero who frees them.</summary>
public sealed class DynamicResHeroSerializer : Serializer<DynamicResHeroInfo>, ITableFile
{
    public static string FileName => "DynamicResHero";
    Dictionary<int, DynamicResHeroInfo>? byResType;

    public DynamicResHeroInfo? GetResourceInfoByType(int resType) =>
        mArrays.Find(ref byResType, resType, static row => row.ResType);

    // ---------- not in use

    Dictionary<int, DynamicResHeroInfo>? byID;

    public DynamicResHeroInfo? GetResourceInfoById(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class DynamicResHeroInfo
{
    public int ID { get; set; }
    public int ResType { get; set; }
    public int ResLevel { get; set; }
    public string ModifyPackage { get; set; } = "";
    public string ResProp { get; set; } = "";
    public int AddValue { get; set; }
}
