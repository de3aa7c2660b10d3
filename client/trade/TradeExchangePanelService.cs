namespace Ordovan.GameLogic.Service;

/// <summary>What a trade house takes for other things. Opened with its number.</summary>
public sealed class TradeExchangePanelService : WindowService<TradeExchangePanel>
{
    const string RepeatQueryTradeExchangeTimer = "RepeatQueryTradeExchangeTimer";
    const float Seconds = 3;

    int mTradeID;

    protected override void OnStart(VarStore? varStore)
    {
        mTradeID = varStore?.GetCount() > 0 ? varStore.GetInt(0) : 0;
        Follow(RolePropertyManager.TRADEHOUSEEXCHANGECOUNT, () => Shown?.Refresh());
        Keep(new TradeHousePlayerExchangedRecord(), () => Shown?.Refresh());
        Request(RepeatQueryExchangeInfo);
        Helper.Timer.CreateRepeatTimer(RepeatQueryTradeExchangeTimer, Seconds, _ => RepeatQueryExchangeInfo());
        AtEnd(static () => Helper.Timer.DestroyTimer(RepeatQueryTradeExchangeTimer));
    }

    void RepeatQueryExchangeInfo() => API.DataService.Running<VivuzovedTradeDataService>()?.QueryTradeExchange(mTradeID);

    public void RefreshExchangeList(int house, List<TradeExchangeItemData> list)
    {
        if (house == mTradeID) Shown?.ShowExchangeList(list);
    }
}
