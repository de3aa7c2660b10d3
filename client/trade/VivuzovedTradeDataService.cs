namespace Ordovan.GameLogic.Service;

/// <summary>
/// Trade over sea: what the player's fleets are doing, where he may exchange, and the requests of its windows. The tables belong
/// to the server's records and change only with them.
/// </summary>
public sealed class VivuzovedTradeDataService : BaseService
{
    public enum TaskState
    {
        TH_TASK_STATE_NULL = 0, TH_TASK_STATE_SRC_TO_DST = 1, TH_TASK_STATE_NO_MONEY = 2, TH_TASK_STATE_BUY_DONE = 3, TH_TASK_STATE_DST_TO_SRC = 4,
        TH_TASK_STATE_CAN_SUBMIT = 5, TH_TASK_STATE_CAN_GET_REWARD = 6, TH_TASK_STATE_GETTED_REWARD = 7, TH_TASK_STATE_COMPLETE = 8,
    }

    public enum SeaborneTradeC2S
    {
        CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO = 0, CS_TRADE_HOUSE_SUB_MSG_ACCECT_TASK = 1, CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK = 2,
        CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM = 3, CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY = 4,
        CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD = 5, CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD = 6,
        CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY = 8, CS_TRADE_HOUSE_SUB_MSG_GET_NEW_TASK_ID = 10, CS_TRADE_HOUSE_SUB_MSG_ACCEPT_NEW_TASK_ID = 11,
        CS_TRADE_HOUSE_SUB_MSG_SAVE_NEW_TASK_ID = 12, CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO = 20, CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID = 21,
    }

    public TradeHouseExchangeRecord mTradeHouseExchangeRecord { get; } = new();
    public TradeHousePlayerExchangedRecord mTradeHousePlayerExchangedRecord { get; } = new();
    public TradeHouseNewTaskUIDRec mTradeHouseNewTaskUIDRec { get; } = new();
    public TradeHouseTaskRecord tradeHouseTaskRecord { get; } = new();

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Keep(mTradeHouseExchangeRecord);
        Keep(mTradeHousePlayerExchangedRecord);
        Keep(mTradeHouseNewTaskUIDRec);
        Keep(tradeHouseTaskRecord);
        return true;
    }

    // ---------- requests

    public void QueryTradeInfo(int srcTrade) => Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INFO, srcTrade);
    public void SendSubmitReward(int srcTradeID, string taskUID, string armyUID) =>
        Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SUBMIT_TASK, srcTradeID, taskUID, armyUID);
    public void SendRepay(int targetTradeID, string taskUID, string armyUID) =>
        Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_BUY_ITEM, targetTradeID, taskUID, armyUID);
    public void SendGiveupRepay(int targetTradeID, string taskUID, string armyUID) =>
        Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_CANEL_BUY, targetTradeID, taskUID, armyUID);
    public void SendObtainReward(int srcTradeID, string taskUID, int slot) =>
        Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_SELECT_REWARD, srcTradeID, taskUID, slot);
    public void SendDelTask(int srcTradeID, string taskUID) => Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_STOP_SELECT_REWARD, srcTradeID, taskUID);
    public void QueryInnerTrade() => Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_INNER_CITY);
    public void QueryTradeExchange(int tradeID) => Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_QUERY_EXCHANGE_INFO, tradeID);
    public void SendDoTradeExchange(int tradeID, int row) => Send(SeaborneTradeC2S.CS_TRADE_HOUSE_SUB_MSG_EXCHANGE_ID, tradeID, row);

    static void Send(SeaborneTradeC2S what, params ReadOnlySpan<object> values)
    {
        var request = VarStore.CreateVarStore();
        request.AddInt((int)what);
        foreach (var value in values)
        {
            if (value is int number) request.AddInt(number);
            else request.AddString((string)value);
        }
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_TRADE_HOUSE, request);
    }
}
