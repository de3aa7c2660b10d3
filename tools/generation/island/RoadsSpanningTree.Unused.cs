/*
 * Grows a tree of roads from polygon to polygon, taking the next one to leave from at random, and
 * then sets each road's width from the number of roads at its ends. Edges outside the tree keep
 * the value 0.
 */
namespace Generation;

/// <summary>
/// Not in use. Roads from the highest place to all land that can be reached on foot. They are wider where more of them
/// meet.
/// </summary>
public sealed class RoadsSpanningTree
{
    const int MaxWidth = 3;
    const int NarrowWays = 2;

    public readonly Dictionary<int, int> road = [];
    public readonly Dictionary<int, List<Edge>> roadConnections = [];

    public void createRoads(Map map, Random random)
    {
        foreach (var edge in map.edges)
            road[edge.index] = 0;
        if (map.centers.Where(static center => !center.water).MaxBy(static center => center.elevation) is not { } start)
            return;
        var seen = new HashSet<Center> { start };
        List<Center> fringe = [start];
        while (fringe.Count > 0)
        {
            var i = random.Next(fringe.Count);
            if (i > 0 && random.NextSingle() < 0.5f)
                i--;
            var from = fringe[i];
            // The first entry fills the gap, so that removing the front removes the chosen one,
            // also when i is 0.
            fringe[i] = fringe[0];
            fringe.RemoveAt(0);
            foreach (var edge in from.borders)
            {
                // A polygon counts as seen once a road reaches it, so no second road leads there
                // and the roads form no loops.
                if (
                    (edge.center0 == from ? edge.center1 : edge.center0) is not { water: false } next
                    || !seen.Add(next)
                )
                    continue;
                fringe.Add(next);
                road[edge.index] = 1;
            }
        }
        foreach (var edge in map.edges)
        {
            if (road[edge.index] == 0)
                continue;
            Roads.Connect(roadConnections, edge.center0!, edge);
            Roads.Connect(roadConnections, edge.center1!, edge);
        }
        // Ends with 2 and 4 roads give width 2, while 1 and 2 give 0.
        foreach (var edge in map.edges)
            if (road[edge.index] > 0)
                road[edge.index] = Math.Clamp(
                    Math.Max(Ways(edge.center0!), Ways(edge.center1!)) - NarrowWays,
                    0,
                    MaxWidth
                );

        int Ways(Center center) => roadConnections[center.index].Count;
    }
}
