using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The buff that each terrain gives.</summary>
public sealed class TerrainBuffSerializer : Serializer<TerrainBuffInfo>, ITableFile
{
    public static string FileName => "TerrainBuff";

    Dictionary<int, TerrainBuffInfo>? byTerrain;

    public TerrainBuffInfo? GetTerrainBuffInfo(int ID) => mArrays.Find(ref byTerrain, ID, static row => row.Terrain);
}

/// <summary>The buff that a terrain gives to cities and armies.</summary>
[MemoryPackable]
public sealed partial class TerrainBuffInfo
{
    public int Terrain { get; set; }

    /// <summary>The buff that the terrain gives, as an id in the table Buffer.</summary>
    public string BuffID { get; set; } = "";

    /// <summary>The text key of the terrain's name.</summary>
    public string BuffName { get; set; } = "";

    /// <summary>The icon of the terrain.</summary>
    public string BuffIcon { get; set; } = "";

    /// <summary>The text key of what the buff does.</summary>
    public string BuffDes { get; set; } = "";

    // ---------- not in use

    /// <summary>The effects of the buff, as ids in the table EffectType.</summary>
    public List<int> EffectID { get; set; } = [];
}
