using System.IO.MemoryMappedFiles;
using HarfBuzzSharp;
using static StbTrueTypeSharp.StbTrueType;

namespace Engine;

/// <summary>
/// An open font file, which finds, shapes and draws glyphs. Lengths are relative to the font size, except in <see
/// cref="Draw"/>, which works with pixels.
/// </summary>
sealed unsafe class FontFile
{
    readonly object bytes; // keeps the memory alive that both libraries read from
    readonly HarfBuzzSharp.Font shaper;
    readonly stbtt_fontinfo outlines = new();
    readonly float unitSize;
    readonly float xHeight;

    /// <summary>
    /// Whether the file says that the font is bold. Otherwise its letters are made thicker in bold text.
    /// </summary>
    public bool IsBold { get; }

    FontFile(object bytes, Face face, float unitSize)
    {
        this.bytes = bytes;
        this.unitSize = unitSize;
        shaper = new HarfBuzzSharp.Font(face);
        shaper.SetFunctionsOpenType();
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        if (shaper.TryGetNominalGlyph('x', out var x) && shaper.TryGetGlyphExtents(x, out var extents))
            xHeight = extents.YBearing * unitSize;
        const int styleOffset = 45;
        using var head = face.ReferenceTable(Tag.Parse("head"));
        IsBold = head.Length > styleOffset && (head.AsSpan()[styleOffset] & 1) != 0;
    }

    public static FontFile? Open(ReadOnlySpan<byte> ttf)
    {
        var bytes = GC.AllocateUninitializedArray<byte>(ttf.Length, pinned: true);
        ttf.CopyTo(bytes);
        fixed (byte* start = bytes)
            return Open(bytes, start, bytes.Length);
    }

    /// <summary>Opens a font file as mapped memory, so that only the parts in use are read.</summary>
    public static FontFile? Open(string path)
    {
        using var file = MemoryMappedFile.CreateFromFile(
            path,
            FileMode.Open,
            mapName: null,
            capacity: 0,
            MemoryMappedFileAccess.Read
        );
        var view = file.CreateViewAccessor(offset: 0, size: 0, MemoryMappedFileAccess.Read);
        byte* start = null;
        view.SafeMemoryMappedViewHandle.AcquirePointer(ref start);
        return Open(view, start, (int)new FileInfo(path).Length);
    }

    static FontFile? Open(object bytes, byte* start, int length)
    {
        var face = new Face(new Blob((nint)start, length, MemoryMode.ReadOnly), index: 0);
        if (face.GlyphCount == 0 || face.UnitsPerEm == 0)
            return null;
        var file = new FontFile(bytes, face, 1f / face.UnitsPerEm);
        var offset = stbtt_GetFontOffsetForIndex(start, 0);
        return offset < 0 || stbtt_InitFont(file.outlines, start, offset) == 0 ? null : file;
    }

    public bool Has(int character) => shaper.TryGetNominalGlyph((uint)character, out _);

    /// <summary>
    /// Replaces the characters in the buffer by glyphs, in the order in which they stand on the line. In Arabic text,
    /// the last letter comes first.
    /// </summary>
    public void Shape(HarfBuzzSharp.Buffer run, params Feature[] features) => shaper.Shape(run, features);

    public float ToSize(int units) => units * unitSize;

    /// <summary>
    /// Draws a glyph and returns its coverage, one byte per pixel, top row first. <paramref name="left"/> and <paramref
    /// name="top"/> are the distance from the pen to the upper left corner of the picture, y downwards.
    /// </summary>
    /// <param name="penShift">How far the pen is to the right of a whole pixel.</param>
    public byte[] Draw(
        int glyph,
        float pixels,
        float penShift,
        out int width,
        out int height,
        out int left,
        out int top
    )
    {
        var scaleX = pixels * stbtt_ScaleForMappingEmToPixels(outlines, 1);
        var scaleY = scaleX * PixelFitFactor(pixels);
        int x0;
        int y0;
        int x1;
        int y1;
        stbtt_GetGlyphBitmapBoxSubpixel(outlines, glyph, scaleX, scaleY, penShift, 0, &x0, &y0, &x1, &y1);
        width = x1 - x0;
        height = y1 - y0;
        left = x0;
        top = y0;
        if (width <= 0 || height <= 0)
            return [];
        var coverage = new byte[width * height];
        fixed (byte* start = coverage)
            stbtt_MakeGlyphBitmapSubpixel(outlines, start, width, height, width, scaleX, scaleY, penShift, 0, glyph);
        return coverage;
    }

    /// <summary>
    /// Returns a factor that makes small letters end on a whole pixel. Without it their upper edge would be a grey row
    /// at most sizes, and text would look out of focus.
    /// </summary>
    float PixelFitFactor(float pixels)
    {
        var height = xHeight * pixels;
        return height < 3 ? 1 : MathF.Round(height) / height;
    }
}
