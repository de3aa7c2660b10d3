namespace Ordovan.GameLogic.Chat;

/// <summary>The filters that hide messages in the chat.</summary>
public static class ChatFilters
{
    const int MaxDaysShown = 3;

    /// <summary>Returns whether the player doesn't see a message in a channel.</summary>
    public static bool IsHidden(ChatData message) =>
        !message.System && API.DataService.Running<FriendsDataService>()?.ContainsBlackByUID(message.UID) == true
        || IsFiltered(message);

    /// <summary>
    /// Returns whether a message in a channel is too old, or was written in a public channel by a stranger below the
    /// level limit.
    /// </summary>
    public static bool IsFiltered(ChatData message) =>
        (ChatTypeData)message.Channel
            is ChatTypeData.CHATROOMTYPE_WORLD
                or ChatTypeData.CHATROOMTYPE_REGION
                or ChatTypeData.CHATROOMTYPE_NEWWORLD
            && IsFromLowStranger(message)
        || !LaunchInfo.bGM && DaysAgo(message.SentAt) > MaxDaysShown;

    /// <summary>
    /// Returns whether the sender of a message is a stranger below the level limit that the player has set. Friends and
    /// members of the player's alliance aren't strangers.
    /// </summary>
    public static bool IsFromLowStranger(ChatData message) =>
        !message.System
        && API.Setting.ChatLevelLimitOn
        && message.UID != API.Role.UniqueId
        && message.Level < API.Setting.ChatLevelLimit
        && API.DataService.Running<FriendsDataService>()?.ContainsFriendByUID(message.UID) == false
        && (message.GuildName.Length == 0 || message.GuildName != API.Role.GuildName);

    /// <summary>Returns how many calendar days ago a time in seconds was, by the server's calendar.</summary>
    public static int DaysAgo(long seconds) =>
        (
            GameTime.ConvertSecsToServerDataTime(GameTime.GetServerTimestamp).Date
            - GameTime.ConvertSecsToServerDataTime(seconds).Date
        ).Days;
}
