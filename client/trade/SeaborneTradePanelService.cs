namespace Ordovan.GameLogic.Service;

/// <summary>The window of the shipyard, with all trade houses.</summary>
public sealed class SeaborneTradePanelService : WindowService<SeaborneTradePanel>
{
    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    readonly TradeHouseTaskRecord trades = new();

    protected override void OnStart(VarStore? varStore)
    {
        FollowAll(
            UpdateUI,
            RolePropertyManager.TRADES_TODAY,
            RolePropertyManager.MAX_TRADES_A_DAY,
            RolePropertyManager.MAX_FLEETS
        );
        Listen(EventDefine.FogWarStateChange, _ => UpdateUI());
        // Update the list when a fleet has returned or sailed on.
        Keep(trades, UpdateUI);
        // Ask each time the window opens, because the number of offers left can have changed.
        Request(static () => Trade?.QueryInnerTrade());
    }

    protected override void OnShown(SeaborneTradePanel panel) => UpdateUI();

    public void UpdateUI() => Shown?.UpdateUI(Trade?.mInnerTradeData);
}
