using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The colours of provinces on the map for new players. Each state of a province, such as busy or closed, has its own.
/// </summary>
public sealed class CreateRole_ProvinceStateSerializer : Serializer<CreateRole_ProvinceStateInfo>, ITableFile
{
    public static string FileName => "CreateRole_ProvinceState";

    DictionaryEx<int, CreateRole_ProvinceStateInfo>? dictionary;

    public DictionaryEx<int, CreateRole_ProvinceStateInfo> GetDic() =>
        mArrays.Ordered(ref dictionary, static row => row.StateID);

    public Color GetColorByID(int stateId) =>
        GetDic().TryGetValue(stateId, out var row) ? new(row.R, row.G, row.B, row.A) : default;

    public Color GetHighColorByID(int stateId) =>
        GetDic().TryGetValue(stateId, out var row) ? new(row.HighR, row.HighG, row.HighB, row.HighA) : default;
}

[MemoryPackable]
public sealed partial class CreateRole_ProvinceStateInfo
{
    public int StateID { get; set; }
    public string text { get; set; } = "";
    public string ImageName { get; set; } = "";
    public float R { get; set; }
    public float G { get; set; }
    public float B { get; set; }
    public float A { get; set; }
    public float HighR { get; set; }
    public float HighG { get; set; }
    public float HighB { get; set; }
    public float HighA { get; set; }
}
