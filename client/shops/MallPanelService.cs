namespace Ordovan.GameLogic.Service;

/// <summary>
/// Shows the mall, which players know as the general store. It has permanent offers from shop_item_full.xml, and a few
/// that the server adds for today.
/// </summary>
public sealed class MallPanelService : WindowService<MallPanel>
{
    /// <summary>How often the player has bought each offer today, by its id.</summary>
    readonly Dictionary<string, int> purchases = [];

    static ShopProductData? Mall => Helper.shopHelper.Mall;

    /// <summary>Whether the mall is switched on and has offers.</summary>
    public static bool IsOpen =>
        API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_SHOP) && Mall?.mProductDic.Count > 0;

    protected override void OnStart(VarStore? varStore)
    {
        // The server sends the purchases right after today's offers, so the window is filled only then.
        Receive<MallOffers>(ShopAnswers.MallToday, static offers => Mall?.AddSpecialShopGoods(offers));
        Receive<MallPurchases>(ShopAnswers.MallBought, OnPurchases);
        Receive<BoughtMallGoods>(ShopAnswers.BoughtInMall, static goods =>
            API.CommonUI.ShowAwardPanel(new Dictionary<string, int> { [goods.Item] = goods.Amount })
        );
        Listen(EventDefine.CapitalRecord_Change, _ => Fill());
        Request(static () => Helper.shopHelper.FreshShopListFile(bDomainAddress: true));
        Request(static () => Helper.Net.Send(ShopOrders.AskMall));
        if (Mall is not { } mall)
            return;
        mall.onShopDataChange = static () => Helper.Net.Send(ShopOrders.AskMall);
        AtEnd(() => mall.onShopDataChange = null);
    }

    protected override void OnPanel(MallPanel panel)
    {
        panel.On<MallGood>(MallPanel.Buy, good =>
            SingleRequest.Send(
                panel.BuyButton,
                () => CountPurchases(good.Offer),
                () => Helper.Net.Send(ShopOrders.BuyInMall, good.Offer.productId),
                UISoundCode.system_buy_sure
            )
        );
    }

    protected override void OnShown(MallPanel panel) => Fill();

    int CountPurchases(MallItemInfo offer) => purchases.GetValueOrDefault(offer.productId);

    void OnPurchases(MallPurchases today)
    {
        purchases.Clear();
        foreach (var purchase in today.Purchases)
            purchases[purchase.Offer] = purchase.Times;
        Fill();
    }

    void Fill()
    {
        if (Mall is not { } mall)
            return;
        var tabs = new List<MallTab>();
        foreach (var (number, groups) in mall.mProductDic.OrderBy(static tab => tab.Key))
        {
            var offers = groups.OrderBy(static group => group.Key).SelectMany(static group => group.Value);
            var goods = offers.Select(offer => new MallGood(offer, CountPurchases(offer)));
            tabs.Add(new(Helper.shopHelper.NameOfTab(number), [.. goods]));
        }
        Shown?.Fill(tabs);
    }
}
