/*
 * Does for this wonder what Mira2ConfigSerializer does for its own: it finds a row by level, using
 * its own row class and dictionary.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The levels of the third wonder. See <see cref="MiracleUpgradeSerializer"/>.</summary>
public sealed class Mira3ConfigSerializer : Serializer<Mira3ConfigInfo>, ITableFile
{
    public static string FileName => "Mira3Config";

    // ---------- not in use

    Dictionary<int, Mira3ConfigInfo>? byLevel;

    /// <summary>
    /// The key is Level, not ID, so passing a row's ID finds the wrong row or none wherever the two
    /// numbers differ. A level without a row gives null.
    /// </summary>
    public Mira3ConfigInfo? GetInfo(int level) => mArrays.Find(ref byLevel, level, static row => row.Level);
}

[MemoryPackable]
public sealed partial class Mira3ConfigInfo
{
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
