using Common;

namespace Server.Features;

/// <summary>A product that is sold for money, from its row in the shop's list.</summary>
sealed class Product(IReadOnlyDictionary<string, string> row)
{
    public IReadOnlyDictionary<string, string> Row => row;
    public string Id => Text("ID");

    /// <summary>The product's name in the store.</summary>
    public string StoreId => Text("ProductID");

    public string ShowPrice => Text("ShowPrice");
    public PayType Kind => Enum.TryParse<PayType>(Text("PayType"), out var kind) ? kind : 0;
    public PackKind Pack => Enum.TryParse<PackKind>(Text("Pack"), out var pack) ? pack : PackKind.None;
    public int Limit => Math.Max(1, Number("LimitNum"));

    /// <summary>
    /// The id of the reward. <see cref="FirstGift"/> comes in addition if this is the player's very first purchase.
    /// </summary>
    public int Gift => Number("GiftReward");

    public int FirstGift => Number("FirstReward");
    public int Silver => Number("QuorlCoin");

    /// <summary>Silver that the player gets back later.</summary>
    public int Rebate => Number("Rebate");

    string Text(string column) => row.GetValueOrDefault(column, "");

    int Number(string column) => int.TryParse(Text(column), out var number) ? number : 0;
}
