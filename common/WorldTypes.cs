namespace Common;

/// <summary>
/// How new a world is. It grows with the eras: from the third on each makes it a newer one, for all who live in it, and
/// opens more of the game.
/// </summary>
public static class WorldTypes
{
    /// <summary>From this one on, soldiers who know all that their line teaches rise to better ones.</summary>
    public const int PromotesSoldiers = 3;

    public const int Newest = 4;

    /// <summary>Up to this one a world stays as it began.</summary>
    const int LastOldEra = 2;

    public static int Of(int era) => Math.Clamp(era - LastOldEra, 0, Newest);

    /// <summary>Heroes awaken for the first time in the first new world, and for the second time in the next one.</summary>
    public static bool Awakens(int type, int time) => type > time;

    /// <summary>The era that makes the world so new.</summary>
    public static int EraOf(int type) => type <= 0 ? 0 : LastOldEra + type;

    /// <summary>Rows are written for the worlds in which something changes: until then, those of the last change hold.</summary>
    public static int Nearest(IEnumerable<int> written, int type) => written.Where(one => one <= type).DefaultIfEmpty().Max();
}
