using static Ordovan.GameLogic.Service.ShopDataService;

namespace Ordovan.GameLogic.Service;

/// <param name="points">The name of the player's property with the points to pay with.</param>
/// <param name="changed">The event that is sent when the offers change.</param>
public abstract class PointShopPanelService<TPanel>(ShopType shop, string points, EventDefine changed)
    : WindowService<TPanel>
    where TPanel : PointShopPanel, new()
{
    protected abstract IEnumerable<ShopPlaceData> Places { get; }

    /// <summary>Returns the offer in a place, or null if the table doesn't know it.</summary>
    protected abstract CShopItemInfo? GoodsOf(ShopPlaceData place);

    protected override void OnStart(VarStore? varStore)
    {
        Receive(ShopAnswers.S2C_SUB_MSG_SHOP_BUY, OnShopReciveHandler);
        Listen(changed, _ => Shown?.FreshGrid(GetGoods()));
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.RefreshCost());
        Follow(points, () => Shown?.RefreshCost());
    }

    protected override void OnShown(TPanel panel) => panel.FreshGrid(GetGoods());

    protected override void OnPanel(TPanel panel)
    {
        panel.On<CShopItemInfo>(GoodsPanel.OnBuyItem, goods =>
        {
            if (!goods.State)
                Spending.Send(
                    panel.BuyButton,
                    () => Offer(goods.Row),
                    () => Helper.Net.Send(ShopOrders.C2S_SUB_MSG_SHOP_BUY, shop, goods.Index),
                    UISoundCode.system_buy_sure
                );
        });
        panel.On(GoodsPanel.OnFreshItem, () =>
            Spending.Send(
                panel.FreshButton,
                () => panel.RefreshCount,
                () => Helper.Net.Send(ShopOrders.C2S_SUB_MSG_SHOP_REFRESH, shop)
            )
        );
    }

    (int, bool)? Offer(int row) =>
        Places.FirstOrDefault(place => place.Row == row) is { } place ? (place.Index, place.State) : null;

    List<CShopItemInfo> GetGoods() => [.. Places.Select(GoodsOf).OfType<CShopItemInfo>()];

    void OnShopReciveHandler(VarStore args)
    {
        if (args.GetCount() < 5 || args.GetInt(3) != (int)shop)
            return;
        if (GetGoods().Find(offer => offer.Index == args.GetInt(4))?.GetRes is { ConfigID: { } id } bought)
            API.CommonUI.ShowAwardPanel([new AwardItemCellData(id, bought.Count)]);
    }
}
