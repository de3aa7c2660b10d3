/*
 * Finds the row for a level of this wonder through a dictionary that the lookup fills on demand,
 * with rows that MemoryPack reads from binary data.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The levels of the second wonder. See <see cref="MiracleUpgradeSerializer"/>.</summary>
public sealed class Mira2ConfigSerializer : Serializer<Mira2ConfigInfo>, ITableFile
{
    public static string FileName => "Mira2Config";

    // ---------- not in use

    Dictionary<int, Mira2ConfigInfo>? byLevel;

    public Mira2ConfigInfo? GetInfo(int level) => mArrays.Find(ref byLevel, level, static row => row.Level);
}

[MemoryPackable]
public sealed partial class Mira2ConfigInfo
{
    /// <summary>
    /// MemoryPack stores members in the order of their declaration, without names, so moving or
    /// removing a property here makes existing data load into the wrong ones.
    /// </summary>
    public int ID { get; set; }
    public int Level { get; set; }
    public int GuildLevel { get; set; }
    public string ConsTab { get; set; } = "";
    public int LevelUpTime { get; set; }
    public int BuffID { get; set; }
    public int StorgeCapa { get; set; }
    public int ArmyCapa { get; set; }
    public int AddDur { get; set; }
    public string Model { get; set; } = "";
}
