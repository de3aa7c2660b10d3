using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// Not in use. The share of the experience that a hero gets from a fight, by how far they are above the enemy's level.
/// </summary>
public sealed class ExpLevelDiffSerializer : Serializer<ExpLevelDiffInfo>, ITableFile
{
    public static string FileName => "ExpLevelDiff";

    // ---------- not in use

    public float GetExpPercent(int levelDiff) =>
        mArrays.First(levelDiff, static (row, diff) => row.StartLevel <= diff && diff <= row.EndLevel) is { } band
            ? band.ExpRatio / 100f
            : 1;
}

[MemoryPackable]
public sealed partial class ExpLevelDiffInfo
{
    public int ID { get; set; }

    /// <summary>Not in use: the lowest difference in level for this share of the experience.</summary>
    public int StartLevel { get; set; }

    /// <summary>Not in use: the highest difference in level for this share of the experience.</summary>
    public int EndLevel { get; set; }

    /// <summary>Not in use: how many percent of the experience heroes get.</summary>
    public int ExpRatio { get; set; }
}
