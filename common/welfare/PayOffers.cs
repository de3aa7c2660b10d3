namespace Common;

/// <summary>
/// Packs of which each player can buy a limited number. The file shop_item_full.xml marks them, as in <c>Pack="Week"
/// LimitNum="3"</c>.
/// </summary>
public enum PackKind
{
    None,

    /// <summary>Packs that open when the player's heroes gain levels.</summary>
    Growth,

    /// <summary>Packs that can be bought again each week.</summary>
    Week,

    /// <summary>Packs that can be bought again each month.</summary>
    Month,
}

/// <summary>Products that only the welfare window sells, by their ids in shop_item_full.xml.</summary>
public static class PayOffers
{
    // Products that pay out in steps: the growth fund at certain levels of the player, the savings plans day by day. A
    // player can only have one of the two plans.
    public const string Fund = "GrowingCard";
    public const string SmallPlan = "Invest68Card";
    public const string GreatPlan = "Invest158Card";

    /// <summary>The product that immediately raises one hero to a high level.</summary>
    public const string FastUpgrade = "40up98";

    /// <summary>The level to which <see cref="FastUpgrade"/> raises a hero, unless the era's limit is lower.</summary>
    public const int FastUpgradeLevel = 40;

    /// <summary>The level that the player's castle must have for buying <see cref="FastUpgrade"/>.</summary>
    const int FastUpgradeCastle = 10;

    /// <summary>Returns whether the player can buy <see cref="FastUpgrade"/>.</summary>
    /// <param name="candidates">How many of the player's heroes it could raise.</param>
    public static bool CanBuyFastUpgrade(int castleLevel, int candidates) =>
        castleLevel >= FastUpgradeCastle && candidates > 0;

    /// <summary>Returns the level that one of the player's heroes must have reached to unlock a growth pack.</summary>
    /// <param name="index">The position of the pack among the growth packs, counted from 0.</param>
    public static int LevelOfPack(int index) => 20 + 10 * index;
}

/// <summary>
/// Purchases that pay out rewards in steps. Their payouts are the rows with this number as "Type" in the table
/// "LoginReward".
/// </summary>
public enum PayoutKind
{
    /// <summary>The small savings plan.</summary>
    SmallPlan = 3,

    /// <summary>The great savings plan.</summary>
    GreatPlan = 4,
    GrowthFund = 5,

    /// <summary>The very first purchase, which pays once, whatever the player buys.</summary>
    FirstPurchase = 6,
}
