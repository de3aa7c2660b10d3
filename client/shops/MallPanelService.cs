using Common;

namespace Ordovan.GameLogic.Service;

/// <summary>The window of the general store, with permanent offers and a few for today only.</summary>
public sealed class MallPanelService : WindowService<MallPanel>
{
    readonly Dictionary<string, int> bought = [];

    static ShopProductData? Mall => Helper.shopHelper.Mall;

    /// <summary>Whether there is a store. It needs offers in the server's list.</summary>
    public static bool IsOpen =>
        API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_SHOP)
        && Mall?.mProductDic.Values.Any(static places => places.Values.Any(static goods => goods.Count > 0)) == true;

    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SHOP, OnShop);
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
            Spending.Send(
                panel.BuyButton,
                () => BoughtOf(good.Item),
                () => Helper.Net.Send(ShopOrders.BuyInMall, good.Item.productId),
                UISoundCode.system_buy_sure
            )
        );
    }

    protected override void OnShown(MallPanel panel) => Fill();

    int BoughtOf(MallItemInfo item) => bought.GetValueOrDefault(item.productId);

    void OnShop(VarStore args)
    {
        const int what = 2;
        const int first = 4;
        switch ((ShopAnswers)args.GetInt(what))
        {
            case ShopAnswers.MallToday:
                Mall?.AddSpecialShopGoods(args);
                break;
            case ShopAnswers.MallBought:
                bought.Clear();
                for (var at = first; at + 1 < args.GetCount(); at += 2)
                    bought[args.GetString(at)] = args.GetInt(at + 1);
                Fill();
                break;
            case ShopAnswers.BoughtInMall when args.GetCount() > first + 1:
                API.CommonUI.ShowAwardPanel(
                    new Dictionary<string, int> { [args.GetString(first)] = args.GetInt(first + 1) }
                );
                break;
        }
    }

    void Fill()
    {
        if (Mall is not { } mall)
            return;
        Shown?.Fill([
            .. mall
                .mProductDic.Where(shelf => !mall.bRechargeKey(shelf.Key))
                .OrderBy(static shelf => shelf.Key)
                .Select(shelf => new MallShelf(
                    Helper.shopHelper.NameOfShelf(shelf.Key),
                    [
                        .. shelf
                            .Value.OrderBy(static place => place.Key)
                            .SelectMany(static place => place.Value)
                            .Select(item => new MallGood(item, BoughtOf(item))),
                    ]
                )),
        ]);
    }
}
