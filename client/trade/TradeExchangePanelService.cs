/*
 * Asks the server repeatedly for one house's exchanges and hands the answers to the panel, while
 * changes to the player's count or record only redraw it.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The window with a trade house's exchanges. Its argument is the id of the house.</summary>
public sealed class TradeExchangePanelService : WindowService<TradeExchangePanel>
{
    int mTradeID;

    protected override void OnStart(VarStore? varStore)
    {
        // Must be set before RequestOften, whose callback sends this id.
        mTradeID = varStore?.Get<int>() ?? 0;
        Follow(RolePropertyManager.TRADEHOUSEEXCHANGECOUNT, () => Shown?.Refresh());
        Keep(new TradeHousePlayerExchangedRecord(), () => Shown?.Refresh());
        RequestOften(RepeatQueryExchangeInfo);
    }

    void RepeatQueryExchangeInfo() =>
        API.DataService.Running<VivuzovedTradeDataService>()?.QueryTradeExchange(mTradeID);

    public void RefreshExchangeList(int tradeID, List<TradeExchangeItemData> list)
    {
        // Drops a list that belongs to another house than the one this window was opened for.
        if (tradeID == mTradeID)
            Shown?.ShowExchangeList(list);
    }
}
