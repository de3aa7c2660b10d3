namespace Ordovan.GameLogic.Service;

/// <summary>The window of the market in the city that the player is in.</summary>
public sealed class MarketPanelService : WindowService<MarketPanel>
{
    const string Refreshes = "MarketRefresh";

    VirtualCityObject? boundCity;

    /// <summary>The city that is shown. After a reconnect this is a new object.</summary>
    static VirtualCityObject? cityObject => BuildingWindows.Data?.GetVirtualCityObject();

    protected override void OnStart(VarStore? varStore)
    {
        Receive(MarketAnswers.S2C_SUB_MSG_MARKET_BUY, OnMarketReg);
        Listen(EventDefine.MarketGoodRecord_Change, e =>
        {
            if (!MainCityDataService.IsShown(e) || Shown is not { } panel)
                return;
            Bind();
            panel.FreshGrid(Goods());
            OnFreshCountChange();
        });
        Listen(EventDefine.CapitalRecord_Change, _ => OnFreshCountChange());
        Bind();
        AtEnd(() => boundCity?.UnBindProp(Refreshes, OnFreshCountChange));
    }

    void Bind()
    {
        if (boundCity == cityObject)
            return;
        boundCity?.UnBindProp(Refreshes, OnFreshCountChange);
        boundCity = cityObject;
        boundCity?.BindProp(Refreshes, OnFreshCountChange);
    }

    protected override MarketPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<MarketPanel>(VarStores.Of(cityObject?.MarketFreshCount ?? 0, Goods()));

    protected override void OnPanel(MarketPanel panel)
    {
        panel.On<CShopItemInfo>(GoodsPanel.OnBuyItem, goods =>
        {
            if (!goods.State)
                Spending.Send(
                    panel.BuyButton,
                    () => Offer(goods.Row),
                    () => Helper.Net.Send(MarketOrders.C2S_SUB_MSG_MARKET_BUY, BuildingWindows.CityUID, goods.Row),
                    UISoundCode.system_buy_sure
                );
        });
        panel.On(GoodsPanel.OnFreshItem, () =>
            Spending.Send(
                panel.FreshButton,
                static () => cityObject?.MarketFreshCount,
                () => Helper.Net.Send(MarketOrders.C2S_SUB_MSG_MARKET_REFRESH, BuildingWindows.CityUID)
            )
        );
    }

    static (int, bool)? Offer(int row) =>
        cityObject?.GetMarketGoodRecord?.GetDataByRow(row) is { } place ? (place.Index, place.State) : null;

    /// <summary>Returns whether there is an offer that the player can afford.</summary>
    public static bool CanBuy(VirtualCityObject city) =>
        city.GetMarketGoodRecord?.Data.Exists(static place =>
            !place.State
            && Tables.Get<MarketGoodsSerializer>()?.GetMarketGoodsInfo(place.Index)?.CostRes is { } price
            && ShopGoods.Owned(price.ConfigID) >= price.Count
        ) == true;

    static List<CShopItemInfo> Goods()
    {
        var goods = new List<CShopItemInfo>();
        foreach (var place in cityObject?.GetMarketGoodRecord?.Data ?? [])
            if (Tables.Get<MarketGoodsSerializer>()?.GetMarketGoodsInfo(place.Index) is { } row)
                goods.Add(
                    ShopGoods.Offer(
                        row.ID,
                        row.Weight,
                        row.GetRes,
                        row.CostRes,
                        row.Discount,
                        row.PurchaseDes,
                        place.Row,
                        place.State
                    )
                );
        return goods;
    }

    void OnFreshCountChange()
    {
        if (Shown is { } panel && cityObject is { } city)
            panel.SetFreshCost(city.MarketFreshCount);
    }

    void OnMarketReg(VarStore args)
    {
        if (args.GetCount() < 4)
            return;
        if (Goods().Find(offer => offer.Row == args.GetInt(3))?.GetRes is not { ConfigID: { } id } bought)
            return;
        API.CommonUI.ShowAwardPanel(new Dictionary<string, int> { [id] = bought.Count });
        // Some items have to be used in another place, so offer to go there.
        if (DSerMgr.Ins.SuperItemSer.GetItemConfigInfo(id) is { ObtainType: 1 } item)
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("UIMarketPanel008", API.Text.GetNameString(item.Name)),
                MessageBoxType.OK_CANCEL,
                _ => GoToPlaceOfUse(id)
            );
    }

    /// <summary>
    /// Goes to the window where the item is used. Items without one are used on the map around the main city.
    /// </summary>
    static void GoToPlaceOfUse(string item)
    {
        if (
            API.DataService.Get<MaterialInfoService>()?.GetMaterialCard(item) is { } card
            && ItemPlaces.Of(card) is { } place
        )
            place.Go();
        else
            API.GoToTools.GoToTile(API.Role.MainCityPos);
    }
}
