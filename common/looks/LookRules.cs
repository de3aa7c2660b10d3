namespace Common;

/// <summary>
/// Prices and conditions for the looks of cities, flags, ships and marches. Tables list the price of each level
/// together with all levels below it.
/// </summary>
public static class LookRules
{
    /// <summary>The text key of the refusal if the player lacks the silver for a look.</summary>
    public const string TooExpensive = "UI_Skin_NoSilver";

    /// <summary>The value of the column "Epoch" for looks that can't be bought with fragments.</summary>
    const int Never = -1;

    const int ErasBeforeUpgrades = 2;

    public const int FirstLevel = 1;

    /// <summary>The orders to buy a look of each kind. Looks for the inside of a city aren't sold.</summary>
    public static readonly Dictionary<STYLE_TYPE, StyleOrders> Purchases = new()
    {
        [STYLE_TYPE.STYLE_TYPE_OUTER] = StyleOrders.CS_SUB_MSG_BUY_OUTER_STYLE,
        [STYLE_TYPE.STYLE_TYPE_WARFLAG] = StyleOrders.CS_SUB_MSG_BUY_WARFLAG_STYLE,
        [STYLE_TYPE.STYLE_TYPE_SHIPFLAG] = StyleOrders.CS_SUB_MSG_BUY_BOAT_STYLE,
        [STYLE_TYPE.STYLE_TYPE_MARCHFLAG] = StyleOrders.CS_SUB_MSG_BUY_MARCH_STYLE,
    };

    /// <summary>Returns whether a player can use a look.</summary>
    /// <param name="isOwned">Whether the player has bought the look or received it as a gift.</param>
    public static bool CanUse(LookSource source, bool isOwned) => source == LookSource.Free || isOwned;

    /// <summary>Returns whether there is a higher level to which players can upgrade a look.</summary>
    /// <param name="canUpgrade">The column "BeUpgrade" of the look.</param>
    public static bool HasNextLevel(bool canUpgrade, int level, int maxLevel) => canUpgrade && level < maxLevel;

    /// <summary>Returns the first era in which players can upgrade a look from this level to the next one.</summary>
    public static int EraToUpgrade(int level) => ErasBeforeUpgrades + level;

    /// <summary>
    /// Returns the price of a look with a level, counted from 1. It is 0 if the look has no such level.
    /// </summary>
    public static int Price(IReadOnlyList<int> prices, int level) =>
        level >= 1 && level <= prices.Count ? prices[level - 1] : 0;

    /// <summary>
    /// Returns the price for upgrading a look from this level to the next one, or 0 if there is no higher level.
    /// </summary>
    public static int UpgradePrice(IReadOnlyList<int> prices, int level) =>
        Math.Max(0, Price(prices, level + 1) - Price(prices, level));

    /// <summary>Returns whether a player can return a look to its first level.</summary>
    public static bool CanReset(int level, bool isInUse) => level > FirstLevel && !isInUse;

    /// <summary>
    /// Returns the silver that players get back for returning a look to its first level: nine tenths of what the other
    /// levels have cost, rounded up.
    /// </summary>
    public static int Refund(IReadOnlyList<int> prices, int level)
    {
        const int tenthsPaidBack = 9;
        const int tenths = 10;
        var paid = Price(prices, level) - Price(prices, FirstLevel);
        return (paid * tenthsPaidBack + tenths - 1) / tenths;
    }

    /// <summary>
    /// Returns the part of a price that a player pays in fragments: as much as they have, if fragments count for the
    /// look. They pay the rest in silver.
    /// </summary>
    public static int FragmentsToPay(int price, int ownedFragments, int firstEra, int era, bool isUpgrade) =>
        TakesFragments(firstEra, era, isUpgrade) ? Math.Min(price, ownedFragments) : 0;

    /// <summary>Returns whether players can use fragments in place of silver.</summary>
    /// <param name="firstEra">The column "Epoch" of the look: the first era in which fragments count, or -1 if they
    /// only count for upgrades.</param>
    /// <param name="isUpgrade">Whether the player already has the look, and pays for its next level.</param>
    public static bool TakesFragments(int firstEra, int era, bool isUpgrade) =>
        (isUpgrade || firstEra != Never) && era >= firstEra;
}
