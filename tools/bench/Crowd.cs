using System.Net;
using System.Net.Sockets;
using Common;
using Server;
using Server.Features;
using Server.Holdings;
using Server.Hosts;
using Server.World;

namespace Bench;

/// <summary>
/// Many players on one server that saves its world to disk. Nothing happens in real time: the cost of each piece of
/// work on the world's thread is measured, and from that it is computed how long each player would have waited for an
/// answer. A busy machine therefore changes little.
/// </summary>
sealed class Crowd : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("ordovan").FullName;
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    /// <summary>
    /// Requests in the order of their arrival. A request with several steps waits for the answer to each before it
    /// sends the next.
    /// </summary>
    readonly PriorityQueue<Request, (double Moment, int Number)> waiting = new();

    /// <summary>How late the world's thread may be when a new player is let in, in seconds.</summary>
    const double MaxDelayForLogins = 0.04;

    /// <summary>Seconds between two password checks, and the moment of the last one.</summary>
    readonly double password = MeasurePasswordCheck();
    double door;
    readonly int[] provinces;

    /// <summary>The moment when the world's thread has finished everything so far.</summary>
    double free;

    /// <summary>The thread's clock after the last piece of work.</summary>
    double last;
    double? since;
    int second;
    int requests;

    /// <summary>
    /// The next part of the world's own work, and when it was queued. Null if everything is done until the next second.
    /// </summary>
    int next;
    double? part;

    sealed record Request(Queue<Action> Steps)
    {
        public bool IsLoggingIn { get; set; }
    }

    public Crowd()
    {
        Server = new(
            new()
            {
                StandingTime = 1_700_000_000,
                Folder = folder,
                Places = Game.RunningGame.Places(),
            }
        );
        listener.Start();
        provinces = Server.Loop.Ask(() =>
            Server
                .Places.Provinces(Cities.Taken(Server.World))
                .Where(static province => province.State != ProvinceState.Closed)
                .Select(static province => province.Id)
                .ToArray()
        );
    }

    public LocalServer Server { get; }
    public Random Random { get; } = new(1);
    public List<CrowdMember> Members { get; } = [];

    /// <summary>How long each answer took, in seconds.</summary>
    public List<double> Answers { get; } = [];

    /// <summary>Returns the number of a chat room. Rooms are numbered in the order in which they are opened.</summary>
    public long RoomOf(string key)
    {
        if (rooms.IndexOf(key) is >= 0 and var known)
            return known + 1;
        rooms.Add(key);
        return rooms.Count;
    }

    readonly List<string> rooms = [];

    /// <summary>Opens a connection whose client reads everything and discards it.</summary>
    public Connection Connect()
    {
        var client = new TcpClient();
        client.Connect((IPEndPoint)listener.LocalEndpoint);
        _ = client.GetStream().CopyToAsync(Stream.Null);
        return new(listener.AcceptSocket());
    }

    /// <summary>
    /// Adds players, ten per second. On a slow machine, it takes longer until the last ones are let in.
    /// </summary>
    public void Add(int players)
    {
        const int together = 10;
        for (var i = 1; i <= players; i++)
        {
            Add();
            if (i % together == 0)
                RunSecond();
        }
        while (Members.Exists(static member => !member.IsHere))
            RunSecond();
    }

    public void Add()
    {
        var member = new CrowdMember(this, Members.Count);
        Members.Add(member);
        member.Begin(provinces[Members.Count % provinces.Length]);
    }

    /// <summary>Sends requests one after the other, from a random moment of the next second.</summary>
    public void Ask(params IEnumerable<Action> steps) => Put(second + 1 + Random.NextDouble(), new(new(steps)));

    /// <summary>Sends the requests of a player who still has to be let in.</summary>
    public void Enter(params IEnumerable<Action> steps) =>
        Wait(second + 1 + Random.NextDouble(), new(new(steps)) { IsLoggingIn = true });

    /// <summary>Queues a new player. Players can't come in faster than this machine checks passwords.</summary>
    void Wait(double moment, Request newcomer)
    {
        door = Math.Max(moment, door) + password;
        Put(door, newcomer);
    }

    static double MeasurePasswordCheck()
    {
        const int some = 10;
        Accounts.HashPassword("", new byte[1]);
        var begun = ThreadClock.Now;
        for (var i = 0; i < some; i++)
            Accounts.HashPassword($"{i}", new byte[1]);
        return (ThreadClock.Now - begun) / ThreadClock.Second / some / Accounts.MaxPasswordChecks;
    }

    void Put(double moment, Request request) => waiting.Enqueue(request, (moment, requests++));

    /// <summary>
    /// Simulates a second. The world's own work is done in parts, and requests that arrive meanwhile are answered in
    /// between. If the work of a second takes longer than that, it continues in the next one, as on the real server.
    /// </summary>
    public void RunSecond()
    {
        Server.Clock.Stopped++;
        last = Now;
        var own = 0.0;
        second++;
        part ??= second;
        while (true)
        {
            var asked =
                waiting.TryPeek(out var request, out var turn) && turn.Moment < second + 1 && !(part < turn.Moment);
            if (asked)
                Answer(waiting.Dequeue(), turn.Moment);
            else if (part is { } posted && posted < second + 1)
            {
                own += Do(posted, () => next = Server.SweepPart(next));
                part = next > 0 ? free : null;
            }
            else
                break;
        }
        AddSavingTime(Now);
        seconds.Add(own);
    }

    void Answer(Request request, double moment)
    {
        if (request.IsLoggingIn && free - moment > MaxDelayForLogins)
        {
            Wait(free, request);
            return;
        }
        request.IsLoggingIn = false;
        Do(moment, request.Steps.Dequeue());
        since = moment;
        if (request.Steps.Count > 0)
            Put(free, request);
    }

    double Do(double moment, Action work)
    {
        var (begun, ended) = Server.Loop.Ask(() =>
        {
            var now = ThreadClock.Now;
            work();
            return (now, ThreadClock.Now);
        });
        AddSavingTime(begun);
        var cost = (ended - begun) / ThreadClock.Second;
        free = Math.Max(free, moment) + cost;
        last = ended;
        return cost;
    }

    /// <summary>Adds the time for saving and sending changes to the piece of work that caused them.</summary>
    void AddSavingTime(double now)
    {
        free += (now - last) / ThreadClock.Second;
        if (since is { } moment)
            Answers.Add(free - moment);
        since = null;
    }

    double Now => Server.Loop.Ask(static () => ThreadClock.Now);

    /// <summary>Prints details if the environment variable BENCH_VERBOSE is set.</summary>
    public void Tell()
    {
        if (Environment.GetEnvironmentVariable("BENCH_VERBOSE") == null)
            return;
        var sorted = Answers.Order().ToList();
        Console.Error.WriteLine(
            $"{sorted.Count} answers: half within {sorted[sorted.Count / 2] * 1000:0.0} ms, "
                + $"one in a hundred takes {sorted[sorted.Count * 99 / 100] * 1000:0} ms, the longest {sorted[^1] * 1000:0} ms; "
                + $"a second of the world {seconds.Order().ElementAt(seconds.Count / 2) * 1000:0} ms, at most {seconds.Max() * 1000:0}"
        );
    }

    readonly List<double> seconds = [];

    public void Dispose()
    {
        Server.DisposeAsync().AsTask().Wait();
        listener.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
