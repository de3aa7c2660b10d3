namespace Ordovan.GameLogic.Net;

/// <summary>
/// An alliance building on the map that the player has founded. It is listed among the player's holdings.
/// </summary>
public sealed class LinkObj : IRecordRow
{
    public int nPosX { get; set; }
    public int nPosY { get; set; }

    /// <summary>The kind of building, as a <see cref="CityType"/>.</summary>
    public int nType { get; set; }
    public int Level { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nPosX = vStore.GetShort();
        nPosY = vStore.GetShort();
        nType = vStore.GetShort();
        strUID = vStore.GetUniqueID().ToString();
        Level = vStore.GetShort();
    }

    // ---------- not in use

    public string strUID { get; set; } = "";
}

/// <summary>The record of the buildings that the player has founded for their present alliance.</summary>
public sealed class LinkObjRecord() : Record<LinkObj>(RecordNameDefine.RECORDNAME_LINK);
