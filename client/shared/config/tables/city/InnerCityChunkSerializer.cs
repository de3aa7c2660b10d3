using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The plots of a city. Kept once for each city style, so callers fetch it by path.</summary>
public sealed class InnerCityChunkSerializer : Serializer<InnerCityChunkInfo>, ICityStyleFile
{
    public static string FileName => "InnerCityChunk";

    DictionaryEx<int, InnerCityChunkInfo>? dictionary;

    public DictionaryEx<int, InnerCityChunkInfo> GetDic() => mArrays.Ordered(ref dictionary, static row => row.ChunkID);
    public InnerCityChunkInfo? GetInnerCityChunkInfo(int mChunkID) => GetDic().GetValueOrDefault(mChunkID);
}

[MemoryPackable]
public sealed partial class InnerCityChunkInfo
{
    public int ChunkID { get; set; }
    public int AreaID { get; set; }
    public int CityType { get; set; }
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
