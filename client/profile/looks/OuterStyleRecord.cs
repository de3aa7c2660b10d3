namespace Ordovan.GameLogic.Net;

/// <summary>
/// A look that the player owns for something on the map, such as a city, a war flag or a ship.
/// </summary>
public sealed class OuterStyle : IRecordRow
{
    /// <summary>The id of the look.</summary>
    public short nID { get; set; }
    public short Level { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nID = vStore.GetShort();
        Level = vStore.GetShort();
    }
}

/// <summary>
/// The record of the looks that the player has bought, for example for cities and ships. Looks that every
/// player has are not in it.
/// </summary>
public sealed class OuterStyleRecord() : Record<OuterStyle>(RecordNameDefine.STYLE_RECORD)
{
    /// <summary>Returns a look that the player has bought, or null if they haven't bought it.</summary>
    public OuterStyle? GetOuterStyle(int id) => m_data.Find(style => style.nID == id);

    // ---------- not in use

    public bool CanUse(int id) => GetOuterStyle(id) != null;
}
