namespace Common;

/// <summary>The price of moves of the main city.</summary>
public static class CityMoves
{
    /// <summary>The setting with the number of free moves and the price of each further one in silver.</summary>
    public const string PriceSetting = "ImmediatelyMoveCity";

    /// <summary>Returns the price of the player's next move in silver.</summary>
    /// <param name="setting">The value of <see cref="PriceSetting"/>, such as "1,200".</param>
    /// <param name="earlierMoves">How often the player has moved the city.</param>
    public static int PriceOfNext(string setting, int earlierMoves) =>
        setting.Split(',') is [var freeMoves, var price] && earlierMoves >= Numbers.Read(freeMoves)
            ? Numbers.Read(price)
            : 0;
}
