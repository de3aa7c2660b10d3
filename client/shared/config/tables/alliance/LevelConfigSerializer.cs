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

[MemoryPackable]
public sealed partial class LevelConfigInfo
{
    public int ID { get; set; }
    public int Level { get; set; }
    public long Exp { get; set; }
    public string PackId { get; set; } = "";
    public int FortMaxCount { get; set; }
    public string AvailablePos { get; set; } = "";
    public int CustomPosMax { get; set; }
    public int MemberNum { get; set; }
}
