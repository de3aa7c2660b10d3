namespace Ordovan.GameLogic.Net;

/// <summary>A tax decree that the player has bought today, and the copper that it gave.</summary>
public sealed class TaxationDecreeData : IRecordRow
{
    /// <summary>The number of the tax decree.</summary>
    public int Index { get; set; }

    /// <summary>The copper that the player got for the tax decree.</summary>
    public int Money { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        Index = vStore.GetShort();
        Money = vStore.GetInt();
    }
}

/// <summary>The record of the tax decrees that the player has bought today.</summary>
public sealed class TaxationDecreeRecord() : Record<TaxationDecreeData>(RecordNameDefine.RECORDNAME_TAXATIONDECREEREC)
{
    /// <summary>Returns a decree that the player has bought today, or null if they haven't bought it.</summary>
    public TaxationDecreeData? GetData(int index) => m_data.Find(decree => decree.Index == index);

    /// <summary>Returns whether the player has bought the decree today.</summary>
    public bool Contains(int index) => GetData(index) != null;
}
