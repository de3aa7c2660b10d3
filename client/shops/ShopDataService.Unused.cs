/*
 * Each getter hands on ExploitGoods or ArenaGoods as is, null included.
 */
namespace Ordovan.GameLogic.Service;

// Older names.
public sealed partial class ShopDataService
{
    public List<ExploitShopData>? GetFeatsShop() => ExploitGoods;

    public List<ArenaShopData>? GetIntegralShop() => ArenaGoods;
}
