using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The attribute that each master on the map teaches to a hero of the army that frees them.</summary>
public sealed class DynamicResHeroSerializer : Serializer<DynamicResHeroInfo>, ITableFile
{
    public static string FileName => "DynamicResHero";
    Dictionary<int, DynamicResHeroInfo>? byResType;

    /// <summary>
    /// Returns what the master on this kind of land teaches heroes, or null if there is no master on it.
    /// </summary>
    public DynamicResHeroInfo? GetResourceInfoByType(int resType) =>
        mArrays.Find(ref byResType, resType, static row => row.ResType);

    // ---------- not in use

    Dictionary<int, DynamicResHeroInfo>? byID;

    public DynamicResHeroInfo? GetResourceInfoById(int id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>The attribute that one kind of master teaches.</summary>
[MemoryPackable]
public sealed partial class DynamicResHeroInfo
{
    public int ID { get; set; }

    /// <summary>The kind of master, as ResType in the table ResourcesBlock.</summary>
    public int ResType { get; set; }

    /// <summary>Not in use: a master teaches the same at all levels.</summary>
    public int ResLevel { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string ModifyPackage { get; set; } = "";

    /// <summary>The name of the hero's property that the master increases.</summary>
    public string ResProp { get; set; } = "";

    /// <summary>How much the property increases.</summary>
    public int AddValue { get; set; }
}
