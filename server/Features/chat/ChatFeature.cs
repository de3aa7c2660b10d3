using System.Security.Cryptography;
using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The chat, with rooms and private messages. The game connection decides who may enter and what a message to the whole
/// realm costs. The messages themselves go over the <see cref="ChatHost"/>.
/// </summary>
sealed partial class ChatFeature(LocalServer server) : IFeature
{
    /// <summary>The largest number of private messages that are kept for a player who is offline.</summary>
    const int MaxWaitingMessages = 100;

    const int TicketBytes = 16;
    const int MillisecondsPerSecond = 1000;

    /// <summary>The players who may log in to the chat, by their tickets.</summary>
    readonly Dictionary<string, Player> tickets = [];
    readonly Dictionary<Player, ChatConnection> connections = [];

    public void Register(Router router)
    {
        router.On(ChatOrders.CLIENT_SUB_MSG_REQUEST_ROOM_ID, (session, _) => SendTicket(session));
        router.On<PlayerIdQuestion>(ChatOrders.CLIENT_SUB_MSG_REQUEST_PLAY_UID, OnPlayerIdQuestion);
        router.On(ChatOrders.CLIENT_SUB_MSG_CAN_WORLD_CHAT, static (session, _) => OnWorldChatQuestion(session));
        router.On(ChatOrders.CLIENT_SUB_MSG_CONTINENT_CHAT_SUC, static (session, _) =>
            session.Reply(ChatAnswers.SERVER_SUB_MSG_CONTINENT_CHAT_SUC)
        );
        router.On(ChatOrders.CLIENT_SUB_MSG_WORLD_CHAT_SUC, static (_, _) => { });
        // Return the text unchanged, because the chat checks it anyway when it arrives.
        router.On<CheckedChatMessage>(ChatOrders.CLIENT_SUB_MSG_FILTER, static (session, message) =>
            session.Reply(ChatAnswers.SERVER_SUB_MSG_FILTER, message)
        );
        router.On(ChatOrders.CLIENT_SUB_MSG_ADD_CHANSLATION_COUNT, static (session, _) =>
            session.Role.TranslationCount += 1
        );
        ConvertOldRooms();
        router.EverySecond(DeleteOldLines);
        router.EveryDay(static player =>
        {
            player.Role.WorldChatCount = 0;
            player.Role.ContinetChatCount = 0;
            player.Role.TranslationCount = 0;
        });
    }

    static void OnPlayerIdQuestion(Session session, PlayerIdQuestion question) =>
        session.Reply(
            ChatAnswers.SERVER_SUB_MSG_PLAY_UID,
            new PlayerId { Name = question.Name, Uid = session.World.PlayerNamed(question.Name)?.Uid ?? "" }
        );

    /// <summary>
    /// Allows the player one message to the whole realm. If the free ones of the day are used up, the player pays for
    /// it now.
    /// </summary>
    static void OnWorldChatQuestion(Session session)
    {
        if (!session.Role.MayTellTheRealm && !TryPayWorld(session))
        {
            session.Reply(ChatAnswers.SERVER_SUB_MSG_NOT_WORLD_CHAT);
            return;
        }
        session.Role.MayTellTheRealm = true;
        session.Reply(ChatAnswers.SERVER_SUB_MSG_CAN_WORLD_CHAT);
    }

    // ---------- access

    /// <summary>Returns the rooms that the player may enter now.</summary>
    static IEnumerable<(ChatTypeData Channel, string Key)> RoomsOf(Player player)
    {
        var role = player.Role;
        yield return (ChatTypeData.CHATROOMTYPE_WORLD, "realm");
        yield return (ChatTypeData.CHATROOMTYPE_SYSTEM, HeraldRoom);
        if (role.BornSuperRegion is > 0 and var region)
            yield return (ChatTypeData.CHATROOMTYPE_REGION, $"region {region}");
        if (role.HegemonyFlag)
            yield return (ChatTypeData.CHATROOMTYPE_NEWWORLD, "worlds");
        if (role.AncientFlagNew)
            yield return (ChatTypeData.CHATROOMTYPE_ANCIENT, $"country {role.AncientID}");
        if (Alliances.Of(player) is not { } alliance)
            yield break;
        yield return (ChatTypeData.CHATROOMTYPE_GUILD, RoomOf(alliance));
        // The groups are separated by commas. Each begins with its number, followed by a semicolon.
        foreach (var group in role.GroupName.Split(','))
        {
            if (!int.TryParse(group.Split(';')[0], out var number))
                continue;
            var channel = ChatTypeData.CHATROOMTYPE_NEW_GROUP_BEGIN + number;
            if (channel is >= ChatTypeData.CHATROOMTYPE_NEW_GROUP_BEGIN and <= ChatTypeData.CHATROOMTYPE_NEW_GROUP_END)
                yield return (channel, RoomOf(alliance, number));
        }
    }

    static bool Belongs(Player player, Room room) => RoomsOf(player).Any(open => open.Key == room.Key);

    /// <summary>
    /// Creates a ticket for a single login to the chat. Earlier tickets of the player become invalid.
    /// </summary>
    public string TicketFor(Player player)
    {
        foreach (var (oldTicket, _) in tickets.Where(ticket => ticket.Value == player).ToList())
            tickets.Remove(oldTicket);
        var ticket = Convert.ToHexString(RandomNumberGenerator.GetBytes(TicketBytes));
        tickets[ticket] = player;
        return ticket;
    }

    /// <summary>Lets the player log in to the chat, and tells them which rooms they may enter.</summary>
    void SendTicket(Session session)
    {
        session.Reply(ChatAnswers.SERVER_SUB_MSG_LOGIN_ROOM, TicketFor(session.Me));
        foreach (var (channel, key) in RoomsOf(session.Me))
            session.Reply(ChatAnswers.SERVER_SUB_MSG_ENTER_ROOM, new OpenChatRoom { Channel = channel, Key = key });
    }

    public void Login(ChatConnection connection, string ticket)
    {
        if (connection.Player != null)
            return;
        if (!tickets.Remove(ticket, out var player))
        {
            connection.End();
            return;
        }
        if (connections.TryGetValue(player, out var former))
        {
            former.Player = null;
            former.End();
        }
        connections[player] = connection;
        connection.Player = player;
        // Send waiting messages before the answer to the login, so that clients have them before they enter any room.
        if (player.Role.WaitingMessages.Count > 0)
            SendWaitingMessages(connection, player.Role.WaitingMessages);
        connection.Send(ChatServerMessages.LoggedIn, new MessageWriter().Int(0));
    }

    void SendWaitingMessages(ChatConnection connection, IReadOnlyList<WaitingMessage> messages)
    {
        var answer = new MessageWriter().Int(messages.Count);
        foreach (var message in messages)
        {
            // Use the sender's current name and details, which may have changed since.
            var sender = server.World.PlayerBy(WriterOf(message));
            WritePrivateMessage(
                answer,
                ChatTypeData.CHATROOMTYPE_WHISPER,
                sender?.Name ?? message.Name,
                sender is null ? message.About : ChatWords.About(sender),
                message.Text,
                message.Time
            );
        }
        connection.Send(ChatServerMessages.WhisperedMeanwhile, answer);
    }

    public void OnDisconnected(Player player, ChatConnection connection)
    {
        if (connections.GetValueOrDefault(player) == connection)
            connections.Remove(player);
    }

    // ---------- limits

    /// <summary>
    /// The number of lines that a player can send without a pause. After that they can send one per second, however
    /// many connections they use.
    /// </summary>
    const int MaxLinesAtOnce = 6;

    /// <summary>The time at which each player can send <see cref="MaxLinesAtOnce"/> lines again.</summary>
    readonly Dictionary<Player, long> quotaFullAt = [];

    /// <summary>Counts a line towards the player's limit. Returns false if they have to wait before it.</summary>
    public bool TryCountLine(Player player)
    {
        var now = server.Clock.Now;
        var fullAt = Math.Max(quotaFullAt.GetValueOrDefault(player), now) + 1;
        if (fullAt - now > MaxLinesAtOnce)
            return false;
        quotaFullAt[player] = fullAt;
        return true;
    }

    /// <summary>
    /// Counts and pays for a message to a channel. Returns false if the player can't write there now. Messages to the
    /// realm cost money after the first few a day. Messages to the region are free, but limited to the same number.
    /// Players on the island can't write at all, so that they can't give away its secrets.
    /// </summary>
    bool TryUseMessage(Player player, ChatTypeData channel) =>
        !Island.IsInside(player)
        && channel switch
        {
            ChatTypeData.CHATROOMTYPE_WORLD => TryUsePaidMessage(player),
            ChatTypeData.CHATROOMTYPE_REGION => TryCountRegion(player),
            ChatTypeData.CHATROOMTYPE_SYSTEM => false,
            _ => true,
        };

    static bool TryCountRegion(Player player)
    {
        if (player.Role.ContinetChatCount >= Cost.Free)
            return false;
        player.Role.ContinetChatCount += 1;
        return true;
    }

    static WorldChatPrice Cost => WorldChatPrice.Read(GameTables.TextSetting(WorldChatPrice.Setting));

    static bool TryPayWorld(Session session)
    {
        var cost = Cost;
        var isFree = session.Role.WorldChatCount < cost.Free;
        if (!isFree && !Costs.Pay(session, (Purse.MoneyIds[(int)cost.Money - 1], cost.Amount)))
            return false;
        session.Role.WorldChatCount += 1;
        return true;
    }

    /// <summary>
    /// Uses up the permission to send a message to the realm. Some clients don't ask for it beforehand. Their players
    /// pay now, if the free messages of the day are used up.
    /// </summary>
    bool TryUsePaidMessage(Player player)
    {
        if (!player.Role.MayTellTheRealm)
            return server.Sessions.TryGetValue(player, out var session) && TryPayWorld(session);
        player.Role.MayTellTheRealm = false;
        return true;
    }

    // ---------- private messages

    public void Whisper(ChatConnection connection, Player player, string uid, string written)
    {
        if (server.World.PlayerBy(uid) is not { } receiver || receiver == player)
            connection.Refuse(ChatRefusal.Nobody);
        else if (!CanWriteTo(player, receiver))
            connection.Refuse(ChatRefusal.NotAllowed);
        else if (ChatWords.Check(player, written, ChatText.LongestLetter, out var text, isLetter: true) is { } refusal)
            connection.Refuse(refusal);
        else
        {
            var time = server.Clock.Now * MillisecondsPerSecond;
            // Messages from blocked players are dropped without telling the sender.
            if (!receiver.Role.BlockedPlayers.Exists(blocked => blocked.PlayerUid == player.Uid))
                Deliver(player, receiver, text, time);
            connection.Send(
                ChatServerMessages.Whispered,
                WritePrivateMessage(
                    new(),
                    ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK,
                    receiver.Name,
                    ChatWords.About(receiver),
                    text,
                    time
                )
            );
        }
    }

    static bool CanWriteTo(Player player, Player receiver) =>
        !Island.IsInside(player)
        && Letters.CanWrite(
            Acquaintances.Has(player.Role.Friends, receiver),
            player.Role.Level,
            GameTables.Setting(Letters.LevelSetting)
        );

    /// <summary>Sends a private message. If the receiver is offline, it waits for them.</summary>
    void Deliver(Player sender, Player receiver, string text, long time)
    {
        var about = ChatWords.About(sender);
        if (connections.TryGetValue(receiver, out var connection))
        {
            connection.Send(
                ChatServerMessages.Whispered,
                WritePrivateMessage(new(), ChatTypeData.CHATROOMTYPE_WHISPER, sender.Name, about, text, time)
            );
            return;
        }
        var messages = receiver.Role.WaitingMessages;
        // If too many messages are waiting, drop the oldest one of the player who has sent the most. Otherwise one
        // player could push out the messages of all others.
        while (messages.Count >= MaxWaitingMessages)
            messages.Remove(messages.GroupBy(WriterOf).MaxBy(static ofWriter => ofWriter.Count())!.First());
        messages.Add(
            new()
            {
                Name = sender.Name,
                About = about,
                Text = text,
                Time = time,
            }
        );
    }

    /// <summary>Returns the uid of a message's writer, with which the details about them begin.</summary>
    static string WriterOf(WaitingMessage message) => message.About.Split(',')[0];

    static MessageWriter WritePrivateMessage(
        MessageWriter message,
        ChatTypeData channel,
        string name,
        string about,
        string text,
        long time
    ) =>
        message
            .Int((int)channel)
            .ZeroTerminated(name)
            .ZeroTerminated(about)
            .ZeroTerminated(text)
            .ZeroTerminated(TimeText(time));
}
