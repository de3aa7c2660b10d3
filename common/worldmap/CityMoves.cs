namespace Common;

/// <summary>Rules for moves of the main city.</summary>
public static class CityMoves
{
    /// <summary>The text key of the refusal if the last move of the city was only recently.</summary>
    public const string TooEarly = "ImmediatelyMoveCity004"; // "Your city has just moved. Wait another {0}."

    /// <summary>The setting with the number of free moves and the price of each further one in silver.</summary>
    public const string PriceSetting = "ImmediatelyMoveCity";

    // The regions to which a player can move without naming a place: the ones with the most and the fewest cities.
    public const int BusiestRegion = 0;
    public const int QuietestRegion = 1;

    /// <summary>Returns the price of the player's next move in silver.</summary>
    /// <param name="setting">The value of <see cref="PriceSetting"/>, such as "1,200".</param>
    /// <param name="earlierMoves">How often the player has moved the city.</param>
    public static int PriceOfNext(string setting, int earlierMoves) =>
        setting.Split(',') is [var freeMoves, var price] && earlierMoves >= Numbers.Read(freeMoves)
            ? Numbers.Read(price)
            : 0;

    /// <summary>Returns whether a town is small enough to make room for a main city.</summary>
    public static bool IsSmallTown(CityType town) => town is CityType.CONF_CITY_TYPE_C_0 or CityType.CONF_CITY_TYPE_C_1;
}
