using Common;
using Server.Hosts;
using Server.Wire;
using Server.World;

namespace Server;

/// <summary>A client's connection and, once a role was chosen, its player. It is used on the world's thread.</summary>
public sealed partial class Session(LocalServer server, Connection connection, FaultPlan faults)
{
    volatile string? account;

    public LocalServer Server { get; } = server;
    public Player? Player { get; private set; }

    /// <summary>
    /// The player of this client. Features can rely on it, because they only get orders from clients with a player.
    /// </summary>
    public Player Me => Player ?? throw new InvalidOperationException("no role chosen");

    public Role Role => Me.Role;

    /// <summary>Whether the client has logged in.</summary>
    public bool IsKnown => account != null;

    public Clock Clock => Server.Clock;
    public GameWorld World => Server.World;

    /// <summary>The city that the client shows: the last one that it asked for, if the player still has it.</summary>
    public City? City
    {
        get => field is { } city && Me.City(city.Uid) is not null ? city : null;
        set;
    }

    public void Greet()
    {
        // Send this first, because the client answers the next message with its login.
        if (Server.Verification is { } verification)
            Send(VerificationMessage(verification));
        Send(
            new MessageWriter(GlobalServerMsg.SERVER_MSG_VERSION)
                .Byte(0) // Messages don't use the compact protocol.
                .Byte(BeatSeconds)
                .Byte(CheckSeconds)
                .Byte(Server.Verification is null ? 0 : 1)
                .Byte((int)(connection.IsLocal ? BeatType.Beat : BeatType.Trace))
                .Text("") // The client ignores this text.
                .Text($"http://{connection.Here}:{Server.Http.Port}/rank")
                .Text(connection.Here)
                .Int(Server.Chat.Port)
        );
    }

    // Clients send a sign of life this often, local ones only if nothing has arrived in that time. They report a lost
    // connection after the second number of seconds without a message.
    const int BeatSeconds = 10;
    const int CheckSeconds = 30;

    /// <summary>
    /// Writes the values for the client's verification library. The length of the code includes its own four bytes.
    /// </summary>
    MessageWriter VerificationMessage(IVerification verification)
    {
        var (info, key, id, address, condition, code) = verification.Begin();
        verificationKey = key;
        return new MessageWriter(GlobalServerMsg.SERVER_SET_ENCODE)
            .Bytes(info)
            .Int(key)
            .Int(id)
            .Int(address)
            .Bytes(condition)
            .Int(sizeof(int) + code.Length)
            .Bytes(code);
    }

    volatile int verificationKey;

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

    public void Leave()
    {
        if (Player is not { } player)
            return;
        Server.Mirror.Leave(this, player);
        Server.Sessions.Remove(player);
        Player = null;
        Server.Events.Tell(player, GameEvent.Left);
    }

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
            connection.Send(Frames.Pack(bytes));
    }

    /// <summary>Sends an answer to an order. The changes that the order has caused are sent before it.</summary>
    public void Reply(Answer answer, params ReadOnlySpan<object> arguments) =>
        Reply(answer.Message, answer.Number is { } number ? [number, .. arguments] : arguments);

    /// <summary>Sends an answer to an order, with its values in a record.</summary>
    public void Reply(Answer answer, IMessageValues values) => Reply(answer, [.. MessageFormat.ToValues(values)]);

    public void Reply(int command, IMessageValues values) => Reply(new Answer(command), values);

    public void Reply(int command, params ReadOnlySpan<object> arguments)
    {
        Server.Mirror.Flush();
        SendCustom(command, arguments);
    }

    /// <summary>Tells the player why an order was refused. The order must not have changed anything.</summary>
    public void Refuse(string textKey, params ReadOnlySpan<object> arguments) =>
        Reply(SysInfo.Tip, [textKey, .. arguments]);

    internal void SendCustom(int command, ReadOnlySpan<object> arguments) => Send(CustomMessage(command, arguments));

    static MessageWriter CustomMessage(int command, ReadOnlySpan<object> arguments)
    {
        var message = new MessageWriter(GlobalServerMsg.SERVER_CUSTOM).Short(arguments.Length + 1).Tagged(command);
        foreach (var argument in arguments)
            message.Tagged(argument);
        return message;
    }

    void Handle(MessageReader message)
    {
        switch (message.Byte())
        {
            case GlobalClineMsgId.CLIENT_CREATE_ROLE:
                CreateRole(message);
                break;
            case GlobalClineMsgId.CLIENT_CHOOSE_ROLE:
                ChooseRole(message.FixedWidth(NameBytes));
                break;
            case GlobalClineMsgId.CLIENT_CUSTOM when Player != null:
                HandleOrder(message);
                break;
            // Answer, so that the client knows that the connection still works. The message has no other effect.
            case GlobalClineMsgId.CLIENT_BEAT:
                Send(new MessageWriter(GlobalServerMsg.SERVER_IDLE));
                break;
            // The client measures the time to each server on the path of its message. There is only this one, so return
            // the client's own time and the number of its message.
            case GlobalClineMsgId.CLIENT_TRACERT:
                SendFrame(
                    new MessageWriter(GlobalServerMsg.SERVER_MSG_TRACERT)
                        .Int(message.Int())
                        .Byte(message.Byte())
                        .Int(message.Int())
                        .Short(0) // No further servers on the path.
                        .ToArray()
                );
                break;
        }
    }

    const int NameBytes = 66;
    const int VerifyBytes = 16;

    void Replace()
    {
        Error(EnumErrorCode.GS_REPLACE_ERROR);
        Leave();
        Server.WhenSaved(connection.CloseWhenSent);
    }

    void HandleOrder(MessageReader message)
    {
        message.Skip(VerifyBytes);
        message.Int(); // The number of the message, which this server doesn't need.
        var count = message.Short();
        var values = new List<object>();
        for (var i = 0; i < count; i++)
            values.Add(message.Tagged());
        Server.Router.Handle(this, values);
    }

    void Error(EnumErrorCode error) => Send(new MessageWriter(GlobalServerMsg.SERVER_ERROR_CODE).Int((int)error));
}
