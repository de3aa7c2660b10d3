namespace Ordovan.GameLogic.Scene.World;

/// <summary>Finds the areas that a march passes. Each thread keeps its own notes, so searches may run at the same time.</summary>
public static class PathManager
{
    /// <summary>What a search wrote at an area counts only under its own number, so nothing has to be wiped before the next.</summary>
    sealed class Notes
    {
        public readonly int[] Search = new int[ushort.MaxValue + 1], Distance = new int[ushort.MaxValue + 1];
        public readonly ushort[] Previous = new ushort[ushort.MaxValue + 1];
        public readonly PriorityQueue<Area, (int Length, int Order)> Open = new();
        public int Number;
    }

    [ThreadStatic] static Notes? ownNotes;

    /// <summary>From start to end; empty when there is no way, or none to go.</summary>
    public static List<Area> CalculatePath(TileMapData map, Area? currentNode, Area? endNode, bool isTrade) =>
        currentNode is null || endNode is null ? [] : Search(map, currentNode, endNode, currentNode.center, endNode.center, isTrade);

    /// <summary>Between two tiles.</summary>
    public static List<Area> CalculatePath(TileMapData map, IntVector2 sourcePos, IntVector2 targetPos, bool isTrade) =>
        map.AreaUnder(sourcePos) is { } start && map.AreaUnder(targetPos) is { } end ? Search(map, start, end, sourcePos, targetPos, isTrade) : [];

    /// <summary>The way from tile to tile, by the middles of the areas between.</summary>
    /// <param name="start">The area of the first tile. Reading it from the map is work for the main thread.</param>
    public static List<IntVector2> Route(TileMapData map, Area? start, Area? end, IntVector2 source, IntVector2 target, bool isTrade)
    {
        if (start is null || end is null) return [];
        if (start == end) return [source, target];
        var path = Search(map, start, end, source, target, isTrade).ConvertAll(static area => area.center);
        if (path.Count > 1) (path[0], path[^1]) = (source, target);
        return path;
    }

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

    static List<Area> Search(TileMapData map, Area start, Area end, IntVector2 from, IntVector2 to, bool isTrade)
    {
        if (start == end) return [];
        var notes = ownNotes ??= new();
        var (number, order) = (++notes.Number, 0);
        notes.Open.Clear();
        Note(start, 0, 0);
        notes.Open.Enqueue(start, default);
        while (notes.Open.TryDequeue(out var area, out _))
        {
            if (area == end) return Smooth(Walk());
            var (place, distance) = (area == start ? from : area.center, notes.Distance[area.index]);
            foreach (var index in area.neightbors)
            {
                if (notes.Search[index] == number || map.GetAreaByIndex(index) is not { } next || !CanConnect(area, next, isTrade, next == end)) continue;
                var walked = distance + IntVector2.Distance(next.center, place);
                Note(next, area.index, walked);
                notes.Open.Enqueue(next, (walked + IntVector2.Distance(next.center, to), ++order));
            }
        }
        return [];

        void Note(Area area, ushort previous, int distance) =>
            (notes.Search[area.index], notes.Previous[area.index], notes.Distance[area.index]) = (number, previous, distance);

        List<Area> Walk()
        {
            var path = new List<Area>();
            for (var index = end.index; index != 0; index = notes.Previous[index]) path.Add(map.GetAreaByIndex(index)!);
            path.Reverse();
            return path;
        }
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
