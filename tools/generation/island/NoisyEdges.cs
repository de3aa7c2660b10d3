namespace Generation;

/// <summary>
/// Winding borders for the polygons of an island: fine ones at coasts and rivers, nearly straight ones in the open sea.
/// </summary>
public sealed class NoisyEdges
{
    const int DefaultLength = 10;
    const int BetweenLands = 3;
    const int AtSea = 100;
    const int MinLength = 1;

    // The lines from the two corners of an edge to its middle, by the index of the edge.
    public readonly Dictionary<int, List<Vector2>> path0 = [];
    public readonly Dictionary<int, List<Vector2>> path1 = [];

    public void buildNoisyEdges(Map map, Lava lava, Random random)
    {
        foreach (var edge in map.edges)
            if (NoisyEdge.Build(edge, LengthOf(edge, lava), random) is { } halves)
                (path0[edge.index], path1[edge.index]) = halves;
    }

    static int LengthOf(Edge edge, Lava lava)
    {
        var one = edge.center0!;
        var other = edge.center1!;
        if (edge.river > 0 || lava.lava.Contains(edge.index) || one.coast || other.coast)
            return MinLength;
        if (one.ocean && other.ocean)
            return AtSea;
        return one.biome != other.biome ? BetweenLands : DefaultLength;
    }
}
