namespace graphs;

/// <summary>
/// A polygon of the map. The <see cref="index"/> of a polygon, a corner or an edge is its position in the graph's list
/// of them.
/// </summary>
public sealed class Center
{
    public int index;
    public Vector2 point;

    /// <summary>The tile on which the polygon's city stands.</summary>
    public IntVector2 intPoint;

    public bool water;
    public bool ocean;
    public bool coast;
    public bool border;
    public string biome = "";

    // Height and moisture, each from 0 to 1.
    public float elevation;
    public float moisture;

    public List<Center> neighbors = [];
    public List<Edge> borders = [];

    /// <summary>The corners of the polygon, in no particular order.</summary>
    public List<Corner> corners = [];

    /// <summary>The tiles of the polygon. <see cref="pointsDic"/> has them by the key x + y * width.</summary>
    public List<IntVector2> points = [];

    public Dictionary<int, IntVector2> pointsDic = [];

    /// <summary>Name of the province to which the polygon belongs.</summary>
    public string parentName = "";
}

/// <summary>A point where polygons meet.</summary>
public sealed class Corner
{
    public int index;
    public Vector2 point;

    /// <summary>Whether the corner lies on the edge of the map.</summary>
    public bool border;

    public bool water;
    public bool ocean;
    public bool coast;
    public float elevation;
    public float moisture;

    /// <summary>How often a river reaches or leaves the corner. A river that runs through it counts twice.</summary>
    public int river;

    public int watershed_size;

    /// <summary>The next corner on the way of the water, which is this one if it can't flow on.</summary>
    public Corner? downslope;

    /// <summary>The corner where the water ends up.</summary>
    public Corner? watershed;

    public List<Center> touches = [];
    public List<Edge> protrudes = [];
    public List<Corner> adjacent = [];
}

/// <summary>
/// A border between two polygons, which leads from one corner to another. If it ends at the map's origin, that corner
/// is null.
/// </summary>
public sealed class Edge
{
    public int index;
    public int river;
    public Center? d0;
    public Center? d1;
    public Corner? v0;
    public Corner? v1;
    public Vector2 midpoint;

    // The winding line of the border, from each of the two corners to the middle, and its tiles.
    public List<Vector2> path0 = [];
    public List<Vector2> path1 = [];

    public List<IntVector2> path = [];
}
