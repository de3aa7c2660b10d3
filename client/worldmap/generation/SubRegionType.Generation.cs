namespace Ordovan.GameLogic.Scene.World;

/// <summary>Divides the tiles of a painted province among its cities: each takes those that it reaches and that lie nearest to it.</summary>
public sealed partial class SubRegionType
{
    /// <summary>No city holds tiles farther away, to any side.</summary>
    const int Reach = 30;

    static readonly (int X, int Y)[] beside = [(-1, 0), (0, -1), (0, 0), (0, 1), (1, 0)];

    public bool genState;

    /// <summary>The pixels of the country map in this colour.</summary>
    public static List<int> Scan(Color color)
    {
        var found = new List<int>();
        var pixels = CountryMap.GetPixels();
        for (var i = 0; i < pixels.Length; i++) if (FMathf.RGBEqual(pixels[i], color)) found.Add(i);
        return found;
    }

    /// <param name="cityPoints">Those of the province, as in its list of points.</param>
    public void GenCity(List<IntVector2> cityPoints, VoronoiRegions cells, int w, int h, List<SubRegionType> failed)
    {
        var free = new HashSet<int>();
        if (cityPoints.Count > 0)
            foreach (var pixel in Scan(color))
                if (SplatsMap.GetFlag(pixel % w, h - 1 - pixel / w) == 0) free.Add(pixel % w + (h - 1 - pixel / w) * w);
        genState = free.Count > 0;
        if (!genState) failed.Add(this);

        var owners = new Dictionary<int, Center>();
        var own = points.ConvertAll(city => cells.centers[city]);
        for (var i = 0; i < own.Count; i++)
        {
            (own[i].parentName, own[i].intPoint, own[i].pointsDic) = (name, new(own[i].point.X, own[i].point.Y), []);
            AllocatePoints(own[i], cityPoints[i], free, owners, w, h);
        }
        foreach (var cell in own) cell.points.AddRange(cell.pointsDic.Values);
    }

    /// <summary>Walks on from tile to tile, each time first to the left. Of two cities the nearer one gets a tile, or else the first.</summary>
    static void AllocatePoints(Center cell, IntVector2 city, HashSet<int> free, Dictionary<int, Center> owners, int w, int h)
    {
        var way = new Stack<(IntVector2 Tile, int Next)>([(city, 0)]);
        while (way.TryPop(out var at))
        {
            if (at.Next == beside.Length) continue;
            way.Push((at.Tile, at.Next + 1));
            var tile = new IntVector2(at.Tile.x + beside[at.Next].X, at.Tile.y + beside[at.Next].Y);
            var key = tile.x + tile.y * w;
            if (tile.x < 0 || tile.x >= w || tile.y < 0 || tile.y >= h) continue;
            if (Math.Abs(tile.x - city.x) > Reach || Math.Abs(tile.y - city.y) > Reach) continue;
            if (!free.Contains(key) || cell.pointsDic.ContainsKey(key)) continue;
            if (owners.TryGetValue(key, out var other))
            {
                if (Away(tile, city) >= Away(tile, other.intPoint)) continue;
                other.pointsDic.Remove(key);
            }
            owners[key] = cell;
            cell.pointsDic[key] = tile;
            way.Push((tile, 0));
        }

        static int Away(IntVector2 a, IntVector2 b) => (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
    }
}
