using Common;
using Server.Hosts;
using Server.Wire;
using Server.World;

namespace Server;

// The other files of this class: Login.cs checks who the player is, and Roles.cs creates and chooses their role.

/// <summary>A client's connection and, once a role was chosen, its player. It is used on the world's thread.</summary>
public sealed partial class Session(LocalServer server, Connection connection, FaultPlan faults)
{
    public LocalServer Server { get; } = server;
    public Player? Player { get; private set; }

    /// <summary>
    /// The player of this client. Features can rely on it, because they only get orders from clients with a player.
    /// </summary>
    public Player Me => Player ?? throw new InvalidOperationException("no role chosen");

    public Role Role => Me.Role;

    /// <summary>Whether the client has logged in.</summary>
    public bool HasLoggedIn => account != null;

    public Clock Clock => Server.Clock;
    public GameWorld World => Server.World;

    // ---------- receiving

    /// <summary>
    /// Handles any message except for <see cref="Login"/>. Returns false if the message couldn't be processed.
    /// </summary>
    public bool Receive(byte[] message)
    {
        if (Server.IsHalted)
            return AnswerHalted(message[0]);
        try
        {
            Handle(new MessageReader(message));
            return true;
        }
        catch (BadMessage e)
        {
            Server.Note($"message {message[0]} dropped: {e.Message}");
        }
        catch (Exception e)
        {
            Server.Fault(e);
            Refuse("ServerFault");
        }
        return false;
    }

    /// <summary>Answers a message while the world is stopped. Only the connection is kept alive.</summary>
    bool AnswerHalted(int message)
    {
        if (message == GlobalClineMsgId.CLIENT_CUSTOM)
            TellHalted();
        else if (message is GlobalClineMsgId.CLIENT_BEAT or GlobalClineMsgId.CLIENT_TRACERT)
            SendFrame(new MessageWriter(GlobalServerMsg.SERVER_IDLE).ToArray());
        return false;
    }

    void Handle(MessageReader message)
    {
        switch (message.Byte())
        {
            case GlobalClineMsgId.CLIENT_CREATE_ROLE:
                CreateRole(message);
                break;
            case GlobalClineMsgId.CLIENT_CHOOSE_ROLE:
                ChooseRole(message.FixedWidth(LoginFields.RoleNameBytes));
                break;
            case GlobalClineMsgId.CLIENT_CUSTOM when Player != null:
                HandleOrder(message);
                break;
            // Answer, so that the client knows that the connection still works. The message has no other effect.
            case GlobalClineMsgId.CLIENT_BEAT:
                Send(new MessageWriter(GlobalServerMsg.SERVER_IDLE));
                break;
            case GlobalClineMsgId.CLIENT_TRACERT:
                ReturnTrace(message);
                break;
        }
    }

    /// <summary>Sends back a message with which the client measures how long its messages take.</summary>
    void ReturnTrace(MessageReader message) =>
        SendFrame(
            new MessageWriter(GlobalServerMsg.SERVER_MSG_TRACERT)
                .Int(message.Int()) // The client's time.
                .Byte(message.Byte()) // The type of the message, always 0.
                .Int(message.Int()) // The number of the message.
                .Short(0) // The number of further servers on the path.
                .ToArray()
        );

    void HandleOrder(MessageReader message)
    {
        message.Skip(LoginFields.VerificationBytes);
        message.Int(); // The number of the message, which this server doesn't need.
        var count = message.Short();
        var values = new List<object>();
        for (var i = 0; i < count; i++)
            values.Add(message.Tagged());
        Server.Router.Handle(this, values);
    }

    // ---------- sending

    /// <summary>Queues a message. It is sent after all earlier changes, once these have been saved.</summary>
    public void Send(MessageWriter message)
    {
        var bytes = message.ToArray();
        Server.WhenSaved(() => SendFrame(bytes));
    }

    void SendFrame(byte[] bytes)
    {
        if (faults.TryCut())
            connection.CloseWhenSent();
        else if (!faults.Silence)
            connection.Send(MessageFrames.Pack(bytes));
    }

    /// <summary>Sends an answer to an order. The changes that the order has caused are sent before it.</summary>
    public void Reply(Answer answer, params ReadOnlySpan<object> arguments) =>
        Reply(answer.Message, answer.Number is { } number ? [number, .. arguments] : arguments);

    /// <summary>Sends an answer to an order, with its values in a record.</summary>
    public void Reply(Answer answer, IMessageValues values) => Reply(answer, [.. MessageFormat.ToValues(values)]);

    public void Reply(int message, IMessageValues values) => Reply(new Answer(message), values);

    public void Reply(int message, params ReadOnlySpan<object> arguments)
    {
        Server.Mirror.Flush();
        SendCustom(message, arguments);
    }

    /// <summary>Tells the player why an order was refused. The order must not have changed anything.</summary>
    public void Refuse(string textKey, params ReadOnlySpan<object> arguments) =>
        Reply(SysInfo.Tip, [textKey, .. arguments]);

    /// <summary>Tells the player why an order was refused, and answers the order with 0.</summary>
    public void RefuseAndAnswer(Answer answer, string textKey)
    {
        Refuse(textKey);
        Reply(answer, false);
    }

    internal void SendCustom(int message, ReadOnlySpan<object> arguments) => Send(CustomMessage(message, arguments));

    static MessageWriter CustomMessage(int message, ReadOnlySpan<object> arguments)
    {
        var writer = new MessageWriter(GlobalServerMsg.SERVER_CUSTOM).Short(arguments.Length + 1).Tagged(message);
        foreach (var argument in arguments)
            writer.Tagged(argument);
        return writer;
    }

    void SendError(EnumErrorCode error) => Send(new MessageWriter(GlobalServerMsg.SERVER_ERROR_CODE).Int((int)error));

    /// <summary>
    /// Tells the player that the world can't be saved. The message is sent immediately: others wait for the next save,
    /// which may take long.
    /// </summary>
    internal void TellHalted() =>
        SendFrame(
            CustomMessage(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO, [(int)SysInfo.Tip, "ServerCannotSave"]).ToArray()
        );

    /// <summary>
    /// Tells the client that the server closes. It returns to the login, and doesn't try to reconnect.
    /// </summary>
    internal void TellClosing() =>
        SendFrame(CustomMessage(ServerMsgDefine.SERVER_CUSTOMMSG_CLOSE_SERVER, []).ToArray());

    internal bool HasSentAll => connection.IsFlushed;
}
