using Common;

namespace TestKit.Lords;

/// <summary>The record of which of the server's orders the lords gave, and what came of them.</summary>
public sealed class OrderBook(IReadOnlyCollection<Order> orders)
{
    sealed class Line
    {
        public int Given;
        public int Worked;
        public double Milliseconds;
        public string Refusal = "";
    }

    /// <summary>
    /// The known reasons why lords never give some orders, or why these have no effect, one line for each in
    /// reasons.tsv.
    /// </summary>
    static readonly Dictionary<string, string> reasons = new StreamReader(
        typeof(OrderBook).Assembly.GetManifestResourceStream("reasons.tsv")!
    )
        .ReadToEnd()
        .Split('\n', StringSplitOptions.RemoveEmptyEntries)
        .Select(static line => line.TrimEnd('\r').Split('\t'))
        .ToDictionary(static line => line[0], static line => line[1]);

    readonly Dictionary<Order, Line> lines = orders.ToDictionary(static order => order, static _ => new Line());

    /// <summary>The number of orders that had an effect at least once.</summary>
    public int Working => lines.Values.Count(static line => line.Worked > 0);

    public int Count => lines.Count;

    /// <summary>How many times the lords gave any order.</summary>
    public int Given => lines.Values.Sum(static line => line.Given);

    public IEnumerable<(string Order, double Each)> Slowest =>
        lines
            .Where(static line => line.Value.Given > 0)
            .Select(static line => (line.Key.ToString(), line.Value.Milliseconds / line.Value.Given))
            .OrderByDescending(static line => line.Item2);
    public double MillisecondsOfEach => lines.Values.Sum(static line => line.Milliseconds) / Math.Max(1, Given);

    internal void Note(Order order, string? refusal, bool isHeard, TimeSpan took = default)
    {
        if (!lines.TryGetValue(order, out var line))
            throw new InvalidOperationException($"the server knows no order {order}");
        line.Given++;
        line.Milliseconds += took.TotalMilliseconds;
        if (refusal is null && isHeard)
            line.Worked++;
        else if (refusal is not null)
            line.Refusal = refusal;
    }

    /// <summary>
    /// The orders that never had an effect, each with what happened. Without a known reason, such an order is a dead
    /// end in the game.
    /// </summary>
    public IEnumerable<(string Order, string Why, string? Reason)> Open =>
        lines
            .Where(static line => line.Value.Worked == 0)
            .OrderBy(static line => (line.Key.Message, line.Key.Number))
            .Select(static line =>
                (
                    line.Key.ToString(),
                    line.Value.Given == 0 ? "never given"
                    : line.Value.Refusal == "" ? "nothing came of it"
                    : "refused: " + line.Value.Refusal,
                    reasons.GetValueOrDefault(line.Key.ToString())
                )
            );
}
