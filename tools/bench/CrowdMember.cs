/*
 * Plays one player by building the bytes of client messages and handing them straight to a Session
 * of the server. Begin queues the login steps with the crowd, which runs them in order, each after
 * the answer to the one before. The last step fills home and army and sets IsHere, and MoveView
 * and MoveArmy depend on it. Game orders go through Order, which numbers and packs them, while
 * chat uses a second connection that logs in on first use.
 */
using System.Text;
using Common;
using Server;
using Server.Features;
using Server.Holdings;
using Server.Wire;

namespace Bench;

/// <summary>One player of a <see cref="Crowd"/>. There is no client, only the messages that one would send.</summary>
sealed class CrowdMember(Crowd crowd, int number)
{
    const int Portrait = 1001;
    const int View = 30;

    readonly string name = $"Lord{number}";
    /// <summary>
    /// Creating a member opens two connections at once, this one and the one for chat, even if Chat
    /// is never called.
    /// </summary>
    readonly Session session = new(crowd.Server, crowd.Connect(), new());
    readonly ChatConnection chatConnection = new(crowd.Server, crowd.Connect());
    string army = "";

    public bool IsHere { get; private set; }

    (int X, int Y) home;
    /// <summary>
    /// Goes into each order message and then rises by one. Chat only reads it, so two chat messages
    /// without an order between them have the same text.
    /// </summary>
    int serial;

    /// <summary>
    /// Creates the player's role and city, and looks at the map. The time for the password check is already part of the
    /// crowd's queue.
    /// </summary>
    public void Begin(int province) =>
        crowd.Enter(
            () => session.FinishLogin(name.ToLowerInvariant(), isReconnect: false),
            CreateRole,
            ChooseRole,
            () => Order(CS_CreateRole.CS_SUB_MSG_SET_BORN_AREA, province),
            () =>
            {
                // Until this step runs, home is (0, 0) and army is empty. Both are set before
                // MoveView, which picks its point around home.
                home = Cities.HomeOf(session.Me)
                    ?? throw new InvalidOperationException($"{name} found no room in province {province}");
                army = Armies.Led(session.Me).First().Uid;
                IsHere = true;
                MoveView();
            }
        );

    void CreateRole()
    {
        const int placeInList = 0;
        // This count is written before the tagged values. Only Portrait follows, so a further
        // Tagged call needs a higher count.
        const int furtherValues = 1;
        var message = new MessageWriter(GlobalClineMsgId.CLIENT_CREATE_ROLE).Int(placeInList);
        session.Receive(AddName(message).Short(furtherValues).Tagged(Portrait).ToArray());
    }

    void ChooseRole() =>
        session.Receive(
            AddName(new MessageWriter(GlobalClineMsgId.CLIENT_CHOOSE_ROLE))
                .Bytes(new byte[LoginFields.VerificationBytes])
                .Byte(0) // Clients always send 0 here.
                .ToArray()
        );

    /// <summary>Moves the view over the map.</summary>
    public void MoveView()
    {
        // Next excludes its upper bound, so the offset lies between -30 and 29.
        var x = home.X + crowd.Random.Next(-View, View);
        var y = home.Y + crowd.Random.Next(-View, View);
        Order(new(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS), AskForGrids.In(MapRectangle.Around(x, y, View)));
    }

    /// <summary>Sends the army to a place near the player's city, or home if it is already out.</summary>
    public void MoveArmy()
    {
        var isHome = Armies.IsHome(Armies.Of(session.Me, army)!);
        // Stamina is set directly in the heroes' data, so that each march is ordered with 100,
        // however many went before.
        foreach (var hero in Armies.HeroesOf(session.Me, Armies.Of(session.Me, army)!))
            hero.Stamina = 100f;
        if (isHome)
            Order(
                MapOrders.CS_SUB_MSG_MARCH,
                new SendArmy
                {
                    Army = army,
                    Purpose = MarchType.PURPOSE_TYPE_FIGHT,
                    Route = [PointAt(home.X + crowd.Random.Next(-9, 9), home.Y + crowd.Random.Next(-9, 9))],
                }
            );
        else
            Order(
                MapOrders.CS_SUB_MSG_MARCH,
                new CallArmyHome
                {
                    Army = army,
                    From = PointAt(home.X, home.Y),
                    Home = PointAt(home.X, home.Y),
                }
            );

        static MapPoint PointAt(int x, int y) => new() { X = x, Y = y };
    }

    /// <summary>Writes a chat message to the player's region.</summary>
    public void Chat()
    {
        var chat = crowd.Server.Rules.Feature<ChatFeature>();
        var room = $"region {session.Role.BornSuperRegion}";
        // Only the first message logs in and enters the room; later ones find Player set.
        if (chatConnection.Player is null)
        {
            chat.Login(chatConnection, chat.TicketFor(session.Me));
            chat.Enter(chatConnection, session.Me, room);
        }
        // RoomOf numbers rooms by first use, so it is called only after the room has been entered.
        var message = new NewRoomMessage { Room = crowd.RoomOf(room), Text = $"Who goes there, {serial}?" };
        chatConnection.Receive(
            ChatServerFormat.Write((int)ChatServerOrders.WriteToRoom, MessageFormat.ToValues(message))
        );
    }

    /// <summary>
    /// Spreads the object into its separate values. Given to the other overload directly, it would
    /// be packed as one value.
    /// </summary>
    void Order(Order order, IMessageValues values) => Order(order, [.. MessageFormat.ToValues(values)]);

    void Order(Order order, params object[] about)
    {
        // With one value in about, this gives three entries if the order has a Number, otherwise
        // two. The length written below counts them all.
        object[] values = order.Number is { } number ? [order.Message, number, .. about] : [order.Message, .. about];
        var message = new MessageWriter(GlobalClineMsgId.CLIENT_CUSTOM)
            .Bytes(new byte[LoginFields.VerificationBytes])
            .Int(serial++)
            .Short(values.Length);
        foreach (var value in values)
            message.Tagged(value);
        session.Receive(message.ToArray());
    }

    MessageWriter AddName(MessageWriter message)
    {
        // UTF-16 needs two bytes for each of these characters, so Lord12 fills 12 bytes and the
        // rest stay zero. GetBytes throws if the name doesn't fit.
        var field = new byte[LoginFields.RoleNameBytes];
        Encoding.Unicode.GetBytes(name, field);
        return message.Bytes(field);
    }
}
