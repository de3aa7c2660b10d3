namespace graphs;

/// <summary>
/// A winding line that replaces a straight edge. It stays between both corners and the middles of both polygons.
/// </summary>
public static class NoisyEdge
{
    /// <summary>How far the line can wind towards the middles of both polygons, from 0 to 1.</summary>
    const float NOISY_LINE_TRADEOFF = 0.5f;

    /// <summary>
    /// Returns the winding lines from each corner to the middle of the edge; null for an edge that lacks a corner.
    /// </summary>
    /// <param name="minLength">Pieces that are shorter than this stay straight.</param>
    public static (List<Vector2> path0, List<Vector2> path1)? Build(Edge edge, int minLength, Random random)
    {
        if (edge is not { center0: { } one, center1: { } other, corner0: { } from, corner1: { } to })
            return null;
        return (Half(from.point, one.point, other.point), Half(to.point, other.point, one.point));

        List<Vector2> Half(Vector2 corner, Vector2 left, Vector2 right) =>
            BuildNoisyLineSegments(
                random,
                corner,
                Vector2.Lerp(corner, left, NOISY_LINE_TRADEOFF),
                edge.midpoint,
                Vector2.Lerp(corner, right, NOISY_LINE_TRADEOFF),
                minLength
            );
    }

    /// <summary>Returns a winding line from A to C that stays inside the quadrilateral A, B, C, D.</summary>
    public static List<Vector2> BuildNoisyLineSegments(
        Random random,
        Vector2 A,
        Vector2 B,
        Vector2 C,
        Vector2 D,
        int minLength
    )
    {
        List<Vector2> points = [A];
        Subdivide(A, B, C, D, Math.Max(minLength, 1), random, points); // with less than 1 it would never end
        points.Add(C);
        return points;
    }

    static void Subdivide(
        Vector2 A,
        Vector2 B,
        Vector2 C,
        Vector2 D,
        int minLength,
        Random random,
        List<Vector2> points
    )
    {
        if (Vector2.Distance(A, C) < minLength || Vector2.Distance(B, D) < minLength)
            return;
        float p = 0.2f + 0.6f * random.NextSingle();
        float q = 0.2f + 0.6f * random.NextSingle();
        Vector2 E = Vector2.Lerp(A, D, p);
        Vector2 F = Vector2.Lerp(B, C, p);
        Vector2 G = Vector2.Lerp(A, B, q);
        Vector2 I = Vector2.Lerp(D, C, q);
        Vector2 H = Vector2.Lerp(E, F, q);
        float s = 0.9f - 0.1f * random.NextSingle();
        float t = 0.9f - 0.1f * random.NextSingle();
        Subdivide(A, Vector2.Lerp(G, B, s), H, Vector2.Lerp(E, D, t), minLength, random, points);
        points.Add(H);
        Subdivide(H, Vector2.Lerp(F, C, s), C, Vector2.Lerp(I, D, t), minLength, random, points);
    }
}
