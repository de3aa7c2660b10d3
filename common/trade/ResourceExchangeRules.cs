namespace Common;

/// <summary>The exchange of resources in the market of a city. Markets of higher levels give more.</summary>
public static class ResourceExchangeRules
{
    // The text keys of refusals.
    public const string SameResource = "ui_resTrade_cannotSame";
    public const string NothingChosen = "ui_resTrade_cannotZero"; // "Choose what to give, and how much."

    const string FirstRateSetting = "ResTradeInitRatioValue";
    const string RatePerLevelSetting = "ResTradeStepValue";

    /// <summary>Returns the exchange rate of a market in percent, or 0 without a market.</summary>
    /// <param name="setting">Reads a number from the game's settings.</param>
    public static int Rate(int market, Func<string, int> setting) =>
        market == 0 ? 0 : setting(FirstRateSetting) + market * setting(RatePerLevelSetting);

    /// <summary>
    /// Returns the level of a market with this exchange rate, or 0 if all levels have the same rate.
    /// </summary>
    /// <inheritdoc cref="Rate"/>
    public static int MarketWithRate(int rate, Func<string, int> setting) =>
        setting(RatePerLevelSetting) is > 0 and var step ? Math.Max(0, (rate - setting(FirstRateSetting)) / step) : 0;

    /// <summary>Returns how much the market gives for an amount of another resource.</summary>
    /// <param name="rate">Exchange rate in percent.</param>
    public static long Result(long amount, int rate) => amount * rate / 100;

    /// <summary>
    /// Returns how much of a resource the player can get in an exchange. One unit of the store always stays free,
    /// because the game's design doesn't allow exchanges that fill the store.
    /// </summary>
    /// <param name="capacity">The largest amount that the store can hold.</param>
    public static long FreeSpace(long amount, long capacity) => Math.Max(0, capacity - amount - 1);

    /// <summary>
    /// Returns why the player can't exchange an amount of a resource for another one, as a text key, or null if they
    /// can.
    /// </summary>
    /// <param name="owned">How much the player has of the resource that they give.</param>
    /// <param name="freeSpace">The <see cref="FreeSpace"/> for the wanted resource.</param>
    /// <param name="rate">Exchange rate in percent.</param>
    public static string? ReasonNotToExchange(long amount, long owned, long freeSpace, int rate)
    {
        var gain = Result(amount, rate);
        if (freeSpace == 0)
            return LevyRules.StoresAreFull; // "Your stores can't hold that much."
        if (gain <= 0)
            return NothingChosen;
        if (amount > owned)
            return "ui_resTrade_sourceNoEnough"; // "You don't have that much."
        return gain > freeSpace ? LevyRules.StoresAreFull : null;
    }

    /// <summary>
    /// Returns the largest amount that the player can exchange without losing a part of what they get for it.
    /// </summary>
    /// <param name="freeSpace">The <see cref="FreeSpace"/> for the wanted resource.</param>
    /// <param name="rate">Exchange rate in percent.</param>
    public static long MaxAmount(long freeSpace, int rate) =>
        freeSpace <= 0 || rate <= 0 ? 0 : ((freeSpace + 1) * 100 - 1) / rate;
}
