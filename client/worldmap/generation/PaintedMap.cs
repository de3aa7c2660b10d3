namespace Ordovan.GameLogic.Scene.World;

/// <summary>A painting of the whole map whose colours mean something. Loaded when it is first asked.</summary>
public sealed class PaintedMap(string path)
{
    readonly Lazy<Texture?> texture = new(() => DelegateProxy.Instance.OnLoadAsset(path) as Texture);
    Color[]? pixels;

    public int Width => texture.Value?.Width ?? 0;
    public int Height => texture.Value?.Height ?? 0;
    public Color[] GetPixels() => pixels ??= PixelsOf(texture.Value);
    /// <summary>Rows count from the bottom.</summary>
    public Color GetPixel(int x, int y) => GetPixels()[x + y * Width];

    public static Color[] PixelsOf(Texture? texture) =>
        Array.ConvertAll(texture?.GetAll() ?? [], static pixel => new Color(pixel.R / 255f, pixel.G / 255f, pixel.B / 255f, pixel.A / 255f));
}

/// <summary>Each province in its colour.</summary>
public static class CountryMap
{
    static PaintedMap map = new(TileMapResDefine.RegionClassCountry);

    static CountryMap() => StaticState.OnReset(static () => map = new(TileMapResDefine.RegionClassCountry));

    public static Color[] GetPixels() => map.GetPixels();
    public static Color GetPixel(int x, int y) => map.GetPixel(x, y);
}

/// <summary>The terrain, of which only rivers count here: their tiles belong to no city.</summary>
public static class SplatsMap
{
    static PaintedMap map = new(TileMapResDefine.SplatsMap);

    static SplatsMap() => StaticState.OnReset(static () => map = new(TileMapResDefine.SplatsMap));

    /// <summary>1 on a river. Rows count from the top; nothing lies outside.</summary>
    public static byte GetFlag(int x, int y)
    {
        if (x < 0 || y < 0 || x >= map.Width || y >= map.Height) return 0;
        var river = LayerSetting.GetLayerColor(LayerSetting.TypeEnum.River);
        return FMathf.RGBEqual(map.GetPixel(x, map.Height - 1 - y), river) ? (byte)1 : (byte)0;
    }
}

/// <summary>The cells of a Voronoi diagram, one for each city.</summary>
public sealed class VoronoiRegions
{
    public List<Center> centers = [];
}

public sealed class Center
{
    public Vector2 point;
    public IntVector2 intPoint;
    public List<IntVector2> points = [];
    /// <summary>Its tiles by their key: x + y * width.</summary>
    public Dictionary<int, IntVector2> pointsDic = [];
    public string parentName = "";
}
