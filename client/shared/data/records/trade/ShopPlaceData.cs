namespace Ordovan.GameLogic.Net;

/// <summary>A slot in a shop with changing goods.</summary>
public abstract class ShopPlaceData : IRecordRow
{
    public int Index { get; set; }

    /// <summary>Whether the player has bought the goods.</summary>
    public bool State { get; set; }

    /// <summary>The row number at the time of reading.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        Index = vStore.GetShort();
        State = vStore.GetShort() == 1;
        Row = row;
    }
}
