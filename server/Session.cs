using Common;
using Server.Hosts;
using Server.Wire;
using Server.World;

namespace Server;

/// <summary>One client: its connection and, once it chose a role, its player. Lives on the world's thread.</summary>
public sealed class Session(LocalServer server, Connection connection, FaultPlan faults)
{
    const int VersionOfClient = 768;

    string? account;

    public LocalServer Server { get; } = server;
    public Player? Player { get; private set; }

    /// <summary>The player of a session that is in the game: requests only reach features then.</summary>
    public Player Me => Player ?? throw new InvalidOperationException("no role chosen");
    public Thing Role => Me.Thing;
    public Clock Clock => Server.Clock;
    public GameWorld World => Server.World;

    /// <summary>The city that the client looks at: the last one it asked for, as long as it is the player's.</summary>
    public Thing? City { get => field is { } city && Me.City(city.Uid) is not null ? city : null; set; }

    public void Greet() => Send(new MessageWriter(GlobalServerMsg.SERVER_MSG_VERSION)
        .Byte(0).Byte(BeatSeconds).Byte(CheckSeconds).Byte(0).Byte(1).Text("").Text(Server.HttpAddress + "/rank"));
    const int BeatSeconds = 10, CheckSeconds = 30;

    public void Receive(byte[] message)
    {
        try { Handle(new MessageReader(message)); }
        catch (BadMessage e) { Server.Log($"message {message[0]} dropped: {e.Message}"); }
        Server.Settled();
    }

    public void Leave()
    {
        if (Player == null) return;
        Server.Mirror.Leave(this, Player);
        Server.Sessions.Remove(Player);
        Player = null;
    }

    /// <summary>Sends one message, after all changes made before it.</summary>
    public void Send(MessageWriter message)
    {
        var bytes = message.ToArray();
        var times = faults.Times(bytes);
        if (times < 0) { connection.CloseWhenSent(); return; }
        while (faults.TakeRaw(out var raw)) connection.Send(raw);
        for (; times > 0; times--) connection.Send(Frames.Pack(bytes), faults.DelayOf(bytes[0]));
    }

    /// <summary>A custom message, after the changes that led to it.</summary>
    public void Reply(int command, params ReadOnlySpan<object> arguments)
    {
        Server.Mirror.Flush();
        Custom(command, arguments);
    }

    /// <summary>Nothing changed, and the player reads why.</summary>
    public void Refuse(string textKey, params ReadOnlySpan<object> arguments) => Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO, [1, textKey, .. arguments]);

    internal void Custom(int command, ReadOnlySpan<object> arguments)
    {
        var message = new MessageWriter(GlobalServerMsg.SERVER_CUSTOM).Short(arguments.Length + 1).Tagged(command);
        foreach (var argument in arguments) message.Tagged(argument);
        Send(message);
    }

    void Handle(MessageReader message)
    {
        switch (message.Byte())
        {
            case GlobalClineMsgId.CLIENT_LOGIN: Login(message); break;
            case GlobalClineMsgId.CLIENT_CREATE_ROLE: CreateRole(message); break;
            case GlobalClineMsgId.CLIENT_CHOOSE_ROLE: ChooseRole(message.FixedWide(NameBytes)); break;
            case GlobalClineMsgId.CLIENT_CUSTOM when Player != null: Custom(message); break;
            // Anything from the server keeps the link alive; this one has no side effects.
            case GlobalClineMsgId.CLIENT_BEAT or GlobalClineMsgId.CLIENT_TRACERT: Send(new MessageWriter(GlobalServerMsg.SERVER_IDLE)); break;
        }
    }
    const int NameBytes = 66, VerifyBytes = 16;

    void Login(MessageReader message)
    {
        if (message.Int() != VersionOfClient) { Error(LoginError.OldVersion); return; }
        message.Skip(VerifyBytes);
        var name = message.Text().Trim();
        var password = message.Text();
        message.Text();
        var reconnectAs = message.Int() == ReconnectType;
        if (name.Length == 0 || !Server.Store.CheckLogin(name, password)) { Error(LoginError.WrongPassword); return; }
        account = name;
        Server.Log($"login: {name}{(reconnectAs ? " again" : "")}");
        SendDefinitions();
        SendRoles();
    }
    const int ReconnectType = 100;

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
        if (account == null || World.PlayerOf(account) != null) return;
        message.Int();
        var name = message.FixedWide(NameBytes).Trim();
        var values = new object[Math.Clamp(message.Short(), 0, MostRoleValues)];
        for (var i = 0; i < values.Length; i++) values[i] = message.Tagged();
        if (!PlayerNames.Fits(name, PlayerNames.LongestRole(GameTables.Setting("CreateRoleNameMax")))) Error(LoginError.BadName);
        else if (World.Players.Any(other => PlayerNames.LookAlike(other.Name, name))) Error(LoginError.NameTaken);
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
        Player = role;
        Server.Sessions[role] = this;
        Server.Mirror.Watch(this, role);
        Server.Rules.Entered(this);
    }

    void Replace()
    {
        Error(LoginError.Replaced);
        Leave();
        connection.CloseWhenSent();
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
    OldVersion = 55012,
}
