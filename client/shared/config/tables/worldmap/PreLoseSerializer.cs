using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The terrain on which armies lose soldiers before the fight, with the loss in percent.</summary>
public sealed class PreLoseSerializer : Serializer<PreLoseInfo>, ITableFile
{
    public static string FileName => "PreLose";

    Dictionary<int, PreLoseInfo>? byTerrain;

    public PreLoseInfo? GetPreLoseInfoById(int TerrainId) =>
        mArrays.Find(ref byTerrain, TerrainId, static row => row.Terrain);
}

[MemoryPackable]
public sealed partial class PreLoseInfo
{
    public int Terrain { get; set; }
    public int Percent { get; set; }
    public string PreLoseDes { get; set; } = "";
}
