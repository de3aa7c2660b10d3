using System.Numerics;
using ArtTool.Paint;

namespace ArtTool.Land;

// The conversion between light and the colours of the finished picture.
sealed partial class LandscapeView
{
    const float Exposure = .74f;
    const float Colorful = 1.22f;
    const float Contrast = .45f;

    static Vector3 Tone(Vector3 c)
    {
        c = Vector3.Max(c, default) * Exposure;
        // Compress strong light, with the same curve as Renderer.Tone.
        c = c * (c * 2.51f + new Vector3(.03f)) / (c * (c * 2.43f + new Vector3(.59f)) + new Vector3(.14f));
        c = PixelPainter.ToScreenColor(c);
        // Raise saturation and contrast a little, for a painted look.
        c = Vector3.Lerp(Grey(c), c, Colorful);
        c = Vector3.Clamp(c, default, Vector3.One);
        return Vector3.Lerp(c, c * c * (new Vector3(3) - 2 * c), Contrast);
    }

    static Vector3 Grey(Vector3 c) => new(Vector3.Dot(c, new(.3f, .59f, .11f)));

    /// <summary>Returns the linear light that <see cref="Tone"/> turns into this screen colour.</summary>
    public static Vector3 Untoned(Vector3 screenColor)
    {
        var c = new Vector3(Flat(screenColor.X), Flat(screenColor.Y), Flat(screenColor.Z));
        c = Vector3.Lerp(Grey(c), c, 1 / Colorful);
        return new Vector3(Lit(c.X), Lit(c.Y), Lit(c.Z)) / Exposure;

        // Inverts the contrast curve by Newton's method, which works because the curve is steep everywhere.
        static float Flat(float y)
        {
            var x = y;
            for (var i = 0; i < 6; i++)
                x -= (x + Contrast * (x * x * (3 - 2 * x) - x) - y) / (1 + Contrast * (6 * x * (1 - x) - 1));
            return Math.Clamp(x, 0, 1);
        }

        // Inverts the conversion to a screen colour, and the compression of strong light.
        static float Lit(float v)
        {
            var y = MathF.Pow(Math.Clamp(v, 0, .98f), 2.2f);
            float a = 2.51f - 2.43f * y;
            float b = .03f - .59f * y;
            float c = -.14f * y;
            return (-b + MathF.Sqrt(b * b - 4 * a * c)) / (2 * a);
        }
    }
}
