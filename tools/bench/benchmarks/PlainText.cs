/*
 * Draws the scene's lines once, in the constructor, and leaves a texture in Pixels and the placed
 * glyphs in Glyphs. Each line is shaped by HarfBuzz, which picks glyphs and distances, and each
 * glyph is then drawn by stb_truetype when it first occurs. Finished glyphs are packed into rows
 * from left to right, and later uses take them from a cache.
 */
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using StbTrueTypeSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Bench;

/// <summary>The text of the scene, shaped and drawn into one texture in the most direct way.</summary>
sealed unsafe class PlainText
{
    public const int Side = 1024;
    static readonly string[] files =
    [
        "NotoSans-Regular.ttf",
        "NotoSansArabic-Regular.ttf",
        "DroidSansFallbackFull.ttf",
    ];

    public readonly Engine.Color32[] Pixels = new Engine.Color32[Side * Side];
    public readonly List<Piece> Glyphs = [];
    /// <summary>
    /// The font is part of the key because a glyph number only has meaning within its font.
    /// </summary>
    readonly Dictionary<(int Font, uint Glyph), Piece> drawn = [];
    readonly (Font Shape, StbTrueType.stbtt_fontinfo Picture)[] fonts;
    int nextX = 1;
    int nextY = 1;
    int rowHeight;

    public PlainText(string fontFolder)
    {
        fonts = [.. files.Select(f => Open(Path.Combine(fontFolder, f)))];
        for (var i = 0; i < DrawnScene.Lines.Length; i++)
            Write(DrawnScene.Lines[i].Text, DrawnScene.Lines[i].Font, 10, DrawnScene.TopOf(i) - DrawnScene.TextSize);
    }

    static (Font, StbTrueType.stbtt_fontinfo) Open(string file)
    {
        var bytes = File.ReadAllBytes(file);
        // Both libraries keep reading the font through this raw address, so the array must not
        // move while the fonts are in use.
        var start = GCHandle.Alloc(bytes, GCHandleType.Pinned).AddrOfPinnedObject();
        var font = new Font(new Face(new Blob(start, bytes.Length, MemoryMode.ReadOnly), 0));
        // One pixel is 64 units here, so every distance from HarfBuzz is divided by 64 later: an
        // advance of 800 is 12.5 pixels.
        font.SetScale(DrawnScene.TextSize * 64, DrawnScene.TextSize * 64);
        font.SetFunctionsOpenType();
        var picture = new StbTrueType.stbtt_fontinfo();
        _ = StbTrueType.stbtt_InitFont(picture, (byte*)start, 0);
        return (font, picture);
    }

    void Write(string text, int font, float pen, float baseline)
    {
        using var buffer = new Buffer();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        fonts[font].Shape.Shape(buffer);
        var glyphs = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < glyphs.Length; i++)
        {
            // After shaping, Codepoint holds the glyph's number in the font, no longer a
            // character.
            var piece = Picture(font, glyphs[i].Codepoint);
            // A glyph without a picture, such as a space, adds no piece but still moves the pen.
            if (piece.Width > 0)
                Glyphs.Add(
                    piece with
                    {
                        X = piece.X + MathF.Round(pen + places[i].XOffset / 64f),
                        Y = piece.Y + baseline + places[i].YOffset / 64f,
                    }
                );
            pen += places[i].XAdvance / 64f;
        }
    }

    Piece Picture(int font, uint glyph)
    {
        if (drawn.TryGetValue((font, glyph), out var cached))
            return cached;
        var info = fonts[font].Picture;
        var scale = StbTrueType.stbtt_ScaleForMappingEmToPixels(info, DrawnScene.TextSize);
        int left;
        int top;
        int right;
        int bottom;
        // In this box y grows downwards from the baseline. With top -12 and bottom 3, the height
        // is 15 and the piece's Y is -3, because the scene's y grows upwards.
        StbTrueType.stbtt_GetGlyphBitmapBox(info, (int)glyph, scale, scale, &left, &top, &right, &bottom);
        int width = right - left;
        int height = bottom - top;
        if (width <= 0 || height <= 0)
            return drawn[(font, glyph)] = default;
        // At nextX 1000, a width of 23 still fits (1024), but 24 starts a new row.
        if (nextX + width + 1 > Side)
        {
            nextX = 1;
            nextY = nextY + rowHeight + 1;
            rowHeight = 0;
        }
        var picture = new byte[width * height];
        fixed (byte* target = picture)
            StbTrueType.stbtt_MakeGlyphBitmap(info, target, width, height, width, scale, scale, (int)glyph);
        for (var row = 0; row < height; row++)
        for (var column = 0; column < width; column++)
        {
            // The bitmap starts with its top row and the texture with its bottom row, so rows are
            // flipped.
            var a = picture[(height - 1 - row) * width + column];
            Pixels[(nextY + row) * Side + nextX + column] = new(a, a, a, a);
        }
        var piece = new Piece
        {
            X = left,
            Y = -bottom,
            Width = width,
            Height = height,
            U = nextX,
            V = nextY,
            UWidth = width,
            VHeight = height,
        };
        nextX += width + 1;
        rowHeight = Math.Max(rowHeight, height);
        return drawn[(font, glyph)] = piece;
    }
}
