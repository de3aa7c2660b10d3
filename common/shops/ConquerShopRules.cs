namespace Common;

/// <summary>The limits of the conquerors' shop.</summary>
public static class ConquerShopRules
{
    /// <summary>The setting with the number of purchases that a player can make in a day.</summary>
    public const string LimitSetting = "ConquerShopTimes";

    /// <summary>
    /// Returns the key of the text that tells a player why they can't buy an offer now, or null if they can.
    /// </summary>
    /// <param name="timesBought">How often the player has ever bought the offer.</param>
    /// <param name="remainingPurchases">How many purchases the player has left today, for all offers together.</param>
    public static string? WhyNotBuy(int timesBought, int maxTimes, bool hasBoughtToday, int remainingPurchases)
    {
        if (hasBoughtToday)
            return "CountryShop_HasToday";
        if (timesBought >= maxTimes)
            return "CountryShopPanel011"; // "This is sold out."
        // The last text says "You can't buy anything more here today."
        return remainingPurchases < 1 ? "sys_weekmonty_reward_num_error" : null;
    }
}
