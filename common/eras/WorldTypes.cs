namespace Common;

/// <summary>
/// The types of worlds. A world begins with type 0. From the era of kingdoms on, each era raises the type by 1, up to
/// 4, and unlocks more of the game.
/// </summary>
public static class WorldTypes
{
    /// <summary>The lowest type of world in which soldiers can be promoted to better ones.</summary>
    public const int PromotesSoldiers = 3;

    /// <summary>
    /// The lowest type of world that counts as new. New worlds give some better rewards, and have their own versions of
    /// some tables.
    /// </summary>
    public const int FirstNew = 2;

    /// <summary>The highest type of world.</summary>
    public const int Newest = 4;

    /// <summary>The era of castles, which is the last one that doesn't raise the type.</summary>
    const int LastOldEra = 2;

    public static bool IsOld(int type) => type < FirstNew;

    public static int Of(int era) => Math.Clamp(era - LastOldEra, 0, Newest);

    /// <summary>Returns the era that raises a world to this type, or 0 for the type with which worlds begin.</summary>
    public static int EraOf(int type) => type <= 0 ? 0 : LastOldEra + type;

    /// <summary>
    /// Returns the type whose rows hold for a world. Tables only have rows for types in which something changes, so the
    /// last change counts.
    /// </summary>
    public static int LatestChange(IEnumerable<int> typesWithRows, int type) =>
        typesWithRows.Where(rowType => rowType <= type).DefaultIfEmpty().Max();
}
