using Common;
using Server.Hosts;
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
        set => connection.HasLoggedIn = (field = value) is not null;
    }

    /// <summary>The keys of the rooms that the player is in.</summary>
    public HashSet<string> Rooms { get; } = [];

    public bool Receive(byte[] message)
    {
        if (server.IsHalted)
            return false;
        try
        {
            var values = new ChatValueReader(message);
            Handle(values.Read<ChatServerOrders>(), values);
        }
        catch (EndOfStreamException)
        {
            server.Note("a chat message was dropped, because it is too short");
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

    /// <summary>Sends an answer as soon as the changes that it tells of have been saved.</summary>
    public void Send(ChatServerAnswers answer, params IEnumerable<object> values)
    {
        var frame = ChatServerFormat.AddLength(ChatServerFormat.Write((int)answer, values));
        server.WhenSaved(() => connection.Send(frame));
    }

    /// <inheritdoc cref="Send(ChatServerAnswers, IEnumerable{object})"/>
    public void Send(ChatServerAnswers answer, IMessageValues values) => Send(answer, MessageFormat.ToValues(values));

    public void Refuse(ChatRefusal reason) => Send(ChatServerAnswers.Error, new ChatError { Reason = reason });

    public void End() => server.WhenSaved(connection.CloseWhenSent);

    void Handle(ChatServerOrders order, ChatValueReader values)
    {
        if (order == ChatServerOrders.Heartbeat)
            Send(ChatServerAnswers.Heartbeat);
        else if (order == ChatServerOrders.Login)
            chat.Login(this, values.Read<ChatLogin>().Ticket);
        else if (Player is { } player)
            Handle(order, player, values);
        // Wait until the client has entered a room: by then it has the messages that the server sent at its login.
        if (Player is { } receiver && Rooms.Count > 0)
            chat.ForgetReceivedMessages(receiver);
    }

    void Handle(ChatServerOrders order, Player player, ChatValueReader values)
    {
        switch (order)
        {
            case ChatServerOrders.EnterRoom:
                chat.Enter(this, player, values.Text());
                break;
            case ChatServerOrders.LeaveRoom:
                chat.LeaveRoom(this, values.Long());
                break;
            case ChatServerOrders.WriteToRoom or ChatServerOrders.WritePrivately when !chat.TryCountMessage(player):
                Refuse(ChatRefusal.TooFast);
                break;
            case ChatServerOrders.WriteToRoom:
                chat.OnRoomMessage(this, player, values.Read<NewRoomMessage>());
                break;
            case ChatServerOrders.WritePrivately:
                chat.OnPrivateMessage(this, player, values.Read<NewPrivateMessage>());
                break;
            case ChatServerOrders.Translate:
                RefuseTranslation(values.Read<TranslationRequest>());
                break;
        }
    }

    /// <summary>Tells the client that this server can't translate.</summary>
    void RefuseTranslation(TranslationRequest request) =>
        Send(
            ChatServerAnswers.Error,
            new ChatError
            {
                Reason = ChatRefusal.NotTranslated,
                Key = request.Key,
                ServiceError = TranslationErrors.NoService,
            }
        );
}
