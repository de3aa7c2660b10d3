namespace Ordovan.GameLogic.Net;

/// <summary>A slot in the market of a city.</summary>
public sealed class MarketData : IRecordRow
{
    /// <summary>The id of the goods in the market's table.</summary>
    public int Index { get; set; }

    public bool IsSold { get; set; }

    /// <summary>The number of this row in the server's record, when the row was last read.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        Index = vStore.GetInt();
        IsSold = vStore.GetInt() == TableFlag.Yes;
        Row = row;
    }

    // ---------- not in use

    public bool State
    {
        get => IsSold;
        set => IsSold = value;
    }
}

/// <summary>The record of the goods in the market of a city.</summary>
public sealed class MarketGoodRecord() : VirtualObjectRecord<MarketData>(RecordNameDefine.RECORDNAME_MARKETRECORD)
{
    /// <summary>Returns the slot in a row of the server's record, or null if there is no such row.</summary>
    public MarketData? GetDataByRow(int row) => m_data.Find(slot => slot.Row == row);

    // ---------- not in use

    /// <summary>Returns the slot with these goods, or null if the market doesn't have them.</summary>
    /// <param name="index">The id of the goods in the market's table.</param>
    public MarketData? GetData(int index) => m_data.Find(slot => slot.Index == index);

    /// <summary>Returns whether the market has these goods, even if they are already sold.</summary>
    public bool Contains(int index) => GetData(index) != null;
}
