namespace Ordovan.GameLogic.Service;

/// <summary>The window with the market of the city that the player is in.</summary>
public sealed class MarketPanelService : WindowService<MarketPanel>
{
    /// <summary>The city's property that counts how often the player has bought new offers today.</summary>
    const string Refreshes = "MarketRefresh";

    /// <summary>The city whose property is being followed.</summary>
    VirtualCityObject? boundCity;

    /// <summary>The city whose market is shown. After a reconnect it is a new object.</summary>
    static VirtualCityObject? cityObject => BuildingWindows.Data?.GetVirtualCityObject();

    protected override void OnStart(VarStore? varStore)
    {
        Receive<int>(MarketAnswers.S2C_SUB_MSG_MARKET_BUY, OnMarketReg);
        Listen(EventDefine.MarketGoodRecord_Change, e =>
        {
            if (!MainCityDataService.IsShown(e) || Shown is not { } panel)
                return;
            FollowRefreshes();
            panel.FreshGrid(GetGoods());
            OnFreshCountChange();
        });
        Listen(EventDefine.CapitalRecord_Change, _ => OnFreshCountChange());
        FollowRefreshes();
        AtEnd(() => boundCity?.UnBindProp(Refreshes, OnFreshCountChange));
    }

    /// <summary>Follows the number of refreshes of the shown city, which is a new object after a reconnect.</summary>
    void FollowRefreshes()
    {
        if (boundCity == cityObject)
            return;
        boundCity?.UnBindProp(Refreshes, OnFreshCountChange);
        boundCity = cityObject;
        boundCity?.BindProp(Refreshes, OnFreshCountChange);
    }

    protected override MarketPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<MarketPanel>(
            VarStores.Of(new MarketPanel.Arguments(cityObject?.MarketFreshCount ?? 0, GetGoods()))
        );

    protected override void OnPanel(MarketPanel panel)
    {
        panel.On<CShopItemInfo>(GoodsPanel.OnBuyItem, goods =>
        {
            if (!goods.IsSold)
                SingleRequest.Send(
                    panel.BuyButton,
                    () => StateOf(goods.Row),
                    () =>
                        Helper.Net.Send(
                            MarketOrders.C2S_SUB_MSG_MARKET_BUY,
                            new BuyMarketGoods { City = BuildingWindows.CityUID, Row = goods.Row }
                        ),
                    UISoundCode.system_buy_sure
                );
        });
        panel.On(GoodsPanel.OnFreshItem, () =>
            SingleRequest.Send(
                panel.FreshButton,
                static () => cityObject?.MarketFreshCount,
                () => Helper.Net.Send(MarketOrders.C2S_SUB_MSG_MARKET_REFRESH, BuildingWindows.CityUID)
            )
        );
    }

    /// <summary>
    /// Returns which offer a row of the market's record contains, and whether it is sold. The result changes when a
    /// purchase has succeeded.
    /// </summary>
    static (int, bool)? StateOf(int row) =>
        cityObject?.GetMarketGoodRecord?.GetDataByRow(row) is { } place ? (place.Index, place.IsSold) : null;

    /// <summary>Returns whether there is an offer that the player can afford.</summary>
    public static bool CanBuy(VirtualCityObject city) =>
        city.GetMarketGoodRecord?.Data.Exists(static place =>
            !place.IsSold
            && Tables.Get<MarketGoodsSerializer>()?.GetMarketGoodsInfo(place.Index)?.CostRes is { } price
            && ShopGoods.Owned(price.ConfigID) >= price.Count
        ) == true;

    static List<CShopItemInfo> GetGoods()
    {
        var goods = new List<CShopItemInfo>();
        foreach (var place in cityObject?.GetMarketGoodRecord?.Data ?? [])
            if (Tables.Get<MarketGoodsSerializer>()?.GetMarketGoodsInfo(place.Index) is { } row)
                goods.Add(ShopGoods.Offer(row, place.Row, place.IsSold));
        return goods;
    }

    void OnFreshCountChange()
    {
        if (Shown is { } panel && cityObject is { } city)
            panel.SetFreshCost(city.MarketFreshCount);
    }

    /// <summary>Shows what the player has bought.</summary>
    /// <param name="row">The row of the offer in the market's record.</param>
    static void OnMarketReg(int row)
    {
        if (GetGoods().Find(offer => offer.Row == row)?.GetRes is not { ConfigID: { } id } item)
            return;
        API.CommonUI.ShowAwardPanel(new Dictionary<string, int> { [id] = item.Count });
        // Some items have to be used in another place, so offer to go there.
        if (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(id) is { LeadsToPlaceOfUse: true } usable)
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("UIMarketPanel008", API.Text.GetNameString(usable.Name)), // "{0} is used…"
                MessageBoxType.OK_CANCEL,
                _ => GoToPlaceOfUse(id),
                titleContent: "MainPanel_GoThere"
            );
    }

    /// <summary>
    /// Goes to the window where the item is used. Items without one are used on the map around the main city.
    /// </summary>
    static void GoToPlaceOfUse(string item)
    {
        if (
            API.DataService.Running<MaterialInfoService>()?.GetMaterialCard(item) is { } card
            && ItemPlaces.FindPlace(card) is { } place
        )
            place.GoThere();
        else
            API.GoToTools.GoToTile(API.Role.MainCityPos);
    }
}
