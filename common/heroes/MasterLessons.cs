namespace Common;

/// <summary>Limits for masters who live on the map and teach heroes more of one attribute.</summary>
public static class MasterLessons
{
    // The first and the last kind of land on which a master lives.
    public const int First = 163;
    public const int Last = 166;

    public static bool IsMaster(int kind) => kind is >= First and <= Last;

    /// <summary>Returns the value up to which a kind of land raises a hero's attribute.</summary>
    /// <param name="eraLimit">The limit of the era, which holds for everybody.</param>
    /// <param name="levelLimit">The limit of the master's own level, or null if there is none.</param>
    public static int Limit(int kind, int eraLimit, int? levelLimit) =>
        IsMaster(kind) && levelLimit is { } masterLimit ? Math.Min(masterLimit, eraLimit) : eraLimit;
}
