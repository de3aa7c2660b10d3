using System.Globalization;
using System.Text.RegularExpressions;
using Common;
using Server.World;

namespace Server.Features;

// Chat rooms, which keep their last messages for players who enter later.
sealed partial class ChatFeature
{
    /// <summary>The largest number of messages that a room keeps.</summary>
    const int MaxMessages = 200;

    const int DaysKept = 5;

    /// <summary>
    /// The largest number of characters of earlier messages that are sent to a player who enters a room. Clients enter
    /// all rooms at the same time, so on a slow network a lot of text would delay everything else until the connection
    /// times out.
    /// </summary>
    const int MaxHistoryLength = 20_000;

    // The beginnings of rooms' keys. The keys are saved with the messages.
    const string HeraldRoom = "herald";
    const string AlliancePrefix = "alliance #";

    /// <param name="key">The name of the room, which stays the same after a restart of the server.</param>
    /// <param name="id">The number of the room in messages, until the server is restarted.</param>
    sealed class Room(string key, ChatTypeData channel, long id)
    {
        public string Key => key;
        public ChatTypeData Channel => channel;
        public long Id => id;
        public Queue<SavedMessage> Messages { get; } = [];

        /// <summary>The time of the last message, in milliseconds.</summary>
        public long LastTime { get; set; }
    }

    readonly Dictionary<string, Room> rooms = [];
    long lastRoomId;
    long nextCleaning;

    // ---------- entering and leaving

    public void Enter(ChatConnection connection, Player player, string key)
    {
        var (channel, openKey) = RoomsOf(player).FirstOrDefault(open => open.Key == key);
        if (openKey is null)
            return;
        var room = GetRoom(channel, key);
        connection.Rooms.Add(key);
        connection.Send(
            ChatServerAnswers.RoomEntered,
            new EnteredChatRoom
            {
                Key = key,
                Channel = room.Channel,
                Room = room.Id,
            }
        );
        if (room.Messages.Count > 0)
            connection.Send(
                ChatServerAnswers.EarlierRoomMessages,
                new RoomMessages { Messages = FindLastMessages(room).ConvertAll(message => Write(room, message)) }
            );
    }

    /// <summary>Returns the last messages of a room that are together not longer than the limit.</summary>
    static List<SavedMessage> FindLastMessages(Room room)
    {
        var length = 0;
        var messages = room
            .Messages.Reverse()
            .TakeWhile(message => (length += message.Text.Length) <= MaxHistoryLength);
        return [.. messages.Reverse()];
    }

    public void LeaveRoom(ChatConnection connection, long id)
    {
        if (FindRoom(id) is not { } room)
            return;
        connection.Rooms.Remove(room.Key);
        connection.Send(ChatServerAnswers.RoomLeft, id);
    }

    Room? FindRoom(long id) => rooms.Values.FirstOrDefault(room => room.Id == id);

    /// <summary>Returns a room. If it isn't open yet, reads its messages from the saved world.</summary>
    Room GetRoom(ChatTypeData channel, string key)
    {
        if (rooms.TryGetValue(key, out var room))
            return room;
        room = new(key, channel, ++lastRoomId);
        rooms[key] = room;
        foreach (var message in server.World.All<SavedMessage>().Where(message => message.Room == key))
            room.Messages.Enqueue(message);
        room.LastTime = room.Messages.LastOrDefault()?.Time ?? 0;
        return room;
    }

    static string RoomOf(Alliance alliance) => AlliancePrefix + alliance.Uid;

    /// <param name="group">The office that leads the group.</param>
    static string RoomOf(Alliance alliance, int group) => $"{AlliancePrefix}{alliance.Uid} {group}";

    // ---------- messages

    public void OnRoomMessage(ChatConnection connection, Player player, NewRoomMessage order)
    {
        var room = FindRoom(order.Room);
        if (room is null || !connection.Rooms.Contains(room.Key) || !Belongs(player, room))
            connection.Refuse(ChatRefusal.NotInRoom);
        else if (MessageCheck.Check(player, order.Text, isPrivate: false, out var text) is { } refusal)
            connection.Refuse(refusal);
        else if (!TryUseMessage(player, room.Channel))
            connection.Refuse(ChatRefusal.NotAllowed);
        else
            AddMessage(room, player.Name, Describe(player), text);
    }

    /// <summary>
    /// Announces news to everybody in the chat. The message has no sender, and clients show the text in the reader's
    /// language.
    /// </summary>
    public void Proclaim(string textKey, IEnumerable<object> values) =>
        AddMessage(
            GetRoom(ChatTypeData.CHATROOMTYPE_SYSTEM, HeraldRoom),
            name: "",
            details: "",
            CodedTexts.ChatBegin + News.Write(textKey, values) + CodedTexts.ChatEnd
        );

    /// <summary>Adds a message to a room, and sends it to everybody in the room.</summary>
    /// <param name="details">The details that clients show beside the sender's name.</param>
    void AddMessage(Room room, string name, string details, string text)
    {
        // Each message gets a time of its own, even if several arrive in the same second.
        room.LastTime = Math.Max(Now, room.LastTime + 1);
        var message = server.World.Add<SavedMessage>(message =>
        {
            message.Room = room.Key;
            message.Time = room.LastTime;
            message.Name = name;
            message.About = details;
            message.Text = text;
        });
        room.Messages.Enqueue(message);
        while (room.Messages.Count > MaxMessages)
            server.World.Remove(room.Messages.Dequeue());
        var values = MessageFormat.ToValues(Write(room, message));
        foreach (var (reader, connection) in connections)
            if (connection.Rooms.Contains(room.Key) && Belongs(reader, room))
                connection.Send(ChatServerAnswers.RoomMessage, values);
    }

    static RoomMessage Write(Room room, SavedMessage message) =>
        new()
        {
            Room = room.Id,
            Message = CreateMessage(room.Channel, message.Name, message.About, message.Text, message.Time),
        };

    // ---------- deleting

    /// <summary>Deletes everything that was written in an alliance that is being dissolved.</summary>
    public void Forget(Alliance alliance)
    {
        var allianceRoom = RoomOf(alliance);
        DeleteRooms(key => key == allianceRoom || key.StartsWith(allianceRoom + " ", StringComparison.Ordinal));
    }

    /// <summary>
    /// Deletes everything that was written in a group whose office is being abolished. The next office can get the same
    /// number, and its group must not read the messages of the old one.
    /// </summary>
    public void ForgetGroup(Alliance alliance, int office) => DeleteRooms(key => key == RoomOf(alliance, office));

    void DeleteRooms(Func<string, bool> isDeleted)
    {
        foreach (var message in server.World.All<SavedMessage>().Where(message => isDeleted(message.Room)).ToList())
            server.World.Remove(message);
        foreach (var key in rooms.Keys.Where(isDeleted).ToList())
            rooms.Remove(key);
    }

    /// <summary>
    /// Deletes the messages that are more than five days old. This is done when the server starts, and then once a day.
    /// </summary>
    void DeleteOldMessages(long now)
    {
        if (now < nextCleaning)
            return;
        nextCleaning = now + ServerDays.Seconds;
        var oldestTime = (now - DaysKept * ServerDays.Seconds) * TimeSpan.MillisecondsPerSecond;
        foreach (var message in server.World.All<SavedMessage>().Where(message => message.Time < oldestTime).ToList())
        {
            server.World.Remove(message);
            if (
                rooms.GetValueOrDefault(message.Room) is { Messages.Count: > 0 } room
                && room.Messages.Peek() == message
            )
                room.Messages.Dequeue();
        }
    }

    /// <summary>
    /// Converts the rooms of worlds from older versions, which were named after the alliance and not by its id.
    /// </summary>
    void ConvertOldRooms()
    {
        foreach (var message in server.World.All<SavedMessage>())
        {
            var oldRoom = OldRoom().Match(message.Room);
            if (!oldRoom.Success || Alliances.Named(server.World, oldRoom.Groups["name"].Value) is not { } alliance)
                continue;
            var group = oldRoom.Groups["group"];
            message.Room = group.Success
                ? RoomOf(alliance, int.Parse(group.ValueSpan, CultureInfo.InvariantCulture))
                : RoomOf(alliance);
        }
    }

    [GeneratedRegex("^(alliance |group (?<group>[0-9]{1,6}) of )(?<name>[^#]+)$")]
    private static partial Regex OldRoom();
}
