/*
 * Describes a friend as a row read from a VarStore, and binds that row type to the record name for
 * friends.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A friend.</summary>
public sealed class FriendsData : IRecordRow
{
    public string uID { get; set; } = "";
    public string playerName { get; set; } = "";
    public string allianName { get; set; } = "";
    public short headID { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        // The four reads must keep this order, since each continues where the last ended.
        uID = vStore.GetString();
        playerName = vStore.GetWideStr();
        allianName = vStore.GetWideStr();
        headID = vStore.GetShort();
    }
}

public sealed class FriendsRecord() : Record<FriendsData>(RecordNameDefine.RECORDNAME_FRIENDS);
