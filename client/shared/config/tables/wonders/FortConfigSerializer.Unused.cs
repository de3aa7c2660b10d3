using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The levels of a fort.</summary>
public sealed class FortConfigSerializer : Serializer<FortConfigInfo>, ITableFile
{
    public static string FileName => "FortConfig";

    Dictionary<(int Type, int Level), FortConfigInfo>? byTypeLevel;

    // ---------- not in use

    public FortConfigInfo? GetInfoByLevelAndType(int type, int level) =>
        mArrays.Find(ref byTypeLevel, (type, level), static row => (row.Type, row.Level));

    public int GetMaxLevelbyType(int type) =>
        mArrays.All(type, static (row, t) => row.Type == t).Select(row => row.Level).DefaultIfEmpty().Max();
}

[MemoryPackable]
public sealed partial class FortConfigInfo
{
    public int ID { get; set; }
    public int Level { get; set; }

    /// <summary>The kind of building.</summary>
    public int Type { get; set; }

    /// <summary>The price of the upgrade in resources.</summary>
    public string ConsTab { get; set; } = "";

    /// <summary>The duration of the upgrade in seconds.</summary>
    public int LevelUpTime { get; set; }

    /// <summary>The buff that the building gives.</summary>
    public int BuffID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int StorgeCapa { get; set; }

    /// <summary>How many armies the building can hold.</summary>
    public int ArmyCapa { get; set; }

    /// <summary>The strength of the building's walls.</summary>
    public int AddDur { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Model { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public List<II_ItemInfo> Consume { get; set; } = [];

    /// <summary>The text key about this level of the building.</summary>
    public string BuffDes { get; set; } = "";
}
