namespace Common;

/// <summary>The ways in which marches of a player can use an area.</summary>
[Flags]
public enum AreaAccess : byte
{
    /// <summary>The player's marches can't enter the area.</summary>
    Closed = 0,

    /// <summary>The player's marches can enter and cross the area.</summary>
    Enter = 1,

    /// <summary>Ships can leave the area for the sea.</summary>
    PutToSea = 2,

    /// <summary>The area can be entered and left whatever other rules say.</summary>
    Always = 4,
}

/// <summary>
/// The routes of marches, from area to area. Client and server use the same search, so both find the same route.
/// </summary>
public sealed class RouteFinder
{
    /// <summary>
    /// Working memory of a search. Each search has a number of its own and ignores entries of others, so nothing has to
    /// be cleared in between.
    /// </summary>
    sealed class SearchMemory
    {
        /// <summary>The number of the last search that has reached each area.</summary>
        public readonly int[] Search = new int[AreaNumbers];

        /// <summary>The length of the way to each area.</summary>
        public readonly int[] Distance = new int[AreaNumbers];

        /// <summary>The area from which each area was reached.</summary>
        public readonly ushort[] Previous = new ushort[AreaNumbers];

        /// <summary>The areas that the search has yet to continue from.</summary>
        public readonly PriorityQueue<int, (int Length, int Order)> Open = new();

        /// <summary>The number of the current search.</summary>
        public int Number;
    }

    const int AreaNumbers = ushort.MaxValue + 1;

    /// <summary>The largest number of points that the route of a march can have.</summary>
    public const int MaxPoints = 249;

    /// <summary>
    /// The working memory of this thread's searches. Each thread has its own, so several searches can run at the same
    /// time.
    /// </summary>
    [ThreadStatic]
    static SearchMemory? ownMemory;

    readonly Realm realm;

    /// <summary>The index in <see cref="neighbours"/> at which the neighbours of each area begin.</summary>
    readonly int[] firstNeighbour = new int[AreaNumbers + 1];

    readonly ushort[] neighbours;
    readonly Dictionary<(int X, int Y), ushort> bridges;

    internal RouteFinder(Realm realm)
    {
        this.realm = realm;
        var crossings = realm
            .Crossings.SelectMany(
                static crossing => crossing.Joins,
                static (crossing, land) => (Land: land, crossing.Area)
            )
            .ToLookup(static join => join.Land, static join => join.Area);
        var all = new List<ushort>();
        var beside = new List<int>();
        for (var area = 0; area < AreaNumbers; area++)
        {
            firstNeighbour[area] = all.Count;
            if (AreaGrid.Exists(area))
            {
                realm.GetNeighbours(area, beside);
                foreach (var other in beside)
                    all.Add((ushort)other);
                all.AddRange(crossings[area]);
            }
            else if (realm.CrossingOf(area) is { } crossing)
                foreach (var land in crossing.Joins)
                    all.Add((ushort)land);
        }
        firstNeighbour[AreaNumbers] = all.Count;
        neighbours = [.. all];
        bridges = realm
            .Crossings.Where(static crossing => crossing.Kind == AreaKind.Bridge)
            .ToDictionary(static bridge => (bridge.X, bridge.Y), static bridge => bridge.Area);
    }

    /// <summary>Returns the areas that a march can step into from this one, including bridges and piers.</summary>
    public ReadOnlySpan<ushort> Beside(int area) => neighbours.AsSpan(firstNeighbour[area]..firstNeighbour[area + 1]);

    /// <summary>
    /// Returns the area that a march on this tile is in. A bridge is an area of its own, and belongs to neither bank.
    /// </summary>
    public int AreaOf(int x, int y) => bridges.TryGetValue((x, y), out var bridge) ? bridge : realm.Grid.AreaAt(x, y);

    /// <summary>
    /// Returns the route from tile to tile, through the middles of the areas between them, or an empty list if there is
    /// none.
    /// </summary>
    /// <param name="accessTo">Returns how the march can use an area.</param>
    public List<(int X, int Y)> Find(
        (int X, int Y) from,
        (int X, int Y) to,
        Func<int, AreaAccess> accessTo,
        bool isTrade = false
    )
    {
        if (!AreaGrid.IsOnMap(from.X, from.Y) || !AreaGrid.IsOnMap(to.X, to.Y))
            return [];
        var start = AreaOf(from.X, from.Y);
        var end = AreaOf(to.X, to.Y);
        if (start == end)
            return [from, to];
        var route = Areas(start, end, from, to, accessTo, isTrade).ConvertAll(realm.CentreOf);
        if (route.Count > 1)
        {
            route[0] = from;
            route[^1] = to;
        }
        return route;
    }

    /// <summary>
    /// Returns the areas of a route, including both ends but without those that it can skip. The list is empty if there
    /// is no route, or if both ends are in the same area.
    /// </summary>
    public List<int> Areas(
        int start,
        int end,
        (int X, int Y) from,
        (int X, int Y) to,
        Func<int, AreaAccess> accessTo,
        bool isTrade
    )
    {
        if (start == end)
            return [];
        var memory = ownMemory ??= new();
        var search = ++memory.Number;
        var order = 0;
        memory.Open.Clear();
        Remember(start, previous: 0, distance: 0);
        memory.Open.Enqueue(start, default);
        while (memory.Open.TryDequeue(out var area, out _))
        {
            if (area == end)
                return SkipAreas(ReadRoute());
            var position = area == start ? from : realm.CentreOf(area);
            var distance = memory.Distance[area];
            var accessHere = accessTo(area);
            foreach (var next in Beside(area))
            {
                if (
                    memory.Search[next] == search
                    || !CanStep(
                        realm.KindOf(area),
                        accessHere,
                        realm.KindOf(next),
                        accessTo(next),
                        isTrade,
                        next == end
                    )
                )
                    continue;
                var distanceToNext = distance + Distance(realm.CentreOf(next), position);
                Remember(next, area, distanceToNext);
                memory.Open.Enqueue(next, (distanceToNext + Distance(realm.CentreOf(next), to), ++order));
            }
        }
        return [];

        void Remember(int area, int previous, int distance)
        {
            memory.Search[area] = search;
            memory.Previous[area] = (ushort)previous;
            memory.Distance[area] = distance;
        }

        List<int> ReadRoute()
        {
            var route = new List<int>();
            for (var area = end; area != 0; area = memory.Previous[area])
                route.Add(area);
            route.Reverse();
            return route;
        }
    }

    /// <summary>Returns whether a route can lead from an area into its neighbour.</summary>
    /// <param name="isGoal">Whether the neighbour is the goal, which can be entered even if its land is closed.</param>
    public static bool CanStep(byte kind, AreaAccess leave, byte nextKind, AreaAccess next, bool isTrade, bool isGoal)
    {
        if (((leave | next) & AreaAccess.Always) != 0)
            return true;
        if (isTrade && (kind == AreaKind.Port || nextKind == AreaKind.Port))
            return true;
        if (nextKind == AreaKind.Sea)
            return (leave & AreaAccess.PutToSea) != 0;
        if (kind == AreaKind.Sea && nextKind != AreaKind.Port && (leave & AreaAccess.Enter) == 0)
            return false;
        return isGoal || (next & AreaAccess.Enter) != 0;
    }

    /// <summary>Leaves out areas that the route can skip, but never a bridge or a port.</summary>
    List<int> SkipAreas(List<int> route)
    {
        if (route.Count <= 2)
            return route;
        var shortened = new List<int> { route[0] };
        for (var i = 2; i < route.Count; i++)
            if (
                realm.KindOf(route[i - 1]) is AreaKind.Bridge or AreaKind.Port
                || !Beside(shortened[^1]).Contains((ushort)route[i])
            )
                shortened.Add(route[i - 1]);
        shortened.Add(route[^1]);
        return shortened;
    }

    /// <summary>Returns the distance in whole tiles.</summary>
    static int Distance((int X, int Y) a, (int X, int Y) b) =>
        (int)MathF.Sqrt((a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y));
}
