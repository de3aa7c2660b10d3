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
