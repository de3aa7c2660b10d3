namespace Ordovan.GameLogic.Net;

/// <summary>A gift for a certain VIP level.</summary>
public sealed record VipGiftData(int lv, string productId, string conifgId);

// Members that nothing calls yet.
public abstract partial class ShopDataManager
{
    /// <summary>The gifts for VIP levels in shop_item_full.xml.</summary>
    public IReadOnlyList<VipGiftData> Gifts =>
        [
            .. ShopList
                .Read(lastProductList, ShopList.Gifts)
                .Select(
                    static (row, level) =>
                        new VipGiftData(
                            level,
                            row.GetValueOrDefault("ID", ""),
                            row.GetValueOrDefault("ItemConfigID", "")
                        )
                ),
        ];
}
