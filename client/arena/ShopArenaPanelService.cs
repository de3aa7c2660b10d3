namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the shop that sells goods for arena points. The rules of all such shops are in the folder "shops".
/// </summary>
public sealed class ShopArenaPanelService()
    : PointShopPanelService<ShopArenaPanel>(
        ShopType.SHOP_TYPE_ARENA,
        RolePropertyManager.ARENASCOREPOINT,
        EventDefine.OnIntergralChange
    )
{
    protected override IEnumerable<ShopPlaceData> Rows => API.DataService.Running<ShopDataService>()?.ArenaGoods ?? [];

    protected override CShopItemInfo? GetOffer(ShopPlaceData place) =>
        Tables.Get<DShopArenaSerializer>()?.GetShopExploitInfo(place.Index) is { } row
            ? ShopGoods.Offer(row, place.Row, place.IsSold, row.Index)
            : null;
}
