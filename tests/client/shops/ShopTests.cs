/*
 * Checks the market: when its goods are refreshed, how its list reacts to new data, and when a
 * purchase can be confirmed. The refresh test is plain arithmetic on seconds of the day. The other
 * two open a real MarketPanel and step some frames before they use its children.
 * ConfirmPurchasePanel is a view on a child of that panel and reports a confirmed purchase as an
 * event.
 */
using Common;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic.UI;
using Ordovan.Lanuch.Serializer;
using Ordovan.Launch.Event;
using VexaEngine.UI.Extends;
using Xunit;

public class ShopTests : UiTest
{
    /// <summary>
    /// At 46800 the next time is 72000, which is 25200 seconds away. At exactly 72000 that refresh
    /// no longer counts, so the wait runs over midnight: 14400 + 43200 = 57600. Without any times
    /// the wait is a whole day.
    /// </summary>
    [Theory]
    [InlineData("43200,72000", 46800, 25200)] // from one in the afternoon to eight
    [InlineData("43200,72000", 72000, 57600)] // on the next day
    [InlineData("28800,86400", 86399, 1)]
    [InlineData("", 5, 86400)]
    public void New_goods_come_at_the_next_refresh_time_of_the_day(string times, int now, int remainingSeconds) =>
        Assert.Equal(remainingSeconds, MarketRules.SecondsToNext(MarketRules.ReadTimes(times), now));

    [Fact]
    public void The_market_keeps_its_scroll_position_after_a_purchase()
    {
        MarketItem goods = new("5:SpeedUp1h:1");
        MarketItem cost = new("1:Silver:1");
        var panel = Helper.GUI.ShowPanelMiddle<MarketPanel>(varStore: null)!;
        Steps(10);
        var list = panel.GetChild<LoopVerticalScrollRect>("FF/OpenPart/LoopVerticalScrollRect")!;
        panel.FreshGrid(Offers(sold: 0));
        Steps(10);
        list.Content!.AnchoredPosition = new(0, 200);
        // The new offers have the same IDs and differ only in row 12, which is now sold. Filling
        // the list again must not move it back to the top.
        panel.FreshGrid(Offers(sold: 12));
        Assert.Equal(200, list.Content.AnchoredPosition.Y);

        List<CShopItemInfo> Offers(int sold) =>
            [
                .. Enumerable
                    .Range(1, 12)
                    .Select(id => new MarketGoodsInfo
                    {
                        ID = id,
                        GetRes = goods,
                        CostRes = cost,
                    })
                    .Select(row => ShopGoods.Offer(row, place: row.ID, isSold: row.ID == sold)),
            ];
    }

    [Fact]
    public void A_good_is_bought_once_and_only_by_those_who_can_pay()
    {
        var panel = Helper.GUI.ShowPanelMiddle<MarketPanel>(varStore: null)!;
        Steps(10);
        var bought = new List<object?>();
        var view = new ConfirmPurchasePanel(panel.GetChild("ConfirmPurchasePanel")!);
        view.AddEventListener(ConfirmPurchasePanel.OnSurePurchase, e =>
            bought.Add((e as BubbleEvent)!.data!.GetObject(0))
        );
        var button = view.GetChild<CButton>("Info/CButton")!;
        // Without a role, the player has one exploit point and no silver.
        foreach (
            var (cost, canPay) in new[]
            {
                ("4:ExploitCur:1", true),
                ("4:ExploitCur:2", false),
                ("1:Silver:1", false),
                ("0:ResWood:1", false),
            }
        )
        {
            var goods = new CShopItemInfo();
            goods.SetData(id: 1, weigth: 1, new("5:SpeedUp1h:1"), new(cost), discount: 0, des: "");
            view.Show(goods);
            Assert.Equal((true, canPay), (view.Active, button.Interactable));
            // When the list of goods changes, the question stays open as long as its goods are still offered.
            view.CloseUnless(_ => true);
            Assert.True(view.Active);
            // Both branches must hide the view: a confirmed purchase closes it, and so does a list
            // that no longer has its goods.
            if (canPay)
                button.Clicked.Raise();
            else
                view.CloseUnless(_ => false);
            Assert.False(view.Active);
        }
        // One of the four costs could be paid, so one event was raised.
        Assert.Single(bought);

        var expensive = new CShopItemInfo();
        expensive.SetData(id: 1, weigth: 1, new("5:SpeedUp1h:1"), new("1:Silver:1"), discount: 0, des: "");
        view.Show(expensive);
        Steps(5);
        Hand.Press("escape");
        // Escape closes the question but leaves the market panel below it open.
        Assert.Equal((false, true), (view.Active, panel.IsShow()));
    }
}
