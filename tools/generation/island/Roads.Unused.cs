namespace Generation;

/// <summary>Not in use. Roads that follow the land's heights.</summary>
public sealed class Roads
{
    const int Unreached = 999;

    /// <summary>The elevation at which each level of land begins.</summary>
    static readonly float[] levelStarts = [0, 0.05f, 0.37f, 0.64f];

    /// <summary>The level of the road along an edge, by the edge's index.</summary>
    public readonly Dictionary<int, int> road = [];

    /// <summary>The edges with roads around a polygon, by the polygon's index.</summary>
    public readonly Dictionary<int, List<Edge>> roadConnections = [];

    public void createRoads(Map map)
    {
        var levels = new Dictionary<Center, int>();
        var queue = new Queue<Center>();
        foreach (var center in map.centers)
            if (center.coast || center.ocean)
            {
                levels[center] = 1;
                queue.Enqueue(center);
            }
        while (queue.TryDequeue(out var from))
            foreach (var next in from.neighbors)
            {
                var level = levels[from];
                while (level < levelStarts.Length && next.elevation > levelStarts[level] && !next.water)
                    level++;
                if (level >= levels.GetValueOrDefault(next, Unreached))
                    continue;
                levels[next] = level;
                queue.Enqueue(next);
            }

        var lowest = map.corners.ConvertAll(corner =>
            corner.touches.Min(center => levels.GetValueOrDefault(center, Unreached))
        );
        foreach (var center in map.centers)
        foreach (var edge in center.borders)
        {
            if (edge is not { corner0: { } from, corner1: { } to } || lowest[from.index] == lowest[to.index])
                continue;
            road[edge.index] = Math.Min(lowest[from.index], lowest[to.index]);
            Connect(roadConnections, center, edge);
        }
    }

    internal static void Connect(Dictionary<int, List<Edge>> connections, Center center, Edge edge)
    {
        if (!connections.TryGetValue(center.index, out var list))
            connections[center.index] = list = [];
        list.Add(edge);
    }
}
