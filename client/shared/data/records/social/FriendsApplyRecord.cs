namespace Ordovan.GameLogic.Net;

/// <summary>A friend request from another player, with their message.</summary>
public sealed class FriendsApplyData : IRecordRow
{
    /// <summary>The id of the player who sent the request.</summary>
    public string uID { get; set; } = "";
    public string playerName { get; set; } = "";
    public string allianName { get; set; } = "";

    /// <summary>The id of the portrait of the player who sent the request.</summary>
    public short headID { get; set; }

    /// <summary>The message that came with the request.</summary>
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

/// <summary>The record of the friend requests that the player has received.</summary>
public sealed class FriendsApplyRecord() : Record<FriendsApplyData>(RecordNameDefine.RECORDNAME_APPLYFRIENDS);
