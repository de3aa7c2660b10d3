namespace Generation;

/// <summary>
/// The places for cities: a slightly irregular grid, without places near the border of two kinds of land.
/// </summary>
public static class NoisyPoints
{
    const int MaxOffset = 2;

    /// <summary>Returns the places for cities on a painted map.</summary>
    /// <param name="areaRange">Distance from one place to the next, in tiles.</param>
    /// <param name="origin">The place at which the grid begins.</param>
    /// <param name="minDistance">Distance around a place within which all land must be of one kind.</param>
    /// <param name="NeedForOcean">Whether to choose places in the deep sea instead of on land.</param>
    public static List<IntVector2> Product(
        PaintedMap splats,
        int areaRange,
        int minDistance,
        Random random,
        bool NeedForOcean = false,
        IntVector2 origin = default
    )
    {
        var found = new List<IntVector2>();
        for (var column = 0; column <= splats.Width / areaRange; column++)
        for (var row = 0; row <= splats.Height / areaRange; row++)
        {
            var x = origin.x + areaRange * column + random.Next(-MaxOffset, MaxOffset);
            var y = origin.y + areaRange * row + random.Next(-MaxOffset, MaxOffset);
            if (splats.Has(x, y) && CanPlacePoint(x, y, splats, minDistance, NeedForOcean))
                found.Add(new(x, y));
        }
        return found;
    }

    public static bool CanPlacePoint(int x, int y, PaintedMap splats, int minDistance, bool NeedForOcean)
    {
        var here = splats[x, y];
        if (
            Is(here, LayerSetting.TypeEnum.None)
            || Is(here, LayerSetting.TypeEnum.ShallowSea)
            || Is(here, LayerSetting.TypeEnum.River)
        )
            return false;
        if (Is(here, LayerSetting.TypeEnum.DepthSea) != NeedForOcean)
            return false;
        for (var right = -minDistance; right <= minDistance; right++)
        for (var down = -minDistance; down <= minDistance; down++)
            if (splats[x + right, y + down] != here)
                return false;
        return true;
    }

    /// <summary>Marks each place with a dot that is two tiles wide.</summary>
    public static void DrawPoints(PaintedMap into, IEnumerable<IntVector2> points)
    {
        foreach (var point in points)
            for (var at = 0; at < 4; at++)
                into[point.x + at % 2, point.y + at / 2] = new(0, 0, 0);
    }

    static bool Is(Color32 color, LayerSetting.TypeEnum layer) =>
        PaintedMap.Same(color, LayerSetting.GetLayerColor(layer).ToColor32());
}
