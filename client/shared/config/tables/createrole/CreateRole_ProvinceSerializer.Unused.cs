using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The position of each province on the map for new players.</summary>
public sealed class CreateRole_ProvinceSerializer : Serializer<CreateRole_ProvinceInfo>, ITableFile
{
    public static string FileName => "CreateRole_Province";

    // ---------- not in use

    DictionaryEx<int, CreateRole_ProvinceInfo>? dictionary;

    public DictionaryEx<int, CreateRole_ProvinceInfo> GetDic() =>
        mArrays.Ordered(ref dictionary, static row => row.ProvinceID);

    public CreateRole_ProvinceInfo? GetProvinceInfo(int provinceID) => GetDic().GetValueOrDefault(provinceID);
}

[MemoryPackable]
public sealed partial class CreateRole_ProvinceInfo
{
    public int ProvinceID { get; set; }

    /// <summary>The x coordinate of the province on the map for new players.</summary>
    public int PosX { get; set; }

    /// <summary>The y coordinate of the province on the map for new players.</summary>
    public int PosY { get; set; }

    /// <summary>
    /// How much room the province has for new players, as an id in the table CreateRole_ProvinceState.
    /// </summary>
    public int mShowState { get; set; } = 2;
}
