/*
 * Keeps the position, type, level and id of map objects linked to the player, in rows decoded from
 * a VarStore.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>Something on the map that is linked to the player.</summary>
public sealed class LinkObj : IRecordRow
{
    public int nPosX { get; set; }
    public int nPosY { get; set; }
    public int nType { get; set; }
    public string strUID { get; set; } = "";
    public int Level { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nPosX = vStore.GetShort();
        nPosY = vStore.GetShort();
        nType = vStore.GetShort();
        // Read as a unique id, not as text, and converted so that strUID is a string as in City.
        strUID = vStore.GetUniqueID().ToString();
        Level = vStore.GetShort();
    }
}

public sealed class LinkObjRecord() : Record<LinkObj>(RecordNameDefine.RECORDNAME_LINK);
