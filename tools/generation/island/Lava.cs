namespace Generation;

/// <summary>
/// Cracks with lava between high, dry polygons. A polygon with several of them consists of lava itself.
/// </summary>
public sealed class Lava
{
    const float FissureChance = 0.05f;
    const float MinElevation = 0.8f;
    const float MaxMoisture = 0.3f;
    const int MaxFissures = 2;

    /// <summary>Indexes of the edges with lava.</summary>
    public readonly HashSet<int> lava = [];

    public void createLava(Map map, Random random)
    {
        foreach (var edge in map.edges)
            if (
                edge is { river: 0, center0: { } one, center1: { } other }
                && CanBurn(one)
                && CanBurn(other)
                && random.NextSingle() < FissureChance
            )
                lava.Add(edge.index);
        foreach (var center in map.centers)
            if (center.borders.Count(edge => lava.Contains(edge.index)) > MaxFissures)
                center.biome = "LAVA";
    }

    static bool CanBurn(Center center) =>
        center is { water: false, elevation: > MinElevation, moisture: < MaxMoisture };
}
