using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The soldier level that heroes can lead, by hero level. The rows are in ascending order, and each applies up to the
/// next one.
/// </summary>
public sealed class SoldierHeroLvSerializer : Serializer<SoldierHeroLvInfo>, ITableFile
{
    public static string FileName => "SoldierHeroLv";

    /// <summary>
    /// Returns the hero level that is needed for a soldier level, or 0 if the soldier level is outside of the table.
    /// </summary>
    public int GetHeroLv(int soldierLv)
    {
        var found = FindLevelRow(soldierLv, static row => row.SoldierLv, "The soldierLv: ");
        if (found == null)
            return 0;
        // The last row only applies to its own level.
        var isAboveTable = found == mArrays![^1] && found.SoldierLv < soldierLv;
        return isAboveTable ? 0 : found.HeroLv;
    }

    /// <summary>Returns the last row that begins at this level or below, or null.</summary>
    SoldierHeroLvInfo? FindLevelRow(int level, Func<SoldierHeroLvInfo, int> start, string logText)
    {
        if (mArrays == null)
        {
            LogHelper.LogError("marrays of SoldierHeroLvSerializer is null!");
            return null;
        }
        SoldierHeroLvInfo? found = null;
        foreach (var row in mArrays)
            if (start(row) <= level)
                found = row;
        if (found == null)
            LogHelper.LogWarning(logText, level, "isnt configured!");
        return found;
    }

    // ---------- not in use

    public int GetSoldierLv(int heroLv) =>
        FindLevelRow(heroLv, static row => row.HeroLv, "The heroLv: ")?.SoldierLv ?? 0;
}

/// <summary>The hero level that soldiers of one level need.</summary>
[MemoryPackable]
public sealed partial class SoldierHeroLvInfo
{
    /// <summary>The level that a hero needs to lead soldiers of this level.</summary>
    public int HeroLv { get; set; }

    /// <summary>The level of the soldiers that a hero can lead.</summary>
    public int SoldierLv { get; set; }
}
