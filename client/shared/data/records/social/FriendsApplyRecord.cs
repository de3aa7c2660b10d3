namespace Ordovan.GameLogic.Net;

/// <summary>A friend request from another player, with their message.</summary>
public sealed class FriendsApplyData : IRecordRow
{
    public string uID { get; set; } = "";
    public string playerName { get; set; } = "";
    public string allianName { get; set; } = "";
    public short headID { get; set; }
    public string additional { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        uID = vStore.GetString();
        playerName = vStore.GetWideStr();
        allianName = vStore.GetWideStr();
        headID = vStore.GetShort();
        additional = vStore.GetWideStr();
    }
}

public sealed class FriendsApplyRecord() : Record<FriendsApplyData>(RecordNameDefine.RECORDNAME_APPLYFRIENDS);
