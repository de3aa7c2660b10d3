using System.Net;
using System.Net.Sockets;
using Common;
using Server;
using Server.Features;
using Server.Hosts;
using Server.World;
namespace Bench;

/// <summary>
/// Many players on one server that keeps its world on disk. Nobody waits for the clock on the wall: what each piece of work costs the
/// world's thread is measured, and from that follows how long each would have waited for his answer. So a busy machine changes little.
/// </summary>
sealed class Crowd : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("ordovan").FullName;
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<(double At, Action Work)> asked = [];
    readonly int[] provinces;
    /// <summary>When the world's thread has done all that came so far, counted from the begin of this second.</summary>
    double free;

    public Crowd()
    {
        Server = new(new() { StandingTime = 1_700_000_000, Folder = folder, Places = Game.RunningGame.Places() });
        listener.Start();
        provinces = Server.Loop.Ask(() => Server.Places.Provinces(Cities.Taken(Server.World)).Where(static province => province.State != ProvinceState.Closed).Select(static province => province.Id).ToArray());
    }

    public LocalServer Server { get; }
    public Random Random { get; } = new(1);
    public List<CrowdMember> Members { get; } = [];

    /// <summary>How long each answer took, in seconds.</summary>
    public List<double> Answers { get; } = [];

    /// <summary>Rooms of the chat are numbered as they are opened.</summary>
    public long RoomOf(string key)
    {
        if (rooms.IndexOf(key) is >= 0 and var known) return known + 1;
        rooms.Add(key);
        return rooms.Count;
    }
    readonly List<string> rooms = [];

    /// <summary>The client of a member reads everything and keeps nothing.</summary>
    public Connection Connect()
    {
        var client = new TcpClient();
        client.Connect((IPEndPoint)listener.LocalEndpoint);
        _ = client.GetStream().CopyToAsync(Stream.Null);
        return new(listener.AcceptSocket(), new());
    }

    public void Add()
    {
        var member = new CrowdMember(this, Members.Count);
        Members.Add(member);
        member.Begin(provinces[Members.Count % provinces.Length]);
    }

    /// <summary>At some moment of this second, one after the other.</summary>
    public void Ask(params ReadOnlySpan<Action> work)
    {
        var at = Random.NextDouble();
        foreach (var piece in work) asked.Add((at, piece));
    }

    /// <summary>The world's own work, for which nobody asked, comes in parts; whatever is asked meanwhile is done in between, as it came.</summary>
    public void Second()
    {
        Server.Clock.Stopped++;
        free = Math.Max(0, free - 1);
        var (start, own, next, part) = (Now, 0.0, 0, (double?)0);
        var waiting = new Queue<(double At, Action Work)>(asked.OrderBy(static one => one.At));
        asked.Clear();
        while (part is not null || waiting.Count > 0)
            if (part is { } at && (waiting.Count == 0 || at <= waiting.Peek().At))
            {
                own += Do(at, () => next = Server.SweepPart(next));
                part = next > 0 ? free : null;
            }
            else
            {
                var (since, work) = waiting.Dequeue();
                Do(since, work);
                Answers.Add(free - since);
            }
        seconds.Add(own);

        double Do(double at, Action work)
        {
            Server.Loop.Ask(() =>
            {
                work();
                return 0;
            });
            // What is saved and told after a piece of work belongs to it.
            var (now, before) = (Now, start);
            start = now;
            var cost = (now - before) / ThreadClock.Second;
            free = Math.Max(free, at) + cost;
            return cost;
        }
    }

    double Now => Server.Loop.Ask(static () => ThreadClock.Now);

    /// <summary>To whoever asks with BENCH_VERBOSE.</summary>
    public void Tell()
    {
        if (Environment.GetEnvironmentVariable("BENCH_VERBOSE") == null) return;
        var sorted = Answers.Order().ToList();
        Console.Error.WriteLine($"{sorted.Count} answers: half within {sorted[sorted.Count / 2] * 1000:0.0} ms, one in a hundred takes {sorted[sorted.Count * 99 / 100] * 1000:0} ms, the longest {sorted[^1] * 1000:0} ms; "
            + $"a second of the world {seconds.Order().ElementAt(seconds.Count / 2) * 1000:0} ms, at most {seconds.Max() * 1000:0}");
    }
    readonly List<double> seconds = [];

    public void Dispose()
    {
        Server.DisposeAsync().AsTask().Wait();
        listener.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
