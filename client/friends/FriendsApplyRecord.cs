namespace Ordovan.GameLogic.Net;

/// <summary>A friend request from another player, with their greeting.</summary>
public sealed class FriendsApplyData : PersonData
{
    /// <summary>The greeting that came with the request.</summary>
    public string additional { get; set; } = "";

    public override void SetData(VarStore vStore, int row)
    {
        base.SetData(vStore, row);
        additional = vStore.GetWideStr();
    }
}

/// <summary>The record of the friend requests that the player has received.</summary>
public sealed class FriendsApplyRecord() : Record<FriendsApplyData>(RecordNameDefine.RECORDNAME_APPLYFRIENDS);
