using System.Net;
using System.Net.Sockets;
using Common;
using Server;
using Server.Holdings;
using Server.Hosts;

namespace Bench;

/// <summary>
/// Many players on one server that saves its world to disk. Nothing happens in real time: the cost of each piece of
/// work on the world's thread is measured, and from that it is computed how long each player would have waited for an
/// answer. A busy machine therefore changes little.
/// </summary>
sealed class Crowd : IDisposable
{
    /// <summary>How late the world's thread may be when a new player is let in, in seconds.</summary>
    const double MaxDelayForLogins = 0.04;

    readonly string folder = Directory.CreateTempSubdirectory("ordovan").FullName;
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly int[] provinces;

    /// <summary>The keys of the chat rooms that have been opened, in this order.</summary>
    readonly List<string> rooms = [];

    /// <summary>
    /// Requests in the order of their arrival. A request with several steps waits for the answer to each before it
    /// sends the next.
    /// </summary>
    readonly PriorityQueue<Request, (double Moment, int Number)> waiting = new();

    int requests;

    // Seconds between two password checks, and the simulated moment of the last one.
    readonly double secondsPerPasswordCheck = MeasurePasswordCheck();
    double lastLogin;

    /// <summary>The number of simulated seconds.</summary>
    int second;

    /// <summary>The simulated moment when the world's thread has finished everything so far.</summary>
    double finished;

    /// <summary>The real clock of the world's thread after the last piece of work.</summary>
    double lastClock;

    /// <summary>
    /// The simulated moment at which the request arrived whose changes are still being saved. Null if there is none.
    /// </summary>
    double? requestToFinish;

    // The next part of the world's own work, and when it was queued. Null if everything is done until the next second.
    int nextPart;
    double? partQueued;

    /// <summary>How long the world's own work took in each second.</summary>
    readonly List<double> sweepSeconds = [];

    sealed record Request(Queue<Action> Steps)
    {
        public bool IsLoggingIn { get; set; }
    }

    public Crowd()
    {
        Server = new(
            new()
            {
                FixedTime = 1_700_000_000,
                Folder = folder,
                Places = Game.RunningGame.CreatePlaces(),
            }
        );
        listener.Start();
        provinces = Server.Loop.Ask(() =>
            Server
                .Places.Provinces(Cities.Taken(Server.World))
                .Where(static province => province.Room != ProvinceRoom.Closed)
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
        if (!rooms.Contains(key))
            rooms.Add(key);
        return rooms.IndexOf(key) + 1;
    }

    /// <summary>Opens a connection whose client reads everything and discards it.</summary>
    public Connection Connect()
    {
        var client = new TcpClient();
        client.Connect((IPEndPoint)listener.LocalEndpoint);
        _ = client.GetStream().CopyToAsync(Stream.Null);
        return new(listener.AcceptSocket(), Timeout.InfiniteTimeSpan);
    }

    /// <summary>
    /// Adds players, ten per second, and simulates further seconds until all of them have been let in.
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
    public void Ask(params IEnumerable<Action> steps) => Queue(second + 1 + Random.NextDouble(), new(new(steps)));

    /// <summary>Sends the requests of a player who still has to be let in.</summary>
    public void Enter(params IEnumerable<Action> steps) =>
        QueueLogin(second + 1 + Random.NextDouble(), new(new(steps)) { IsLoggingIn = true });

    /// <summary>Queues a new player. Players can't come in faster than this machine checks passwords.</summary>
    void QueueLogin(double moment, Request newcomer)
    {
        lastLogin = Math.Max(moment, lastLogin) + secondsPerPasswordCheck;
        Queue(lastLogin, newcomer);
    }

    static double MeasurePasswordCheck()
    {
        const int some = 10;
        Accounts.HashPassword(password: "", new byte[1]);
        var begun = ThreadClock.Now;
        for (var i = 0; i < some; i++)
            Accounts.HashPassword($"{i}", new byte[1]);
        return (ThreadClock.Now - begun) / ThreadClock.Second / some / Accounts.MaxPasswordChecks;
    }

    void Queue(double moment, Request request) => waiting.Enqueue(request, (moment, requests++));

    /// <summary>
    /// Simulates a second. The world's own work is done in parts, and requests that arrive meanwhile are answered in
    /// between. If the work of a second takes longer than that, it continues in the next one, as on the real server.
    /// </summary>
    public void RunSecond()
    {
        Server.Clock.Stopped++;
        lastClock = Now;
        var own = 0.0;
        second++;
        partQueued ??= second;
        while (true)
        {
            var asked =
                waiting.TryPeek(out var request, out var turn)
                && turn.Moment < second + 1
                && !(partQueued < turn.Moment);
            if (asked)
                Answer(waiting.Dequeue(), turn.Moment);
            else if (partQueued is { } posted && posted < second + 1)
            {
                own += Measure(posted, () => nextPart = Server.SweepPart(nextPart));
                partQueued = nextPart > 0 ? finished : null;
            }
            else
                break;
        }
        AddSavingTime(Now);
        sweepSeconds.Add(own);
    }

    void Answer(Request request, double moment)
    {
        if (request.IsLoggingIn && finished - moment > MaxDelayForLogins)
        {
            QueueLogin(finished, request);
            return;
        }
        request.IsLoggingIn = false;
        Measure(moment, request.Steps.Dequeue());
        requestToFinish = moment;
        if (request.Steps.Count > 0)
            Queue(finished, request);
    }

    /// <summary>Does a piece of work on the world's thread, and returns how many seconds it took.</summary>
    /// <param name="moment">The simulated moment from which it could begin.</param>
    double Measure(double moment, Action work)
    {
        var (begun, ended) = Server.Loop.Ask(() =>
        {
            var now = ThreadClock.Now;
            work();
            return (now, ThreadClock.Now);
        });
        AddSavingTime(begun);
        var cost = (ended - begun) / ThreadClock.Second;
        finished = Math.Max(finished, moment) + cost;
        lastClock = ended;
        return cost;
    }

    /// <summary>Adds the time for saving and sending changes to the piece of work that caused them.</summary>
    void AddSavingTime(double now)
    {
        finished += (now - lastClock) / ThreadClock.Second;
        if (requestToFinish is { } moment)
            Answers.Add(finished - moment);
        requestToFinish = null;
    }

    double Now => Server.Loop.Ask(static () => ThreadClock.Now);

    public void PrintDetails() => Details.Print(Describe);

    /// <summary>Returns how long players have waited, and how long the world's own work took.</summary>
    string Describe()
    {
        var sorted = Answers.Order().ToList();
        return $"{sorted.Count} answers: half within {sorted[sorted.Count / 2] * 1000:0.0} ms, "
            + $"one in a hundred takes {sorted[sorted.Count * 99 / 100] * 1000:0} ms, the longest {sorted[^1] * 1000:0} ms; "
            + $"a second of the world {sweepSeconds.Order().ElementAt(sweepSeconds.Count / 2) * 1000:0} ms, at most {sweepSeconds.Max() * 1000:0}";
    }

    public void Dispose()
    {
        Server.DisposeAsync().AsTask().Wait();
        listener.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
