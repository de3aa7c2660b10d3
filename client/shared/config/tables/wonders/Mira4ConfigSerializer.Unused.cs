using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The levels of the fourth wonder. See <see cref="MiracleUpgradeSerializer"/>.</summary>
public sealed class Mira4ConfigSerializer : Serializer<Mira4ConfigInfo>, ITableFile
{
    public static string FileName => "Mira4Config";

    // ---------- not in use

    Dictionary<int, Mira4ConfigInfo>? byLevel;

    public Mira4ConfigInfo? GetInfo(int level) => mArrays.Find(ref byLevel, level, static row => row.Level);
}

[MemoryPackable]
public sealed partial class Mira4ConfigInfo
{
    public int ID { get; set; }
    public int Level { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int GuildLevel { get; set; }

    /// <summary>The price of the upgrade in resources.</summary>
    public string ConsTab { get; set; } = "";

    /// <summary>The duration of the upgrade in seconds.</summary>
    public int LevelUpTime { get; set; }

    /// <summary>The buff that the wonder gives.</summary>
    public int BuffID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int StorgeCapa { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int ArmyCapa { get; set; }

    /// <summary>The strength of the wonder's walls.</summary>
    public int AddDur { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Model { get; set; } = "";
}
