using System.Net;
using System.Net.Sockets;
using Common;
using Server;
using Server.Wire;
using Xunit;

namespace TestKit;

/// <summary>
/// A player without a window, who exchanges messages with the game host over a real socket. Tests also use it for a
/// second player who meets the one in the game's window.
/// </summary>
public sealed class TestClient : IDisposable
{
    /// <summary>The province where tests settle players on a flat map.</summary>
    public const int Province = 6001;

    /// <summary>A province of the generated world where players can settle.</summary>
    public const int ProvinceOfRealm = 7009;

    /// <summary>The password of the accounts that <see cref="Settle"/> creates.</summary>
    const string Password = "secret";

    const int MaxMessageBytes = 4 * 1024 * 1024;

    /// <summary>How long a test waits for an answer before it fails, in milliseconds.</summary>
    internal const int Timeout = 60_000;

    readonly TcpClient socket = new() { NoDelay = true };
    readonly Queue<byte[]> received = [];
    readonly FrameReader frames = new(MaxMessageBytes);
    int serial;

    /// <param name="from">The address from which the client connects. On Linux, all addresses 127.* belong to this
    /// machine.</param>
    public TestClient(LocalServer server, string? from = null)
    {
        if (from is not null)
            socket.Client.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
        socket.Connect(IPAddress.Loopback, server.Game.Port);
        socket.ReceiveTimeout = Timeout;
    }

    /// <summary>The data that this client has received so far.</summary>
    public ClientState State { get; } = new();

    /// <summary>This client's own port.</summary>
    public int Port => ((IPEndPoint)socket.Client.LocalEndPoint!).Port;

    /// <summary>The id of the city that this client has founded, or empty if it hasn't founded one.</summary>
    public string City { get; private set; } = "";

    /// <summary>Returns a new player with a role, and with a city in this province.</summary>
    public static TestClient Settled(LocalServer server, string name = "Anna", int province = Province)
    {
        var client = new TestClient(server);
        client.Settle(name.ToLowerInvariant(), name, province);
        return client;
    }

    /// <summary>Logs the same player in again, after a lost connection or a restart of the server.</summary>
    public static TestClient Back(LocalServer server, string name = "Anna")
    {
        var client = new TestClient(server);
        client.ReturnAs(name.ToLowerInvariant(), name);
        return client;
    }

    public void ReturnAs(string account, string role)
    {
        Until(GlobalServerMsg.SERVER_MSG_VERSION);
        Login(account, Password);
        Assert.Equal(1, CountRoles());
        ChooseRole(role);
    }

    public void Settle(string account, string role, int province = Province)
    {
        Until(GlobalServerMsg.SERVER_MSG_VERSION);
        Login(account, Password);
        Assert.Equal(0, CountRoles());
        CreateRole(role);
        Assert.Equal(1, CountRoles());
        ChooseRole(role);
        Answer(SC_CreateRole.SC_SUB_MSG_CREATE_ROLE_SUCCESS);
        Ask(CS_CreateRole.CS_SUB_MSG_SET_BORN_AREA, province);
        Assert.Equal([(int)ChooseProvinceResult.CREATE_ROLE_SUCCESS], Answer(SC_CreateRole.SC_SUB_MSG_SET_BORN_AREA));
        City = State.Role.Table(RecordNameDefine.RECORDNAME_CITY)[0].Text("city uid");
    }

    /// <summary>Returns the number of roles in the account, from the answer to a login or to a new role.</summary>
    public int CountRoles()
    {
        const int earlierValues = 9;
        var reply = new MessageReader(Until(GlobalServerMsg.SERVER_LOGIN_SUCCEED));
        reply.Byte(); // The number of the message.
        reply.Skip(earlierValues * sizeof(int));
        return reply.Int();
    }

    /// <summary>Returns the next reason why a login or a new role was refused.</summary>
    public EnumErrorCode NextError()
    {
        var error = new MessageReader(Until(GlobalServerMsg.SERVER_ERROR_CODE));
        error.Byte(); // The number of the message.
        return (EnumErrorCode)error.Int();
    }

    public void Send(byte[] message) => socket.GetStream().Write(MessageFrames.Pack(message));

    /// <summary>Sends a login, without waiting for the answer.</summary>
    public void Login(
        string account,
        string password,
        string ticket = "0",
        LoginWay way = LoginWay.Password,
        string role = ""
    ) =>
        Send(
            new MessageWriter(GlobalClineMsgId.CLIENT_LOGIN)
                .Int(LoginVersion.Usual)
                .Bytes(new byte[LoginFields.VerificationBytes])
                .Text(account)
                .Text(password)
                .Text(ticket)
                .Int((int)way)
                .Byte(0) // Whether the player is in a battle room.
                .Text("test") // The device.
                .Text("") // The hash of the property table that the client knows.
                .Text("") // The hash of the record table that the client knows.
                .Wide(role)
                .Text("") // The description of the role.
                .Int(1) // The platform.
                .ToArray()
        );

    public void CreateRole(string name)
    {
        const int placeInList = 0;
        const int furtherValues = 1;
        const int portrait = 1001;
        var message = new MessageWriter(GlobalClineMsgId.CLIENT_CREATE_ROLE).Int(placeInList);
        Send(WriteName(message, name).Short(furtherValues).Tagged(portrait).ToArray());
    }

    public void ChooseRole(string name) =>
        Send(
            WriteName(new MessageWriter(GlobalClineMsgId.CLIENT_CHOOSE_ROLE), name)
                .Bytes(new byte[LoginFields.VerificationBytes])
                .Byte(0) // The server ignores this value.
                .ToArray()
        );

    /// <summary>Sends an order.</summary>
    /// <param name="arguments">The values, or the record that describes them.</param>
    public void Ask(Order order, params object[] arguments) =>
        Ask(order.Message, order.Number is { } number ? [number, .. arguments] : arguments);

    public void Ask(int command, params object[] arguments)
    {
        var values = arguments
            .SelectMany(static argument =>
                argument is IMessageValues record ? MessageFormat.ToValues(record) : [argument]
            )
            .ToList();
        var message = new MessageWriter(GlobalClineMsgId.CLIENT_CUSTOM)
            .Bytes(new byte[LoginFields.VerificationBytes])
            .Int(serial++)
            .Short(values.Count + 1)
            .Tagged(command);
        foreach (var value in values)
            message.Tagged(value);
        Send(message.ToArray());
    }

    /// <summary>Reads until a message with this id comes. Earlier messages only update <see cref="State"/>.</summary>
    public byte[] Until(int messageId)
    {
        while (true)
        {
            var message = Next()
                ?? throw new InvalidOperationException($"the connection ended before message {messageId}");
            if (message[0] == messageId)
                return message;
        }
    }

    /// <summary>Returns the arguments of the next custom message with this command.</summary>
    public List<object> Answer(int command)
    {
        while (true)
            if (NextValues() is var values && (int)values[0] == command)
                return values[1..];
    }

    /// <summary>
    /// Returns the values of the next answer of this kind, without the number that identifies the answer. Use it for
    /// answers whose values aren't described by a record.
    /// </summary>
    public List<object> Answer(Answer answer)
    {
        while (true)
        {
            var values = Answer(answer.Message);
            if (answer.Number is null)
                return values;
            if (values[0] is int number && number == answer.Number)
                return values[1..];
        }
    }

    /// <summary>Returns the number and the values of the next custom message.</summary>
    List<object> NextValues()
    {
        var reader = new MessageReader(Until(GlobalServerMsg.SERVER_CUSTOM));
        reader.Byte();
        var values = new List<object>();
        for (var left = reader.Short(); left > 0; left--)
            values.Add(reader.Tagged());
        return values;
    }

    /// <summary>
    /// Returns the next answer of this kind. It must hold exactly the values that its record describes.
    /// </summary>
    public T Answer<T>(Answer answer)
        where T : IMessageValues
    {
        var values = new ReceivedValues(Answer(answer));
        var record = MessageFormat.Read<T>(values);
        Assert.Equal(0, values.Left);
        return record;
    }

    /// <inheritdoc cref="Answer{T}(Answer)"/>
    public T Answer<T>(int command)
        where T : IMessageValues => Answer<T>(new Answer(command));

    /// <summary>Asks the server what is in a part of the map, and returns the answer.</summary>
    public MapGrids AskForMap(int left, int top, int right, int bottom)
    {
        Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, AskForGrids.In(new(left, top, right, bottom)));
        return NextMap();
    }

    /// <summary>Returns the next news about a part of the map.</summary>
    public MapGrids NextMap() =>
        MapGrids.Read(new ReceivedValues(Answer(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS)));

    /// <summary>Asks for the details of a tile, and returns the answer.</summary>
    public TileDetails AskForTile(int x, int y)
    {
        Ask(MapOrders.CS_SUB_MSG_QUERY_GRID, new MapPoint { X = x, Y = y });
        return Answer<TileDetails>(MapAnswers.SC_SUB_MSG_GRID_INFO);
    }

    /// <summary>
    /// Returns the chat rooms that the server has opened, with their logins. Ask for the server's time before: its
    /// answer ends the list.
    /// </summary>
    public List<(ChatTypeData Channel, string Login)> ReadChatRooms()
    {
        var rooms = new List<(ChatTypeData, string)>();
        while (true)
        {
            var values = NextValues();
            if ((int)values[0] == ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME)
                return rooms;
            if (
                (int)values[0] == ServerMsgDefine.SERVER_CUSTOMMSG_CHATROOM
                && (int)values[1] == (int)ChatAnswers.SERVER_SUB_MSG_ENTER_ROOM
            )
                rooms.Add(((ChatTypeData)(int)values[2], (string)values[3]));
        }
    }

    /// <summary>
    /// Sends an order and waits until the server has handled it. Returns the text key of a refusal, or null.
    /// </summary>
    public string? Refusal(Order order, params object[] arguments) =>
        Refusal(order.Message, order.Number is { } number ? [number, .. arguments] : arguments);

    public string? Refusal(int command, params object[] arguments)
    {
        Ask(command, arguments);
        Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME);
        string? refusal = null;
        while (true)
        {
            var values = NextValues();
            if ((int)values[0] == ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO && (int)values[1] != (int)SysInfo.CodedTip)
                refusal = values[2].ToString();
            if ((int)values[0] == ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME)
                return refusal;
        }
    }

    /// <summary>
    /// Waits until the server has handled all orders of this client, and checks that it has refused none of them.
    /// </summary>
    public void AssertAccepted() => Assert.Null(Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME));

    /// <summary>Returns the text key of the next refusal.</summary>
    public string NextRefusal() => (string)Answer(SysInfo.Tip)[0];

    /// <summary>Sends an army to a place. Returns the text key of a refusal, or null.</summary>
    public string? March(string army, MarchType purpose, int x, int y, bool refill = false, int rounds = 0) =>
        Refusal(MapOrders.CS_SUB_MSG_MARCH, TestOrders.March(army, purpose, x, y, refill, rounds));

    /// <summary>Calls an army home. Returns the text key of a refusal, or null.</summary>
    public string? CallHome(string army) => Refusal(MapOrders.CS_SUB_MSG_MARCH, TestOrders.CallHome(army));

    /// <summary>Sends an army to a place with goods. Returns the text key of a refusal, or null.</summary>
    public string? Carry(string army, int x, int y, params (long Kind, long Amount)[] goods) =>
        Refusal(TransportOrders.CS_SUB_START_TRANSPORT, TestOrders.Carry(army, x, y, goods));

    /// <summary>Adds a hero to an army of the main city. Returns the text key of a refusal, or null.</summary>
    public string? AddHero(string army, int position, string hero, int? formation = null) =>
        Refusal(ArmyOrders.CS_SUB_MSG_ARMY_ADD, TestOrders.AddHero(City, army, position, hero, formation));

    /// <summary>
    /// Takes a hero out of an army of the main city. Returns the text key of a refusal, or null.
    /// </summary>
    public string? RemoveHero(string army, int position) =>
        Refusal(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, TestOrders.RemoveHero(City, army, position));

    /// <summary>
    /// Returns the messages about the player that the server has sent since the last answer, as text keys with their
    /// values.
    /// </summary>
    public List<string> ReadNews()
    {
        Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME);
        var news = new List<string>();
        while (true)
        {
            var values = NextValues();
            if ((int)values[0] == ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO && (int)values[1] == (int)SysInfo.CodedTip)
                news.Add(((WideText)values[3]).Value);
            if ((int)values[0] == ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME)
                return news;
        }
    }

    public byte[]? Next()
    {
        var buffer = new byte[4096];
        while (received.Count == 0)
        {
            var count = socket.GetStream().Read(buffer);
            if (count == 0)
                return null;
            Assert.True(frames.Decode(buffer.AsSpan(0, count), (data, size) => received.Enqueue(data[..size])));
        }
        var message = received.Dequeue();
        State.Handle(message);
        return message;
    }

    public void Dispose() => socket.Dispose();

    static MessageWriter WriteName(MessageWriter message, string name)
    {
        // A test can send a name that is too long.
        var field = new byte[Math.Max(LoginFields.RoleNameBytes, name.Length * sizeof(char))];
        System.Text.Encoding.Unicode.GetBytes(name, field);
        return message.Bytes(field);
    }
}
