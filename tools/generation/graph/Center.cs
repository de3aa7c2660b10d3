namespace graphs;

/// <summary>A polygon of the map. Its <see cref="index"/>, like those of corners and edges, is its place in the list of its graph.</summary>
public sealed class Center
{
    public int index;
    public Vector2 point;
    /// <summary>The tile of its city.</summary>
    public IntVector2 intPoint;

    public bool water, ocean, coast, border;
    public string biome = "";
    /// <summary>0 to 1.</summary>
    public float elevation, moisture;

    public List<Center> neighbors = [];
    public List<Edge> borders = [];
    /// <summary>In no order.</summary>
    public List<Corner> corners = [];

    /// <summary>Its tiles, also by their key: x + y * width.</summary>
    public List<IntVector2> points = [];
    public Dictionary<int, IntVector2> pointsDic = [];
    /// <summary>The province that it belongs to.</summary>
    public string parentName = "";
}

/// <summary>Where polygons meet.</summary>
public sealed class Corner
{
    public int index;
    public Vector2 point;
    /// <summary>On the edge of the map.</summary>
    public bool border;
    public bool water, ocean, coast;
    public float elevation, moisture;
    /// <summary>So many rivers run through it.</summary>
    public int river;
    public int watershed_size;
    /// <summary>Where its water runs next, or itself; and where it ends up.</summary>
    public Corner? downslope, watershed;

    public List<Center> touches = [];
    public List<Edge> protrudes = [];
    public List<Corner> adjacent = [];
}

/// <summary>Between two polygons and, at the same time, two corners. A border that ends in the map's origin lacks that corner.</summary>
public sealed class Edge
{
    public int index, river;
    public Center? d0, d1;
    public Corner? v0, v1;
    public Vector2 midpoint;
    /// <summary>The line as it is drawn, from both corners to the middle, and its tiles.</summary>
    public List<Vector2> path0 = [], path1 = [];
    public List<IntVector2> path = [];
}
