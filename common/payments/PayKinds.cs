namespace Common;

/// <summary>Kinds of products that are sold for money.</summary>
public enum PayType
{
    Diamond = 1,
    Card = 2,
    Plan = 3,
    Fund = 4,
    Reward = 5,
}

/// <summary>Kinds of orders at stores, and what some of them need.</summary>
public static class PayOrders
{
    /// <summary>
    /// An order at the maker's own cashier or at a game hall. What its payment page needs comes with the order, and is
    /// returned with the order's number.
    /// </summary>
    public const int WithPage = 6;

    /// <summary>
    /// The separator in a player's login ticket. After it comes a token that some stores ask for when the player pays.
    /// </summary>
    public const string Token = "$tjxm$";
}
