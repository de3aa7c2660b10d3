namespace Ordovan.GameLogic.Net;

/// <summary>A place on the map that the player has bookmarked.</summary>
public sealed class CollectPos : IRecordRow
{
    public int nPosX { get; set; }
    public int nPosY { get; set; }
    public string strName { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        nPosX = vStore.GetShort();
        nPosY = vStore.GetShort();
        strName = vStore.GetWideStr();
    }

    /// <summary>
    /// The name of the player or alliance who holds the place, or empty for free land. The window with the bookmarks
    /// sets it.
    /// </summary>
    public string strBelong { get; set; } = "None";

    // ---------- not in use

    public string strrRemarks { get; set; } = "";
    public bool bFlag { get; set; } = true;
}

/// <summary>The record of the places that the player has bookmarked.</summary>
public sealed class CollectPosRecord() : Record<CollectPos>(RecordNameDefine.RECORDNAME_COLLECTPOS)
{
    /// <summary>Returns whether the player has bookmarked a tile.</summary>
    public bool Collected(int posX, int posY) => GetIndex(posX, posY) >= 0;

    /// <summary>Returns the row of the bookmark for a tile, or -1 if there is none.</summary>
    public int GetIndex(int posX, int posY) =>
        m_data.FindIndex(bookmark => bookmark.nPosX == posX && bookmark.nPosY == posY);
}
