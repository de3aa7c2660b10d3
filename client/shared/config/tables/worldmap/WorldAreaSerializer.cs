using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The areas and cities of the world map.</summary>
public sealed class WorldAreaSerializer : Serializer<WorldAreaInfo>, ITableFile
{
    public static string FileName => "WorldArea";

    Dictionary<int, WorldAreaInfo>? dictionary;
    Dictionary<(int X, int Y), WorldAreaInfo>? byXY;

    public bool bDestroied => mArrays == null;

    public Dictionary<int, WorldAreaInfo> GetDic() => dictionary ??= mArrays.Index(static row => row.ID);

    public WorldAreaInfo? GetWorldAreaInfo(int regionID)
    {
        if (GetDic().TryGetValue(regionID, out var info))
            return info;
        LogHelper.LogWarning("Get WroldAreaInfo Faild   ", regionID);
        return null;
    }

    public WorldAreaInfo? GetWorldAreaInfo(int x, int y) =>
        mArrays.FindLast(ref byXY, (x, y), static row => (row.X, row.Y));

    public string GetAreaNameById(int regionID) => GetWorldAreaInfo(regionID)?.CityName ?? "";

    public string GeTrueNameById(int regionID) => GetWorldAreaInfo(regionID)?.TrueName ?? "";

    // ---------- not in use

    public static uint Mergeint(int high, int low) => (uint)high << 16 | (ushort)low;
}

[MemoryPackable]
public sealed partial class WorldAreaInfo
{
    public int ID { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int CityType { get; set; }
    public int CityLevel { get; set; }
    public string level1ID { get; set; } = "";
    public int OffsetX { get; set; }
    public int OffsetY { get; set; }
    public string TextShowLayer { get; set; } = "";
    public float Rotation { get; set; }
    public int TextSize { get; set; }
    public string CityIcon { get; set; } = "";
    public string CityName { get; set; } = "";
    public string AreaBuffID { get; set; } = "";
    public string OccupyBuffID { get; set; } = "";
    public string OccupyDesc { get; set; } = "";
    public string TrueName { get; set; } = "";
}
