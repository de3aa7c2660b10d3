using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The terrain on which armies lose soldiers before the fight, with the loss in percent.</summary>
public sealed class PreLoseSerializer : Serializer<PreLoseInfo>, ITableFile
{
    public static string FileName => "PreLose";

    Dictionary<int, PreLoseInfo>? byTerrain;

    /// <summary>Returns the loss of soldiers on a terrain, or null if armies lose none there.</summary>
    public PreLoseInfo? GetPreLoseInfoById(int TerrainId) =>
        mArrays.Find(ref byTerrain, TerrainId, static row => row.Terrain);
}

/// <summary>Terrain on which armies lose soldiers.</summary>
[MemoryPackable]
public sealed partial class PreLoseInfo
{
    /// <summary>The terrain, as in the table TerrainBuff.</summary>
    public int Terrain { get; set; }

    /// <summary>How many percent of the soldiers are lost before the fight.</summary>
    public int Percent { get; set; }

    /// <summary>The text key about the loss.</summary>
    public string PreLoseDes { get; set; } = "";
}
