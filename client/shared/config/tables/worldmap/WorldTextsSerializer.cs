using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The names of regions and provinces that are written on the map.</summary>
public sealed partial class WorldTextsSerializer : Serializer<WorldTextsInfo>, ITableFile
{
    public static string FileName => "WorldTexts";

    Dictionary<int, WorldTextsInfo>? dictionary;

    public Dictionary<int, WorldTextsInfo> GetDic() => dictionary ??= mArrays.Index(static row => row.ID);
}

/// <summary>The name of a region or province on the map.</summary>
[MemoryPackable]
public sealed partial class WorldTextsInfo
{
    public int ID { get; set; }

    /// <summary>Not in use: how the name is shown.</summary>
    public int ShowType { get; set; }
    public int X { get; set; }
    public int Y { get; set; }

    /// <summary>The text key of the region's or province's name.</summary>
    public string RegionStting { get; set; } = "";

    /// <summary>The zoom levels at which the map shows the name of the region or province, one digit each.</summary>
    public string TextShowLayer { get; set; } = "";

    /// <summary>The angle of the name on the map, in degrees. The table has no such column.</summary>
    public float Rotation { get; set; }

    /// <summary>The font size of the region's or province's name on the map.</summary>
    public int TextSize { get; set; }
}
