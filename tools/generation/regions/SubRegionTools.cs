namespace Generation;

/// <summary>
/// The division of a province's tiles among its cities. Each city gets the tiles that it can reach and that are nearest
/// to it.
/// </summary>
public static class SubRegionTools
{
    /// <summary>How far a city's tiles can be away from it, in each direction.</summary>
    const int Reach = 30;

    static readonly (int X, int Y)[] beside = [(-1, 0), (0, -1), (0, 0), (0, 1), (1, 0)];

    internal static void GenCity(
        this SubRegionType province,
        List<IntVector2> tiles,
        IReadOnlyList<IntVector2> cityPoints,
        VoronoiRegions cells
    )
    {
        var free = tiles.ToHashSet();
        var owners = new Dictionary<IntVector2, Center>();
        foreach (var city in province.points)
        {
            var cell = cells.centers[city];
            cell.parentName = province.name;
            cell.intPoint = cityPoints[city];
            cell.pointsDic = [];
            AllocatePoints(cell, free, owners, cells.mapWidth);
        }
        foreach (var city in province.points)
            cells.centers[city].points = [.. cells.centers[city].pointsDic.Values];
    }

    /// <summary>
    /// Gives a city the free tiles that it can reach from tile to tile. If two cities reach a tile, it belongs to the
    /// nearer one, or else to the first.
    /// </summary>
    static void AllocatePoints(Center cell, HashSet<IntVector2> free, Dictionary<IntVector2, Center> owners, int width)
    {
        var city = cell.intPoint;
        var way = new Stack<(IntVector2 Tile, int Next)>([(city, 0)]);
        while (way.TryPop(out var at))
        {
            if (at.Next == beside.Length)
                continue;
            way.Push((at.Tile, at.Next + 1));
            var tile = new IntVector2(at.Tile.x + beside[at.Next].X, at.Tile.y + beside[at.Next].Y);
            var key = tile.x + tile.y * width;
            if (Math.Abs(tile.x - city.x) > Reach || Math.Abs(tile.y - city.y) > Reach)
                continue;
            if (!free.Contains(tile) || cell.pointsDic.ContainsKey(key))
                continue;
            if (owners.TryGetValue(tile, out var other))
            {
                if (IntVector2.Distance2(tile, city) >= IntVector2.Distance2(tile, other.intPoint))
                    continue;
                other.pointsDic.Remove(key);
            }
            owners[tile] = cell;
            cell.pointsDic[key] = tile;
            way.Push((tile, 0));
        }
    }
}
