using Common;
using Server.Hosts;
using Server.Wire;
using Server.World;

namespace Server;

/// <summary>One client: its connection and, once it chose a role, its player. Lives on the world's thread.</summary>
public sealed class Session(LocalServer server, Connection connection, FaultPlan faults)
{
    const int VersionOfClient = 768;

    volatile string? account;
    PartnerAccount? partnerAccount;
    int failures;

    public LocalServer Server { get; } = server;
    public Player? Player { get; private set; }

    /// <summary>The player of a session that is in the game: requests only reach features then.</summary>
    public Player Me => Player ?? throw new InvalidOperationException("no role chosen");
    public Thing Role => Me.Thing;
    /// <summary>He has logged in.</summary>
    public bool IsKnown => account != null;
    public Clock Clock => Server.Clock;
    public GameWorld World => Server.World;

    /// <summary>The city that the client looks at: the last one it asked for, as long as it is the player's.</summary>
    public Thing? City { get => field is { } city && Me.City(city.Uid) is not null ? city : null; set; }

    public void Greet()
    {
        // First: the next word is answered with a login.
        if (Server.Verification is { } verification) Send(Parameters(verification));
        Send(new MessageWriter(GlobalServerMsg.SERVER_MSG_VERSION)
            .Byte(0).Byte(BeatSeconds).Byte(CheckSeconds).Byte(Server.Verification is null ? 0 : 1).Byte(connection.IsNear ? Beat : Trace).Text("")
            .Text($"http://{connection.Here}:{Server.Http.Port}/rank")
            .Text(connection.Here).Int(Server.Chat.Port));
    }
    /// <summary>Whoever plays over a network measures how long the way is, and learns when it is slow.</summary>
    const int BeatSeconds = 10, CheckSeconds = 30, Beat = 1, Trace = 2;

    /// <summary>The code's length counts its own four bytes.</summary>
    MessageWriter Parameters(IVerification verification)
    {
        var (info, key, id, address, condition, code) = verification.Begin();
        verificationKey = key;
        return new MessageWriter(GlobalServerMsg.SERVER_SET_ENCODE).Bytes(info).Int(key).Int(id).Int(address).Bytes(condition)
            .Int(sizeof(int) + code.Length).Bytes(code);
    }
    volatile int verificationKey;

    /// <summary>Everything but <see cref="Login"/>. Answers whether the server understood it.</summary>
    public bool Receive(byte[] message)
    {
        if (Server.Halted) return AnswerHalted(message[0]);
        try
        {
            Handle(new MessageReader(message));
            return true;
        }
        catch (BadMessage e) { Server.Note($"message {message[0]} dropped: {e.Message}"); }
        catch (Exception e)
        {
            Server.Fault(e);
            Refuse("ServerFault");
        }
        return false;
    }

    /// <summary>While the world stands still, nothing but the connection is kept.</summary>
    bool AnswerHalted(int message)
    {
        if (message == GlobalClineMsgId.CLIENT_CUSTOM) TellHalted();
        else if (message is GlobalClineMsgId.CLIENT_BEAT or GlobalClineMsgId.CLIENT_TRACERT) Say(new MessageWriter(GlobalServerMsg.SERVER_IDLE).ToArray());
        return false;
    }

    /// <summary>Said at once: what waits to be saved may wait for long.</summary>
    internal void TellHalted() => Say(CustomMessage(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO, [Tip, "ServerCannotSave"]).ToArray());

    /// <summary>The client goes back to its login, and doesn't try to connect again.</summary>
    internal void TellClosing() => Say(CustomMessage(ServerMsgDefine.SERVER_CUSTOMMSG_CLOSE_SERVER, []).ToArray());
    internal bool Heard => connection.Flushed;

    /// <summary>On the connection's own task, since a password takes a while to check. Whoever guesses waits longer each time.</summary>
    public async Task Login(byte[] message)
    {
        LoginRequest? asked;
        try { asked = ReadLogin(new MessageReader(message)); }
        catch (BadMessage e)
        {
            Server.Note($"login dropped: {e.Message}");
            return;
        }
        var (known, error) = asked is null ? (null, LoginError.OldVersion)
            : Server.Partner is { } partner ? await Vouched(partner, asked)
            : asked.Way is LoginWay.Ticket ? (null, LoginError.Unconfirmed)
            : await Known(asked);
        if (known is null) await Task.Delay(failures++ * PauseAfterFailure);
        await Server.Loop.Run(() =>
        {
            if (known is null) Error(error);
            else
            {
                LoggedIn(known, asked!.Way is LoginWay.Return);
                // Whoever comes back with a key names his role along with it.
                if (asked.Role.Length > 0) ChooseRole(asked.Role);
            }
            if (failures >= MostFailures) Server.WhenSaved(connection.CloseWhenSent);
            return true;
        });
    }
    const int PauseAfterFailure = 200, MostFailures = 10;

    /// <summary>By the password that this server knows.</summary>
    async Task<(string?, LoginError)> Known(LoginRequest asked)
    {
        if (AccountName.Of(asked.Account) is not { } name) return (null, asked.Account.Length > 0 ? LoginError.BadName : LoginError.WrongPassword);
        if (connection.IsNear || await Server.Loop.Run(() => Server.Accounts.Admits(name, connection.There)))
            return (await Server.Accounts.Check(name, asked.Password), LoginError.WrongPassword);
        Server.Note($"login dropped: many accounts began from {connection.There} within an hour");
        return (null, LoginError.Crowded);
    }

    /// <summary>By the partner's word.</summary>
    async Task<(string?, LoginError)> Vouched(PartnerAccounts partner, LoginRequest asked)
    {
        var back = asked.Way is LoginWay.Return;
        // A session takes the place of the password.
        var ticket = asked.Way is LoginWay.Ticket ? asked.Ticket : asked.Password;
        var owner = back ? await Server.Loop.Run(() => partner.Returns(asked.Ticket)) : await partner.Owner(ticket, asked.Account);
        if (owner is null) return (null, back ? LoginError.Expired : LoginError.Unconfirmed);
        return await Server.Loop.Run(() =>
        {
            partnerAccount = owner;
            if (!back) Send(new MessageWriter(GlobalServerMsg.SERVER_CHARGE_VALIDSTRING).ZeroEnded(partner.KeyFor(owner, ticket)));
            return (PartnerAccounts.NameOf(owner, World), default(LoginError));
        });
    }

    enum LoginWay { Ticket = 2, Return = 100 }

    sealed record LoginRequest(string Account, string Password, string Ticket, LoginWay Way, string Role = "");

    /// <summary>Null from a client that is too old, or lacks the server's verification library.</summary>
    LoginRequest? ReadLogin(MessageReader message)
    {
        message.Byte();
        if (message.Int() != (Server.Verification?.Version ?? VersionOfClient)) return null;
        var block = message.Bytes(VerifyBytes);
        if ((Server.Verification is { } verification ? Verified(verification, block, message.Block(), message.Block())
            : (message.Text(), message.Text())) is not var (account, password)) return null;
        var asked = new LoginRequest(account, password, message.Text(), (LoginWay)message.Int());
        if (asked.Way is not LoginWay.Return) return asked;
        message.Byte();
        // The machine, and what its client knows of the server's tables.
        for (var i = 0; i < 3; i++) message.Text();
        return asked with { Role = message.Wide() };
    }

    /// <summary>Strangers may send the library anything. What it fails at, it has not written; why is not logged, since it may name the password.</summary>
    (string, string)? Verified(IVerification verification, byte[] block, byte[] name, byte[] password)
    {
        try { return verification.Read(verificationKey, block, name, password); }
        catch (Exception e)
        {
            Server.Note($"the verification library fails at a login: {e.GetType().Name}");
            return null;
        }
    }

    public void Leave()
    {
        if (Player is not { } player) return;
        Server.Mirror.Leave(this, player);
        Server.Sessions.Remove(player);
        Player = null;
        Server.Events.Tell(player, GameEvent.Left);
    }

    /// <summary>Sends one message, after all changes made before it, and as soon as these are saved.</summary>
    public void Send(MessageWriter message)
    {
        var bytes = message.ToArray();
        Server.WhenSaved(() => Say(bytes));
    }

    void Say(byte[] bytes)
    {
        if (faults.Cuts()) connection.CloseWhenSent();
        else if (!faults.Silence) connection.Send(Frames.Pack(bytes));
    }

    /// <summary>Sent after the changes that led to it.</summary>
    public void Reply(Answer answer, params ReadOnlySpan<object> arguments) =>
        Reply(answer.Message, answer.Number is { } number ? [number, .. arguments] : arguments);

    public void Reply(int command, params ReadOnlySpan<object> arguments)
    {
        Server.Mirror.Flush();
        Custom(command, arguments);
    }

    /// <summary>Nothing changed, and the player reads why.</summary>
    public void Refuse(string textKey, params ReadOnlySpan<object> arguments) => Reply(SysInfo.Tip, [textKey, .. arguments]);
    const int Tip = 1;

    internal void Custom(int command, ReadOnlySpan<object> arguments) => Send(CustomMessage(command, arguments));

    static MessageWriter CustomMessage(int command, ReadOnlySpan<object> arguments)
    {
        var message = new MessageWriter(GlobalServerMsg.SERVER_CUSTOM).Short(arguments.Length + 1).Tagged(command);
        foreach (var argument in arguments) message.Tagged(argument);
        return message;
    }

    void Handle(MessageReader message)
    {
        switch (message.Byte())
        {
            case GlobalClineMsgId.CLIENT_CREATE_ROLE: CreateRole(message); break;
            case GlobalClineMsgId.CLIENT_CHOOSE_ROLE: ChooseRole(message.FixedWide(NameBytes)); break;
            case GlobalClineMsgId.CLIENT_CUSTOM when Player != null: Custom(message); break;
            // Anything from the server keeps the link alive; this one has no side effects.
            case GlobalClineMsgId.CLIENT_BEAT: Send(new MessageWriter(GlobalServerMsg.SERVER_IDLE)); break;
            // The client's own clock, the kind and the number of the message; there are no further stations.
            case GlobalClineMsgId.CLIENT_TRACERT:
                Say(new MessageWriter(GlobalServerMsg.SERVER_MSG_TRACERT).Int(message.Int()).Byte(message.Byte()).Int(message.Int()).Short(0).ToArray());
                break;
        }
    }
    const int NameBytes = 66, VerifyBytes = 16;

    /// <summary>He is who he says.</summary>
    internal void LoggedIn(string name, bool again)
    {
        account = name;
        connection.IsKnown = true;
        failures = 0;
        Server.Note($"login: {name}{(again ? " again" : "")}");
        SendDefinitions();
        SendRoles();
    }

    void SendDefinitions()
    {
        var properties = new MessageWriter(GlobalServerMsg.SERVER_PROPERTY_TABLE).Short(WireTables.Properties.Count);
        foreach (var (name, type) in WireTables.Properties) properties.ZeroEnded(name).Byte(type);
        Send(properties);
        var records = new MessageWriter(GlobalServerMsg.SERVER_RECORD_TABLE).Short(WireTables.Records.Count);
        foreach (var record in WireTables.Records)
        {
            records.ZeroEnded(record.Name).Short(record.Fields.Count);
            foreach (var column in record.Fields) records.Byte(column.Type);
        }
        Send(records);
    }

    void SendRoles()
    {
        var role = World.PlayerOf(account!);
        var now = DateTimeOffset.FromUnixTimeSeconds(Clock.Now);
        var message = new MessageWriter(GlobalServerMsg.SERVER_LOGIN_SUCCEED).Int(0).Int(0)
            .Int(now.Year).Int(now.Month).Int(now.Day).Int(now.Hour).Int(now.Minute).Int(now.Second).Int(0).Int(role == null ? 0 : 1);
        if (role != null) message.Short(4).Tagged(0).Tagged(0).Tagged(new WideText(role.Name)).Tagged(new WideText(""));
        Send(message);
    }

    void CreateRole(MessageReader message)
    {
        if (account == null) return;
        if (World.PlayerOf(account) != null)
        {
            // Made on another computer meanwhile: the player goes on with him.
            SendRoles();
            return;
        }
        message.Int();
        var name = message.FixedWide(NameBytes).Trim();
        // First of all: behind a name that is longer than its field nothing can be read.
        if (!PlayerNames.Fits(name, PlayerNames.LongestRole(GameTables.Setting("CreateRoleNameMax"))))
        {
            Error(LoginError.BadName);
            return;
        }
        var values = new object[Math.Clamp(message.Short(), 0, MostRoleValues)];
        for (var i = 0; i < values.Length; i++) values[i] = message.Tagged();
        if (World.IsTaken(name)) Error(LoginError.NameTaken);
        else
        {
            Server.Rules.NewRole(World, account, name, values.OfType<int>().FirstOrDefault());
            SendRoles();
        }
    }
    const int MostRoleValues = 8;

    void ChooseRole(string name)
    {
        if (account == null || World.PlayerOf(account) is not { } role || role.Name != name) return;
        // One role plays once: who comes later takes over.
        if (Server.Sessions.TryGetValue(role, out var other) && other != this) other.Replace();
        Leave();
        Player = role;
        Server.Sessions[role] = this;
        if (partnerAccount is { } own) PartnerAccounts.Show(role, own);
        Server.Mirror.Watch(this, role);
        Server.Rules.Entered(this);
    }

    void Replace()
    {
        Error(LoginError.Replaced);
        Leave();
        Server.WhenSaved(connection.CloseWhenSent);
    }

    void Custom(MessageReader message)
    {
        message.Skip(VerifyBytes);
        message.Int();
        var count = message.Short();
        var values = new List<object>();
        for (var i = 0; i < count; i++) values.Add(message.Tagged());
        Server.Router.Handle(this, values);
    }

    void Error(LoginError error) => Send(new MessageWriter(GlobalServerMsg.SERVER_ERROR_CODE).Int((int)error));
}

/// <summary>Each has a text "ErrorCode" and its number in the system texts.</summary>
public enum LoginError
{
    WrongPassword = 51002,
    BadName = 21109,
    NameTaken = 21107,
    Replaced = 21130,
    Unconfirmed = 21138,
    Crowded = 21140,
    /// <summary>The text sends him to the login, which tells of newer programs.</summary>
    OldVersion = 55012,
    Expired = OldVersion,
}
