namespace Ordovan.GameLogic.Chat;

/// <summary>The chat messages that the client knows, by channel, oldest first.</summary>
public static class ChatHistoryDataManager
{
    /// <summary>
    /// The channels from which the main screen shows the newest message. If two messages have the same time, the later
    /// channel in this list wins.
    /// </summary>
    static readonly ChatTypeData[] channelsOnMainScreen =
    [
        ChatTypeData.CHATROOMTYPE_SYSTEM,
        ChatTypeData.CHATROOMTYPE_GUILD,
        ChatTypeData.CHATROOMTYPE_WORLD,
        ChatTypeData.CHATROOMTYPE_NEWWORLD,
        ChatTypeData.CHATROOMTYPE_ANCIENT,
        ChatTypeData.CHATROOMTYPE_REGION,
    ];

    static readonly Dictionary<ChatTypeData, Channel> channels = [];
    static readonly Dictionary<ChatTypeData, string> rooms = [];
    static string player = "";
    static Language.LanguageType language;

    static ChatHistoryDataManager() =>
        StaticState.OnReset(() =>
        {
            ClearAllChatData();
            player = "";
        });

    /// <summary>Channels with messages from others that the player hasn't read yet.</summary>
    public static HashSet<ChatTypeData> UnreadChannels { get; } = [];

    /// <summary>The messages of one channel, and those of them that the player sees.</summary>
    sealed class Channel
    {
        readonly List<ChatData> messages = [];

        /// <summary>
        /// The time of each message, and for system messages also the text. It shows which messages have arrived twice,
        /// because two messages from players in a room never have the same time.
        /// </summary>
        readonly HashSet<(long, string)> known = [];

        List<ChatData>? shown;
        int day;
        long seenUntil = long.MaxValue;

        /// <summary>
        /// Marks the last message before an absence of the player. All later ones are new to them when they come back.
        /// </summary>
        public void MarkAsSeen() => seenUntil = messages[^1].Timer;

        public bool WasMissed(ChatData message) => message.Timer > seenUntil;

        /// <summary>Adds a message. Returns false if it is already there.</summary>
        public bool Add(ChatData message)
        {
            // Keep a system message behind the players' messages that are already there. The server's clock differs
            // slightly from the chat's.
            if (message.System && message.Channel != (int)ChatTypeData.CHATROOMTYPE_SYSTEM && messages.Count > 0)
                message.Timer = Math.Max(message.Timer, messages[^1].Timer);
            if (!known.Add((message.Timer, message.System ? message.Written : "")))
                return false;
            var at = messages.Count;
            while (at > 0 && messages[at - 1].Timer > message.Timer)
                at--;
            messages.Insert(at, message);
            if (shown is null || ChatFilters.IsHidden(message))
                return true;
            if (at < messages.Count - 1)
                shown = null;
            else
            {
                message.SetTime(shown.LastOrDefault());
                shown.Add(message);
            }
            return true;
        }

        public List<ChatData> Shown
        {
            get
            {
                // Rebuild the list after midnight, because "Today" in the labels would be wrong.
                if (shown is not null && day == Today)
                    return shown;
                day = Today;
                shown = [];
                foreach (var message in messages)
                {
                    if (ChatFilters.IsHidden(message))
                        continue;
                    message.SetTime(shown.LastOrDefault());
                    shown.Add(message);
                }
                return shown;
            }
        }

        /// <summary>Makes <see cref="Shown"/> apply the filters again.</summary>
        public void ReapplyFilters() => shown = null;
    }

    static int Today => GameTime.ConvertSecsToServerDataTime(GameTime.GetServerTimestamp).DayOfYear;

    /// <summary>
    /// Prepares the chat each time the player enters the game. For another player everything is deleted. For another
    /// language only the messages are, because the server sends them again.
    /// </summary>
    public static void Init()
    {
        if (player != API.Role.UniqueId)
            ClearAllChatData();
        if (language != Language.LanguageVersion)
            channels.Clear();
        (player, language) = (API.Role.UniqueId, Language.LanguageVersion);
        foreach (var channel in channels.Values)
            channel.MarkAsSeen();
    }

    public static void ClearAllChatData()
    {
        channels.Clear();
        rooms.Clear();
        UnreadChannels.Clear();
    }

    /// <summary>
    /// Sets the room that a channel leads to, or none. Messages from a different room, like that of a former alliance,
    /// are deleted.
    /// </summary>
    /// <returns>Whether any messages were deleted.</returns>
    public static bool SetRoom(ChatTypeData channel, string room)
    {
        var isOtherRoom = rooms.TryGetValue(channel, out var previousRoom) && previousRoom != room;
        rooms[channel] = room;
        return isOtherRoom && Forget(channel);
    }

    static bool Forget(ChatTypeData channel)
    {
        UnreadChannels.Remove(channel);
        return channels.Remove(channel);
    }

    /// <summary>
    /// Deletes the messages of the region's channel. Called when the player belongs to another region.
    /// </summary>
    public static void OnPropChange() => Forget(ChatTypeData.CHATROOMTYPE_REGION);

    /// <summary>Adds a message to its channel. Returns false if it is already there.</summary>
    public static bool Add(ChatData message)
    {
        if (!channels.TryGetValue((ChatTypeData)message.Channel, out var channel))
            channels[(ChatTypeData)message.Channel] = channel = new();
        return channel.Add(message);
    }

    /// <summary>
    /// Returns whether a message is newer than those that the player got before their last absence. False if they
    /// haven't been away.
    /// </summary>
    public static bool WasMissed(ChatData message) =>
        channels.GetValueOrDefault((ChatTypeData)message.Channel)?.WasMissed(message) == true;

    /// <summary>
    /// Returns the messages of a channel that the player sees. New messages are added to the same list until it must be
    /// built again, for example because a filter has changed.
    /// </summary>
    public static List<ChatData> Shown(ChatTypeData channel) =>
        channels.TryGetValue(channel, out var messages) ? messages.Shown : [];

    /// <summary>Makes all channels apply the filters again after a setting has changed.</summary>
    public static void ReapplyFilters()
    {
        foreach (var channel in channels.Values)
            channel.ReapplyFilters();
    }

    /// <summary>Returns the newest message for the main screen, or null.</summary>
    public static ChatData? GetLastChat() =>
        channelsOnMainScreen
            .Select(static channel => Shown(channel).LastOrDefault())
            .OfType<ChatData>()
            .Aggregate((ChatData?)null, static (last, message) =>
                last is null || message.Timer >= last.Timer ? message : last
            );

    // ---------- not in use

    public static void ClearSystemChat() => channels.Remove(ChatTypeData.CHATROOMTYPE_SYSTEM);
}
