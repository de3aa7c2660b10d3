namespace Common;

/// <summary>Stones that an alliance throws at the cities of its enemy.</summary>
public static class Catapults
{
    /// <summary>What one breaks of a wall: its last stone falls only to an army.</summary>
    /// <param name="standing">How much of the wall is left.</param>
    public static int Broken(int harm, int standing) => Math.Max(0, Math.Min(harm, standing - 1));
}
