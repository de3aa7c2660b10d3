namespace Generation;

/// <summary>A painting of the whole map in which each colour has a meaning.</summary>
public sealed class PaintedMap
{
    /// <summary>How much two colours can differ and still count as the same.</summary>
    const int ColorTolerance = 1;

    readonly Color32[] pixels;

    public PaintedMap(int width, int height) => (Width, Height, pixels) = (width, height, new Color32[width * height]);

    public PaintedMap(Texture texture) => (Width, Height, pixels) = (texture.Width, texture.Height, texture.GetAll());

    public int Width { get; }
    public int Height { get; }

    /// <summary>
    /// The colour of a tile. Rows count from the top, like those of the map. Outside the map, this is the colour of the
    /// nearest tile on its edge.
    /// </summary>
    public Color32 this[int x, int y]
    {
        get => pixels[IndexOf(x, y)];
        set
        {
            if (Has(x, y))
                pixels[IndexOf(x, y)] = value;
        }
    }
    public Color32 this[IntVector2 tile] => this[tile.x, tile.y];

    public bool Has(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Height;

    int IndexOf(int x, int y) => Math.Clamp(x, 0, Width - 1) + (Height - 1 - Math.Clamp(y, 0, Height - 1)) * Width;

    /// <summary>Returns the tiles of each colour.</summary>
    public Dictionary<Color32, List<IntVector2>> ByColor()
    {
        var found = new Dictionary<Color32, List<IntVector2>>();
        for (var y = 0; y < Height; y++)
        for (var x = 0; x < Width; x++)
        {
            if (!found.TryGetValue(this[x, y], out var tiles))
                found[this[x, y]] = tiles = [];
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

    /// <summary>Returns whether two colours count as the same. Alpha is ignored.</summary>
    public static bool Same(Color32 one, Color32 other) =>
        Math.Abs(one.R - other.R) <= ColorTolerance
        && Math.Abs(one.G - other.G) <= ColorTolerance
        && Math.Abs(one.B - other.B) <= ColorTolerance;
}
