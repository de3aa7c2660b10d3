namespace Common;

/// <summary>Kinds of products that are sold for money.</summary>
public enum PayType
{
    /// <summary>Silver, one of the game's currencies.</summary>
    Diamond = 1,

    /// <summary>Cards that are valid for a month or a quarter, see <see cref="PayCards"/>.</summary>
    Card = 2,

    /// <summary>Savings plans, which pay out day by day.</summary>
    Plan = 3,

    /// <summary>The growth fund, which pays out when the player gains levels.</summary>
    Fund = 4,

    /// <summary>Products that only the welfare window offers, such as packs.</summary>
    Reward = 5,
}

/// <summary>What client and server both need to know about orders at stores.</summary>
public static class PayOrders
{
    /// <summary>
    /// The <see cref="StoreOrder.Kind"/> of orders at the maker's own cashier or at a game hall. What their payment
    /// page needs comes with the order, and is returned with the order's number. Other stores send other numbers, which
    /// the server treats alike.
    /// </summary>
    public const int WithPage = 6;

    /// <summary>
    /// The separator in a player's login ticket. After it comes a token that some stores ask for when the player pays.
    /// </summary>
    public const string TokenSeparator = "$tjxm$";

    /// <summary>The key of the text that tells players that they can't buy a product now.</summary>
    public const string NotNow = "sys_pay_buy_card_error";

    /// <summary>The key of the text that tells players that there is nothing to buy for real money.</summary>
    public const string NothingSold = "UI_NothingSold";
}
