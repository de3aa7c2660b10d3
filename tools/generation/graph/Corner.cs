namespace graphs;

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
