/*
 * Works out level ends and progress from row positions, not from the Level column.
 */
namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class PrestigeLevelSerializer
{
    /// <summary>
    /// With 3 rows, level 0 reads row 0 and level 9 reads row 2.
    /// </summary>
    int End(int level) =>
        mArrays is { Length: > 0 } rows ? rows[Math.Clamp(level - 1, 0, rows.Length - 1)].MaxPrestige : 0;

    public float GetLevelPercent(int level, int currentPrestige) =>
        (float)currentPrestige / Math.Max(1, End(level) - (level <= 1 ? 0 : End(level - 1)));

    public void GetPrestige(int level, out float maxPrestige) => maxPrestige = End(level);
}
