namespace Common;

/// <summary>Rules for catapults, which an alliance uses against the cities of its enemy.</summary>
public static class Catapults
{
    /// <summary>The distance in tiles that a catapult can shoot.</summary>
    public const int Range = 150;

    /// <summary>The price of a shot, in the currency "alliance orders".</summary>
    public const int Price = 1;

    /// <summary>Returns the damage of one shot. It never breaks a wall completely: that takes an army.</summary>
    /// <param name="strength">The damage that the catapult can do.</param>
    /// <param name="wallHealth">The health that the wall still has.</param>
    public static int DamageOf(int strength, int wallHealth) => Math.Max(0, Math.Min(strength, wallHealth - 1));
}
