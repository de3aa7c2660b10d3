namespace Ordovan.GameLogic.Net;

/// <summary>An exchange that the player has made, and the time from which on it is possible again.</summary>
public sealed class TradeHousePlayerExchangedData : IRecordRow
{
    /// <summary>The id of the exchange.</summary>
    public int ExchangedID { get; set; }

    /// <summary>The server time from which on the exchange is possible again.</summary>
    public long NextRefreshTime { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        ExchangedID = vStore.GetInt();
        SrcTradeID = vStore.GetInt();
        NextRefreshTime = vStore.GetInt64();
    }

    // ---------- not in use

    /// <summary>The id of the trade house where the player made the exchange.</summary>
    public int SrcTradeID { get; set; }
}

/// <summary>The record of the exchanges that the player has made in trade houses.</summary>
public sealed class TradeHousePlayerExchangedRecord()
    : Record<TradeHousePlayerExchangedData>(RecordNameDefine.TRADE_HOUSE_PLAYER_EXCHANGE_REC)
{
    /// <summary>Returns the exchange with this id, or null if the player hasn't made it.</summary>
    public TradeHousePlayerExchangedData? GetDataBySourceExchangeID(int exchangedID) =>
        m_data.Find(exchange => exchange.ExchangedID == exchangedID);

    // ---------- not in use

    public TradeHousePlayerExchangedData? GetDataBySourceTradeID(int srcTradeUID) =>
        m_data.Find(exchange => exchange.SrcTradeID == srcTradeUID);
}
