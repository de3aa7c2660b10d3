namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// Nobody uses it yet. Regions from painted maps, for whoever makes a world by hand: which cities lie in the region's colour, and
/// which of them in that of each province. The game's own world comes from its seed instead.
/// </summary>
public sealed partial class RegionType
{
    static readonly Dictionary<Texture, Color[]> texMap = [];

    /// <summary>The painting that shows the region.</summary>
    public Texture? texture;
    public bool genState;

    static RegionType() => StaticState.OnReset(texMap.Clear);

    public static Color[] GetTexPixels(Texture texture) => texMap.TryGetValue(texture, out var pixels) ? pixels : texMap[texture] = PaintedMap.PixelsOf(texture);

    /// <summary>Finds the region's cities.</summary>
    public void CollectPoints(List<IntVector2> cityPoints)
    {
        points.Clear();
        texture ??= DelegateProxy.Instance.OnLoadAsset(TileMapResDefine.RegionClassRegion) as Texture;
        if (texture is null) return;
        var pixels = GetTexPixels(texture);
        for (var i = 0; i < cityPoints.Count; i++)
            if (FMathf.RGBEqual(pixels[cityPoints[i].x + (texture.Height - 1 - cityPoints[i].y) * texture.Width], color)) points.Add(i);
    }

    /// <summary>Gives each province its cities, and each city its tiles.</summary>
    /// <param name="failed">Gets the provinces without a city.</param>
    /// <param name="taken">The province of each city so far.</param>
    public void AllocPointsForSubRegion(List<IntVector2> cityPoints, VoronoiRegions cells, int w, int h, List<SubRegionType> failed, Dictionary<int, SubRegionType> taken)
    {
        foreach (var province in subRegions)
        {
            province.points.Clear();
            foreach (var city in points)
            {
                if (!FMathf.RGBEqual(CountryMap.GetPixel(cityPoints[city].x, h - 1 - cityPoints[city].y), province.color)) continue;
                if (taken.TryAdd(city, province)) province.points.Add(city);
                else Log.Info($"Color repeat : {taken[city].id}:{province.id}-{taken[city].color}:{province.color}");
            }
            province.GenCity([.. province.points.Select(city => cityPoints[city])], cells, w, h, failed);
        }
    }

    /// <summary>Paints all tiles of the region in one colour.</summary>
    public Texture GenTexture2D(int w, int h, VoronoiRegions cells, Texture? into = null)
    {
        into ??= new(w, h, Filter.Point);
        var paint = new Color(Random.Shared.NextSingle(), Random.Shared.NextSingle(), Random.Shared.NextSingle());
        foreach (var tile in points.SelectMany(city => cells.centers[city].points)) into.Set(tile.x, tile.y, paint);
        return into;
    }
}
