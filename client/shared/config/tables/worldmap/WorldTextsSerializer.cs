using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The names of regions and provinces that are written on the map.</summary>
public sealed class WorldTextsSerializer : Serializer<WorldTextsInfo>, ITableFile
{
    public static string FileName => "WorldTexts";

    Dictionary<int, WorldTextsInfo>? dictionary;

    public bool bDestroied => mArrays == null;

    public Dictionary<int, WorldTextsInfo> GetDic() => dictionary ??= mArrays.Index(static row => row.ID);

    // ---------- not in use

    public WorldTextsInfo? GetWorldTextInfo(int regionID)
    {
        if (GetDic().TryGetValue(regionID, out var info))
            return info;
        LogHelper.LogWarning("Get WorldTextsInfo Faild   ", regionID);
        return null;
    }
}

[MemoryPackable]
public sealed partial class WorldTextsInfo
{
    public int ID { get; set; }
    public int ShowType { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public string RegionStting { get; set; } = "";
    public string TextShowLayer { get; set; } = "";
    public float Rotation { get; set; }
    public int TextSize { get; set; }
}
