using System.Globalization;
using System.Text.RegularExpressions;
using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

// Chat rooms, which keep their last lines for players who enter later.
sealed partial class ChatFeature
{
    const int MostLines = 200;

    /// <summary>
    /// The largest number of letters of earlier lines that are sent to a player who enters a room. Clients enter all
    /// rooms at the same time, so on a slow network a lot of text would delay everything else until the connection
    /// times out.
    /// </summary>
    const int MostLetters = 20_000;

    const string Said = "said";

    sealed class Room(string key, ChatTypeData channel, long id)
    {
        public string Key => key;
        public ChatTypeData Channel => channel;
        public long Id => id;
        public Queue<ChatLine> Lines { get; } = [];
        public long LastTime { get; set; }
    }

    readonly Dictionary<string, Room> rooms = [];
    long lastRoom;

    public void Enter(ChatConnection line, Player player, string key)
    {
        player.Role.WaitingLines.Clear();
        if (RoomsOf(player).FirstOrDefault(open => open.Key == key) is not { Key: not null } place)
            return;
        var room = RoomAt(place.Channel, key);
        line.Rooms.Add(key);
        line.Send(
            ChatMessages.RoomEntered,
            new MessageWriter().ZeroTerminated(key).Int((int)room.Channel).Long(room.Id)
        );
        if (room.Lines.Count == 0)
            return;
        var letters = 0;
        var last = room
            .Lines.Reverse()
            .TakeWhile(said => (letters += said.Text.Length) <= MostLetters)
            .Reverse()
            .ToList();
        var before = new MessageWriter().Int(last.Count);
        foreach (var said in last)
            Write(before, room, said);
        line.Send(ChatMessages.SaidBefore, before);
    }

    public void LeaveRoom(ChatConnection line, long id)
    {
        if (rooms.Values.FirstOrDefault(room => room.Id == id) is not { } left)
            return;
        line.Rooms.Remove(left.Key);
        line.Send(ChatMessages.RoomLeft, new MessageWriter().Long(id));
    }

    public void Say(ChatConnection line, Player player, long id, string written)
    {
        var room = rooms.Values.FirstOrDefault(room => room.Id == id);
        if (room == null || !line.Rooms.Contains(room.Key) || !Belongs(player, room))
            line.Refuse(ChatRefusal.NotInRoom);
        else if (ChatWords.Check(player, written, ChatText.LongestLine, out var text) is { } why)
            line.Refuse(why);
        else if (!TryUseMessage(player, room.Channel))
            line.Refuse(ChatRefusal.NotAllowed);
        else
            Tell(room, player.Name, ChatWords.About(player), text);
    }

    /// <summary>
    /// Announces news to everybody in the chat. The line has no sender, and clients show the text in the reader's
    /// language.
    /// </summary>
    public void Proclaim(string text, IEnumerable<object> about) =>
        Tell(
            RoomAt(ChatTypeData.CHATROOMTYPE_SYSTEM, HeraldRoom),
            "",
            "",
            ChatText.CodedBegin + News.Write(text, about) + ChatText.CodedEnd
        );

    const string HeraldRoom = "herald";

    void Tell(Room room, string name, string about, string text)
    {
        room.LastTime = Math.Max(server.Clock.Now * 1000, room.LastTime + 1);
        var said = server.World.Add<ChatLine>(said =>
        {
            said.Room = room.Key;
            said.Time = room.LastTime;
            said.Name = name;
            said.About = about;
            said.Text = text;
        });
        room.Lines.Enqueue(said);
        while (room.Lines.Count > MostLines)
            server.World.Remove(room.Lines.Dequeue());
        foreach (var (listener, other) in lines)
            if (other.Rooms.Contains(room.Key) && Belongs(listener, room))
                other.Send(ChatMessages.Said, Write(new(), room, said));
    }

    Room RoomAt(ChatTypeData channel, string key)
    {
        if (rooms.TryGetValue(key, out var room))
            return room;
        room = rooms[key] = new(key, channel, ++lastRoom);
        foreach (var said in server.World.All<ChatLine>().Where(said => said.Room == key))
            room.Lines.Enqueue(said);
        room.LastTime = room.Lines.LastOrDefault()?.Time ?? 0;
        return room;
    }

    static MessageWriter Write(MessageWriter to, Room room, ChatLine said) =>
        to.Long(room.Id)
            .Int((int)room.Channel)
            .ZeroTerminated(said.Name)
            .ZeroTerminated(said.About)
            .ZeroTerminated(said.Text)
            .ZeroTerminated(TimeText(said.Time));

    static string TimeText(long milliseconds) => $"{{\"time\":{milliseconds}}}";

    static string RoomOf(Alliance alliance) => AlliancePrefix + alliance.Uid;

    /// <param name="group">The office that leads the group.</param>
    static string RoomOf(Alliance alliance, int group) => $"{AlliancePrefix}{alliance.Uid} {group}";

    const string AlliancePrefix = "alliance #";

    /// <summary>Deletes everything that was said in an alliance that is being dissolved.</summary>
    public void Forget(Alliance alliance)
    {
        foreach (var said in server.World.All<ChatLine>().Where(said => IsOf(said.Room)).ToList())
            server.World.Remove(said);
        foreach (var key in rooms.Keys.Where(IsOf).ToList())
            rooms.Remove(key);

        bool IsOf(string room) =>
            room == RoomOf(alliance) || room.StartsWith(RoomOf(alliance) + " ", StringComparison.Ordinal);
    }

    /// <summary>
    /// Converts the rooms of worlds from older versions, which were named after the alliance and not by its id.
    /// </summary>
    void ConvertOldRooms()
    {
        foreach (var said in server.World.All<ChatLine>())
            if (
                OldRoom().Match(said.Room) is { Success: true } old
                && Alliances.Named(server.World, old.Groups["name"].Value) is { } alliance
            )
                said.Room = old.Groups["group"] is { Success: true } group
                    ? RoomOf(alliance, int.Parse(group.ValueSpan, CultureInfo.InvariantCulture))
                    : RoomOf(alliance);
    }

    [GeneratedRegex("^(alliance |group (?<group>[0-9]{1,6}) of )(?<name>[^#]+)$")]
    private static partial Regex OldRoom();

    /// <summary>Deletes lines that are too old for clients to show.</summary>
    void DeleteOldLines(long now)
    {
        if (now < nextCleaning)
            return;
        nextCleaning = now + ServerDays.Seconds;
        foreach (
            var said in server
                .World.All<ChatLine>()
                .Where(said => said.Time / 1000 < now - DaysKept * ServerDays.Seconds)
                .ToList()
        )
        {
            server.World.Remove(said);
            if (rooms.GetValueOrDefault(said.Room) is { Lines.Count: > 0 } room && room.Lines.Peek() == said)
                room.Lines.Dequeue();
        }
    }

    const int DaysKept = 5;
    long nextCleaning;
}
