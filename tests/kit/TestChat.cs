using System.Net;
using System.Net.Sockets;
using Common;
using Server;

namespace TestKit;

/// <summary>A player's connection to the chat, without a window. Messages are returned as plain text.</summary>
public sealed class TestChat : IDisposable
{
    readonly TcpClient socket = new();
    readonly Dictionary<ChatTypeData, long> rooms = [];

    /// <summary>Logs in with the ticket that the game host gives out, and enters all open rooms.</summary>
    public TestChat(LocalServer server, TestClient player)
    {
        player.Ask(ChatOrders.CLIENT_SUB_MSG_REQUEST_ROOM_ID, "");
        player.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME);
        socket.Connect(IPAddress.Loopback, server.Chat.Port);
        socket.ReceiveTimeout = TestClient.Timeout;
        var ticket = (string)player.Answer(ChatAnswers.SERVER_SUB_MSG_LOGIN_ROOM)[0];
        Send(ChatServerOrders.Login, new ChatLogin { Ticket = ticket });
        Await<int>(ChatServerAnswers.LoggedIn);
        foreach (var (channel, key) in player.ReadChatRooms())
        {
            Send(ChatServerOrders.EnterRoom, key);
            rooms[channel] = Await<EnteredChatRoom>(ChatServerAnswers.RoomEntered).Room;
        }
    }

    /// <summary>
    /// The messages from before the login: first private ones, and then those of the rooms, in the order of entering
    /// them.
    /// </summary>
    public List<string> EarlierMessages { get; } = [];

    public void Write(ChatTypeData channel, string text) =>
        Send(ChatServerOrders.WriteToRoom, new NewRoomMessage { Room = rooms[channel], Text = text });

    public void WritePrivately(string uid, string text) =>
        Send(
            ChatServerOrders.WritePrivately,
            new NewPrivateMessage
            {
                Receiver = uid,
                ReceiverName = "",
                Text = text,
                Sender = "",
            }
        );

    /// <summary>
    /// Returns the next message from a room or a player, with its channel and sender, or the reason why the player's
    /// own one was refused.
    /// </summary>
    public string NextMessage()
    {
        while (true)
        {
            var (answer, values) = Next();
            switch (answer)
            {
                case ChatServerAnswers.RoomMessage:
                    return Describe(values.Read<RoomMessage>().Message);
                case ChatServerAnswers.PrivateMessage:
                    return Describe(values.Read<ChatMessage>());
                case ChatServerAnswers.Error:
                    return values.Read<ChatError>().Reason.ToString();
            }
        }
    }

    static string Describe(ChatMessage message) => $"{(int)message.Channel} {message.Name}: {message.Text}";

    void Send(ChatServerOrders order, IMessageValues values) => Send(order, MessageFormat.ToValues(values));

    void Send(ChatServerOrders order, params IEnumerable<object> values) =>
        socket.GetStream().Write(ChatServerFormat.AddLength(ChatServerFormat.Write((int)order, values)));

    T Await<T>(ChatServerAnswers wanted)
    {
        while (true)
            if (Next() is var (answer, values) && answer == wanted)
                return values.Read<T>();
    }

    (ChatServerAnswers Answer, ChatValueReader Values) Next()
    {
        var length = new byte[ChatServerFormat.LengthBytes];
        socket.GetStream().ReadExactly(length);
        var message = new byte[BitConverter.ToInt32(length)];
        socket.GetStream().ReadExactly(message);
        var values = new ChatValueReader(message);
        var answer = values.Read<ChatServerAnswers>();
        if (answer == ChatServerAnswers.MissedPrivateMessages)
            EarlierMessages.AddRange(values.Read<PrivateMessages>().Messages.Select(Describe));
        if (answer == ChatServerAnswers.EarlierRoomMessages)
            EarlierMessages.AddRange(
                values.Read<RoomMessages>().Messages.Select(static room => Describe(room.Message))
            );
        return (answer, values);
    }

    public void Dispose() => socket.Dispose();
}
