namespace Generation;

/// <summary>
/// An island of polygons: its outline comes from a picture, its heights, rivers and climate from where the coast runs.
/// One seed and one picture always give the same island.
/// </summary>
/// <param name="size">Side of the square map.</param>
public sealed partial class Map(float size) : PolygonGraph
{
    const float RiverAttempts = 0.5f;
    const float FootOfMountains = 0.3f;
    const float Peaks = 0.9f;

    MakeMask? islandShape;
    PointSelector? pointSelector;
    Random random = new(0);
    int numPoints = 1;

    public float Size => size;

    /// <summary>Prepares a new island, which <see cref="Gen"/> then creates.</summary>
    /// <param name="islandSharpTextrue">A picture of the island. Transparent parts are water.</param>
    public void NewIsland(int numPoints, int seed, Texture islandSharpTextrue)
    {
        islandShape = new(islandSharpTextrue, Size);
        pointSelector = new((int)Size, (int)Size, seed);
        this.numPoints = numPoints;
        random = new(seed);
    }

    public void Gen()
    {
        if (pointSelector is null)
            throw new InvalidOperationException("NewIsland comes first.");
        Reset();
        var points = pointSelector.GenerateRelaxed(numPoints);
        BuildGraph(points, new(points, Size, Size), Size, Size);
        ImproveCorners();
        // Find the sea first: rivers end there, and beaches lie beside it.
        AssignCornerElevations();
        AssignOceanCoastAndLand();
        RecalcGraph(recalcRivers: true);
    }

    /// <summary>Computes height, rivers and climate of the land again, from the current picture and polygons.</summary>
    public void RecalcGraph(bool recalcRivers)
    {
        AssignCornerElevations();
        RedistributeElevations(LandCorners(corners));
        AssignPolygonElevations();
        CalculateDownslopes();
        CalculateWatersheds();
        if (recalcRivers)
            CreateRivers();
        AssignCornerMoisture();
        RedistributeMoisture(LandCorners(corners));
        AssignPolygonMoisture();
        AssignBiomes();
    }

    /// <summary>Returns whether a place is water.</summary>
    public bool Inside(Vector2 p) => islandShape!.ReturnMask(p);

    public static List<Corner> LandCorners(List<Corner> corners) =>
        corners.FindAll(static corner => !corner.ocean && !corner.coast);

    /// <summary>
    /// Moves corners to the middle of the polygons that meet there, which makes the sides of polygons more similar in
    /// length.
    /// </summary>
    public void ImproveCorners()
    {
        foreach (var corner in corners)
            if (!corner.border)
                corner.point =
                    corner.touches.Aggregate(Vector2.Zero, static (sum, center) => sum + center.point)
                    / corner.touches.Count;
        foreach (var edge in edges)
            if (edge is { corner0: { } from, corner1: { } to })
                edge.midpoint = (from.point + to.point) / 2;
    }

    public void CalculateDownslopes()
    {
        foreach (var corner in corners)
        {
            var lowest = corner;
            foreach (var next in corner.adjacent)
                if (next.elevation <= lowest.elevation)
                    lowest = next;
            corner.downslope = lowest;
        }
    }

    public void CalculateWatersheds()
    {
        const int maxPasses = 100;
        foreach (var corner in corners)
            corner.watershed = corner.ocean || corner.coast ? corner : corner.downslope;
        var changed = true;
        for (var pass = 0; pass < maxPasses && changed; pass++)
        {
            changed = false;
            foreach (var corner in corners)
            {
                if (corner.ocean || corner.coast || corner.watershed!.coast)
                    continue;
                changed = true;
                if (corner.downslope!.watershed is { ocean: false } on)
                    corner.watershed = on;
            }
        }
        foreach (var corner in corners)
            corner.watershed!.watershed_size++;
    }

    public void CreateRivers()
    {
        for (var i = 0; i < Size * RiverAttempts; i++)
        {
            var current = corners[random.Next(corners.Count)];
            if (current.ocean || current.elevation is < FootOfMountains or > Peaks)
                continue;
            // Limit the number of steps: on level ground, each of two corners can lead down to the other one.
            for (
                var steps = 0;
                steps < corners.Count && !current.coast && current.downslope is { } next && next != current;
                steps++
            )
            {
                if (LookupEdgeFromCorner(current, next) is { } edge)
                    edge.river++;
                current.river++;
                next.river++;
                current = next;
            }
        }
    }
}
