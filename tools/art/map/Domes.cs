using System.Numerics;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;

namespace ArtTool.Map;

/// <summary>Domes of light and haze that the game shows over the world map.</summary>
static class Domes
{
    /// <summary>
    /// Draws half a ball of light that stands on the ground; its pivot is the middle of its foot. Recipe: dome
    /// [size=420x330] [color=#7FD0FF].
    /// </summary>
    public static Picture Dome(Recipe recipe)
    {
        var (width, height) = recipe.ScaledSize("420x330");
        var color = PixelPainter.ToScreenColor(Material.Hex(recipe.Text("color", "#7FD0FF")));
        var radius = width * .48f;
        // The foot is seen as an ellipse half as high as wide.
        var foot = height - radius * .5f - 4;
        return Paint(width, height, foot / height, (x, y) =>
        {
            float u = (x - width / 2f) / radius;
            float v = (foot - y) / radius;
            var squaredRadius = v >= 0 ? u * u + v * v : u * u + v * v * 4;
            if (squaredRadius >= 1)
                return default;
            var rimShare = MathF.Pow(squaredRadius, 4);
            // Hexagonal plates, larger where the ball faces the viewer.
            var bulge = 1 / MathF.Sqrt(MathF.Max(.12f, 1 - squaredRadius * .85f));
            var plates = Plates(u * bulge * 4.2f, v * bulge * 4.2f);
            var shine = MathF.Exp(-((u + .42f) * (u + .42f) * 16 + (v - .62f) * (v - .62f) * 30));
            var ground = Math.Clamp(-v * 1.6f, 0, .26f);
            var strength =
                Math.Clamp(.07f + rimShare * .62f + plates * (.1f + .25f * rimShare) + shine * .5f + ground, 0, .92f)
                * Math.Clamp((1 - squaredRadius) * 24, 0, 1);
            return new(Vector3.Lerp(color, Vector3.One, Math.Clamp(rimShare * .35f + shine, 0, 1)), strength);
        });
    }

    /// <summary>
    /// Draws haze that thickens towards the far end of a view, and darker corners. Recipe: haze [size=640x360].
    /// </summary>
    public static Picture Haze(Recipe recipe)
    {
        var (width, height) = recipe.Size("640x360");
        Vector3 air = PixelPainter.ToScreenColor(Material.Hex("#D8E6EE"));
        Vector3 shade = PixelPainter.ToScreenColor(Material.Hex("#16202C"));
        return Paint(width, height, .5f, (x, y) =>
        {
            float u = (x + .5f) / width * 2 - 1;
            float v = (y + .5f) / height;
            var farHaze =
                MathF.Pow(Math.Clamp(1 - v * 1.9f, 0, 1), 1.7f) * (.30f + .1f * Noise.Layers(u * 2 + 5, v * 3, 4, 7));
            var cornerShade =
                MathF.Pow(Math.Clamp(MathF.Sqrt(u * u * .55f + (v * 2 - 1) * (v * 2 - 1) * .45f) - .55f, 0, 1), 1.4f)
                * .55f
                * Math.Clamp(v * 2, .35f, 1);
            var strength = farHaze + cornerShade * (1 - farHaze);
            return new(strength > 0 ? (air * farHaze + shade * cornerShade * (1 - farHaze)) / strength : air, strength);
        });
    }

    /// <summary>Returns the brightness of thin lines between hexagonal cells.</summary>
    static float Plates(float x, float y)
    {
        const float cellHeight = 1.7320508f;
        float Nearest(float ox, float oy)
        {
            float dx = x - ox - MathF.Round(x - ox);
            float dy = y - oy - cellHeight * MathF.Round((y - oy) / cellHeight);
            return MathF.Max(MathF.Abs(dx), MathF.Abs(dx) * .5f + MathF.Abs(dy) * cellHeight / 2);
        }
        return Math.Clamp((MathF.Min(Nearest(0, 0), Nearest(.5f, cellHeight / 2)) - .46f) * 30, 0, 1);
    }

    static Picture Paint(int width, int height, float foot, Func<int, int, Vector4> getColor)
    {
        var bitmap = PixelPainter.Paint(width, height, (x, y) =>
        {
            var color = getColor(x, y);
            // Add a little noise. Otherwise such a soft gradient would show visible bands.
            var alpha = Math.Clamp(color.W + (Noise.Cell(x, y, 3) - .5f) / 255, 0, 1);
            return new Vector4(Vector3.Clamp(color.AsVector3(), default, Vector3.One), 1) * alpha * 255;
        });
        return new(bitmap, PivotY: 1 - foot);
    }
}
