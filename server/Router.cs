using System.Diagnostics;
using Common;
using Server.Wire;
using Server.World;

namespace Server;

/// <summary>The arguments of one request, read in order. A missing or mistyped one refuses the request.</summary>
public sealed class Args(IReadOnlyList<object> values, int at)
{
    public int Left => values.Count - at;
    public int Int() => Next() is int v ? v : throw new BadMessage("a whole number was expected");
    public long Long() => Next() switch { long v => v, int v => v, _ => throw new BadMessage("a whole number was expected") };
    public string Text() => Next() switch { string v => v, WideText v => v.Value, _ => throw new BadMessage("a text was expected") };

    public ObjectId Id() => Next() is ObjectId v ? v : throw new BadMessage("an object was expected");

    object Next() => Left > 0 ? values[at++] : throw new BadMessage("an argument is missing");
}

public delegate void Handler(Session session, Args args);

/// <summary>A part of the game's rules: a small class that says which requests it answers.</summary>
public interface IFeature
{
    void Register(Router router);
}

/// <summary>Brings requests to features. Which ones nobody answers yet stands in the log, once each.</summary>
public sealed class Router(Action<string> log, Action<Exception> fault)
{
    const int MostUnknown = 1000;

    readonly Dictionary<Order, Handler> handlers = [];
    readonly HashSet<Order> unknown = [];
    readonly List<Action<long>> sweeps = [];
    readonly List<Action<Player, long>> mornings = [];
    readonly HashSet<Action<long>> failed = [];

    /// <summary>All that players can ask for.</summary>
    public IReadOnlyCollection<Order> Orders => handlers.Keys;

    /// <summary>Looks at each request first. Answers why it is refused, or null.</summary>
    public Func<Session, Order, string?> Gate { private get; set; } = static (_, _) => null;

    public void On(Order order, Handler handler) => handlers.Add(order, handler);

    /// <summary>For a message that is a single order, or of which the feature reads itself what is meant.</summary>
    public void On(int message, Handler handler) => On(new Order(message), handler);

    /// <summary>Finishes what is due. Running work is an end time in a table, never a waiting call.</summary>
    public void EverySecond(Action<long> sweep) => sweeps.Add(sweep);

    /// <summary>What begins anew each day, and for a new player at once. After a pause of the server it comes once, however long that was.</summary>
    public void EveryDay(Action<Player> begin) => EveryDay((player, _) => begin(player));

    /// <summary>Also told how many days ago it last came.</summary>
    public void EveryDay(Action<Player, long> begin) => mornings.Add(begin);

    /// <summary>Unless it has begun for him already.</summary>
    internal void BeginDay(Player player)
    {
        var days = player.World.Day - player.Thing.Long(Morning);
        if (days == 0) return;
        player.Thing[Morning] = player.World.Day;
        // One that fails spoils the day for nobody else.
        foreach (var begin in mornings)
            try { begin(player, days); }
            catch (Exception e) { fault(e); }
    }
    internal const string Morning = "morning";

    /// <summary>What is due each second: all of it, or from one feature on until some time has passed.</summary>
    /// <returns>The feature to go on with; 0 when all are done.</returns>
    internal int Sweep(long now, int from = 0, TimeSpan? most = null)
    {
        var begun = Stopwatch.GetTimestamp();
        for (var next = from; next < sweeps.Count; next++)
        {
            if (next > from && most is { } time && Stopwatch.GetElapsedTime(begun) > time) return next;
            // One that fails holds up no other. It is told once: it would fail each second.
            try { sweeps[next](now); }
            catch (Exception e) { if (failed.Add(sweeps[next])) fault(e); }
        }
        return 0;
    }

    internal void Handle(Session session, IReadOnlyList<object> values)
    {
        if (values.Count == 0 || values[0] is not int message) throw new BadMessage("no number");
        var order = new Order(message, values.Count > 1 && values[1] is int number ? number : null);
        if (Gate(session, order) is { } refusal) session.Refuse(refusal);
        else if (order.Number != null && handlers.TryGetValue(order, out var handler)) handler(session, new Args(values, 2));
        else if (handlers.TryGetValue(new(message), out handler)) handler(session, new Args(values, 1));
        else if (unknown.Count < MostUnknown && unknown.Add(order)) log($"not answered: {order}");
    }
}
