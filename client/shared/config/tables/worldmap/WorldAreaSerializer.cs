using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The cities and wonders of the world map.</summary>
public sealed class WorldAreaSerializer : Serializer<WorldAreaInfo>, ITableFile
{
    public static string FileName => "WorldArea";

    Dictionary<int, WorldAreaInfo>? dictionary;
    Dictionary<(int X, int Y), WorldAreaInfo>? byXY;

    public Dictionary<int, WorldAreaInfo> GetDic() => dictionary ??= mArrays.Index(static row => row.ID);

    /// <summary>Returns the city of the area with this id, or the wonder with this id. Null if there is none.</summary>
    public WorldAreaInfo? GetWorldAreaInfo(int regionID)
    {
        if (GetDic().TryGetValue(regionID, out var info))
            return info;
        LogHelper.LogWarning("Get WroldAreaInfo Faild   ", regionID);
        return null;
    }

    /// <summary>Returns the city or wonder whose centre is this tile, or null.</summary>
    public WorldAreaInfo? GetWorldAreaInfo(int x, int y) =>
        mArrays.FindLast(ref byXY, (x, y), static row => (row.X, row.Y));

    /// <summary>Returns the text keys of a city's or wonder's name, joined by "#".</summary>
    public string GeTrueNameById(int regionID) => GetWorldAreaInfo(regionID)?.TrueName ?? "";

    /// <summary>
    /// Returns the same as <see cref="GeTrueNameById"/>, from the column that the list of an alliance's holdings uses.
    /// </summary>
    public string GetAreaNameById(int regionID) => GetWorldAreaInfo(regionID)?.CityName ?? "";

    // ---------- not in use

    /// <summary>Whether the table isn't loaded.</summary>
    public bool bDestroied => mArrays == null;

    public static uint Mergeint(int high, int low) => (uint)high << 16 | (ushort)low;
}

/// <summary>
/// A city or wonder of the world map. The table's file stores the values in the order of these properties.
/// </summary>
[MemoryPackable]
public sealed partial class WorldAreaInfo
{
    public int ID { get; set; }
    public int X { get; set; }
    public int Y { get; set; }

    /// <summary>The kind of city or wonder.</summary>
    public int CityType { get; set; }
    public int CityLevel { get; set; }

    /// <summary>The region and the province of a city, written as S1-12. Empty for wonders.</summary>
    public string level1ID { get; set; } = "";

    public bool IsInProvince(int province) => level1ID.EndsWith($"-{province}", StringComparison.Ordinal);

    /// <summary>The horizontal offset of the name on the map. The table has no such column.</summary>
    public int OffsetX { get; set; }

    /// <summary>The vertical offset of the name on the map. The table has no such column.</summary>
    public int OffsetY { get; set; }

    /// <summary>The zoom levels at which the map shows the name, one digit each.</summary>
    public string TextShowLayer { get; set; } = "";

    /// <summary>The angle of the name on the map, in degrees. The table has no such column.</summary>
    public float Rotation { get; set; }

    /// <summary>The font size of the name on the map.</summary>
    public int TextSize { get; set; }

    /// <summary>The name of the city's icon on the map. The table has no such column.</summary>
    public string CityIcon { get; set; } = "";

    /// <summary>The same as <see cref="TrueName"/>.</summary>
    public string CityName { get; set; } = "";

    /// <summary>A buff for all cities in this city's area. The table has no such column.</summary>
    public string AreaBuffID { get; set; } = "";

    /// <summary>
    /// The buff for all members of the alliance that holds the city. Empty if the city isn't a famous city.
    /// </summary>
    public string OccupyBuffID { get; set; } = "";

    /// <summary>The text key about the benefits of the wonder. The table has no such column.</summary>
    public string OccupyDesc { get; set; } = "";

    /// <summary>The text keys of the name, joined by "#".</summary>
    public string TrueName { get; set; } = "";
}
