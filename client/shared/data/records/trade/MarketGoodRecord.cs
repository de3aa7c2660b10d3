namespace Ordovan.GameLogic.Net;

/// <summary>A slot in the market of a city.</summary>
public sealed class MarketData : IRecordRow
{
    /// <summary>The id of the goods in the market's table.</summary>
    public int Index { get; set; }

    /// <summary>Whether the goods have been sold.</summary>
    public bool State { get; set; }

    /// <summary>The number of this row in the server's record, when the row was last read.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        Index = vStore.GetInt();
        State = vStore.GetInt() == 1;
        Row = row;
    }
}

/// <summary>The record of the goods in the market of a city.</summary>
public sealed class MarketGoodRecord() : VirtualObjectRecord<MarketData>(RecordNameDefine.RECORDNAME_MARKETRECORD)
{
    public MarketData? GetData(int index) => m_data.Find(slot => slot.Index == index);

    public MarketData? GetDataByRow(int row) => m_data.Find(slot => slot.Row == row);

    public bool Contains(int index) => GetData(index) != null;
}
