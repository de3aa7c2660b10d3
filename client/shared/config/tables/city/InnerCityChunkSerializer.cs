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

    public DictionaryEx<int, InnerCityChunkInfo> GetDic(int cityType = 0) =>
        plots[cityType]
        ?? mArrays
            .All(cityType, static (row, type) => row.CityType == type)
            .ToArray()
            .Ordered(ref plots[cityType], static row => row.ChunkID);

    public InnerCityChunkInfo? GetInnerCityChunkInfo(int mChunkID, int cityType = 0) =>
        GetDic(cityType).GetValueOrDefault(mChunkID);
}

[MemoryPackable]
public sealed partial class InnerCityChunkInfo
{
    public int ChunkID { get; set; }
    public int AreaID { get; set; }

    /// <summary>0 for a main city, 1 for a branch city.</summary>
    public int CityType { get; set; }

    /// <summary>The building types allowed here. Empty for plots whose building exists from the start.</summary>
    public List<int> BuildTypeList { get; set; } = [];

    public int UnlockDefault { get; set; }
    public int Layer { get; set; }
    public Vector3 Position { get; set; }
    public Vector3 ModelPosition { get; set; }
    public string ModelPath { get; set; } = "";
    public float Width { get; set; }
    public float Height { get; set; }
    public List<int> NpcID { get; set; } = [];
}
