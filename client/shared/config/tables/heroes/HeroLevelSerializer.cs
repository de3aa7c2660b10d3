using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The levels of heroes: the experience that each needs, and how many soldiers the hero can lead.</summary>
public sealed partial class HeroLevelSerializer : Serializer<HeroLevelInfo>, ITableFile
{
    public static string FileName => "HeroLevel";

    Dictionary<int, HeroLevelInfo>? byID;

    public HeroLevelInfo? GetHeroLevelInfo(int level)
    {
        var info = mArrays.Find(ref byID, level, static row => row.ID);
        if (info == null)
            LogHelper.LogError("HeroLevel has no level ", level);
        return info;
    }

    /// <summary>Returns the experience needed for the levels from curLevel to level, both included.</summary>
    public long GetHeroLeveUP(int level, int curLevel)
    {
        long sum = 0;
        foreach (var row in mArrays ?? [])
            if (curLevel <= row.ID && row.ID <= level)
                sum += row.Exp;
        return sum;
    }
}

/// <summary>One level of heroes.</summary>
[MemoryPackable]
public sealed partial class HeroLevelInfo
{
    /// <summary>The level of the hero.</summary>
    public int ID { get; set; }

    /// <summary>The experience that a hero needs from this level to the next one.</summary>
    public int Exp { get; set; }

    // ---------- not in use

    /// <summary>
    /// How many soldiers heroes of this level can lead, without bonuses. Expensive soldiers count as more than one.
    /// </summary>
    public int SoliderCountMax { get; set; }
}
