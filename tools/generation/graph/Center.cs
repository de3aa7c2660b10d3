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
