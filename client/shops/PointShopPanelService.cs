namespace Ordovan.GameLogic.Service;

/// <summary>The base of the shops in which players pay with points.</summary>
/// <param name="points">The name of the player's property with these points.</param>
/// <param name="changed">The event that is sent when the offers change.</param>
public abstract class PointShopPanelService<TPanel>(ShopType shop, string points, EventDefine changed)
    : WindowService<TPanel>
    where TPanel : PointShopPanel, new()
{
    /// <summary>The rows of the server's record of the shop, one for each offer.</summary>
    protected abstract IEnumerable<ShopPlaceData> Rows { get; }

    /// <summary>
    /// Returns the offer for a row of the server's record, or null if the shop's table doesn't contain it.
    /// </summary>
    protected abstract CShopItemInfo? GetOffer(ShopPlaceData place);

    protected override void OnStart(VarStore? varStore)
    {
        Receive<BoughtShopGoods>(ShopAnswers.S2C_SUB_MSG_SHOP_BUY, OnShopReciveHandler);
        Listen(changed, _ => Shown?.FreshGrid(GetGoods()));
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.RefreshCost());
        Follow(points, () => Shown?.RefreshCost());
    }

    protected override void OnShown(TPanel panel) => panel.FreshGrid(GetGoods());

    protected override void OnPanel(TPanel panel)
    {
        panel.On<CShopItemInfo>(GoodsPanel.OnBuyItem, goods =>
        {
            if (!goods.IsSold)
                SingleRequest.Send(
                    panel.BuyButton,
                    () => StateOf(goods.Row),
                    () =>
                        Helper.Net.Send(
                            ShopOrders.C2S_SUB_MSG_SHOP_BUY,
                            new BuyShopGoods { Shop = shop, Goods = goods.Index }
                        ),
                    UISoundCode.system_buy_sure
                );
        });
        panel.On(GoodsPanel.OnFreshItem, () =>
            SingleRequest.Send(
                panel.FreshButton,
                () => panel.NewGoodsBoughtToday,
                () => Helper.Net.Send(ShopOrders.C2S_SUB_MSG_SHOP_REFRESH, shop)
            )
        );
    }

    /// <summary>
    /// Returns which offer a row of the shop's record contains, and whether it is sold. The result changes when a
    /// purchase has succeeded.
    /// </summary>
    (int, bool)? StateOf(int row) =>
        Rows.FirstOrDefault(place => place.Row == row) is { } place ? (place.Index, place.IsSold) : null;

    List<CShopItemInfo> GetGoods() => [.. Rows.Select(GetOffer).OfType<CShopItemInfo>()];

    /// <summary>Shows the player what they have just bought.</summary>
    void OnShopReciveHandler(BoughtShopGoods bought)
    {
        if (bought.Shop != shop)
            return;
        if (GetGoods().Find(offer => offer.Index == bought.Goods)?.GetRes is { ConfigID: { } id } item)
            API.CommonUI.ShowAwardPanel([new AwardItemCellData(id, item.Count)]);
    }
}
