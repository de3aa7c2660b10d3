using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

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
