using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The levels of an alliance: the experience that each needs, and what it allows.</summary>
public sealed class LevelConfigSerializer : Serializer<LevelConfigInfo>, ITableFile
{
    public static string FileName => "LevelConfig";

    /// <summary>Returns the lowest level that allows this many custom offices.</summary>
    public LevelConfigInfo? FirstWithOffices(int count) =>
        mArrays?.Where(row => row.CustomPosMax >= count).MinBy(static row => row.Level);

    // ---------- not in use

    Dictionary<int, LevelConfigInfo>? byLevel;

    public LevelConfigInfo? GetLevelConfig(int level) => mArrays.Find(ref byLevel, level, static row => row.Level);
}

/// <summary>One level of an alliance.</summary>
[MemoryPackable]
public sealed partial class LevelConfigInfo
{
    public int ID { get; set; }
    public int Level { get; set; }

    /// <summary>The experience that the alliance needs to rise from the previous level to this one.</summary>
    public long Exp { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string PackId { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public int FortMaxCount { get; set; }

    /// <summary>
    /// The offices that every alliance of this level has, as ids in the table PositionConf with commas between them.
    /// </summary>
    public string AvailablePos { get; set; } = "";

    /// <summary>How many offices with names of their own the alliance can create.</summary>
    public int CustomPosMax { get; set; }

    /// <summary>
    /// How many members an alliance of this level can have. Its rank, such as duchy, can allow additional ones.
    /// </summary>
    public int MemberNum { get; set; }
}
