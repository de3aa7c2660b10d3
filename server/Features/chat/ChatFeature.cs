using System.Security.Cryptography;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The chat, with rooms and private messages. The game connection decides who may enter and what a message to the whole
/// realm costs. The messages themselves go over the <see cref="ChatHost"/>.
/// </summary>
sealed partial class ChatFeature(LocalServer server) : IFeature
{
    const int TicketBytes = 16;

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
        router.EverySecond(DeleteOldMessages);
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

    /// <summary>
    /// Returns the rooms that the player may enter now. The client's chat window lists the same channels in
    /// ChatTypeCellData.
    /// </summary>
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
        if (WrittenOffice.Read(role.GroupName) is { Id: var group })
            yield return (ChatTypeData.CHATROOMTYPE_NEW_GROUP_BEGIN + group, RoomOf(alliance, group));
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
        SendWaitingMessages(connection, player);
        connection.Send(ChatServerAnswers.LoggedIn, 0);
    }

    public void OnDisconnected(Player player, ChatConnection connection)
    {
        if (connections.GetValueOrDefault(player) == connection)
            connections.Remove(player);
    }

    // ---------- messages

    /// <summary>The present time in milliseconds.</summary>
    long Now => server.Clock.Now * TimeSpan.MillisecondsPerSecond;

    static ChatMessage CreateMessage(ChatTypeData channel, Player player, string text, long time) =>
        CreateMessage(channel, player.Name, Describe(player), text, time);

    static ChatMessage CreateMessage(ChatTypeData channel, string name, string details, string text, long time) =>
        new()
        {
            Channel = channel,
            Name = name,
            Details = details,
            Text = text,
            Time = ChatMessage.WriteTime(time),
        };

    /// <summary>
    /// Returns the details that others see beside a player's messages. The server writes them itself, so that clients
    /// can't make them up.
    /// </summary>
    static string Describe(Player player)
    {
        var role = player.Role;
        var city = Cities.MainOf(player);
        return new ChatPlayer
        {
            Uid = player.Uid,
            Level = role.Level,
            CityLevel = role.MainCityLevel,
            CityX = city?.X ?? 0,
            CityY = city?.Y ?? 0,
            Alliance = role.GuildName,
            AllianceShort = role.GuildShort,
            Office = role.GuildPositionStr,
            Portrait = role.PhotoID,
            Nobility = role.PlayerNobility,
            AllianceRank = role.GuildState,
            Server = LocalServer.Name,
            PortraitFrame = role.HeadFrameID,
        }.Write();
    }

    // ---------- limits

    /// <summary>
    /// The number of messages that a player can send without a pause. After that they can send one per second, however
    /// many connections they use.
    /// </summary>
    const int MaxMessagesAtOnce = 6;

    /// <summary>The time at which each player can send <see cref="MaxMessagesAtOnce"/> messages again.</summary>
    readonly Dictionary<Player, long> quotaFullAt = [];

    /// <summary>Counts a message towards the player's limit. Returns false if they have to wait before it.</summary>
    public bool TryCountMessage(Player player)
    {
        var now = server.Clock.Now;
        var fullAt = Math.Max(quotaFullAt.GetValueOrDefault(player), now) + 1;
        if (fullAt - now > MaxMessagesAtOnce)
            return false;
        quotaFullAt[player] = fullAt;
        return true;
    }

    /// <summary>
    /// Counts and pays for a message to a channel. Returns false if the player can't write there now. Messages to the
    /// realm cost money after the first few a day. Messages to the region are free, but limited to the same number.
    /// Players on the island can't write at all, so that they can't give away its secrets. Clients have further limits
    /// in their ChatLimits, such as levels and cooldowns. They depend on the client's edition.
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
        if (player.Role.ContinetChatCount >= WorldChatCost.Free)
            return false;
        player.Role.ContinetChatCount += 1;
        return true;
    }

    static WorldChatPrice WorldChatCost => WorldChatPrice.Read(GameTables.TextSetting(WorldChatPrice.Setting));

    static bool TryPayWorld(Session session)
    {
        var cost = WorldChatCost;
        if (
            !cost.IsFree(session.Role.WorldChatCount) && !Costs.Pay(session, (Currencies.IdOf(cost.Money), cost.Amount))
        )
            return false;
        session.Role.WorldChatCount += 1;
        return true;
    }

    /// <summary>
    /// Uses up the permission to send a message to the realm. Clients of players with a monthly card don't ask for it
    /// beforehand, so these players pay now, if the free messages of the day are used up.
    /// </summary>
    bool TryUsePaidMessage(Player player)
    {
        if (!player.Role.MayTellTheRealm)
            return server.Sessions.TryGetValue(player, out var session) && TryPayWorld(session);
        player.Role.MayTellTheRealm = false;
        return true;
    }
}
