using System.Collections.Concurrent;
using System.Net;
using Common;
using Server.Hosts;
using Server.Store;
using Server.World;

namespace Server;

// LocalServer.DueWork.cs does the work of each second and each day.

/// <summary>
/// Everything that a client connects to: web files, server states, gateway, game and chat. By default only players on
/// this machine can connect. A client only needs to know <see cref="HttpAddress"/>.
/// </summary>
public sealed partial class LocalServer : IAsyncDisposable
{
    // The server's name and id in the client's list of servers.
    public const string Name = "S1 Ordovan";
    public const string Id = "1";

    /// <summary>The number of servers that are running in this process.</summary>
    static int running;

    readonly Timer? secondTimer;
    readonly ConcurrentQueue<Exception> faults = [];
    readonly List<Host> hosts = [];
    readonly List<Action> afterSave = [];
    readonly int firstPort;

    // Exceptions have a lower limit, because their texts are long.
    readonly LineLimit noteLimit = new(maxPerMinute: 600);
    readonly LineLimit faultLimit = new(maxPerMinute: 60);

    public LocalServer(ServerOptions options)
    {
        // Open the folder first, because another program may be using it.
        Store = new WorldStore(options.Folder, options.Fresh);
        Log = options.Log;
        Fault = options.Fault is { } report
            ? e =>
            {
                if (faultLimit.TryCount())
                    report(e);
            }
            : faults.Enqueue;
        firstPort = options.HttpPort;
        Address = options.Address;
        Clock.Stopped = options.FixedTime;
        Places = options.Places;
        PaidProducts = ShopList.Read(options.ShopList);
        MallGoods =
        [
            .. ShopList.Read(options.ShopList, ShopList.Mall).Select(static row => MallTerms.Read(row, int.Parse)),
        ];
        InHall = options.InHall;
        HiddenFunctions = options.HiddenFunctions;
        ExtraParts = options.ExtraParts;
        Verification = options.Verification;
        var masters = options.Masters.Select(static typed => AccountName.Of(typed) ?? typed).ToList();
        IsMaster = player => options.IsOwn || masters.Contains(player.Account);
        Roads = new Roads(this);
        Loop = new Loop(SaveChanges, Fault);
        Router = new Router(Log, Fault);
        Events = new Events(Fault);
        World = new GameWorld(Mirror, Events);
        Store.Load(World, Log);
        Accounts = new Accounts(World, Loop, Clock, options.MaxNewAccounts);
        Cashier = options.Cashier;
        if (options.Partner is { } partner)
            Partner = new PartnerAccounts(partner, Loop, Clock, Note);
        if (masters.Find(master => !Accounts.Has(master)) is { } unknown)
        {
            Store.Dispose();
            throw new StartException(
                $"Nobody has played here as \"{unknown}\" yet. Log in once with that account, then name it as master."
            );
        }
        ContinueDays();
        Http = new HttpHost(this, new WebFiles(this, options).Answer);
        States = new StateHost(this);
        Gateway = new GatewayHost(this);
        Game = new GameHost(this);
        Chat = new Features.ChatHost(this);
        Rules = new Rules(this);
        // Don't wait for this work, because it may first have to create the map, which takes a while.
        Loop.Post(Router.Start);
        foreach (var host in hosts)
            host.Open();
        Interlocked.Increment(ref running);
        Clock.Advanced += () => Loop.Ask(DoDueWork);
        if (options.FixedTime == null)
        {
            secondTimer = new Timer(_ => OnSecond());
            ScheduleNextSecond();
        }
    }

    public Clock Clock { get; } = new();
    public Loop Loop { get; }
    public Router Router { get; }
    public WorldStore Store { get; }
    public GameWorld World { get; }
    public Events Events { get; }
    public Accounts Accounts { get; }
    internal GuessLimit GuessLimit { get; } = new();
    public PartnerAccounts? Partner { get; }
    internal IVerification? Verification { get; }
    public ICashier? Cashier { get; }
    public Mirror Mirror { get; } = new();
    public Rules Rules { get; }
    public IPlaces Places { get; }

    /// <summary>The products that are sold for money. Each is a row of shop_item_full.xml.</summary>
    public IReadOnlyList<IReadOnlyDictionary<string, string>> PaidProducts { get; }

    /// <summary>The permanent offers of the mall, from shop_item_full.xml.</summary>
    public IReadOnlyList<MallTerms> MallGoods { get; }

    public bool InHall { get; }

    /// <summary>Whether a player can use commands in the console.</summary>
    public Func<Player, bool> IsMaster { get; }

    public IReadOnlyCollection<SWITCH_FUNCTION> HiddenFunctions { get; }
    public IReadOnlyCollection<SWITCH_UPDATA_MODULE> ExtraParts { get; }
    public Roads Roads { get; }
    public Dictionary<Player, Session> Sessions { get; } = [];
    public Action<string> Log { get; }
    public Action<Exception> Fault { get; }

    public GameHost Game { get; }
    public GatewayHost Gateway { get; }
    public StateHost States { get; }
    public HttpHost Http { get; }
    public Features.ChatHost Chat { get; }

    /// <summary>All listeners, in the sequence in which they take their ports.</summary>
    public IReadOnlyList<Host> Hosts => hosts;

    /// <summary>The server's address for players on this machine.</summary>
    public string HttpAddress => $"http://{(Address.Equals(IPAddress.Any) ? IPAddress.Loopback : Address)}:{Http.Port}";

    internal IPAddress Address { get; }

    internal int NextPort => firstPort == 0 ? 0 : firstPort + hosts.Count;

    internal void Add(Host host) => hosts.Add(host);

    /// <summary>Logs what a client does, unless there are too many such lines.</summary>
    public void Note(string line)
    {
        if (noteLimit.TryCount())
            Log(line);
    }

    /// <summary>
    /// Runs an action after the next save, so that nobody is told of a change that the server could still lose.
    /// </summary>
    internal void WhenSaved(Action action) => afterSave.Add(action);

    /// <summary>
    /// Runs a function on the world's thread, and returns its result after the next save. Use it when somebody outside
    /// relies on the result, such as a store that has reported a payment. It can be called from any thread.
    /// </summary>
    public async Task<T> Saved<T>(Func<T> function)
    {
        var saved = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var result = await Loop.Run(() =>
        {
            var returned = function();
            WhenSaved(() => saved.TrySetResult());
            return returned;
        });
        await saved.Task;
        return result;
    }

    /// <summary>
    /// Whether the world is stopped because it can't be saved. Clients get the last changes only when it can be saved
    /// again.
    /// </summary>
    internal bool IsHalted { get; private set; }

    void SaveChanges()
    {
        Mirror.Flush();
        try
        {
            Store.Save(World, Mirror.Changed, Mirror.Removed, Fault);
        }
        catch (Exception e)
        {
            if (IsHalted)
                return;
            IsHalted = true;
            Log($"error: the world stands still, since it cannot be saved: {e.Message}");
            foreach (var session in Sessions.Values)
                session.TellHalted();
            return;
        }
        if (IsHalted)
            Log("the world is saved again and goes on");
        IsHalted = false;
        Mirror.Changed.Clear();
        Mirror.Removed.Clear();
        foreach (var action in afterSave)
            action();
        afterSave.Clear();
    }

    /// <summary>
    /// Returns whether the server has processed everything that a client on this machine has sent, and the client has
    /// received all answers.
    /// </summary>
    /// <param name="game">The client's connection to the game, or null if it has none now.</param>
    /// <param name="chat">The client's connection to the chat, or null if it has none now.</param>
    public bool IsQuiet(ClientTraffic? game, ClientTraffic? chat = null)
    {
        // Check in this sequence: what the server reads causes work, and the work causes answers.
        if (Game.HasBrokenConnection || Chat.HasBrokenConnection)
            return false;
        return HasReadAll(Game, game)
            && HasReadAll(Chat, chat)
            && Loop.IsIdle
            && HasSentAll(Game, game)
            && HasSentAll(Chat, chat);

        static bool HasReadAll(Host host, ClientTraffic? client)
        {
            if (client is not { } known)
                return true;
            var connection = host.ConnectionFrom(known.Port);
            return connection is { HasBegun: true } && connection.Received == known.Sent;
        }

        static bool HasSentAll(Host host, ClientTraffic? client)
        {
            if (client is not { } known)
                return true;
            var connection = host.ConnectionFrom(known.Port);
            return connection is { IsFlushed: true } && connection.Sent == known.Arrived;
        }
    }

    /// <summary>
    /// Tells all players that the server closes, and waits up to a second until these messages have been sent.
    /// </summary>
    public async Task Farewell()
    {
        const int maxPauses = 20;
        const int pauseMilliseconds = 50;
        await Loop.Run(() =>
        {
            foreach (var session in Sessions.Values)
                session.TellClosing();
            return 0;
        });
        for (var i = 0; i < maxPauses; i++)
        {
            if (await Loop.Run(() => Sessions.Values.All(static session => session.HasSentAll)))
                return;
            await Task.Delay(pauseMilliseconds);
        }
    }

    public async ValueTask DisposeAsync()
    {
        if (secondTimer != null)
            await secondTimer.DisposeAsync();
        foreach (var host in hosts)
            await host.DisposeAsync();
        Loop.Dispose();
        Store.Dispose();
        if (Interlocked.Decrement(ref running) == 0)
            GameTables.Forget();
        if (!faults.IsEmpty)
            throw new AggregateException("The server met what no feature expected.", faults);
    }
}
