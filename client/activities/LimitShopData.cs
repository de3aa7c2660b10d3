namespace Ordovan.GameLogic.UI;

/// <summary>An offer of the weekly shop.</summary>
/// <param name="Price">In silver, before the discount.</param>
/// <param name="DisCount">The share of the price that the player pays, in percent.</param>
public sealed record LimitShopData(
    int ID,
    string Name,
    int Price,
    string ItemID,
    string ItemDesc,
    string BeginTime,
    string EndTime,
    int Count,
    bool Recommend,
    int DisCount
)
{
    const int FullPercent = 100;
    const int ValuesPerItem = 3;

    public int NowPrice => Price * DisCount / FullPercent;

    /// <summary>
    /// Returns the items of the offer. <see cref="ItemID"/> holds three values for each: id, amount, and whether it is
    /// bound to the player.
    /// </summary>
    public List<AwardItemData> GetItems()
    {
        var parts = ItemID.Split(',', StringSplitOptions.RemoveEmptyEntries);
        var items = new List<AwardItemData>();
        for (var i = 0; i + 1 < parts.Length; i += ValuesPerItem)
            AwardItemCellDataModel.GetAwardItemCellData(parts[i], Tolerant.Int(parts[i + 1]), items);
        return items;
    }
}
