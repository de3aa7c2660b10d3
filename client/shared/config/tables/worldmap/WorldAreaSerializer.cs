using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The areas and cities of the world map.</summary>
public sealed class WorldAreaSerializer : Serializer<WorldAreaInfo>, ITableFile
{
    public static string FileName => "WorldArea";

    Dictionary<int, WorldAreaInfo>? dictionary;
    Dictionary<(int X, int Y), WorldAreaInfo>? byXY;

    /// <summary>Whether the table isn't loaded.</summary>
    public bool bDestroied => mArrays == null;

    public Dictionary<int, WorldAreaInfo> GetDic() => dictionary ??= mArrays.Index(static row => row.ID);

    public WorldAreaInfo? GetWorldAreaInfo(int regionID)
    {
        if (GetDic().TryGetValue(regionID, out var info))
            return info;
        LogHelper.LogWarning("Get WroldAreaInfo Faild   ", regionID);
        return null;
    }

    /// <summary>Returns the area whose city is on this tile, or null.</summary>
    public WorldAreaInfo? GetWorldAreaInfo(int x, int y) =>
        mArrays.FindLast(ref byXY, (x, y), static row => (row.X, row.Y));

    /// <summary>Returns the text keys of an area's name, joined by "#".</summary>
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

    /// <summary>The kind of city or wonder in the area.</summary>
    public int CityType { get; set; }
    public int CityLevel { get; set; }

    /// <summary>The region and the province of the area, written as S1-12.</summary>
    public string level1ID { get; set; } = "";

    /// <summary>The horizontal offset of the area's name on the map. The table has no such column.</summary>
    public int OffsetX { get; set; }

    /// <summary>The vertical offset of the area's name on the map. The table has no such column.</summary>
    public int OffsetY { get; set; }

    /// <summary>The zoom levels at which the map shows the area's name, one digit each.</summary>
    public string TextShowLayer { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public float Rotation { get; set; }

    /// <summary>The font size of the area's name on the map.</summary>
    public int TextSize { get; set; }

    /// <summary>The name of the area's icon on the map. The table has no such column.</summary>
    public string CityIcon { get; set; } = "";

    /// <summary>The text keys of the area's name, joined by "#".</summary>
    public string CityName { get; set; } = "";

    /// <summary>A buff for cities in this area. The table has no such column.</summary>
    public string AreaBuffID { get; set; } = "";

    /// <summary>
    /// The buff for all members of the alliance that holds the city. Empty if the city isn't a famous city.
    /// </summary>
    public string OccupyBuffID { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string OccupyDesc { get; set; } = "";

    /// <summary>The same as CityName.</summary>
    public string TrueName { get; set; } = "";
}
