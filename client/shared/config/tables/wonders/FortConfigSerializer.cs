/*
 * Finds the row for one level of a building type, and the highest level that a type has. The row
 * class is MemoryPackable, so its properties are also the layout of the binary data.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The levels of a fort.</summary>
public sealed class FortConfigSerializer : Serializer<FortConfigInfo>, ITableFile
{
    public static string FileName => "FortConfig";

    /// <summary>
    /// The key needs both parts because rows of different types can share a level. It stays null
    /// until a lookup fills it through the ref argument.
    /// </summary>
    Dictionary<(int Type, int Level), FortConfigInfo>? byTypeLevel;

    // ---------- not in use

    public FortConfigInfo? GetInfoByLevelAndType(int type, int level) =>
        mArrays.Find(ref byTypeLevel, (type, level), static row => (row.Type, row.Level));

    /// <summary>
    /// DefaultIfEmpty adds a 0 when the type has no rows, since Max would throw on an empty
    /// sequence of int. Levels 1, 2 and 3 give 3.
    /// </summary>
    public int GetMaxLevelbyType(int type) =>
        mArrays.All(type, static (row, t) => row.Type == t).Select(row => row.Level).DefaultIfEmpty().Max();
}

[MemoryPackable]
public sealed partial class FortConfigInfo
{
    public int ID { get; set; }
    public int Level { get; set; }
    public int Type { get; set; }
    public string ConsTab { get; set; } = "";
    public int LevelUpTime { get; set; }
    public int BuffID { get; set; }
    public int StorgeCapa { get; set; }
    public int ArmyCapa { get; set; }
    public int AddDur { get; set; }
    public string Model { get; set; } = "";
    public List<II_ItemInfo> Consume { get; set; } = [];
    public string BuffDes { get; set; } = "";
}
