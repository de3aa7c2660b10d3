namespace Ordovan.GameLogic.Chat;

// Members that nothing calls yet.
public sealed partial class ChatLogic
{
    /// <summary>The details about the player that others see beside the player's messages.</summary>
    public static ChatContentInfo RoleInfo => new();

    public BattleReprotChatData? ToChatData(string json) => BattleReprotChatData.Read(json);

    public string ToJson(BattleReprotChatData report) => report.ToJson();

    public string ToJson(GiftChatData gift) => gift.ToJson();

    public GiftChatData? ToGiftChatData(string json) => GiftChatData.Read(json);

    public bool SendWorldRoomChat(string content) => SendToChannel(ChatTypeData.CHATROOMTYPE_WORLD, content);

    public bool SendAreaRoomChat(long roomId, string content) =>
        SendToChannel(ChatTypeData.CHATROOMTYPE_REGION, content);

    public bool SendSignalRoomChat(long roomId, string content) =>
        SendToChannel(rooms.FirstOrDefault(room => room.Value.roomId == roomId).Key, content);

    public void SendChatVersion(string version) => ChatNet.Send(ChatServerOrders.SendVersion, version);

    public void SendUploadRoleInfo(string roleInfo) => ChatNet.Send(ChatServerOrders.SendDetails, roleInfo);

    public void SendCreateChatRoom(string key) => ChatNet.Send(ChatServerOrders.CreateRoom, key);

    /// <summary>Adds a system message to the realm's channel.</summary>
    public void AddSystemWorldChat(string text) =>
        AddHeraldMessage(
            ChatTypeData.CHATROOMTYPE_WORLD,
            API.Text.GetUIString("UIChatSys"),
            text,
            (long)(GameTime.GetDoubleServerTimestamp * 1000)
        );

    /// <summary>Adds a system message without a time.</summary>
    public void LogSystemChat(string text) => AddSystemChat(text, 0);
}
