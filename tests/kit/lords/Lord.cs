using System.Diagnostics;
using System.Runtime.CompilerServices;
using Common;
using Server;
using Server.Holdings;

namespace TestKit.Lords;

/// <summary>
/// A simulated player. Lords use only what a real client would know, too, send what a client sends, and live by the
/// server's clock. Their actions are in the files beside this one, one for each part of the game. The <see
/// cref="Habit"/> says what is important to the lord.
/// </summary>
public sealed partial class Lord(LocalServer server, Habit habit, OrderBook book) : IDisposable
{
    /// <summary>The time that a player needs to read, think and find the button.</summary>
    const int SecondsOfDeed = 15;

    /// <summary>
    /// The additional time for something new, which has to be read about, or is explained by the tutorial.
    /// </summary>
    const int SecondsOfFirst = 30;

    /// <summary>The time for the opening: a name, a province, and the raid with the first battle.</summary>
    const int SecondsOfOpening = 180;

    TestClient? client;

    /// <summary>
    /// The seconds that are left until the clock moves on. Negative if the lord's actions took longer than that.
    /// </summary>
    int seconds;

    public Habit Habit => habit;

    /// <summary>The lord's current name. Some lords change it while they play.</summary>
    public string Name { get; private set; } = habit.Lord;

    public Diary Diary { get; } = new();
    public bool IsHere => client is not null;

    long Now => server.Clock.Now;
    ClientState State => client!.State;
    KnownThing Role => State.Role;
    KnownThing City => State.City(MainCity) ?? empty;
    static readonly KnownThing empty = new();

    /// <summary>How long the lord has played today.</summary>
    internal int MinutesToday => Diary.SecondsOfToday / Durations.Minute;

    /// <summary>Whether there is time for one more action before the clock moves on.</summary>
    bool HasTime => seconds > 0;

    /// <summary>The last day of each activity that lords do once a day at most.</summary>
    readonly Dictionary<string, int> lastDays = [];

    /// <summary>Returns whether the lord has already done this today, see <see cref="NoteToday"/>.</summary>
    /// <param name="activity">By default, the name of the method that calls this one.</param>
    bool DidToday([CallerMemberName] string activity = "") => lastDays.GetValueOrDefault(activity) == Diary.Day;

    /// <summary>Remembers that the lord has done this today.</summary>
    /// <param name="activity">By default, the name of the method that calls this one.</param>
    void NoteToday([CallerMemberName] string activity = "") => lastDays[activity] = Diary.Day;

    // ---------- coming and going

    public void Come(int province)
    {
        client = new TestClient(server);
        var account = habit.Lord.ToLowerInvariant();
        if (!Diary.HasBegun)
            client.Settle(account, Name, province);
        else
            client.ReturnAs(account, Name);
        Listen();
        book.Note(new(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME), null, isHeard: true);
        if (!Diary.HasBegun)
            book.Note(CS_CreateRole.CS_SUB_MSG_SET_BORN_AREA, null, isHeard: true);
        Ask(CitySyncOrders.Whole, Role.Text("MainCityUID"));
        Ask(CustomHeader.CLIENT_CUSTOMMSG_TOKEN);
        Ask(CustomHeader.CLIENT_CUSTOMMSG_BACKGROUND);
        Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_CONTINUE_ON_READY);
        if (!Diary.HasBegun)
            seconds = -SecondsOfOpening;
        Diary.NoteArrival(StoresInPercent);
    }

    public void Go()
    {
        if (client is not null)
            Name = Role.Text("Name");
        client?.Dispose();
        client = null;
    }

    public void Dispose() => Go();

    /// <summary>Plays for this many seconds of the server's clock, following the lord's habit.</summary>
    public void Play(int time)
    {
        // Receive what others have caused first, so that it isn't counted as the effect of an order.
        Listen();
        // If the last action took longer than the time that was left, the rest is taken off now.
        seconds = Math.Min(seconds, 0) + time;
        if (Role.Int("IsMainCityExist") == 0)
            FindPlace();
        habit.Plays(this);
        NoteVisit(time);
    }

    /// <summary>Settles somewhere else after the city has fallen, and forgets the land around the old place.</summary>
    void FindPlace()
    {
        Do(C2S_CONVERTCITY_MSG.CS_SUB_MSG_RANMDOM_CITY);
        nearbyLand = null;
    }

    /// <summary>Reads until all messages have arrived that the server had to send.</summary>
    void Listen()
    {
        client!.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME);
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME);
    }

    // ---------- orders

    /// <summary>Gives an order that changes the game. It takes the time that a player would need.</summary>
    /// <returns>Whether the order was accepted and had an effect.</returns>
    bool Do(Order order, params object[] about)
    {
        seconds -= SecondsOfDeed + (done.Add(order) ? SecondsOfFirst : 0);
        return SendAndNote(order, about);
    }

    bool Do(int message, params object[] about) => Do(new Order(message), about);

    readonly HashSet<Order> done = [];

    /// <summary>Sends a request as a window does when it opens. It takes no time.</summary>
    void Ask(Order order, params object[] about) => SendAndNote(order, about);

    void Ask(int message, params object[] about) => SendAndNote(new(message), about);

    /// <summary>Sends an order or a request, and notes its effects in the diary.</summary>
    /// <returns>Whether the server accepted and answered it.</returns>
    bool SendAndNote(Order order, object[] values)
    {
        var messagesBefore = State.Messages;
        var wealthBefore = Wealth;
        var startedAt = Stopwatch.GetTimestamp();
        var refusal = client!.Refusal(order, values);
        var took = Stopwatch.GetElapsedTime(startedAt);
        // The answer with the server's time always comes. Any further message shows that the order was answered.
        var isHeard = State.Messages > messagesBefore + 1;
        book.Note(order, refusal, isHeard, took);
        if (refusal is not null)
            Diary.NoteObstacle(refusal);
        foreach (var (what, has) in Wealth)
            if (has != wealthBefore[what])
                Diary.NoteGain(what, order.ToString(), has - wealthBefore[what]);
        return refusal is null && isHeard;
    }

    // ---------- the diary

    /// <summary>Notes what the lord has reached and owns at the end of a visit.</summary>
    void NoteVisit(int time)
    {
        NoteReachedLevels();
        NoteReachedBuildings();
        var heroes = string.Join('/', BestHeroes.Select(static hero => hero.Int("Level")));
        Diary.NoteVisit(
            time,
            $"level {Role.Int("Level")}, castle {LevelOf(Castle)}, {Soldiers} soldiers, {Role.Int("GridAmount")} fields, "
                + $"heroes {heroes}, {Money(Copper)} copper, {Money(Silver)} silver",
            $"{CouldBuild} buildings",
            StoresInPercent,
            Money(Copper)
        );
    }

    /// <summary>Notes when the lord reached each tenth level.</summary>
    void NoteReachedLevels()
    {
        for (var level = 10; level <= Role.Int("Level"); level += 10)
            Diary.NoteFirst($"level {level}");
    }

    /// <summary>
    /// Notes when the castle reached each new level, and when the city first had certain other buildings.
    /// </summary>
    void NoteReachedBuildings()
    {
        for (var level = 2; level <= LevelOf(Castle); level++)
            Diary.NoteFirst($"castle {level}");
        foreach (
            var building in Buildings.Where(static building =>
                building.Int("level") > 0
                && (BuildType)building.Int("building type")
                    is >= BuildType.BUILD_TYPE_TECHNOLOGY_CENTER
                        and <= BuildType.BUILD_TYPE_TRAP
            )
        )
            Diary.NoteFirst(
                Table("InnerCityBuild")
                    .Find("BuildType", building.Text("building type"))!["BuildName"]
                    .Replace("Build_", "")
            );
    }

    /// <summary>How full each of the stores is, in percent.</summary>
    int[] StoresInPercent =>
        [
            .. Enumerable
                .Range(1, resources.Length)
                .Select(kind => Capacity(kind) == 0 ? 0 : (int)(Stock(kind) * 100 / Capacity(kind))),
        ];

    // ---------- what the lord owns

    // The ids of resources and of kinds of money, in the order of their numbers, which begin at 1.
    static readonly string[] resources = [.. Currencies.Resources];
    static readonly string[] money = [Currencies.Copper, Currencies.Silver];
    const int Copper = (int)CapitalType.CAPITAL_COPPRE;
    const int Silver = (int)CapitalType.CAPITAL_SILVER;

    long Stock(int kind) => Role.Table("resource_rec").By("resource type", kind)?.Long("amount") ?? 0;

    long Capacity(int kind) => Role.Table("resource_rec").By("resource type", kind)?.Long("maximum") ?? 0;

    long Hourly(int kind) => Role.Table("resource_rec").By("resource type", kind)?.Long("increment") ?? 0;

    long Money(int kind) => Role.Table("player_capital_rec").By("currency type", kind)?.Long("value") ?? 0;

    long Held(string id) =>
        Array.IndexOf(resources, id) is >= 0 and var resource ? Stock(resource + 1)
        : Array.IndexOf(money, id) is >= 0 and var coin ? Money(coin + 1)
        : Role.Long(id) is > 0 and var points ? points
        : State.CardCount(id);

    Dictionary<string, long> Wealth =>
        new()
        {
            ["resources"] = Enumerable.Range(1, resources.Length).Sum(Stock),
            [money[0]] = Money(Copper),
            [money[1]] = Money(Silver),
        };

    /// <summary>
    /// Returns whether the lord can pay. Notes in the diary what is missing, because that is what stops the lord.
    /// </summary>
    bool CanPay(IEnumerable<(string Id, long Count)> price)
    {
        foreach (var (id, count) in price)
            if (Held(id) < count)
            {
                Diary.NoteObstacle($"too little {id}");
                return false;
            }
        return true;
    }

    static PlainTable Table(string name) => GameTables.Get(name);
}
