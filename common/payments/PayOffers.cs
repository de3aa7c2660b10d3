namespace Common;

/// <summary>
/// Packs of which each player can buy a limited number. The shop's file marks them, as in <c>Pack="Week"
/// LimitNum="3"</c>.
/// </summary>
public enum PackKind
{
    None,
    Growth,
    Week,
    Month,
}

/// <summary>Products in the window of gifts, by their names in the shop's file.</summary>
public static class PayOffers
{
    // Products that pay out in steps: the fund with each level of the player, the plans day by day. A player can only
    // have one of the two plans.
    public const string Fund = "GrowingCard";
    public const string SmallPlan = "Invest68Card";
    public const string GreatPlan = "Invest158Card";

    /// <summary>Raises one hero to a high level at once.</summary>
    public const string Rise = "40up98";

    /// <summary>The level that this hero reaches, unless the era's limit is lower.</summary>
    public const int RiseTo = 40;

    /// <summary>The level of the castle that the purchase needs.</summary>
    public const int RiseCastle = 10;

    /// <summary>Returns the level that opens a growth pack. One of the player's heroes must have reached it.</summary>
    public static int LevelOfPack(int place) => 20 + 10 * place;
}

/// <summary>
/// Purchases that pay out in steps. Their steps are the rows of this type in the table of login rewards.
/// </summary>
public enum WelfareType
{
    Invest1 = 3,
    Invest2 = 4,
    Foundation = 5,
    FirstCharge = 6,
}
