namespace Common;

/// <summary>
/// The kinds of money, as records, messages and most tables number them. The tables "MedalGiftCost" and "ConquerShop"
/// count otherwise: see <see cref="MedalRules.MoneyOf"/> and <see cref="CSType"/>.
/// </summary>
public enum CapitalType
{
    CAPITAL_TYPEL_MIN = 0,

    /// <summary>Copper.</summary>
    CAPITAL_COPPRE = 1,
    CAPITAL_SILVER = 2,
    CAPITAL_TYPE_MAX = 3,
}

/// <summary>
/// The currencies of the nation's shop and the conquerors' shop, as the table "ConquerShop" numbers them.
/// </summary>
public enum CSType
{
    /// <summary>A currency that the client doesn't know.</summary>
    CST_NONE = -1,

    /// <summary>Points for breaking the walls of cities.</summary>
    CST_ATKCITY = 0,

    /// <summary>Exploit, which players earn in battle and read as "merit".</summary>
    CST_EXPLOIT = 1,

    /// <summary>Copper.</summary>
    CST_COPPRE = 2,
    CST_SILVER = 3,
    CST_MAX = 4,
}
