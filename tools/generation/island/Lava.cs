namespace Generation;

/// <summary>
/// Cracks with lava between high, dry polygons. A polygon with several of them consists of lava itself.
/// </summary>
public sealed class Lava
{
    const float MinElevation = 0.8f;
    const float MaxMoisture = 0.3f;

    /// <summary>The chance that an edge without a river, between high, dry polygons, becomes a crack.</summary>
    const float FRACTION_LAVA_FISSURES = 0.05f;

    /// <summary>A polygon with more cracks than this becomes lava.</summary>
    const int FRACTION_LAVA_TUBES = 2;

    /// <summary>Indexes of the edges with lava.</summary>
    public readonly HashSet<int> lava = [];

    public void createLava(Map map, Random random)
    {
        foreach (var edge in map.edges)
            if (
                edge is { river: 0, center0: { } one, center1: { } other }
                && CanBurn(one)
                && CanBurn(other)
                && random.NextSingle() < FRACTION_LAVA_FISSURES
            )
                lava.Add(edge.index);
        foreach (var center in map.centers)
            if (center.borders.Count(edge => lava.Contains(edge.index)) > FRACTION_LAVA_TUBES)
                center.biome = "LAVA";
    }

    static bool CanBurn(Center center) =>
        center is { water: false, elevation: > MinElevation, moisture: < MaxMoisture };
}
