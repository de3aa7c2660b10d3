namespace Engine;

/// <summary>
/// The area of a glyph in the atlas, and the distance from the pen to its lower left corner, both in pixels.
/// </summary>
readonly record struct AtlasGlyph(Rect Area, int Left, int Bottom);

/// <summary>
/// The texture with the glyphs of all texts. Each glyph is drawn in the size that it has on the screen, so a new window
/// scale only adds more glyphs. A full texture is replaced by a larger one, or cleared if it is large already.
/// </summary>
static class GlyphAtlas
{
    const int InitialSide = 512;
    const int DefaultSide = 2048;
    const int MaxSide = 4096;
    const int Gap = 1;
    const int Steps = 4; // the pen position and the size are rounded to quarters of a pixel
    const float SnapFromSize = 30; // larger letters are placed on whole pixels
    const float BoldDivisor = 32; // a bold letter whose font has no bold version is widened by its size divided by this

    // The size of the blocks that Font.Plain draws, relative to the font size.
    const float BlockWidth = 0.42f;
    const float BlockHeight = 0.6f;

    /// <summary>The side of the white area at the lower left of the texture, in pixels.</summary>
    const int WhiteSide = 3;

    /// <summary>A glyph in one size and look, as the key of its picture in the texture.</summary>
    readonly struct Key(Font font, int id, int size, int shift, bool thick) : IEquatable<Key>
    {
        public readonly Font Font = font;
        public readonly int Id = id;
        public readonly int Size = size;
        public readonly int Look = shift * 2 + (thick ? 1 : 0);
        public bool Thick => (Look & 1) != 0;

        public bool Equals(Key other) =>
            ReferenceEquals(Font, other.Font) && Id == other.Id && Size == other.Size && Look == other.Look;

        public override bool Equals(object? other) => other is Key key && Equals(key);

        public override int GetHashCode() => (Font.Id * 31 + Size) * 1021 + Id * 8 + Look;
    }

    /// <summary>A row of the texture, and how much of its width is used.</summary>
    record struct Shelf(int Bottom, int Height, int Used);

    static readonly HashMap<Key, AtlasGlyph> glyphs = new();
    static readonly ReusableList<Shelf> shelves = new();
    static int shelvesTop;
    static int restartFrame = -1;
    static Texture? texture;

    public static Texture Texture => texture ?? Restart(InitialSide);

    /// <summary>
    /// Raised when the texture is replaced. Meshes made for the old one keep it alive until they are rebuilt.
    /// </summary>
    public static event Action? Replaced;

    /// <summary>A white pixel of the texture, for plain areas. Those around it are white too.</summary>
    public static Rect White => new(1, 1, 1, 1);

    /// <summary>Returns a glyph in the atlas. It is drawn first if it is new.</summary>
    /// <param name="pen">The position for the glyph, in pixels. It is rounded down to a whole pixel, because the
    /// picture of the glyph already contains the rest of the distance.</param>
    public static AtlasGlyph Find(in Glyph glyph, float pixels, ref float pen)
    {
        var steps = pixels >= SnapFromSize ? 1 : Steps;
        var step = (int)MathF.Round(pen * steps);
        var shift = (step % steps + steps) % steps;
        pen = (step - shift) / steps;
        var key = new Key(glyph.Font, glyph.Id, (int)MathF.Round(pixels * Steps), shift, glyph.Thick);
        return glyphs.Find(key, out var found) ? found : Add(key, (float)shift / steps);
    }

    static AtlasGlyph Add(Key key, float shift)
    {
        var pixels = (float)key.Size / Steps;
        var coverage = key.Font.File is { } file
            ? file.Draw(key.Id, pixels, shift, out var width, out var height, out var left, out var top)
            : DrawBlock(key.Id, pixels, out width, out height, out left, out top);
        if (key.Thick)
            coverage = Thicken(coverage, ref width, height, pixels / BoldDivisor);

        var glyph = new AtlasGlyph(Area: default, Left: 0, Bottom: 0);
        if (coverage.Length > 0 && Allocate(width, height, out var x, out var y))
        {
            Texture.SetBlock(x, y, width, height, ToPixels(coverage, width, height));
            Texture.ApplyWhenDrawn();
            glyph = new AtlasGlyph(new Rect(x, y, width, height), left, -top - height);
        }
        glyphs.Add(key, glyph);
        return glyph;
    }

    /// <summary>
    /// Draws a glyph of <see cref="Font.Plain"/>, as <see cref="FontFile.Draw"/> does for all other fonts.
    /// </summary>
    /// <param name="glyph">0 for a letter, 1 for an ideograph, which is twice as wide.</param>
    static byte[] DrawBlock(int glyph, float pixels, out int width, out int height, out int left, out int top)
    {
        const byte grey = 160;
        width = (int)MathF.Ceiling(pixels * BlockWidth * (glyph + 1));
        height = (int)MathF.Ceiling(pixels * BlockHeight);
        left = 0;
        top = -height;
        var coverage = new byte[width * height];
        Array.Fill(coverage, grey);
        return coverage;
    }

    static byte[] Thicken(byte[] coverage, ref int width, int height, float growth)
    {
        if (coverage.Length == 0)
            return coverage;
        var extraPixels = (int)MathF.Ceiling(growth);
        var result = new byte[(width + extraPixels) * height];
        for (var y = 0; y < height; y++)
        for (var x = 0; x < width; x++)
        for (var step = 0; step <= extraPixels; step++)
        {
            ref var pixel = ref result[y * (width + extraPixels) + x + step];
            pixel = Math.Max(pixel, (byte)(coverage[y * width + x] * Math.Min(1, growth - step + 1)));
        }
        width += extraPixels;
        return result;
    }

    static Color32[] ToPixels(byte[] coverage, int width, int height)
    {
        var pixels = new Color32[width * height];
        for (var y = 0; y < height; y++)
        for (var x = 0; x < width; x++)
            pixels[(height - 1 - y) * width + x] = new Color32(255, 255, 255, coverage[y * width + x]);
        return pixels;
    }

    /// <summary>
    /// Finds space for a glyph, and replaces the texture if it is full. Returns false if there is no space even then.
    /// </summary>
    static bool Allocate(int width, int height, out int x, out int y)
    {
        while (!TryAllocate(width + Gap, height + Gap, out x, out y))
        {
            var side = Texture.Width;
            if (width + Gap > side || height + Gap > side)
                return false;
            if (side < DefaultSide)
                Grow(side * 2);
            else if (restartFrame != Time.Frame)
                Restart(side);
            else if (side < MaxSide)
                Grow(side * 2);
            else
                return false;
        }
        return true;
    }

    static bool TryAllocate(int width, int height, out int x, out int y)
    {
        var side = Texture.Width;
        for (var i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];
            if (shelf.Height < height || shelf.Height > height * 1.5f + 2 || shelf.Used + width > side)
                continue;
            (x, y) = (shelf.Used, shelf.Bottom);
            shelves[i] = shelf with { Used = shelf.Used + width };
            return true;
        }
        x = 0;
        y = shelvesTop;
        var shelfHeight = (height + 3) / 4 * 4;
        if (shelvesTop + shelfHeight > side || width > side)
            return false;
        shelves.Add(new Shelf(shelvesTop, shelfHeight, width));
        shelvesTop += shelfHeight;
        return true;
    }

    /// <summary>Replaces the texture by a larger one that has the same glyphs.</summary>
    static void Grow(int side)
    {
        var old = Texture;
        texture = new Texture(side, side);
        texture.SetBlock(x: 0, y: 0, old.Width, old.Height, old.GetAll());
        Replaced?.Invoke();
    }

    /// <summary>Replaces the texture by an empty one.</summary>
    static Texture Restart(int side)
    {
        var old = texture;
        glyphs.Clear();
        shelves.Clear();
        shelvesTop = WhiteSide + Gap;
        texture = new Texture(side, side);
        var white = new Color32[WhiteSide * WhiteSide];
        Array.Fill(white, new Color32(255, 255, 255));
        texture.SetBlock(x: 0, y: 0, WhiteSide, WhiteSide, white);
        restartFrame = Time.Frame;
        if (old is not null)
            Replaced?.Invoke();
        return texture;
    }
}
