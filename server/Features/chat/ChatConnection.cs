using Common;
using Server.Hosts;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>One client's connection to the chat. It is only used on the world's thread.</summary>
sealed class ChatConnection(LocalServer server, Connection connection)
{
    readonly ChatFeature chat = server.Rules.Feature<ChatFeature>();

    /// <summary>
    /// The player, or null while nobody is logged in. To log in, a client needs a ticket from its connection to the
    /// game.
    /// </summary>
    public Player? Player
    {
        get;
        set => connection.IsKnown = (field = value) is not null;
    }

    /// <summary>The keys of the rooms that the player is in.</summary>
    public HashSet<string> Rooms { get; } = [];

    public bool Receive(byte[] message)
    {
        if (server.IsHalted)
            return false;
        try
        {
            Handle(new MessageReader(message));
        }
        catch (BadMessage e)
        {
            server.Note($"a chat message was dropped: {e.Message}");
        }
        catch (Exception e)
        {
            server.Fault(e);
        }
        return true;
    }

    public void Leave()
    {
        if (Player is { } player)
            chat.OnDisconnected(player, this);
        Player = null;
    }

    /// <summary>Sends a message as soon as the changes that it tells of have been saved.</summary>
    public void Send(int id, MessageWriter? values = null)
    {
        values ??= new();
        var frame = new MessageWriter().Int(sizeof(int) + values.Length).Int(id).Bytes(values.Written).ToArray();
        server.WhenSaved(() => connection.Send(frame));
    }

    public void Refuse(ChatRefusal reason) => Send(ChatServerMessages.Error, new MessageWriter().Int((int)reason));

    public void End() => server.WhenSaved(connection.CloseWhenSent);

    void Handle(MessageReader message)
    {
        var id = message.Int();
        if (id == ChatServerMessages.Beat)
            Send(ChatServerMessages.Beat);
        else if (id == ChatServerMessages.Login)
            chat.Login(this, message.ZeroTerminated());
        else if (Player is { } player)
            Handle(id, player, message);
    }

    void Handle(int id, Player player, MessageReader message)
    {
        if (id is ChatServerMessages.Say or ChatServerMessages.Whisper && !chat.TryCountLine(player))
        {
            Refuse(ChatRefusal.TooFast);
            return;
        }
        switch (id)
        {
            case ChatServerMessages.EnterRoom:
                chat.Enter(this, player, message.ZeroTerminated());
                break;
            case ChatServerMessages.LeaveRoom:
                chat.LeaveRoom(this, message.Long());
                break;
            case ChatServerMessages.Say:
                var room = message.Long();
                var text = message.ZeroTerminated();
                chat.Say(this, player, room, text);
                break;
            case ChatServerMessages.Whisper:
                // Skip the channel, an empty text and the receiver's name, because the uid says who gets the message.
                message.Int();
                message.ZeroTerminated();
                var uid = message.ZeroTerminated();
                message.ZeroTerminated();
                var letter = message.ZeroTerminated();
                chat.Whisper(this, player, uid, letter);
                break;
            case ChatServerMessages.Translate:
                RefuseTranslation(message);
                break;
        }
    }

    /// <summary>Answers a request for a translation. This server can't translate.</summary>
    void RefuseTranslation(MessageReader request)
    {
        const int noTranslator = 401;
        // Skip the room and both languages.
        request.Long();
        request.ZeroTerminated();
        request.ZeroTerminated();
        var requestKey = request.ZeroTerminated();
        Send(
            ChatServerMessages.Error,
            new MessageWriter().Int(ChatServerMessages.TranslationError).ZeroTerminated(requestKey).Int(noTranslator)
        );
    }
}
