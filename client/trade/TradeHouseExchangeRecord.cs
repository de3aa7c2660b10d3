namespace Ordovan.GameLogic.Net;

/// <summary>A trade house in which the player can exchange items.</summary>
public sealed class TradeHouseExchangeData : IRecordRow
{
    /// <summary>The id of the trade house.</summary>
    public int SrcTradeID { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        SrcTradeID = vStore.GetInt();
        WorldType = vStore.GetInt();
    }

    // ---------- not in use

    /// <summary>The type of world in which the trade house is open. Always 0.</summary>
    public int WorldType { get; set; }
}

/// <summary>The record of the trade houses in which the player can exchange items.</summary>
public sealed class TradeHouseExchangeRecord()
    : Record<TradeHouseExchangeData>(RecordNameDefine.TRADE_HOUSE_EXCHANGE_REC)
{
    /// <summary>Returns a trade house if the player can exchange items there, otherwise null.</summary>
    public TradeHouseExchangeData? GetDataBySourceTradeID(int srcTradeUID) =>
        m_data.Find(exchange => exchange.SrcTradeID == srcTradeUID);
}
