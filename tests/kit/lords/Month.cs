using System.Diagnostics;
using Common;
using Server;
using Server.World;

namespace TestKit.Lords;

/// <summary>A new world in which a few lords play day after day. Their report shows how the game develops.</summary>
public sealed partial class Month : IAsyncDisposable
{
    const int Day = Durations.Day;

    /// <summary>Six in the evening (UTC), when most people start to play, in seconds since 1970.</summary>
    const long Begin = 1_699_984_800;

    readonly LocalServer server;
    readonly List<Lord> lords;

    // How often the server's clock moved on, and how long the server then worked on what was due.
    int sweeps;
    TimeSpan sweeping;

    /// <param name="folder">The folder for the world, if a player wants to continue in it later.</param>
    /// <param name="begin">The start in seconds since 1970, or null for a usual evening.</param>
    public Month(IEnumerable<Habit> habits, string? folder = null, long? begin = null)
    {
        var realm = new Realm();
        server = new LocalServer(
            new()
            {
                FixedTime = begin ?? Begin,
                Folder = folder,
                Fresh = true,
                Places = new RealmPlaces(() => realm),
            }
        );
        Orders = new OrderBook(server.Router.Orders);
        lords = [.. habits.Select(habit => new Lord(server, habit, Orders))];
        foreach (var lord in lords)
            lord.Meet(lords);
    }

    public OrderBook Orders { get; }
    public IReadOnlyList<Lord> Lords => lords;

    public void Play(int days, Action<string> tell)
    {
        for (var day = 1; day <= days; day++)
        {
            var watch = Stopwatch.StartNew();
            Play(day, Day);
            tell($"day {day}: {watch.Elapsed.TotalSeconds:0} s");
        }
    }

    /// <summary>Lets the lords play a day from its beginning.</summary>
    /// <param name="until">The second of the day at which to stop.</param>
    public void Play(int day, int until)
    {
        for (var second = 0; second < until; )
        {
            foreach (var lord in lords)
                Visit(lord, day, second);
            // Take short steps on the first evening, and long ones while nobody plays.
            var isFirstEvening = day == 1 && second < 3 * Durations.Hour;
            var step =
                lords.TrueForAll(static lord => !lord.IsHere) ? 10 * Durations.Minute
                : isFirstEvening ? Durations.Minute / 2
                : 2 * Durations.Minute;
            foreach (var lord in lords.Where(static lord => lord.IsHere))
                lord.Play(step);
            var begun = Stopwatch.GetTimestamp();
            server.Clock.Advance(step);
            sweeping += Stopwatch.GetElapsedTime(begun);
            sweeps++;
            second += step;
        }
    }

    static void Visit(Lord lord, int day, int second)
    {
        var comes = (day == 1 ? lord.Habit.FirstDay : lord.Habit.EachDay).Any(visit => visit.Contains(second));
        lord.Diary.Day = day;
        lord.Diary.Now = (day - 1L) * Day + second;
        if (comes && !lord.IsHere)
            lord.Come(TestClient.ProvinceOfRealm);
        else if (!comes && lord.IsHere)
            lord.Go();
    }

    public async ValueTask DisposeAsync()
    {
        foreach (var lord in lords)
            lord.Dispose();
        await server.DisposeAsync();
    }
}
