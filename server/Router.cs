using System.Diagnostics;
using Common;
using Server.Wire;
using Server.World;

namespace Server;

public delegate void Handler(Session session, Args args);

/// <summary>A part of the game's rules, which can register for orders, and for work at regular times.</summary>
public interface IFeature
{
    void Register(Router router);
}

/// <summary>The right in the alliance that an order needs.</summary>
/// <param name="Refusal">The text key of the message to members without the right.</param>
public sealed record NeededRight(EAllianceRight Right, string Refusal);

/// <summary>The distribution of orders to the features. An order that no feature handles is logged once.</summary>
public sealed class Router(Action<string> log, Action<Exception> fault)
{
    const int MaxUnknown = 1000;

    readonly Dictionary<Order, Handler> handlers = [];
    readonly Dictionary<Order, NeededRight> rights = [];
    readonly HashSet<Order> unknown = [];
    readonly List<Action> startHandlers = [];
    readonly List<Action<long>> sweeps = [];
    readonly List<Action<Player, long>> dayHandlers = [];
    readonly HashSet<Action<long>> failed = [];

    /// <summary>All orders that features handle.</summary>
    public IReadOnlyCollection<Order> Orders => handlers.Keys;

    /// <summary>The orders that need a right in the alliance.</summary>
    public IReadOnlyDictionary<Order, NeededRight> Rights => rights;

    /// <summary>Registers for an order without values, or for one that comes in several forms.</summary>
    public void On(Order order, Handler handler) => handlers.Add(order, handler);

    /// <summary>
    /// Registers for an order with values. T is the record that describes them. If there is only one, T can also be its
    /// type, such as int, string or an enum.
    /// </summary>
    public void On<T>(Order order, Action<Session, T> handler) =>
        On(order, (session, args) => handler(session, args.Read<T>()));

    /// <summary>Registers for a message that has only one order, with values of type T.</summary>
    public void On<T>(int message, Action<Session, T> handler) => On(new Order(message), handler);

    /// <summary>
    /// Registers for all orders of a message. Use it if the message has only one order, or if the feature itself reads
    /// which order it is.
    /// </summary>
    public void On(int message, Handler handler) => On(new Order(message), handler);

    /// <summary>
    /// Declares that orders on behalf of an alliance need a right. Members without it are refused before the feature
    /// gets the order. Players without an alliance aren't, because the feature itself tells them that they need one.
    /// </summary>
    public void NeedsRight(EAllianceRight right, params ReadOnlySpan<Order> orders) =>
        NeedsRight(right, AllianceRefusals.NoRight, orders);

    /// <inheritdoc cref="NeedsRight(EAllianceRight, ReadOnlySpan{Order})"/>
    /// <param name="refusal">The text key of the message to members without the right.</param>
    public void NeedsRight(EAllianceRight right, string refusal, params ReadOnlySpan<Order> orders)
    {
        foreach (var order in orders)
            rights.Add(order, new(right, refusal));
    }

    /// <summary>
    /// Registers work that is done once after each start of the server, before the first request of a player. Use it to
    /// correct worlds that older versions have saved.
    /// </summary>
    public void AtStart(Action work) => startHandlers.Add(work);

    /// <summary>
    /// Registers work that is done every second, for example to finish what is due. Features store the end time of
    /// running work in a table, and never wait for it. They work in the order of their class names, so a new name can
    /// change which feature comes first.
    /// </summary>
    public void EverySecond(Action<long> sweep) => sweeps.Add(sweep);

    /// <summary>
    /// Registers work that is done for each player at the beginning of a day, and for new players when they are
    /// created. If the server was off for several days, it is done only once.
    /// </summary>
    public void EveryDay(Action<Player> begin) => EveryDay((player, _) => begin(player));

    /// <summary>
    /// Registers work that is done for each player at the beginning of a day. It receives the number of days since it
    /// was last done for the player.
    /// </summary>
    public void EveryDay(Action<Player, long> begin) => dayHandlers.Add(begin);

    /// <summary>Does the work that features have registered for the start.</summary>
    internal void Start()
    {
        // If one feature fails, the others still do their work.
        foreach (var work in startHandlers)
            try
            {
                work();
            }
            catch (Exception e)
            {
                fault(e);
            }
    }

    /// <summary>Begins the day for a player, unless it has already begun.</summary>
    internal void BeginDay(Player player)
    {
        var days = player.World.Day - player.Role.Morning;
        if (days == 0)
            return;
        player.Role.Morning = player.World.Day;
        // If one feature fails, the others still begin the day.
        foreach (var begin in dayHandlers)
            try
            {
                begin(player, days);
            }
            catch (Exception e)
            {
                fault(e);
            }
    }

    /// <summary>Does the work that features have registered for every second.</summary>
    /// <param name="from">The number of the feature to begin with.</param>
    /// <param name="maxTime">The time after which no further feature is begun, or null to do all work.</param>
    /// <returns>The feature to continue with, or 0 if all are done.</returns>
    internal int Sweep(long now, int from = 0, TimeSpan? maxTime = null)
    {
        var start = Stopwatch.GetTimestamp();
        for (var next = from; next < sweeps.Count; next++)
        {
            if (next > from && maxTime is { } limit && Stopwatch.GetElapsedTime(start) > limit)
                return next;
            // If one feature fails, the others still run. The error is only reported once, because it would be repeated
            // each second.
            try
            {
                sweeps[next](now);
            }
            catch (Exception e)
            {
                if (failed.Add(sweeps[next]))
                    fault(e);
            }
        }
        return 0;
    }

    /// <param name="values">The number of the message, usually the number of the order in it, and the
    /// arguments.</param>
    internal void Handle(Session session, IReadOnlyList<object> values)
    {
        if (values.Count == 0 || values[0] is not int message)
            throw new BadMessage("no number");
        var order = new Order(message, values.Count > 1 && values[1] is int number ? number : null);
        var needed = rights.GetValueOrDefault(order) ?? rights.GetValueOrDefault(new(message));
        if (needed is not null && session.Role.GuildName.Length > 0 && !Alliances.HasRight(session.Me, needed.Right))
            session.Refuse(needed.Refusal);
        else if (order.Number != null && handlers.TryGetValue(order, out var handler))
            handler(session, new Args(values, next: 2));
        else if (handlers.TryGetValue(new(message), out handler))
            handler(session, new Args(values, next: 1));
        else if (unknown.Count < MaxUnknown && unknown.Add(order))
            log($"not answered: {order}");
    }
}
