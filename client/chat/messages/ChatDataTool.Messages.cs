namespace Ordovan.GameLogic.Chat;

// The rules for private messages, and the filters for messages that the player doesn't want to see.
public sealed partial class ChatDataTool
{
    // ---------- private messages

    /// <summary>
    /// Returns whether the player can write a private message to somebody. If not, they are told why.
    /// </summary>
    public bool CanSendMail2PersonByUID(string playerUID) =>
        CanSendMail(API.DataService.Running<FriendsDataService>()?.ContainsFriendByUID(playerUID) == true);

    /// <inheritdoc cref="CanSendMail2PersonByUID"/>
    public bool CanSendMail2PersonByName(string playerName) =>
        CanSendMail(API.DataService.Running<FriendsDataService>()?.ContainsFriend(playerName) == true);

    bool CanSendMail(bool isFriend)
    {
        if (RefuseIfOnIsland())
            return false;
        if (GetRefusalReason(isFriend) is not { } reason)
            return true;
        API.CommonUI.ShowSystemText(reason);
        return false;
    }

    /// <summary>
    /// Returns whether the player can't write to others at the moment, because they are on the island. Tells them so.
    /// </summary>
    public static bool RefuseIfOnIsland()
    {
        if (!Island.IsInside)
            return false;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_IslandForbidden"));
        return true;
    }

    /// <summary>
    /// Returns the reason why the player's level is too low for a private message, or null if it isn't.
    /// </summary>
    /// <param name="isFriend">Whether the receiver is a friend of the player.</param>
    public string? GetRefusalReason(bool isFriend)
    {
        var requiredLevel = API.Text.GetGameConfigInt(PrivateMessageRule.LevelSetting);
        return PrivateMessageRule.CanWrite(isFriend, API.Role.Level, requiredLevel)
            ? null
            : API.Text.GetUIString("SEND_MAIL_LEVEL", requiredLevel);
    }

    // ---------- filters

    const int MaxDaysShown = 3;

    /// <summary>
    /// Returns whether a message is hidden, because it is more than three days old, or because a stranger below the
    /// level limit wrote it in a public channel. Friends and members of the player's alliance aren't strangers.
    /// </summary>
    public bool FilterChanelChat(ChatData chatData) =>
        (ChatTypeData)chatData.Channel
            is ChatTypeData.CHATROOMTYPE_WORLD
                or ChatTypeData.CHATROOMTYPE_REGION
                or ChatTypeData.CHATROOMTYPE_NEWWORLD
            && FilterMailChat(chatData)
        || !LaunchInfo.bGM && DaysAgo(chatData.SentAt) > MaxDaysShown;

    /// <summary>
    /// Returns whether the sender of a message is a stranger below the level limit that the player has set.
    /// </summary>
    public bool FilterMailChat(ChatData chat) =>
        !chat.System
        && API.Setting.ChatLevelLimitOn
        && chat.UID != API.Role.UniqueId
        && chat.Level < API.Setting.ChatLevelLimit
        && API.DataService.Running<FriendsDataService>()?.ContainsFriendByUID(chat.UID) == false
        && (chat.GuildName.Length == 0 || chat.GuildName != API.Role.GuildName);

    /// <summary>Returns how many calendar days ago a time in seconds was, by the server's calendar.</summary>
    public static int DaysAgo(long seconds) =>
        (
            GameTime.ConvertSecsToServerDataTime(GameTime.GetServerTimestamp).Date
            - GameTime.ConvertSecsToServerDataTime(seconds).Date
        ).Days;
}
