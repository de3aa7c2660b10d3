namespace graphs;

/// <summary>
/// A border between two polygons, which leads from one corner to another. If it ends at the map's origin, that corner
/// is null.
/// </summary>
public sealed class Edge
{
    public int index;
    public int river;
    public Center? center0;
    public Center? center1;
    public Corner? corner0;
    public Corner? corner1;
    public Vector2 midpoint;

    // The winding line of the border, from each of the two corners to the middle, and its tiles.
    public List<Vector2> path0 = [];
    public List<Vector2> path1 = [];

    public List<IntVector2> path = [];
}
