namespace Ordovan.GameLogic.Net;

/// <summary>A slot in a shop with changing goods.</summary>
public abstract class ShopPlaceData : IRecordRow
{
    /// <summary>The goods, by the column ID of the shop's table, not by its column Index.</summary>
    public int Index { get; set; }

    public bool IsSold { get; set; }

    /// <summary>The number of this row in the server's record, when the row was last read.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        Index = vStore.GetShort();
        IsSold = vStore.GetShort() == TableFlag.Yes;
        Row = row;
    }

    // ---------- not in use

    public bool State
    {
        get => IsSold;
        set => IsSold = value;
    }
}
