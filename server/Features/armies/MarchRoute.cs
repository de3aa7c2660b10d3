using System.Globalization;
using System.Runtime.CompilerServices;
using Server.World;

namespace Server.Features;

/// <summary>A point on the route of a march, and the time when the army gets there.</summary>
readonly record struct Stop(int X, int Y, long Time)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X},{Y},{Time}");

    public static Stop Read(string text)
    {
        var parts = text.Split(',');
        return new(
            int.Parse(parts[0], CultureInfo.InvariantCulture),
            int.Parse(parts[1], CultureInfo.InvariantCulture),
            long.Parse(parts[2], CultureInfo.InvariantCulture)
        );
    }
}

/// <summary>The route of a march. It is needed every second and never changes, so it is parsed only once.</summary>
sealed class MarchRoute
{
    static readonly ConditionalWeakTable<March, MarchRoute> parsedRoutes = [];

    MarchRoute(Stop[] stops)
    {
        Stops = stops;
        (Left, Right) = (stops.Min(static stop => stop.X), stops.Max(static stop => stop.X));
        (Top, Bottom) = (stops.Min(static stop => stop.Y), stops.Max(static stop => stop.Y));
    }

    public Stop[] Stops { get; }

    /// <summary>
    /// The smallest x of the route. With the other three edges it gives the part of the map that the route covers.
    /// </summary>
    public int Left { get; }

    /// <summary>The smallest y of the route.</summary>
    public int Top { get; }

    /// <summary>The largest x of the route.</summary>
    public int Right { get; }

    /// <summary>The largest y of the route.</summary>
    public int Bottom { get; }

    public (int X, int Y) Start => (Stops[0].X, Stops[0].Y);
    public (int X, int Y) Target => (Stops[^1].X, Stops[^1].Y);

    public static MarchRoute Of(March march) =>
        parsedRoutes.GetValue(march, static march => new(Array.ConvertAll(march.Way.Split(';'), Stop.Read)));

    public static string Write(IReadOnlyList<(int X, int Y)> points, IReadOnlyList<long> times) =>
        string.Join(';', points.Select((point, i) => new Stop(point.X, point.Y, times[i])));

    /// <summary>Returns the route back to the start.</summary>
    public List<(int X, int Y)> Reverse() => Reverse(Stops);

    static List<(int X, int Y)> Reverse(IEnumerable<Stop> stops) =>
        [.. stops.Reverse().Select(static stop => (stop.X, stop.Y))];

    /// <summary>Returns the route back to the start from the army's current position.</summary>
    public List<(int X, int Y)> ReverseFrom(long now)
    {
        var next = Array.FindIndex(Stops, stop => stop.Time > now);
        // In the second of the arrival no stop is in the future any more, so the last one counts as the next.
        if (next < 0)
            next = Stops.Length - 1;
        next = Math.Max(1, next);
        var from = Stops[next - 1];
        var to = Stops[next];
        var progress = Math.Min(1, (double)(now - from.Time) / (to.Time - from.Time));
        var x = (int)Math.Round(from.X + progress * (to.X - from.X));
        var y = (int)Math.Round(from.Y + progress * (to.Y - from.Y));
        return [(x, y), .. Reverse(Stops.Take(next))];
    }
}
