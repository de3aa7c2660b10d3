using System.Globalization;
using System.Text.RegularExpressions;
using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

// Chat rooms, which keep their last lines for players who enter later.
sealed partial class ChatFeature
{
    /// <summary>The number of lines that a room keeps.</summary>
    const int MaxLines = 200;

    /// <summary>
    /// The largest number of characters of earlier lines that are sent to a player who enters a room. Clients enter all
    /// rooms at the same time, so on a slow network a lot of text would delay everything else until the connection
    /// times out.
    /// </summary>
    const int MaxHistoryLength = 20_000;

    /// <param name="key">The name of the room, which stays the same after a restart of the server.</param>
    /// <param name="id">The number of the room in messages, until the server is restarted.</param>
    sealed class Room(string key, ChatTypeData channel, long id)
    {
        public string Key => key;
        public ChatTypeData Channel => channel;
        public long Id => id;
        public Queue<ChatLine> Lines { get; } = [];

        /// <summary>The time of the last line, in milliseconds.</summary>
        public long LastTime { get; set; }
    }

    readonly Dictionary<string, Room> rooms = [];
    long lastRoomId;

    public void Enter(ChatConnection connection, Player player, string key)
    {
        player.Role.WaitingMessages.Clear();
        var (channel, openKey) = RoomsOf(player).FirstOrDefault(open => open.Key == key);
        if (openKey is null)
            return;
        var room = GetRoom(channel, key);
        connection.Rooms.Add(key);
        connection.Send(
            ChatServerMessages.RoomEntered,
            new MessageWriter().ZeroTerminated(key).Int((int)room.Channel).Long(room.Id)
        );
        if (room.Lines.Count == 0)
            return;
        var lastLines = FindLastLines(room);
        var history = new MessageWriter().Int(lastLines.Count);
        foreach (var line in lastLines)
            Write(history, room, line);
        connection.Send(ChatServerMessages.SaidBefore, history);
    }

    /// <summary>Returns the last lines of a room that are together not longer than the limit.</summary>
    static List<ChatLine> FindLastLines(Room room)
    {
        var length = 0;
        var lines = new List<ChatLine>();
        foreach (var line in room.Lines.Reverse())
        {
            length += line.Text.Length;
            if (length > MaxHistoryLength)
                break;
            lines.Add(line);
        }
        lines.Reverse();
        return lines;
    }

    public void LeaveRoom(ChatConnection connection, long id)
    {
        if (rooms.Values.FirstOrDefault(room => room.Id == id) is not { } room)
            return;
        connection.Rooms.Remove(room.Key);
        connection.Send(ChatServerMessages.RoomLeft, new MessageWriter().Long(id));
    }

    public void Say(ChatConnection connection, Player player, long id, string written)
    {
        var room = rooms.Values.FirstOrDefault(room => room.Id == id);
        if (room == null || !connection.Rooms.Contains(room.Key) || !Belongs(player, room))
            connection.Refuse(ChatRefusal.NotInRoom);
        else if (ChatWords.Check(player, written, ChatText.LongestLine, out var text) is { } refusal)
            connection.Refuse(refusal);
        else if (!TryUseMessage(player, room.Channel))
            connection.Refuse(ChatRefusal.NotAllowed);
        else
            AddLine(room, player.Name, ChatWords.About(player), text);
    }

    /// <summary>
    /// Announces news to everybody in the chat. The line has no sender, and clients show the text in the reader's
    /// language.
    /// </summary>
    public void Proclaim(string textKey, IEnumerable<object> textValues) =>
        AddLine(
            GetRoom(ChatTypeData.CHATROOMTYPE_SYSTEM, HeraldRoom),
            "",
            "",
            ChatText.CodedBegin + News.Write(textKey, textValues) + ChatText.CodedEnd
        );

    const string HeraldRoom = "herald";

    /// <summary>Adds a line to a room, and sends it to everybody in the room.</summary>
    /// <param name="about">The details that clients show beside the sender's name.</param>
    void AddLine(Room room, string name, string about, string text)
    {
        // Each line gets a time of its own, even if several arrive in the same second.
        room.LastTime = Math.Max(server.Clock.Now * MillisecondsPerSecond, room.LastTime + 1);
        var newLine = server.World.Add<ChatLine>(line =>
        {
            line.Room = room.Key;
            line.Time = room.LastTime;
            line.Name = name;
            line.About = about;
            line.Text = text;
        });
        room.Lines.Enqueue(newLine);
        while (room.Lines.Count > MaxLines)
            server.World.Remove(room.Lines.Dequeue());
        foreach (var (listener, connection) in connections)
            if (connection.Rooms.Contains(room.Key) && Belongs(listener, room))
                connection.Send(ChatServerMessages.Said, Write(new(), room, newLine));
    }

    /// <summary>Returns a room. If it isn't open yet, reads its lines from the saved world.</summary>
    Room GetRoom(ChatTypeData channel, string key)
    {
        if (rooms.TryGetValue(key, out var room))
            return room;
        room = new(key, channel, ++lastRoomId);
        rooms[key] = room;
        foreach (var line in server.World.All<ChatLine>().Where(line => line.Room == key))
            room.Lines.Enqueue(line);
        room.LastTime = room.Lines.LastOrDefault()?.Time ?? 0;
        return room;
    }

    static MessageWriter Write(MessageWriter to, Room room, ChatLine line) =>
        to.Long(room.Id)
            .Int((int)room.Channel)
            .ZeroTerminated(line.Name)
            .ZeroTerminated(line.About)
            .ZeroTerminated(line.Text)
            .ZeroTerminated(TimeText(line.Time));

    static string TimeText(long milliseconds) => $"{{\"time\":{milliseconds}}}";

    static string RoomOf(Alliance alliance) => AlliancePrefix + alliance.Uid;

    /// <param name="group">The office that leads the group.</param>
    static string RoomOf(Alliance alliance, int group) => $"{AlliancePrefix}{alliance.Uid} {group}";

    const string AlliancePrefix = "alliance #";

    /// <summary>Deletes everything that was said in an alliance that is being dissolved.</summary>
    public void Forget(Alliance alliance)
    {
        var allianceRoom = RoomOf(alliance);
        foreach (var line in server.World.All<ChatLine>().Where(line => IsOfAlliance(line.Room)).ToList())
            server.World.Remove(line);
        foreach (var key in rooms.Keys.Where(IsOfAlliance).ToList())
            rooms.Remove(key);

        bool IsOfAlliance(string room) =>
            room == allianceRoom || room.StartsWith(allianceRoom + " ", StringComparison.Ordinal);
    }

    /// <summary>
    /// Converts the rooms of worlds from older versions, which were named after the alliance and not by its id.
    /// </summary>
    void ConvertOldRooms()
    {
        foreach (var line in server.World.All<ChatLine>())
        {
            var oldRoom = OldRoom().Match(line.Room);
            if (!oldRoom.Success || Alliances.Named(server.World, oldRoom.Groups["name"].Value) is not { } alliance)
                continue;
            var group = oldRoom.Groups["group"];
            line.Room = group.Success
                ? RoomOf(alliance, int.Parse(group.ValueSpan, CultureInfo.InvariantCulture))
                : RoomOf(alliance);
        }
    }

    [GeneratedRegex("^(alliance |group (?<group>[0-9]{1,6}) of )(?<name>[^#]+)$")]
    private static partial Regex OldRoom();

    /// <summary>
    /// Deletes the lines that are more than five days old. This is done when the server starts, and then once a day.
    /// </summary>
    void DeleteOldLines(long now)
    {
        if (now < nextCleaning)
            return;
        nextCleaning = now + ServerDays.Seconds;
        var oldestTime = (now - DaysKept * ServerDays.Seconds) * MillisecondsPerSecond;
        foreach (var line in server.World.All<ChatLine>().Where(line => line.Time < oldestTime).ToList())
        {
            server.World.Remove(line);
            if (rooms.GetValueOrDefault(line.Room) is { Lines.Count: > 0 } room && room.Lines.Peek() == line)
                room.Lines.Dequeue();
        }
    }

    const int DaysKept = 5;
    long nextCleaning;
}
