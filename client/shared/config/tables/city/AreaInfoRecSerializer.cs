using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The regions of a city, with their positions in main cities and branch cities. There is one file per city style.
/// </summary>
public sealed class AreaInfoRecSerializer : Serializer<AreaInfoRecInfo>, ICityStyleFile
{
    public static string FileName => "AreaInfoRec";

    readonly DictionaryEx<int, AreaInfoRecInfo>?[] regions = new DictionaryEx<int, AreaInfoRecInfo>?[2];

    /// <summary>Returns the regions of a city by id.</summary>
    /// <param name="cityType">0 for main cities, 1 for branch cities.</param>
    public DictionaryEx<int, AreaInfoRecInfo> GetDic(int cityType = 0) =>
        regions[cityType]
        ?? mArrays
            .All(cityType, static (row, type) => row.CityType == type)
            .ToArray()
            .Ordered(ref regions[cityType], static row => row.AreaID);

    public AreaInfoRecInfo? GetInnercityRegionInfo(int RegionID, int cityType = 0) =>
        GetDic(cityType).GetValueOrDefault(RegionID);
}

/// <summary>A region of a city, with the building plots in it.</summary>
[MemoryPackable]
public sealed partial class AreaInfoRecInfo
{
    public int AreaID { get; set; }
    public string RegionName { get; set; } = "";

    /// <summary>The cities that have this region: 0 main cities, 1 branch cities.</summary>
    public int CityType { get; set; }

    /// <summary>Whether the player must beat the region's guards before they can build there.</summary>
    public bool NeedUnlock { get; set; }

    /// <summary>The conditions before the player can fight the guards, as ids in the table UnlockCondition.</summary>
    public List<int> ConditionList { get; set; } = [];

    /// <summary>The guards of the region, as an id in the table AreaUnlockArmy; 0 for none.</summary>
    public int ArmyID { get; set; }

    /// <summary>The building plots in the region, as ids in the table InnerCityChunk.</summary>
    public List<int> ChunkList { get; set; } = [];

    /// <summary>The name of the picture that covers the region while it is locked; empty for none.</summary>
    public string ModelPath { get; set; } = "";

    /// <summary>Not in use: the layer in which the region is drawn.</summary>
    public int Layer { get; set; }

    /// <summary>The middle of the region.</summary>
    public Vector3 Position { get; set; }

    /// <summary>
    /// The effect over the region until the player can fight the guards, such as clouds; empty for none.
    /// </summary>
    public string CloudEffectPath { get; set; } = "";

    /// <summary>The route of armies to the guards, as an id in the table InnerArmyLine.</summary>
    public int LineID { get; set; }

    /// <summary>The width of the region in the city, in pixels.</summary>
    public float Width { get; set; }

    /// <summary>The height of the region in the city, in pixels.</summary>
    public float Height { get; set; }

    /// <summary>
    /// The state that the region had when the player entered the city, a number of the enum RegionState.
    /// </summary>
    [MemoryPackIgnore]
    public int RegionState
    {
        get => RowState.Get<AreaInfoRecInfo, int>(AreaID);
        set => RowState.Set<AreaInfoRecInfo, int>(AreaID, value);
    }
}
