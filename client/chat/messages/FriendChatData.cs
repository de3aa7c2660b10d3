namespace Ordovan.GameLogic.Chat;

/// <summary>A private conversation, with the oldest message first.</summary>
public sealed class FriendChatData
{
    /// <summary>The position in the list on the screen.</summary>
    public int index;

    /// <summary>Whether there are unread messages.</summary>
    public bool bFlag;

    public string PlayerUID = "";
    public string Name = "";
    public List<ChatData> mChatRecordList = [];

    /// <summary>Compares only the player, because a conversation stays the same when new messages come.</summary>
    public override bool Equals(object? other) =>
        other is FriendChatData conversation && conversation.PlayerUID == PlayerUID;

    public override int GetHashCode() => PlayerUID.GetHashCode();
}
