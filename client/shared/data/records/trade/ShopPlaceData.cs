namespace Ordovan.GameLogic.Net;

/// <summary>A place in a shop whose goods change; its state says whether it is sold.</summary>
public abstract class ShopPlaceData : IRecordRow
{
    public int Index { get; set; }
    public bool State { get; set; }
    /// <summary>Where the row stood when it was read.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        Index = vStore.GetShort();
        State = vStore.GetShort() == 1;
        Row = row;
    }
}
