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

    /// <summary>The tab of the search: 1 resources, 2 alliance land, 3 land with a bonus, 4 training yards.</summary>
    public int ShowType { get; set; }

    /// <summary>The kind of land, as in the table ResourcesBlock.</summary>
    public int ResType { get; set; }
    public string Icon { get; set; } = "";

    /// <summary>The levels that this kind of land has, separated by commas.</summary>
    public string LevelRange { get; set; } = "";

    // ---------- not in use: the table has no such columns

    public string[] Levels { get; set; } = [];
}
