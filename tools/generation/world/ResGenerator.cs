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

    const int BareRadius = 2;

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
        Math.Abs(coord.x - center.x) <= BareRadius && Math.Abs(coord.y - center.y) <= BareRadius;

    ushort Draw()
    {
        var left = random.NextSingle();
        var index = 0;
        while (index < resConfig.Count - 1 && left >= resConfig[index].Weight)
            left -= resConfig[index++].Weight;
        return (ushort)(resConfig[index].Id << 8 | resConfig[index].level);
    }
}
