using System.Collections.Concurrent;
using Server.Hosts;
using Server.Store;
using Server.World;

namespace Server;

public sealed class ServerOptions
{
    /// <summary>Where the world is kept; null: in memory, gone at the end.</summary>
    public string? Folder { get; init; }

    /// <summary>Files that clients may fetch: patches.</summary>
    public string? PatchFolder { get; init; }

    /// <summary>0 takes a free one.</summary>
    public int HttpPort { get; init; }

    /// <summary>Where players must get a newer program before they may enter; null: they may enter with this one.</summary>
    public string? NewerProgram { get; init; }

    public IPlaces Places { get; init; } = new FlatPlaces();

    /// <summary>Where a clock begins that stands until somebody moves it. Null: real time.</summary>
    public long? StandingTime { get; init; }

    public Action<string> Log { get; init; } = _ => { };

    /// <summary>Hears of each exception that no feature expected. Null: the server throws them when it ends, so a test fails.</summary>
    public Action<Exception>? Fault { get; init; }
}

/// <summary>
/// Everything that a client talks to, on the loopback address of this machine: web files, server states, gateway, game
/// and chat. A client needs to know <see cref="HttpAddress"/> only.
/// </summary>
public sealed class LocalServer : IAsyncDisposable
{
    readonly Timer? seconds;
    readonly ConcurrentQueue<Exception> faults = [];

    public LocalServer(ServerOptions options)
    {
        Log = options.Log;
        Clock.Stopped = options.StandingTime;
        Places = options.Places;
        Roads = new Roads(this);
        var fault = options.Fault ?? faults.Enqueue;
        Loop = new Loop(fault);
        Router = new Router(Log, fault);
        if (options.Folder != null) Directory.CreateDirectory(options.Folder);
        Store = new WorldStore(options.Folder == null ? null : Path.Combine(options.Folder, "world.db"));
        World = new GameWorld(Mirror);
        Store.Load(World);
        if (Store.Day == 0) Store.Day = Clock.Day;
        Rules = new Rules(this);
        Game = new GameHost(0, Loop, Enter, Log, fault) { Faults = { Wait = Clock.Wait } };
        Gateway = new GatewayHost(0, () => Game.Port, Log, fault);
        States = new StateHost(0, ServerList, Log, fault);
        Http = new HttpHost(options.HttpPort, new WebFiles(this, options.PatchFolder, options.NewerProgram).Answer, Log, fault);
        Clock.Advanced += () => Loop.Ask(Sweep);
        if (options.StandingTime == null) seconds = new Timer(_ => Loop.Post(() => Sweep()), null, 1000, 1000);
    }

    public Clock Clock { get; } = new();
    public Loop Loop { get; }
    public Router Router { get; }
    public WorldStore Store { get; }
    public GameWorld World { get; }
    public Mirror Mirror { get; } = new();
    public Rules Rules { get; }
    public IPlaces Places { get; }
    public Roads Roads { get; }
    public Dictionary<Player, Session> Sessions { get; } = [];
    public Action<string> Log { get; }

    public GameHost Game { get; }
    public GatewayHost Gateway { get; }
    public StateHost States { get; }
    public HttpHost Http { get; }
    public string HttpAddress => $"http://127.0.0.1:{Http.Port}";

    /// <summary>After each request: what changed goes out and is saved.</summary>
    internal void Settled()
    {
        Mirror.Flush();
        Store.Save(World, Mirror.Dirty, Mirror.Lost);
        Mirror.Dirty.Clear();
        Mirror.Lost.Clear();
    }

    /// <summary>
    /// Whether all that a client on this machine said was dealt with, and what there was to answer has arrived there. The
    /// client names the port of its game connection, and how many bytes it sent and received. Null: it has none now.
    /// </summary>
    public bool AllSaid((int Port, long Sent, long Arrived)? line)
    {
        // In this order: each step may begin the next one.
        if (Game.SomebodyHungUp) return false;
        if (line is not var (port, sent, arrived)) return Loop.Idle;
        return Game.From(port) is { } client && client.Received == sent && Loop.Idle && client.Flushed && client.Sent == arrived;
    }

    public async ValueTask DisposeAsync()
    {
        if (seconds != null) await seconds.DisposeAsync();
        foreach (Host host in new Host[] { Http, States, Gateway, Game }) await host.DisposeAsync();
        Loop.Dispose();
        Store.Dispose();
        if (!faults.IsEmpty) throw new AggregateException("The server met what no feature expected.", faults);
    }

    bool Sweep()
    {
        if (Clock.Day != Store.Day)
        {
            Router.BeginDay(World.Players);
            Store.Day = Clock.Day;
        }
        Router.Sweep(Clock.Now);
        Settled();
        return true;
    }

    Session Enter(Connection connection, FaultPlan faults)
    {
        var session = new Session(this, connection, faults);
        session.Greet();
        return session;
    }

    /// <summary>id, names by language, address and port of the gateway, recommended (1) or new (2), open, load, and one field without a use.</summary>
    string[] ServerList() => [$"1/S1 Ordovan/127.0.0.1/{Gateway.Port}/1/1/0/0"];
}
