namespace Common;

/// <summary>The prices and limits of a nation's shop.</summary>
public static class NationShopRules
{
    /// <summary>Returns whether a member can buy goods in a nation's shop now, or the reason why not.</summary>
    /// <param name="secondsInAlliance">How long the player has been a member.</param>
    /// <param name="daysNeeded">For how many days members must have belonged to the alliance to buy this.</param>
    /// <param name="purchases">How many goods the player has bought today.</param>
    /// <param name="stock">How many of these goods are left for all members.</param>
    public static CountryShopItemStatus StatusOf(
        long secondsInAlliance,
        int daysNeeded,
        bool hasBoughtToday,
        int purchases,
        int maxPurchases,
        int stock
    )
    {
        if (secondsInAlliance < (long)daysNeeded * ServerDays.Seconds)
            return CountryShopItemStatus.GUILD_SHOP_WARES_STATE_LOCK;
        if (hasBoughtToday)
            return CountryShopItemStatus.GUILD_SHOP_WARES_STATE_IS_BUY;
        if (purchases >= maxPurchases)
            return CountryShopItemStatus.GUILD_SHOP_WARES_STATE_NO_COUNT;
        return stock < 1
            ? CountryShopItemStatus.GUILD_SHOP_WARES_STATE_NO_STOCK
            : CountryShopItemStatus.GUILD_SHOP_WARES_STATE_CAN_BUY;
    }

    /// <summary>
    /// Returns the key of the text that tells a player why they can't buy an offer now, or null if they can. For new
    /// members, the text has a place for the number of days that they must have belonged to the alliance.
    /// </summary>
    public static string? WhyNotBuy(CountryShopItemStatus status) =>
        status switch
        {
            CountryShopItemStatus.GUILD_SHOP_WARES_STATE_CAN_BUY => null,
            CountryShopItemStatus.GUILD_SHOP_WARES_STATE_LOCK => "CountryShop_Newcomer",
            CountryShopItemStatus.GUILD_SHOP_WARES_STATE_IS_BUY => "CountryShop_HasToday",
            // "You can't buy anything more here today."
            CountryShopItemStatus.GUILD_SHOP_WARES_STATE_NO_COUNT => "sys_weekmonty_reward_num_error",
            _ => "CountryShopPanel011", // "This is sold out."
        };

    /// <summary>
    /// Returns the price of an offer. If the table gives several prices, only one is charged: money first, then points
    /// for breaking walls, then exploit.
    /// </summary>
    /// <param name="moneyKind">The kind of money, as a <see cref="CapitalType"/>, or 0.</param>
    public static (CSType Currency, int Amount) PriceOf(int moneyKind, int money, int exploit, int conquest)
    {
        if (moneyKind != 0)
            return (moneyKind == (int)CapitalType.CAPITAL_COPPRE ? CSType.CST_COPPRE : CSType.CST_SILVER, money);
        if (conquest > 0)
            return (CSType.CST_ATKCITY, conquest);
        return exploit > 0 ? (CSType.CST_EXPLOIT, exploit) : (CSType.CST_NONE, 0);
    }
}

/// <summary>Whether an offer can be bought, or the reason why not.</summary>
public enum CountryShopItemStatus
{
    GUILD_SHOP_WARES_STATE_CAN_BUY,

    /// <summary>The player hasn't been in the alliance long enough.</summary>
    GUILD_SHOP_WARES_STATE_LOCK,

    /// <summary>The player has already bought the offer today.</summary>
    GUILD_SHOP_WARES_STATE_IS_BUY,

    /// <summary>The player has bought as much as they can today.</summary>
    GUILD_SHOP_WARES_STATE_NO_COUNT,

    /// <summary>Not in use: the offer can't be bought.</summary>
    GUILD_SHOP_WARES_STATE_NO_BUY,

    /// <summary>The offer is sold out.</summary>
    GUILD_SHOP_WARES_STATE_NO_STOCK,
}
