using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The buff that each terrain gives.</summary>
public sealed class TerrainBuffSerializer : Serializer<TerrainBuffInfo>, ITableFile
{
    public static string FileName => "TerrainBuff";

    Dictionary<int, TerrainBuffInfo>? byTerrain;

    public TerrainBuffInfo? GetTerrainBuffInfo(int ID) => mArrays.Find(ref byTerrain, ID, static row => row.Terrain);
}

[MemoryPackable]
public sealed partial class TerrainBuffInfo
{
    public int Terrain { get; set; }
    public string BuffID { get; set; } = "";
    public string BuffName { get; set; } = "";
    public string BuffIcon { get; set; } = "";
    public string BuffDes { get; set; } = "";
    public List<int> EffectID { get; set; } = [];
}
