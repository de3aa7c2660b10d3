using System.Collections.Concurrent;
using System.Net;
using Common;
using Server.Hosts;
using Server.Store;
using Server.World;

namespace Server;

public sealed class ServerOptions
{
    /// <summary>Where the world is kept; null: in memory, gone at the end.</summary>
    public string? Folder { get; init; }

    /// <summary>Begins a new world there.</summary>
    public bool Fresh { get; init; }

    /// <summary>Files that clients may fetch: patches.</summary>
    public string? PatchFolder { get; init; }

    /// <summary>What players read before they log in, as <see cref="Notices"/> tells.</summary>
    public string? NoticeFile { get; init; }

    /// <summary>0 takes free ones. Else the web server listens here, and the other listeners on the ports behind.</summary>
    public int HttpPort { get; init; }

    /// <summary>
    /// The address of this machine where players are taken; all with <see cref="IPAddress.Any"/>. Unless told otherwise nobody else reaches it.
    /// </summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>So many accounts begin from one address in an hour, unless it is this machine's own.</summary>
    public int MostNewcomers { get; init; } = Accounts.MostBegun;

    /// <summary>Where players must get a newer program before they may enter; null: they may enter with this one.</summary>
    public string? NewerProgram { get; init; }

    /// <summary>
    /// What is sold, as the shop's file has it: the usual one has goods for the game's own money only. This server has no store: whoever
    /// gives it a list of products brings one.
    /// </summary>
    public string ShopList { get; init => field = Common.ShopList.Completed(value, UsualGoods()); } = UsualGoods();
    static string UsualGoods() => File.ReadAllText(Path.Combine(DataFolder.Path ?? "", Common.ShopList.Packed));

    /// <summary>Keeps the players' accounts. Then nobody begins one here, or comes in by a password; without him nobody comes in by a ticket.</summary>
    public IPartner? Partner { get; init; }

    /// <summary>Only clients with its library log in. Null: all do, and their passwords travel readable.</summary>
    public IVerification? Verification { get; init; }

    /// <summary>Makes orders where the platform wants them from the server.</summary>
    public ICashier? Cashier { get; init; }

    /// <summary>Addresses and keys of services elsewhere that clients speak to, by the names under which they read them, as "cashierUrl".</summary>
    public IReadOnlyDictionary<string, string> Services { get; init; } = new Dictionary<string, string>();

    /// <summary>
    /// Accounts whose console the server obeys. They must be there already: an unknown one belongs to whoever comes first, and a player may
    /// be called like the account of another.
    /// </summary>
    public IReadOnlyCollection<string> Masters { get; init; } = [];
    /// <summary>It is the game's own, and obeys the console of whoever plays on it.</summary>
    public bool IsOwn { get; init; }

    /// <summary>Players come through the partner's game hall, which has gifts for all of them.</summary>
    public bool InHall { get; init; }

    /// <summary>Functions that clients don't offer here, and parts of the game that they show only here, by the clients' numbers.</summary>
    public IReadOnlyCollection<int> Off { get; init; } = [];
    public IReadOnlyCollection<int> Parts { get; init; } = [];

    public IPlaces Places { get; init; } = new FlatPlaces();

    /// <summary>Where a clock begins that stands until somebody moves it. Null: real time.</summary>
    public long? StandingTime { get; init; }

    public Action<string> Log { get; init; } = _ => { };

    /// <summary>Hears of each exception that no feature expected. Null: the server throws them when it ends, so a test fails.</summary>
    public Action<Exception>? Fault { get; init; }
}

/// <summary>
/// Everything that a client talks to, for players on this machine unless its options name another address: web files, server states, gateway, game
/// and chat. A client needs to know <see cref="HttpAddress"/> only.
/// </summary>
public sealed class LocalServer : IAsyncDisposable
{
    /// <summary>As players see it in their list of servers.</summary>
    public const string Name = "S1 Ordovan", Id = "1";

    /// <summary>In this process.</summary>
    static int running;

    readonly Timer? seconds;
    readonly ConcurrentQueue<Exception> faults = [];
    readonly List<Host> hosts = [];
    readonly List<Action> unsaid = [];
    readonly int firstPort;

    public LocalServer(ServerOptions options)
    {
        // First, since somebody else may use the folder.
        Store = new WorldStore(options.Folder, options.Fresh);
        Log = options.Log;
        Fault = options.Fault ?? faults.Enqueue;
        firstPort = options.HttpPort;
        Address = options.Address;
        Clock.Stopped = options.StandingTime;
        Places = options.Places;
        (Sold, Mall) = (ShopList.Read(options.ShopList), ShopList.Read(options.ShopList, ShopList.Mall));
        (InHall, Off, Parts, Verification) = (options.InHall, options.Off, options.Parts, options.Verification);
        var masters = options.Masters.Select(static typed => AccountName.Of(typed) ?? typed).ToList();
        Obeys = player => options.IsOwn || masters.Contains(player.Account);
        Roads = new Roads(this);
        Loop = new Loop(Settled, Fault);
        Router = new Router(Log, Fault);
        Events = new Events(Fault);
        World = new GameWorld(Mirror, Events);
        Store.Load(World, Log);
        Accounts = new Accounts(World, Loop, Clock, options.MostNewcomers);
        Cashier = options.Cashier;
        if (options.Partner is { } partner) Partner = new PartnerAccounts(partner, Loop, Clock, Note);
        if (masters.Find(master => !Accounts.Has(master)) is { } unknown)
        {
            Store.Dispose();
            throw new StartException($"Nobody has played here as \"{unknown}\" yet. Log in once with that account, then name it as master.");
        }
        if (World.Day == 0) World.Day = Clock.Day;
        FollowClock(isStart: true);
        // In worlds from before this was noted, the day had begun for all.
        foreach (var player in World.Players) if (player.Thing.Long(Router.Morning) == 0) player.Thing[Router.Morning] = World.Day;
        Http = new HttpHost(this, new WebFiles(this, options.PatchFolder, options.NoticeFile, options.NewerProgram, options.ShopList, options.Services).Answer);
        States = new StateHost(this);
        Gateway = new GatewayHost(this);
        Game = new GameHost(this);
        Chat = new Features.ChatHost(this);
        Rules = new Rules(this);
        foreach (var host in hosts) host.Open();
        Interlocked.Increment(ref running);
        Clock.Advanced += () => Loop.Ask(Sweep);
        if (options.StandingTime == null)
        {
            seconds = new Timer(_ =>
            {
                AwaitSecond();
                Loop.Post(() => { if (next == 0) Second(); });
            });
            AwaitSecond();
        }
    }

    /// <summary>Each second is dealt with as it begins: what a player sees end is done then, and not up to a second later.</summary>
    void AwaitSecond()
    {
        // A timer may be some milliseconds early.
        const int second = 1000, begun = 20;
        seconds!.Change(second + begun - DateTime.UtcNow.Millisecond, Timeout.Infinite);
    }

    public Clock Clock { get; } = new();
    public Loop Loop { get; }
    public Router Router { get; }
    public WorldStore Store { get; }
    public GameWorld World { get; }
    public Events Events { get; }
    public Accounts Accounts { get; }
    public PartnerAccounts? Partner { get; }
    internal IVerification? Verification { get; }
    public ICashier? Cashier { get; }
    public Mirror Mirror { get; } = new();
    public Rules Rules { get; }
    public IPlaces Places { get; }
    /// <summary>What is sold for money.</summary>
    public IReadOnlyList<IReadOnlyDictionary<string, string>> Sold { get; }
    /// <summary>The goods of the general store, in the same form.</summary>
    public IReadOnlyList<IReadOnlyDictionary<string, string>> Mall { get; }
    public bool InHall { get; }
    /// <summary>Whether a player gives orders in the console.</summary>
    public Func<Player, bool> Obeys { get; }
    public IReadOnlyCollection<int> Off { get; }
    public IReadOnlyCollection<int> Parts { get; }
    public Roads Roads { get; }
    public Dictionary<Player, Session> Sessions { get; } = [];
    public Action<string> Log { get; }
    public Action<Exception> Fault { get; }

    /// <summary>Logs what a client does. Nobody fills the disk with it: of a flood only its beginning is written in each minute.</summary>
    public void Note(string line)
    {
        const int most = 600, minute = 60_000;
        lock (noted)
        {
            noted.RemoveAll(static time => Environment.TickCount64 - time > minute);
            if (noted.Count == most) return;
            noted.Add(Environment.TickCount64);
        }
        Log(line);
    }
    readonly List<long> noted = [];

    public GameHost Game { get; }
    public GatewayHost Gateway { get; }
    public StateHost States { get; }
    public HttpHost Http { get; }
    public Features.ChatHost Chat { get; }
    /// <summary>All listeners, those of features too.</summary>
    public IReadOnlyList<Host> Hosts => hosts;
    /// <summary>For players on this machine.</summary>
    public string HttpAddress => $"http://{(Address.Equals(IPAddress.Any) ? IPAddress.Loopback : Address)}:{Http.Port}";
    internal IPAddress Address { get; }

    internal int NextPort => firstPort == 0 ? 0 : firstPort + hosts.Count;
    internal void Add(Host host) => hosts.Add(host);

    /// <summary>Nobody hears of a change that the server could still forget.</summary>
    internal void WhenSaved(Action tell) => unsaid.Add(tell);

    /// <summary>Since the world cannot be saved, it stands still, and what was already done waits to be told.</summary>
    internal bool Halted { get; private set; }

    void Settled()
    {
        Mirror.Flush();
        try { Store.Save(World, Mirror.Dirty, Mirror.Lost, Fault); }
        catch (Exception e)
        {
            if (Halted) return;
            Halted = true;
            Log($"error: the world stands still, since it cannot be saved: {e.Message}");
            foreach (var session in Sessions.Values) session.TellHalted();
            return;
        }
        if (Halted) Log("the world is saved again and goes on");
        Halted = false;
        Mirror.Dirty.Clear();
        Mirror.Lost.Clear();
        foreach (var tell in unsaid) tell();
        unsaid.Clear();
    }

    /// <summary>
    /// Whether all that a client on this machine said was dealt with, and what there was to answer has arrived there. The
    /// client names the ports of its connections to the game and to the chat, and how many bytes it sent and received. Null: it
    /// has none now.
    /// </summary>
    public bool AllSaid((int Port, long Sent, long Arrived)? game, (int Port, long Sent, long Arrived)? chat = null)
    {
        // In this order: each step may begin the next one.
        if (Game.SomebodyHungUp || Chat.SomebodyHungUp) return false;
        return Heard(Game, game) && Heard(Chat, chat) && Loop.Idle && Answered(Game, game) && Answered(Chat, chat);

        static bool Heard(Host host, (int Port, long Sent, long)? line) =>
            line is not var (port, sent, _) || host.From(port) is { Begun: true } client && client.Received == sent;
        static bool Answered(Host host, (int Port, long, long Arrived)? line) =>
            line is not var (port, _, arrived) || host.From(port) is { Flushed: true } client && client.Sent == arrived;
    }

    /// <summary>Tells all players that the server closes. Whoever does not take it at once is not waited for.</summary>
    public async Task Farewell()
    {
        const int tries = 20, pause = 50;
        await Loop.Run(() => { foreach (var session in Sessions.Values) session.TellClosing(); return 0; });
        for (var i = 0; i < tries && !await Loop.Run(() => Sessions.Values.All(static session => session.Heard)); i++) await Task.Delay(pause);
    }

    public async ValueTask DisposeAsync()
    {
        if (seconds != null) await seconds.DisposeAsync();
        foreach (var host in hosts) await host.DisposeAsync();
        Loop.Dispose();
        Store.Dispose();
        if (Interlocked.Decrement(ref running) == 0) GameTables.Forget();
        if (!faults.IsEmpty) throw new AggregateException("The server met what no feature expected.", faults);
    }

    bool Sweep()
    {
        if (Halted) return false;
        BeginDay();
        Wake(TimeSpan.MaxValue);
        Router.Sweep(Clock.Now);
        return true;
    }

    /// <summary>A full server has much to do each second: whoever asks meanwhile is answered in between.</summary>
    void Second()
    {
        next = SweepPart(next);
        if (next > 0) Loop.Post(Second);
    }
    int next;

    /// <returns>Where to go on; 0 when all is done.</returns>
    internal int SweepPart(int from)
    {
        if (Halted) return 0;
        // First of all the players, then the features, counted from 1.
        if (from == 0)
        {
            FollowClock();
            BeginDay();
        }
        if (from <= 1 && !Wake(part)) return 1;
        var next = Router.Sweep(Clock.Now, Math.Max(0, from - 1), part);
        return next > 0 ? next + 1 : 0;
    }
    static readonly TimeSpan part = TimeSpan.FromMilliseconds(5);

    void FollowClock(bool isStart = false)
    {
        if (Clock.GoOnFrom(World.Day, isStart) is not 0 and var days)
            Log("The computer's clock seems to be wrong: it is far from the world's last day. "
                + $"The world's own clock differs from it by {Math.Abs(days)} days until the next start.");
    }

    void BeginDay()
    {
        if (Clock.Day <= World.Day && sleepers != null) return;
        World.Day = Math.Max(World.Day, Clock.Day);
        Store.KeepCopy(World.Day, Log);
        // After a start, those for whom the last server didn't get round to it.
        sleepers = new(World.Players);
    }
    Queue<Player>? sleepers;

    /// <summary>The new day begins for one player after the other. What it brings is saved with the note that it has begun for him.</summary>
    /// <returns>Whether it has begun for all.</returns>
    bool Wake(TimeSpan most)
    {
        for (var begun = System.Diagnostics.Stopwatch.GetTimestamp(); sleepers!.TryDequeue(out var player);)
        {
            Router.BeginDay(player);
            if (System.Diagnostics.Stopwatch.GetElapsedTime(begun) > most) break;
        }
        return sleepers.Count == 0;
    }
}
