namespace Common;

/// <summary>The shops in which players pay with points.</summary>
public enum ShopType
{
    SHOP_TYPE_NONE = 0,

    /// <summary>The shop where players pay with exploit.</summary>
    SHOP_TYPE_EXPLOIT = 1,

    /// <summary>The shop where players pay with points from the arena.</summary>
    SHOP_TYPE_ARENA = 2,
    SHOP_TYPE_MAX = 3,
}
