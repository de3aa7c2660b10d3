using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The regions of a city, with their positions in main cities and branch cities. There is one file per city style.
/// </summary>
public sealed class AreaInfoRecSerializer : Serializer<AreaInfoRecInfo>, ICityStyleFile
{
    public static string FileName => "AreaInfoRec";

    readonly DictionaryEx<int, AreaInfoRecInfo>?[] lands = new DictionaryEx<int, AreaInfoRecInfo>?[2];

    public DictionaryEx<int, AreaInfoRecInfo> GetDic(int cityType = 0) =>
        lands[cityType]
        ?? mArrays
            .All(cityType, static (row, type) => row.CityType == type)
            .ToArray()
            .Ordered(ref lands[cityType], static row => row.AreaID);

    public AreaInfoRecInfo? GetInnercityRegionInfo(int RegionID, int cityType = 0) =>
        GetDic(cityType).GetValueOrDefault(RegionID);
}

[MemoryPackable]
public sealed partial class AreaInfoRecInfo
{
    public int AreaID { get; set; }
    public string RegionName { get; set; } = "";
    public int CityType { get; set; }
    public bool NeedUnlock { get; set; }
    public List<int> ConditionList { get; set; } = [];
    public int ArmyID { get; set; }
    public List<int> ChunkList { get; set; } = [];
    public string ModelPath { get; set; } = "";
    public int Layer { get; set; }
    public Vector3 Position { get; set; }
    public string CloudEffectPath { get; set; } = "";
    public int LineID { get; set; }
    public float Width { get; set; }
    public float Height { get; set; }

    [MemoryPackIgnore]
    public int RegionState
    {
        get => RowState.Get<AreaInfoRecInfo, int>(AreaID);
        set => RowState.Set<AreaInfoRecInfo, int>(AreaID, value);
    }
}
