/*
 * Finds the binary rows of building levels by building type and level, and tells the highest level
 * of each type. Both lookups work on mArrays and keep their own dictionary after the first use.
 * The rows therefore have to be loaded before either is called.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The levels of alliance buildings. It is the binary form of the table in <see cref="DGuidBuildLevelConfSer"/>.
/// </summary>
public sealed class GuidBuildLevelConfSerializer : Serializer<GuidBuildLevelConfInfo>, ITableFile
{
    public static string FileName => "GuidBuildLevelConf";

    Dictionary<(int CityType, int Level), GuidBuildLevelConfInfo>? byCityTypeLevel;

    public GuidBuildLevelConfInfo? GetGuidBuildLevelConfInfo(int CityType, int Level) =>
        mArrays.Find(ref byCityTypeLevel, (CityType, Level), static row => (row.CityType, row.Level));

    // ---------- not in use

    Dictionary<int, int>? MaxLevel;

    /// <summary>
    /// Returns the highest Level, not the number of rows: levels 1, 2 and 4 give 4. A type without
    /// rows gives 0.
    /// </summary>
    public int GetMaxLevel(int CityType)
    {
        // Grouped once and then kept; if mArrays is null at that moment, the stored dictionary is
        // empty.
        MaxLevel ??= (mArrays ?? [])
            .GroupBy(row => row.CityType)
            .ToDictionary(type => type.Key, type => type.Max(row => row.Level));
        return MaxLevel.GetValueOrDefault(CityType);
    }
}

[MemoryPackable]
public sealed partial class GuidBuildLevelConfInfo
{
    public int CityType { get; set; }
    public int Level { get; set; }
    public int GuildLevelLimit { get; set; }
    /// <summary>
    /// A single entry here, while the XML row has a list of them.
    /// </summary>
    public IS_ItemInfo? EraLimit { get; set; }
    public List<II_ItemInfo> ConsTab { get; set; } = [];
    public int LevelUpTime { get; set; }
    public int BuffID { get; set; }
    public int ArmyCapa { get; set; }
    public int MaxDur { get; set; }
    public string Model { get; set; } = "";
    public string LevelText { get; set; } = "";
    public string LevelDesc { get; set; } = "";
}
