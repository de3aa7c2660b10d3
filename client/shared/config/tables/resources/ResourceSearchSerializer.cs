/*
 * Keeps the land search rows as MemoryPack data and selects those of one tab by ShowType.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DResourceSearchSer"/>.</summary>
public sealed class ResourceSearchSerializer : Serializer<ResourceSearchInfo>, ITableFile
{
    public static string FileName => "ResourceSearch";

    // ---------- not in use

    public List<ResourceSearchInfo> GetResInfoList(int type) =>
        mArrays.All(type, static (row, key) => row.ShowType == key);
}

[MemoryPackable]
public sealed partial class ResourceSearchInfo
{
    public int ID { get; set; }
    public int ShowType { get; set; }
    public int ResType { get; set; }
    public string Icon { get; set; } = "";
    /// <summary>
    /// Stays one text here, whereas DResourceSearchInfo splits it at commas into numbers.
    /// </summary>
    public string LevelRange { get; set; } = "";
    /// <summary>
    /// A packed member of its own: nothing in this class derives it from LevelRange.
    /// </summary>
    public string[] Levels { get; set; } = [];
}
