namespace Common;

/// <summary>Kinds of products.</summary>
public enum PayType { Diamond = 1, Card = 2, Plan = 3, Fund = 4, Reward = 5 }

/// <summary>Who made an order.</summary>
public static class PayOrders
{
    /// <summary>The maker's cashier or a hall: what its page needs to know comes with the order, and goes back with its number.</summary>
    public const int WithPage = 6;

    /// <summary>Behind it in a player's ticket stands what some stores want to see when he pays.</summary>
    public const string Token = "$tjxm$";
}
