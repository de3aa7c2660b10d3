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
    const int MostUnread = 100;
    const int TicketBytes = 16;

    readonly Dictionary<string, Player> tickets = [];
    readonly Dictionary<Player, ChatConnection> lines = [];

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
        foreach (var group in role.GroupName.Split(','))
            if (
                int.TryParse(group.Split(';')[0], out var number)
                && ChatTypeData.CHATROOMTYPE_NEW_GROUP_BEGIN + number
                    is var channel
                        and >= ChatTypeData.CHATROOMTYPE_NEW_GROUP_BEGIN
                        and <= ChatTypeData.CHATROOMTYPE_NEW_GROUP_END
            )
                yield return (channel, RoomOf(alliance, number));
    }

    static bool Belongs(Player player, Room room) => RoomsOf(player).Any(open => open.Key == room.Key);

    /// <summary>
    /// Creates a ticket for a single login to the chat. Earlier tickets of the player become invalid.
    /// </summary>
    public string TicketFor(Player player)
    {
        foreach (var (old, _) in tickets.Where(ticket => ticket.Value == player).ToList())
            tickets.Remove(old);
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

    public void Login(ChatConnection line, string ticket)
    {
        if (line.Player != null)
            return;
        if (!tickets.Remove(ticket, out var player))
        {
            line.End();
            return;
        }
        if (lines.TryGetValue(player, out var former))
        {
            former.Player = null;
            former.End();
        }
        lines[player] = line;
        line.Player = player;
        // Send waiting messages before the answer to the login, so that clients have them before they enter any room.
        var waiting = player.Role.WaitingLines;
        if (waiting.Count > 0)
        {
            var letters = new MessageWriter().Int(waiting.Count);
            foreach (var row in waiting)
            {
                // Use the sender's current name and details, which may have changed since.
                var sender = server.World.PlayerBy(WriterOf(row));
                Letter(
                    letters,
                    ChatTypeData.CHATROOMTYPE_WHISPER,
                    sender?.Name ?? row.Name,
                    sender is null ? row.About : ChatWords.About(sender),
                    row.Text,
                    row.Time
                );
            }
            line.Send(ChatMessages.WhisperedMeanwhile, letters);
        }
        line.Send(ChatMessages.LoggedIn, new MessageWriter().Int(0));
    }

    public void OnDisconnected(Player player, ChatConnection line)
    {
        if (lines.GetValueOrDefault(player) == line)
            lines.Remove(player);
    }

    // ---------- limits

    /// <summary>
    /// The number of lines that a player can send without a pause. After that they can send one per second, however
    /// many connections they use.
    /// </summary>
    const int MostAtOnce = 6;

    /// <summary>When each player can send <see cref="MostAtOnce"/> lines again.</summary>
    readonly Dictionary<Player, long> quotaFullAt = [];

    /// <summary>Counts a line towards the player's limit. Returns false if they have to wait before it.</summary>
    public bool TryCountLine(Player player)
    {
        var now = server.Clock.Now;
        var fullAt = Math.Max(quotaFullAt.GetValueOrDefault(player), now) + 1;
        if (fullAt - now > MostAtOnce)
            return false;
        quotaFullAt[player] = fullAt;
        return true;
    }

    /// <summary>
    /// Counts and pays for a message to a channel. Returns false if the player may not write there now. Messages to the
    /// realm cost money after the first few a day. The same number can be sent to the region, but no more. Players on
    /// the island can't write at all, so that they can't give away its secrets.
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
        var count = player.Role.ContinetChatCount;
        if (count >= Cost.Free)
            return false;
        player.Role.ContinetChatCount = count + 1;
        return true;
    }

    static (int Free, int Money, long Price) Cost =>
        GameTables.Get<GameConfig>().Find("WorldChatCost")?.List("Value") is [var free, var money, var price]
            ? (int.Parse(free), int.Parse(money), long.Parse(price))
            : default;

    static bool TryPayWorld(Session session)
    {
        var cost = Cost;
        var count = session.Role.WorldChatCount;
        if (count >= cost.Free && !Costs.Pay(session, (Purse.MoneyIds[cost.Money - 1], cost.Price)))
            return false;
        session.Role.WorldChatCount = count + 1;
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

    public void Whisper(ChatConnection line, Player player, string uid, string written)
    {
        if (server.World.PlayerBy(uid) is not { } other || other == player)
            line.Refuse(ChatRefusal.Nobody);
        else if (
            Island.IsInside(player)
            || !Letters.CanWrite(
                Acquaintances.Has(player, Acquaintances.Friends, other),
                player.Role.Level,
                GameTables.Setting(Letters.LevelSetting)
            )
        )
            line.Refuse(ChatRefusal.NotAllowed);
        else if (ChatWords.Check(player, written, ChatText.LongestLetter, out var text, letter: true) is { } why)
            line.Refuse(why);
        else
        {
            var about = ChatWords.About(player);
            var time = server.Clock.Now * 1000;
            // Messages from blocked players are dropped without telling the sender.
            if (other.Role.BlockedPlayers.Find(row => row.PlayerUid == player.Uid) == null)
                Tell(other, about, text, time);
            line.Send(
                ChatMessages.Whispered,
                Letter(
                    new(),
                    ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK,
                    other.Name,
                    ChatWords.About(other),
                    text,
                    time
                )
            );
        }

        void Tell(Player to, string about, string text, long time)
        {
            if (lines.TryGetValue(to, out var there))
            {
                there.Send(
                    ChatMessages.Whispered,
                    Letter(new(), ChatTypeData.CHATROOMTYPE_WHISPER, player.Name, about, text, time)
                );
                return;
            }
            var waiting = to.Role.WaitingLines;
            // If there are too many, drop one of whoever wrote most, so that nobody can push out the messages of
            // others.
            while (waiting.Count >= MostUnread)
                waiting.Remove(waiting.GroupBy(WriterOf).MaxBy(static letters => letters.Count())!.First());
            waiting.Add(
                new()
                {
                    Name = player.Name,
                    About = about,
                    Text = text,
                    Time = time,
                }
            );
        }
    }

    static string WriterOf(WaitingLine letter) => letter.About.Split(',')[0];

    static MessageWriter Letter(
        MessageWriter to,
        ChatTypeData channel,
        string name,
        string about,
        string text,
        long time
    ) =>
        to.Int((int)channel)
            .ZeroTerminated(name)
            .ZeroTerminated(about)
            .ZeroTerminated(text)
            .ZeroTerminated(TimeText(time));
}
