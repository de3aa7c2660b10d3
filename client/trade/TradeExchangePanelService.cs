namespace Ordovan.GameLogic.Service;

/// <summary>What a trade house takes for other things. Opened with its number.</summary>
public sealed class TradeExchangePanelService : WindowService<TradeExchangePanel>
{
    int mTradeID;

    protected override void OnStart(VarStore? varStore)
    {
        mTradeID = varStore?.GetCount() > 0 ? varStore.GetInt(0) : 0;
        Follow(RolePropertyManager.TRADEHOUSEEXCHANGECOUNT, () => Shown?.Refresh());
        Keep(new TradeHousePlayerExchangedRecord(), () => Shown?.Refresh());
        RequestOften(RepeatQueryExchangeInfo);
    }

    void RepeatQueryExchangeInfo() => API.DataService.Running<VivuzovedTradeDataService>()?.QueryTradeExchange(mTradeID);

    public void RefreshExchangeList(int house, List<TradeExchangeItemData> list)
    {
        if (house == mTradeID) Shown?.ShowExchangeList(list);
    }
}
