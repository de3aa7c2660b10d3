namespace Ordovan.GameLogic.Chat;

/// <summary>All lines that were heard since the player entered the game, by channel, the oldest first.</summary>
public static class ChatHistoryDataManager
{
    /// <summary>The channels that the main screen quotes; of lines of the same moment the last one named wins.</summary>
    static readonly ChatTypeData[] quoted =
    [
        ChatTypeData.CHATROOMTYPE_SYSTEM, ChatTypeData.CHATROOMTYPE_GUILD, ChatTypeData.CHATROOMTYPE_WORLD, ChatTypeData.CHATROOMTYPE_NEWWORLD,
        ChatTypeData.CHATROOMTYPE_ANCIENT, ChatTypeData.CHATROOMTYPE_REGION, ChatTypeData.CHATROOMTYPE_GROUP,
    ];

    static readonly Dictionary<ChatTypeData, Channel> channels = [];
    static readonly Dictionary<ChatTypeData, string> rooms = [];
    static string player = "";
    static Language.LanguageType language;

    static ChatHistoryDataManager() => StaticState.OnReset(() =>
    {
        ClearAllChatData();
        player = "";
    });

    /// <summary>Channels in which others have said something since the player last read there.</summary>
    public static HashSet<ChatTypeData> News { get; } = [];

    /// <summary>The lines of one channel, and those of them that the player sees.</summary>
    sealed class Channel
    {
        readonly List<ChatData> lines = [];
        /// <summary>No two lines of players in a room have the same time: a line that comes again does.</summary>
        readonly HashSet<(long, string)> known = [];
        List<ChatData>? shown;
        int day;
        long heardUntil = long.MaxValue;

        /// <summary>The player is away for a while. Whatever the others say from now on is news to him when he comes back.</summary>
        public void Leave() => heardUntil = lines[^1].Timer;
        public bool Missed(ChatData line) => line.Timer > heardUntil;

        /// <summary>False for a line that is there already.</summary>
        public bool Add(ChatData line)
        {
            // What the game says among players stands where they are by now: its clock is not quite the chat's.
            if (line.System && line.Channel != (int)ChatTypeData.CHATROOMTYPE_SYSTEM && lines.Count > 0) line.Timer = Math.Max(line.Timer, lines[^1].Timer);
            if (!known.Add((line.Timer, line.System ? line.Written : ""))) return false;
            var at = lines.Count;
            while (at > 0 && lines[at - 1].Timer > line.Timer) at--;
            lines.Insert(at, line);
            if (shown is null || IsHidden(line)) return true;
            if (at < lines.Count - 1) shown = null;
            else
            {
                line.SetTime(shown.LastOrDefault());
                shown.Add(line);
            }
            return true;
        }

        public List<ChatData> Shown
        {
            get
            {
                // "Today" is another day by now.
                if (shown is not null && day == Today) return shown;
                day = Today;
                shown = [];
                foreach (var line in lines)
                {
                    if (IsHidden(line)) continue;
                    line.SetTime(shown.LastOrDefault());
                    shown.Add(line);
                }
                return shown;
            }
        }

        public void Look() => shown = null;
    }

    static int Today => GameTime.ConvertSecsToServerDataTime(GameTime.GetServerTimestamp).DayOfYear;

    /// <summary>At each entry into the game. Another player heard other things, and in another language the server tells them anew.</summary>
    public static void Init()
    {
        if (player != API.Role.UniqueId) ClearAllChatData();
        if (language != Language.LanguageVersion) channels.Clear();
        (player, language) = (API.Role.UniqueId, Language.LanguageVersion);
        foreach (var channel in channels.Values) channel.Leave();
    }

    public static void ClearAllChatData()
    {
        channels.Clear();
        rooms.Clear();
        News.Clear();
    }

    /// <summary>A channel leads to this room from now on, or to none. What was said in another one, as that of a former alliance, goes.</summary>
    /// <returns>Whether anything went.</returns>
    public static bool Enter(ChatTypeData channel, string room)
    {
        var other = rooms.TryGetValue(channel, out var former) && former != room;
        rooms[channel] = room;
        return other && Forget(channel);
    }

    static bool Forget(ChatTypeData channel)
    {
        News.Remove(channel);
        return channels.Remove(channel);
    }

    public static void ClearSystemChat() => channels.Remove(ChatTypeData.CHATROOMTYPE_SYSTEM);
    /// <summary>The player's region is another one now.</summary>
    public static void OnPropChange() => Forget(ChatTypeData.CHATROOMTYPE_REGION);

    public static bool Add(ChatData line)
    {
        if (!channels.TryGetValue((ChatTypeData)line.Channel, out var channel)) channels[(ChatTypeData)line.Channel] = channel = new();
        return channel.Add(line);
    }

    /// <summary>It was said while the player was away for a while, and not before he came.</summary>
    public static bool Missed(ChatData line) => channels.GetValueOrDefault((ChatTypeData)line.Channel)?.Missed(line) == true;

    /// <summary>What the player sees of a channel. The list goes on by itself until something changes about what he wants to see.</summary>
    public static List<ChatData> Shown(ChatTypeData channel) => channels.TryGetValue(channel, out var found) ? found.Shown : [];

    /// <summary>The player wants to see other things than before.</summary>
    public static void Look()
    {
        foreach (var channel in channels.Values) channel.Look();
    }

    public static ChatData? GetLastChat() => quoted.Select(static channel => Shown(channel).LastOrDefault()).OfType<ChatData>()
        .Aggregate((ChatData?)null, static (last, line) => last is null || line.Timer >= last.Timer ? line : last);

    /// <summary>The player does not want to read it.</summary>
    public static bool IsHidden(ChatData line) =>
        !line.System && API.DataService.Running<FriendsDataService>()?.ContainsBlackByUID(line.UID) == true || API.ChatDataTool.FilterChanelChat(line);
}
