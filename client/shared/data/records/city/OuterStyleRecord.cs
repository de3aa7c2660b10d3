namespace Ordovan.GameLogic.Net;

/// <summary>A style that the player owns for things that other players see on the map.</summary>
public sealed class OuterStyle : IRecordRow
{
    public short nID { get; set; }
    public short Level { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nID = vStore.GetShort();
        Level = vStore.GetShort();
    }
}

public sealed class OuterStyleRecord() : Record<OuterStyle>(RecordNameDefine.STYLE_RECORD)
{
    public OuterStyle? GetOuterStyle(int id) => m_data.Find(style => style.nID == id);

    // ---------- not in use

    public bool CanUse(int id) => GetOuterStyle(id) != null;
}
