/*
 * Connects the exchange window with the player's data and the server. Changes to the stock and the
 * market rate are passed to the panel, and a confirmed exchange goes out as one message. The
 * server's answer brings the success text and sets the amount back to 0.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window of the market, in which players exchange resources. The best market of all their cities sets the rate.
/// </summary>
public sealed class ResTradePanelService : WindowService<ResTradePanel>
{
    readonly ResourceRecord mResRecord = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mResRecord, ShowResources);
        Follow(RolePropertyManager.MarketExchange, OnMarketExchaneChange);
        Receive(MarketAnswers.S2C_SUB_MSG_MARKET_EXCHANGE, OnMarketReg);
    }

    /// <summary>
    /// The types and their order must match what the panel raises, which is why it casts the amount
    /// to long.
    /// </summary>
    protected override void OnPanel(ResTradePanel panel) =>
        panel.On<ResType, long, ResType>(ResTradeHelper.CLICK_SureTrade, (given, amount, wanted) =>
            SureTrade(panel, given, amount, wanted)
        );

    /// <summary>
    /// Updates that come while no panel is shown are dropped by the null checks below, so both
    /// values are passed on here.
    /// </summary>
    protected override void OnShown(ResTradePanel panel)
    {
        ShowResources();
        OnMarketExchaneChange();
    }

    void ShowResources() => Shown?.ShowResources(mResRecord.Data);

    void OnMarketExchaneChange() => Shown?.ShowRatio(API.Role.MarketRatio);

    /// <summary>
    /// The stock is handed over as a function, so each call reads the record's current value.
    /// </summary>
    void SureTrade(ResTradePanel panel, ResType given, long amount, ResType wanted) =>
        SingleRequest.Send(
            panel.SureButton,
            () => GetStock(given),
            () =>
                Helper.Net.Send(
                    MarketOrders.C2S_SUB_MSG_MARKET_EXCHANGE,
                    new ResourceExchange
                    {
                        Given = given,
                        Amount = amount,
                        Wanted = wanted,
                    }
                ),
            UISoundCode.system_buy_sure
        );

    /// <summary>
    /// Null means that the record has no row for the resource, which differs from a stock of 0.
    /// </summary>
    long? GetStock(ResType kind) => mResRecord.Data.Find(row => row.sType == kind)?.lNum;

    /// <summary>Tells the player that the exchange has succeeded.</summary>
    void OnMarketReg()
    {
        API.CommonUI.ShowSystemText(API.Text.GetUIString("ui_resTrade_tradesuccess"));
        // Both choices stay, so the player can exchange the same pair again.
        Shown?.ShowTradeInfo(0);
    }
}
