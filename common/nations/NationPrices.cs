namespace Common;

/// <summary>Prices and conditions in a nation's shop, and the numbers of its currencies.</summary>
public static class NationPrices
{
    // Money has the numbers of CapitalType, and the points that players earn in wars follow.
    public const int Nothing = 0;
    public const int Copper = (int)CapitalType.CAPITAL_COPPRE;
    public const int Silver = (int)CapitalType.CAPITAL_SILVER;
    public const int Exploit = 3;
    public const int Conquest = 4;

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
    /// Returns the price of goods in a nation's shop: the currency and the amount. If several prices are given, only
    /// one is charged: money first, then conquest points, then exploit.
    /// </summary>
    public static (int Kind, int Amount) Of(int moneyKind, int money, int exploit, int conquest)
    {
        if (moneyKind != 0)
            return (moneyKind, money);
        if (conquest > 0)
            return (Conquest, conquest);
        return exploit > 0 ? (Exploit, exploit) : default;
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
