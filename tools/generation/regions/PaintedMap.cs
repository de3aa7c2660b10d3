namespace Generation;

/// <summary>A painting of the whole map whose colours mean something.</summary>
public sealed class PaintedMap
{
    /// <summary>By how much a colour may differ and still be the same.</summary>
    const int Alike = 1;

    readonly Color32[] pixels;

    public PaintedMap(int width, int height) => (Width, Height, pixels) = (width, height, new Color32[width * height]);
    public PaintedMap(Texture texture) => (Width, Height, pixels) = (texture.Width, texture.Height, texture.GetAll());

    public int Width { get; }
    public int Height { get; }

    /// <summary>Rows count from the top, as the map's tiles do. Beyond the edge, its last pixels go on.</summary>
    public Color32 this[int x, int y]
    {
        get => pixels[At(x, y)];
        set
        {
            if (Has(x, y)) pixels[At(x, y)] = value;
        }
    }
    public Color32 this[IntVector2 tile] => this[tile.x, tile.y];

    public bool Has(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Height;
    int At(int x, int y) => Math.Clamp(x, 0, Width - 1) + (Height - 1 - Math.Clamp(y, 0, Height - 1)) * Width;

    /// <summary>The tiles of each colour.</summary>
    public Dictionary<Color32, List<IntVector2>> ByColor()
    {
        var found = new Dictionary<Color32, List<IntVector2>>();
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                if (!found.TryGetValue(this[x, y], out var tiles)) found[this[x, y]] = tiles = [];
                tiles.Add(new(x, y));
            }
        return found;
    }

    public Texture ToTexture()
    {
        var texture = new Texture(Width, Height, Filter.Point);
        texture.SetAll(pixels);
        return texture;
    }

    /// <summary>Alpha does not count.</summary>
    public static bool Same(Color32 one, Color32 other) =>
        Math.Abs(one.R - other.R) <= Alike && Math.Abs(one.G - other.G) <= Alike && Math.Abs(one.B - other.B) <= Alike;
}
