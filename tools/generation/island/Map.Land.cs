/*
 * Derives sea, height, moisture and vegetation from the picture of the island and the graph of
 * polygons. Height and moisture are worked out at corners, spread from corner to corner through a
 * queue, ranked over the land, and then averaged for each polygon. AssignCornerElevations marks
 * the water that AssignOceanCoastAndLand needs, and the ocean and coast flags found there steer
 * the later steps. AssignBiomes comes last, as it reads the polygons' elevation, moisture and
 * flags.
 */
namespace Generation;

// Height, moisture and vegetation of the land.
public sealed partial class Map
{
    /// <summary>The share of corners in the water from which a polygon counts as water.</summary>
    const float LAKE_THRESHOLD = 0.2f;

    /// <summary>
    /// Marks the areas and corners in the water, and sets the height of corners. It grows with the distance from the
    /// map's edge, steeply over land.
    /// </summary>
    public void AssignCornerElevations()
    {
        const float slope = 0.01f;
        const float onLand = 1;
        foreach (var center in centers)
            center.water = Inside(center.point);
        var queue = new Queue<Corner>();
        foreach (var corner in corners)
        {
            corner.water = Inside(corner.point);
            corner.elevation = corner.border ? 0 : float.PositiveInfinity;
            if (corner.border)
                queue.Enqueue(corner);
        }
        // A corner is queued again whenever a lower way to it turns up, so the result does not
        // depend on the order. From a border corner at 0, a step to water gives 0.01, one from
        // there to land 0.02, and the next over land 1.03.
        while (queue.TryDequeue(out var from))
            foreach (var next in from.adjacent)
            {
                var elevation = from.elevation + slope + (from.water || next.water ? 0 : onLand);
                if (elevation >= next.elevation)
                    continue;
                next.elevation = elevation;
                queue.Enqueue(next);
            }
    }

    /// <summary>Changes the heights so that there is much low land and few peaks.</summary>
    public static void RedistributeElevations(List<Corner> locations)
    {
        // Rank 0 stays 0, rank 0.5 becomes about 0.31, and rank 1 would give about 1.05, which is
        // why the result is capped at 1.
        const float scale = 1.1f;
        SetRanks(
            locations,
            static corner => corner.elevation,
            static (corner, part) => corner.elevation = Math.Min(MathF.Sqrt(scale) - MathF.Sqrt(scale * (1 - part)), 1)
        );
    }

    public static void RedistributeMoisture(List<Corner> locations) =>
        SetRanks(locations, static corner => corner.moisture, static (corner, part) => corner.moisture = part);

    /// <summary>Sorts the corners by a value, and gives each its rank, from 0 to 1.</summary>
    static void SetRanks(List<Corner> locations, Func<Corner, float> by, Action<Corner, float> set)
    {
        // The sorted copy is complete before any value is set. Equal values keep their order and
        // still get different ranks. Five corners get 0, 0.25, 0.5, 0.75 and 1, and a single one
        // gets 0.
        var order = locations.OrderBy(by).ToList();
        for (var i = 0; i < order.Count; i++)
            set(order[i], i / Math.Max(1f, order.Count - 1));
    }

    public void AssignPolygonElevations()
    {
        // These corners are left out of the ranking and still have their unscaled heights, which
        // would distort the means.
        foreach (var corner in corners)
            if (corner.ocean || corner.coast)
                corner.elevation = 0;
        foreach (var center in centers)
            center.elevation = Mean(center, static corner => corner.elevation);
    }

    public void AssignCornerMoisture()
    {
        const float perRiver = 0.2f;
        const float most = 3;
        const float farther = 0.9f;
        var queue = new Queue<Corner>();
        foreach (var corner in corners)
        {
            corner.moisture = 0;
            if (corner.ocean || !corner.water && corner.river == 0)
                continue;
            // A river takes precedence over a lake: a count of 4 gives 0.8, and 15 or more give 3.
            // Values above 1 let a large river reach farther over the land.
            corner.moisture = corner.river > 0 ? Math.Min(most, perRiver * corner.river) : 1;
            queue.Enqueue(corner);
        }
        while (queue.TryDequeue(out var from))
            foreach (var next in from.adjacent)
            {
                if (from.moisture * farther <= next.moisture)
                    continue;
                next.moisture = from.moisture * farther;
                queue.Enqueue(next);
            }
        // This waits until the spreading is done, or the sea would moisten the land behind the
        // coast.
        foreach (var corner in corners)
            if (corner.ocean || corner.coast)
                corner.moisture = 1;
    }

    public void AssignPolygonMoisture()
    {
        foreach (var corner in corners)
            corner.moisture = Math.Min(corner.moisture, 1);
        foreach (var center in centers)
            center.moisture = Mean(center, static corner => corner.moisture);
    }

    /// <summary>
    /// A polygon without a cell of its own has no corners, and Average throws on an empty list.
    /// </summary>
    static float Mean(Center center, Func<Corner, float> of) =>
        center.corners.Count == 0 ? 0 : center.corners.Average(of);

    /// <summary>
    /// Finds sea, lakes, coast and land. Water that reaches the map's edge is sea, all other water is a lake.
    /// </summary>
    public void AssignOceanCoastAndLand()
    {
        var queue = new Queue<Center>();
        foreach (var center in centers)
        {
            if (center.corners.Exists(static corner => corner.border))
            {
                center.border = center.ocean = true;
                foreach (var corner in center.corners)
                    corner.water |= corner.border;
                queue.Enqueue(center);
            }
            // Of six corners, two in the water are enough, as 6 * 0.2 is 1.2 and one is too few.
            center.water =
                center.ocean
                || center.corners.Count(static corner => corner.water) >= center.corners.Count * LAKE_THRESHOLD;
        }
        while (queue.TryDequeue(out var from))
            foreach (var next in from.neighbors)
            {
                if (!next.water || next.ocean)
                    continue;
                next.ocean = true;
                queue.Enqueue(next);
            }
        foreach (var center in centers)
            center.coast = AtCoast(center.neighbors);
        // Needs the finished flags of the polygons. It replaces the water flags that came from the
        // picture: a corner at the coast counts as dry unless it is on the map's edge.
        foreach (var corner in corners)
        {
            corner.ocean = corner.touches.TrueForAll(static center => center.ocean);
            corner.coast = AtCoast(corner.touches);
            corner.water = corner.border || !corner.coast && corner.touches.Exists(static center => center.water);
        }
    }

    static bool AtCoast(List<Center> around) =>
        around.Exists(static center => center.ocean) && around.Exists(static center => !center.water);

    public void AssignBiomes()
    {
        foreach (var center in centers)
            center.biome = GetBiome(center);
    }

    /// <summary>
    /// The order of the cases matters: a sea polygon can also have the coast flag, so water is
    /// tested before the beach. A limit itself belongs to the lower band: elevation 0.8 with
    /// moisture 0.2 gives TEMPERATE_DESERT.
    /// </summary>
    public static string GetBiome(Center p) =>
        p switch
        {
            { ocean: true } => "OCEAN",
            { water: true } => p.elevation < 0.1f ? "MARSH"
            : p.elevation > 0.8f ? "ICE"
            : "LAKE",
            { coast: true } => "BEACH",
            { elevation: > 0.8f } => p.moisture switch
            {
                > 0.5f => "SNOW",
                > 0.33f => "TUNDRA",
                > 0.16f => "BARE",
                _ => "SCORCHED",
            },
            { elevation: > 0.6f } => p.moisture switch
            {
                > 0.66f => "TAIGA",
                > 0.33f => "SHRUBLAND",
                _ => "TEMPERATE_DESERT",
            },
            { elevation: > 0.3f } => p.moisture switch
            {
                > 0.83f => "TEMPERATE_RAIN_FOREST",
                > 0.5f => "TEMPERATE_DECIDUOUS_FOREST",
                > 0.16f => "GRASSLAND",
                _ => "TEMPERATE_DESERT",
            },
            _ => p.moisture switch
            {
                > 0.66f => "TROPICAL_RAIN_FOREST",
                > 0.33f => "TROPICAL_SEASONAL_FOREST",
                > 0.16f => "GRASSLAND",
                _ => "SUBTROPICAL_DESERT",
            },
        };
}
