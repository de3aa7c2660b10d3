namespace Generation;

/// <summary>
/// The resources on the tiles of an area, scattered at random. The tiles around its middle, where the city stands, stay
/// empty.
/// </summary>
/// <param name="resConfig">The kinds of resources. Their weights add up to 1.</param>
/// <param name="ResRatioInArea">Share of the tiles that get a resource.</param>
public sealed class ResGenerator(IReadOnlyList<ResGenerator.ResInfo> resConfig, float ResRatioInArea, Random random)
{
    public readonly record struct ResInfo(int Id, int level, float Weight);

    const int Bare = 2;

    /// <summary>
    /// Returns the resource of each tile: the kind in the high byte and the level in the low one, or 0 for none.
    /// </summary>
    public ushort[] Product(IReadOnlyList<IntVector2> pTilesData, IntVector2 areaCenter)
    {
        var made = new ushort[pTilesData.Count];
        for (var i = 0; i < made.Length; i++)
            if (!InCenterRange(pTilesData[i], areaCenter) && random.NextSingle() < ResRatioInArea)
                made[i] = Draw();
        return made;
    }

    public static bool InCenterRange(IntVector2 coord, IntVector2 center) =>
        Math.Abs(coord.x - center.x) <= Bare && Math.Abs(coord.y - center.y) <= Bare;

    ushort Draw()
    {
        var left = random.NextSingle();
        var at = 0;
        while (at < resConfig.Count - 1 && left >= resConfig[at].Weight)
            left -= resConfig[at++].Weight;
        return (ushort)(resConfig[at].Id << 8 | resConfig[at].level);
    }
}
