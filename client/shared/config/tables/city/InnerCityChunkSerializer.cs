using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The building plots of a city, with their positions in main cities and branch cities. There is one file per city
/// style.
/// </summary>
public sealed class InnerCityChunkSerializer : Serializer<InnerCityChunkInfo>, ICityStyleFile
{
    public static string FileName => "InnerCityChunk";

    readonly DictionaryEx<int, InnerCityChunkInfo>?[] plots = new DictionaryEx<int, InnerCityChunkInfo>?[2];

    /// <summary>Returns the building plots of a city by id.</summary>
    /// <param name="cityType">0 for main cities, 1 for branch cities.</param>
    public DictionaryEx<int, InnerCityChunkInfo> GetDic(int cityType = 0) =>
        plots[cityType]
        ?? mArrays
            .All(cityType, static (row, type) => row.CityType == type)
            .ToArray()
            .Ordered(ref plots[cityType], static row => row.ChunkID);

    public InnerCityChunkInfo? GetInnerCityChunkInfo(int mChunkID, int cityType = 0) =>
        GetDic(cityType).GetValueOrDefault(mChunkID);
}

/// <summary>A building plot of a city.</summary>
[MemoryPackable]
public sealed partial class InnerCityChunkInfo
{
    /// <summary>The id of the plot.</summary>
    public int ChunkID { get; set; }

    /// <summary>The region to which the plot belongs, as an id in the table AreaInfoRec.</summary>
    public int AreaID { get; set; }

    /// <summary>The cities that have this plot: 0 main cities, 1 branch cities.</summary>
    public int CityType { get; set; }

    /// <summary>The building types allowed on the plot. Empty if players can't build there.</summary>
    public List<int> BuildTypeList { get; set; } = [];

    /// <summary>The kind of building that stands on the plot as soon as the region is open; 0 for none.</summary>
    public int UnlockDefault { get; set; }

    /// <summary>Not in use: the layer in which the plot is drawn.</summary>
    public int Layer { get; set; }

    /// <summary>The middle of the empty plot.</summary>
    public Vector3 Position { get; set; }

    /// <summary>The middle of the building on the plot.</summary>
    public Vector3 ModelPosition { get; set; }

    /// <summary>The name of the picture of the empty plot.</summary>
    public string ModelPath { get; set; } = "";

    /// <summary>The width of the plot in pixels.</summary>
    public float Width { get; set; }

    /// <summary>The height of the plot in pixels.</summary>
    public float Height { get; set; }

    /// <summary>The people who work at the building, as ids in the table Npc.</summary>
    public List<int> NpcID { get; set; } = [];
}
