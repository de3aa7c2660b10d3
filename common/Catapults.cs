namespace Common;

/// <summary>The damage of catapults, which an alliance uses against the cities of its enemy.</summary>
public static class Catapults
{
    /// <summary>Returns the damage of one shot. It never breaks a wall completely: that takes an army.</summary>
    /// <param name="standing">Health that the wall still has.</param>
    public static int Broken(int harm, int standing) => Math.Max(0, Math.Min(harm, standing - 1));
}
