using System.Numerics;
using SkiaSharp;

namespace ArtTool.Paint;

/// <summary>The painter of pictures whose pixels are computed one by one.</summary>
static class PixelPainter
{
    /// <summary>Returns a bitmap in the format of all pictures. It must be filled by the caller.</summary>
    public static SKBitmap CreateBitmap(int width, int height) =>
        new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));

    /// <summary>Paints a picture on all processors.</summary>
    /// <param name="getColor">Returns the colour of a pixel, as <see cref="Write"/> expects it.</param>
    public static SKBitmap Paint(int width, int height, Func<int, int, Vector4> getColor)
    {
        var bitmap = CreateBitmap(width, height);
        var pixels = bitmap.GetPixels();
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
                Write(pixels, y * width + x, getColor(x, y));
        });
        return bitmap;
    }

    /// <summary>Sets a pixel of a bitmap.</summary>
    /// <param name="color">Red, green and blue, multiplied by alpha, and alpha itself, from 0 to 255. Fractions are cut
    /// off.</param>
    public static unsafe void Write(nint pixels, int index, Vector4 color)
    {
        var pixel = (byte*)pixels + index * 4;
        for (var part = 0; part < 4; part++)
            pixel[part] = (byte)color[part];
    }

    /// <summary>Returns an opaque colour for <see cref="Write"/>, rounded.</summary>
    /// <param name="color">From 0 to 1.</param>
    public static Vector4 Opaque(Vector3 color) => new(color * 255 + new Vector3(.5f), 255);

    /// <summary>Returns a translucent colour for <see cref="Write"/>.</summary>
    public static Vector4 Translucent(SKColor color, float alpha) =>
        new Vector4(color.Red, color.Green, color.Blue, 255) * alpha;

    /// <summary>Converts linear light to a screen colour.</summary>
    public static Vector3 ToScreenColor(Vector3 light) =>
        new(
            MathF.Pow(Math.Clamp(light.X, 0, 1), 1 / 2.2f),
            MathF.Pow(Math.Clamp(light.Y, 0, 1), 1 / 2.2f),
            MathF.Pow(Math.Clamp(light.Z, 0, 1), 1 / 2.2f)
        );
}
