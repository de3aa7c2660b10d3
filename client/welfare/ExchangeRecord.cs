namespace Ordovan.GameLogic.Net;

/// <summary>How often the player has exchanged items, and how often this is allowed.</summary>
public sealed class ExchangeItemData : IRecordRow
{
    public int ExchangeID { get; set; }

    /// <summary>The number of times that the player has made the exchange today.</summary>
    public int CurrentTimes { get; set; }

    /// <summary>The number of times that the player can make the exchange in a day.</summary>
    public int MaxTimes { get; set; }

    /// <summary>How often the player can still make the exchange today.</summary>
    public int TimesLeft => MaxTimes - CurrentTimes;

    /// <summary>The number of this row in the server's record, when the row was last read.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        ExchangeID = vStore.GetInt();
        CurrentTimes = vStore.GetInt();
        MaxTimes = vStore.GetInt();
        Row = row;
    }
}

/// <summary>The record of how often the player has exchanged items today.</summary>
public sealed class ExchangeRecord() : Record<ExchangeItemData>(RecordNameDefine.ExChangeRec)
{
    /// <summary>Returns the exchange in a row of the server's record, or null if there is no such row.</summary>
    public ExchangeItemData? GetExchangeDataByRow(int val) => m_data.Find(exchange => exchange.Row == val);
}
