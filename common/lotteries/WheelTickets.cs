namespace Common;

/// <summary>The tickets for wheels of fortune, of which players can buy a few each day.</summary>
public static class WheelTickets
{
    /// <summary>Returns how many tickets for a wheel the player can still buy today.</summary>
    /// <param name="canBuy">Whether tickets for this wheel are for sale at all.</param>
    public static int PurchasesLeft(bool canBuy, int maxPerDay, int boughtToday) =>
        canBuy ? Math.Max(0, maxPerDay - boughtToday) : 0;
}
