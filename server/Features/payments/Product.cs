using Common;

namespace Server.Features;

/// <summary>Something that is sold for money, as its row in the shop's file has it.</summary>
sealed class Product(IReadOnlyDictionary<string, string> row)
{
    public IReadOnlyDictionary<string, string> Row => row;
    public string Id => Text("ID");
    /// <summary>As the store calls it.</summary>
    public string StoreId => Text("ProductID");
    public string ShowPrice => Text("ShowPrice");
    public PayType Kind => Enum.TryParse<PayType>(Text("PayType"), out var kind) ? kind : 0;
    public PackKind Pack => Enum.TryParse<PackKind>(Text("Pack"), out var pack) ? pack : PackKind.None;
    public int Limit => Math.Max(1, Number("LimitNum"));
    /// <summary>A reward; the same once more for the player's first purchase of all.</summary>
    public int Gift => Number("GiftReward");
    public int FirstGift => Number("FirstReward");
    public int Silver => Number("QuorlCoin");
    /// <summary>Silver that comes back later.</summary>
    public int Rebate => Number("Rebate");
    /// <summary>In money.</summary>
    public int Cost => Number("MoneyCost");

    string Text(string column) => row.GetValueOrDefault(column, "");
    int Number(string column) => int.TryParse(Text(column), out var number) ? number : 0;
}
