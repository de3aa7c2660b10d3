using System.Net.Sockets;
using Common;
using Server;
using Server.Wire;

namespace TestKit;

/// <summary>A player's connection to the chat, without a window. Received lines are returned as plain text.</summary>
public sealed class TestTalker : IDisposable
{
    readonly TcpClient socket = new();
    readonly Dictionary<ChatTypeData, long> rooms = [];

    /// <summary>Logs in with the ticket that the game host gives out, and enters all open rooms.</summary>
    public TestTalker(LocalServer server, TestClient player)
    {
        player.Ask(ChatOrders.CLIENT_SUB_MSG_REQUEST_ROOM_ID, "");
        player.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME);
        socket.Connect("127.0.0.1", server.Chat.Port);
        socket.ReceiveTimeout = 60_000;
        Ticket = (string)player.Answer(ChatAnswers.SERVER_SUB_MSG_LOGIN_ROOM)[0];
        Send(ChatServerMessages.Login, Ticket, "{}");
        Until(ChatServerMessages.LoggedIn);
        foreach (var (channel, login) in player.ReadChatRooms())
        {
            Send(ChatServerMessages.EnterRoom, login);
            var entered = new MessageReader(Until(ChatServerMessages.RoomEntered));
            entered.Int();
            entered.ZeroTerminated();
            entered.Int();
            rooms[channel] = entered.Long();
        }
    }

    public string Ticket { get; }

    public void Say(ChatTypeData channel, string text) => Send(ChatServerMessages.Say, rooms[channel], text, "");

    public void Whisper(string uid, string text) => Send(ChatServerMessages.Whisper, 25, "", uid, "", text, "");

    /// <summary>
    /// Returns the next line from a room or a private message, with its sender, or the reason why the player's own line
    /// was refused.
    /// </summary>
    public string NextLine()
    {
        while (true)
        {
            var message = new MessageReader(Next());
            switch (message.Int())
            {
                case ChatServerMessages.Said:
                    message.Long();
                    return ReadLine(ref message);
                case ChatServerMessages.Whispered:
                    return ReadLine(ref message);
                case ChatServerMessages.Error:
                    return ((ChatRefusal)message.Int()).ToString();
            }
        }
    }

    /// <summary>
    /// The lines from before the login: first private messages, and then those of the rooms, in the order of entering
    /// them.
    /// </summary>
    public List<string> LinesBeforeLogin { get; } = [];

    static string ReadLine(ref MessageReader message)
    {
        var channel = message.Int();
        var name = message.ZeroTerminated();
        _ = message.ZeroTerminated();
        var text = message.ZeroTerminated();
        message.ZeroTerminated();
        return $"{channel} {name}: {text}";
    }

    public void Send(int id, params object[] values)
    {
        var body = new MessageWriter().Int(id);
        foreach (var value in values)
            _ = value switch
            {
                int v => body.Int(v),
                long v => body.Long(v),
                _ => body.ZeroTerminated((string)value),
            };
        socket.GetStream().Write(new MessageWriter().Int(body.Length).Bytes(body.Written).ToArray());
    }

    public byte[] Until(int id)
    {
        while (true)
            if (Next() is var message && BitConverter.ToInt32(message) == id)
                return message;
    }

    byte[] Next()
    {
        var length = new byte[4];
        socket.GetStream().ReadExactly(length);
        var body = new byte[BitConverter.ToInt32(length)];
        socket.GetStream().ReadExactly(body);
        var message = new MessageReader(body);
        var id = message.Int();
        if (id is ChatServerMessages.SaidBefore or ChatServerMessages.WhisperedMeanwhile)
            for (var left = message.Int(); left > 0; left--)
            {
                if (id == ChatServerMessages.SaidBefore)
                    message.Long();
                LinesBeforeLogin.Add(ReadLine(ref message));
            }
        return body;
    }

    public void Dispose() => socket.Dispose();
}
