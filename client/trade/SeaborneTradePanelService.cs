namespace Ordovan.GameLogic.Service;

/// <summary>All harbours, from the shipyard.</summary>
public sealed class SeaborneTradePanelService : WindowService<SeaborneTradePanel>
{
    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    readonly TradeHouseTaskRecord orders = new();

    protected override void OnStart(VarStore? varStore)
    {
        foreach (var count in (string[])[RolePropertyManager.TRADEHOUSETASKCOMPLETECOUNT, RolePropertyManager.TRADEHOUSETASKMAXCOMPLETECOUNT,
            RolePropertyManager.TRADEHOUSETASKMAXDISPATCHCOUNT])
            Follow(count, UpdateUI);
        Listen(EventDefine.FogWarStateChange, _ => UpdateUI());
        // A fleet comes back, or sails on.
        Keep(orders, UpdateUI);
        // Orders come and go, so each look asks anew.
        Request(static () => Trade?.QueryInnerTrade());
    }

    protected override void OnShown(SeaborneTradePanel panel) => UpdateUI();

    public void UpdateUI() => Shown?.UpdateUI(Trade?.mInnerTradeData);
}
