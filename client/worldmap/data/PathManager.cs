namespace Ordovan.GameLogic.Scene.World;

/// <summary>Finds the areas that a march passes. Each search keeps its own notes, so several can run at a time, on any thread.</summary>
public static class PathManager
{
    readonly record struct Step(ushort Previous, int Distance);

    /// <summary>From start to end; empty when there is no way, or none to go.</summary>
    public static List<Area> CalculatePath(TileMapData map, Area? currentNode, Area? endNode, bool isTrade) =>
        currentNode is null || endNode is null ? [] : Search(map, currentNode, endNode, currentNode.center, endNode.center, isTrade);

    /// <summary>Between two tiles, given as data coordinates.</summary>
    public static List<Area> CalculatePath(TileMapData map, IntVector2 sourcePos, IntVector2 targetPos, bool isTrade) =>
        AreaAt(map, sourcePos) is { } start && AreaAt(map, targetPos) is { } end ? Search(map, start, end, sourcePos, targetPos, isTrade) : [];

    /// <summary>Whether a way may lead from an area into its neighbour.</summary>
    /// <param name="isGoal">The goal may be entered even if its land is closed.</param>
    public static bool CanConnect(Area start, Area end, bool isTrade, bool isGoal = false)
    {
        const AreaType sea = AreaType.J, port = AreaType.N;
        if (start.forceLink || end.forceLink) return true;
        if (isTrade && (start.type == port || end.type == port)) return true;
        if (end.type == sea) return start.linkOcean;
        if (start.type == sea && end.type != port && !start.link) return false;
        return end.link || isGoal;
    }

    static Area? AreaAt(TileMapData map, IntVector2 tile) => map.GetAreaByIndex(map.GetAreaAt(tile.x, tile.y, true));

    static List<Area> Search(TileMapData map, Area start, Area end, IntVector2 from, IntVector2 to, bool isTrade)
    {
        if (start == end) return [];
        var steps = new Dictionary<ushort, Step> { [start.index] = default };
        var open = new PriorityQueue<Area, (int Length, int Order)>();
        open.Enqueue(start, default);
        while (open.TryDequeue(out var area, out _))
        {
            if (area == end) return Smooth(Walk(map, steps, end));
            var (place, distance) = (area == start ? from : area.center, steps[area.index].Distance);
            foreach (var index in area.neightbors)
            {
                if (steps.ContainsKey(index) || map.GetAreaByIndex(index) is not { } next || !CanConnect(area, next, isTrade, next == end)) continue;
                var walked = distance + IntVector2.Distance(next.center, place);
                steps[index] = new(area.index, walked);
                open.Enqueue(next, (walked + IntVector2.Distance(next.center, to), steps.Count));
            }
        }
        return [];
    }

    static List<Area> Walk(TileMapData map, Dictionary<ushort, Step> steps, Area end)
    {
        var path = new List<Area>();
        for (var index = end.index; index != 0; index = steps[index].Previous) path.Add(map.GetAreaByIndex(index)!);
        path.Reverse();
        return path;
    }

    /// <summary>Leaves out areas that the way only cuts, but never a bridge or a port.</summary>
    static List<Area> Smooth(List<Area> path)
    {
        if (path.Count <= 2) return path;
        var smooth = new List<Area> { path[0] };
        for (var i = 2; i < path.Count; i++)
            if (path[i - 1].type is AreaType.M or AreaType.N || !smooth[^1].IsNeightbor(path[i].index)) smooth.Add(path[i - 1]);
        smooth.Add(path[^1]);
        return smooth;
    }
}
