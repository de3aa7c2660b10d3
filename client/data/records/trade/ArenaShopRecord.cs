namespace Ordovan.GameLogic.Net;

/// <summary>A place in the arena shop.</summary>
public sealed class ArenaShopData : IRecordRow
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

public sealed class ArenaShopRecord() : Record<ArenaShopData>(RecordNameDefine.RECORDNAME_ARENASHOPREC)
{
    public ArenaShopData? GetData(int index) => m_data.Find(place => place.Index == index);
    public ArenaShopData? GetDataByRow(int row) => m_data.Find(place => place.Row == row);
}
