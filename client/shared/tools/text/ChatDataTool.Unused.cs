namespace Ordovan.GameLogic.Chat;

// Members that nothing calls yet.
public sealed partial class ChatDataTool
{
    /// <inheritdoc cref="ChatLimits.CanWritePrivately"/>
    public bool CanSendMail2PersonByUID(string playerUID) =>
        ChatLimits.CanWritePrivately(
            API.DataService.Running<FriendsDataService>()?.ContainsFriendByUID(playerUID) == true
        );

    /// <inheritdoc cref="ChatLimits.CanWritePrivately"/>
    public bool CanSendMail2PersonByName(string playerName) =>
        ChatLimits.CanWritePrivately(API.DataService.Running<FriendsDataService>()?.ContainsFriend(playerName) == true);

    /// <summary>Returns whether the player's filters hide a message in a channel.</summary>
    public bool FilterChanelChat(ChatData chatData) => ChatFilters.IsFiltered(chatData);

    /// <inheritdoc cref="ChatFilters.IsFromLowStranger"/>
    public bool FilterMailChat(ChatData chat) => ChatFilters.IsFromLowStranger(chat);

    /// <summary>Does nothing, because this class stores nothing.</summary>
    public void Clear() { }

    public string CombinedBuildName(params IEnumerable<string> parts) => string.Join(PlaceNames.Separator, parts);

    public string CombineShareChatContent(string strContent) => CodedTexts.ChatBegin + strContent + CodedTexts.ChatEnd;
}
