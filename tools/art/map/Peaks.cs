/*
 * Renders a mountain by ray-free projection of a height grid. Draw first has Heights fill the
 * grid, then walks each picture column from front to back, sampling the grid with HeightAt and
 * shading visible points with ColorAt. Ground positions x and z run from -.5 to .5 with the front
 * at z = -.5, and heights share that unit, one picture width. The grid must be complete before the
 * columns run in parallel, since they all read it.
 */
using System.Numerics;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;

namespace ArtTool.Map;

/// <summary>
/// Mountains and hills of the world map. Each is a height field, seen from the same angle as everything else on the
/// map, and fades into the ground at its foot.
/// </summary>
static class Peaks
{
    const int GridSide = 512;

    /// <summary>
    /// The factor by which heights are foreshortened, because the camera looks down by 30 degrees.
    /// <see cref="DepthScale"/> is the factor for depths.
    /// </summary>
    const float HeightScale = .866f;

    const float DepthScale = .5f;
    /// <summary>
    /// Points towards the sun: left, up and slightly to the front, as negative z is nearer the
    /// viewer.
    /// </summary>
    static readonly Vector3 sun = Vector3.Normalize(new(-.8f, .75f, -.25f));

    /// <summary>
    /// Draws a mountain. Recipe: peak [high=.6] [rough=.5] [tops=1] [snow=HEIGHT] [grass=HEIGHT] [rock=#hex]
    /// [green=#hex]. Heights are fractions of the picture's width.
    /// </summary>
    public static Picture Draw(Recipe recipe)
    {
        var (width, height) = recipe.ScaledSize("260x220");
        float peakHeight = recipe.Number("high", .6f);
        float roughness = recipe.Number("rough", .5f);
        // The default lies far above heights of a few tenths, so snow appears only if the recipe
        // sets a line.
        float snowLine = recipe.Number("snow", 9);
        float grassLine = recipe.Number("grass", .1f);
        float stretch = recipe.Number("wide", 1);
        var tops = recipe.Count("tops", 1);
        // Heights adds the seed to an angle as a float, and a huge seed would swallow the angle's
        // fractions.
        var seed = recipe.Seed % 10000;
        Vector3 rock = Material.Hex(recipe.Text("rock", "#8E8478"));
        Vector3 dark = rock * .62f;
        Vector3 green = Material.Hex(recipe.Text("green", "#6C8245"));
        Vector3 white = Material.Hex("#EEF3FA");
        var heights = Heights(peakHeight, roughness, tops, stretch, seed);

        float HeightAt(float x, float z)
        {
            // Stopping at 510.99 keeps i at 510 or less, so the neighbour i + 1 stays in its row.
            // Positions beyond the grid read its border, where heights are 0.
            float u = Math.Clamp((x + .5f) * GridSide, 0, GridSide - 1.01f);
            float v = Math.Clamp((z + .5f) * GridSide, 0, GridSide - 1.01f);
            int i = (int)u;
            int j = (int)v;
            var a = u - i;
            var b = v - j;
            return (heights[j * GridSide + i] * (1 - a) + heights[j * GridSide + i + 1] * a) * (1 - b)
                + (heights[(j + 1) * GridSide + i] * (1 - a) + heights[(j + 1) * GridSide + i + 1] * a) * b;
        }

        Vector4 ColorAt(float x, float z)
        {
            const float step = 1.5f / GridSide;
            var h = HeightAt(x, z);
            var n = Vector3.Normalize(
                new(
                    HeightAt(x - step, z) - HeightAt(x + step, z),
                    2 * step,
                    HeightAt(x, z - step) - HeightAt(x, z + step)
                )
            );
            var light = MathF.Max(0, Vector3.Dot(n, sun));
            // March towards the sun and dim the light where terrain rises above the ray: .005
            // above leaves 70%, 1/60 or more leaves none. Starting at 1 skips the point itself.
            for (var i = 1; i < 24 && light > 0; i++)
            {
                var distance = i * .014f;
                var obstacleHeight = HeightAt(x + sun.X * distance, z + sun.Z * distance) - (h + sun.Y * distance);
                if (obstacleHeight > 0)
                    light *= MathF.Max(0, 1 - obstacleHeight * 60);
            }
            var grain = Noise.Layers(x * 26 + 50, z * 26 + 50, 3, seed + 3, 256);
            var steepness = 1 - n.Y;
            var color = Vector3.Lerp(rock, dark, Math.Clamp(steepness * 1.2f + grain * .7f, 0, 1));
            // Grass fades in over about .07 below its line and vanishes on steep faces. Snow comes
            // afterwards, so it covers grass where both apply.
            color = Vector3.Lerp(
                color,
                green * (1 + grain * .35f),
                Math.Clamp((grassLine + grain * .1f - h) * 14, 0, 1) * Math.Clamp(1.5f - steepness * 2.2f, 0, 1)
            );
            color = Vector3.Lerp(
                color,
                white,
                Math.Clamp((h - snowLine + grain * .12f) * 16, 0, 1) * Math.Clamp(1.8f - steepness * 2.1f, 0, 1)
            );
            var lit =
                color * (light * new Vector3(1.02f, .94f, .8f) + (n.Y * .5f + .5f) * new Vector3(.28f, .33f, .43f));
            // Opacity is 0 up to a height of about .0035 and full from about .033, which blends
            // the foot into the map.
            return new(lit, Math.Clamp(h * 34 - .12f, 0, 1));
        }

        var bitmap = PixelPainter.CreateBitmap(width, height);
        var target = bitmap.GetPixels();
        // Draw each column from the front to the back. What is nearer hides what lies behind it.
        Parallel.For(0, width, px =>
        {
            var column = new Vector4[height];
            const int substeps = 3;
            // Starting below row 0 lets the first sample paint that row.
            var top = -1f;
            for (var step = 0; step < height * substeps * 2; step++)
            {
                var z = -.5f + step / (height * substeps * 2f);
                var x = (px + .5f) / width - .5f;
                var screenY = (z + .5f) * DepthScale * width + HeightAt(x, z) * HeightScale * width;
                if (screenY <= top)
                    continue;
                var color = ColorAt(x, z);
                // One sample fills all rows it newly uncovers. With top = 10.4 and screenY = 12.7
                // it paints 11 and 12, while row 10 keeps its nearer colour.
                for (var y = (int)MathF.Max(0, top); y <= screenY && y < height; y++)
                    if (y > top)
                        column[y] = color;
                top = screenY;
            }
            for (var y = 0; y < height; y++)
            {
                // Colour is multiplied by opacity after conversion to screen colour. Rows never
                // reached stay fully transparent.
                var color = new Vector4(PixelPainter.ToScreenColor(column[y].AsVector3()), 1) * column[y].W * 255;
                PixelPainter.Write(target, (height - 1 - y) * width + px, color);
            }
        });
        // The pivot is where the middle of the ground, at height 0, lands in the picture.
        return new(bitmap, PivotY: .5f * DepthScale * width / height);
    }

    static float[] Heights(float peakHeight, float roughness, int tops, float stretch, int seed)
    {
        var heights = new float[GridSide * GridSide];
        Parallel.For(0, GridSide, j =>
        {
            for (var i = 0; i < GridSide; i++)
            {
                float x = i / (GridSide - 1f) - .5f;
                float z = j / (GridSide - 1f) - .5f;
                float sum = 0;
                for (var t = 0; t < tops; t++)
                {
                    var angle = t * 2.4f + seed;
                    var topDistance = tops == 1 ? 0 : .17f;
                    // Later tops shrink: 1, .64, .56 and so on.
                    var size = t == 0 ? 1 : .72f - t * .08f;
                    float dx = (x - MathF.Cos(angle) * topDistance) / stretch;
                    float dz = z - MathF.Sin(angle) * topDistance * .8f;
                    var slopeDistance =
                        MathF.Sqrt(dx * dx + dz * dz)
                        * (1 + Noise.Layers(x * 5 + 50 + t * 9, z * 5 + 50, 3, seed + t, 256) * .55f);
                    var slope = MathF.Max(0, 1 - slopeDistance / (.38f * size + .03f));
                    // Taking the maximum keeps overlapping tops from piling up. The curve steepens
                    // upwards: halfway up the slope it gives .39 instead of .5.
                    sum = MathF.Max(sum, slope * (.55f + .45f * slope) * size);
                }
                // Each octave peaks where its noise crosses zero, which makes sharp crests. A
                // ridge of 1.1 leaves the height unchanged, more raises it, less lowers it.
                var ridge = 0f;
                for (int o = 0, frequency = 5; o < 5; o++, frequency *= 2)
                    ridge +=
                        (1 - MathF.Abs(Noise.At(x * frequency + 50, z * frequency + 50, seed + 20 + o, 256)) * 2)
                        / (1 << o);
                // Forces heights to 0 at the border, starting about .11 inside it, so no mountain
                // is cut off by the grid.
                var edge = Math.Clamp((.5f - MathF.Max(MathF.Abs(x), MathF.Abs(z))) * 9, 0, 1);
                heights[j * GridSide + i] = MathF.Max(
                    0,
                    sum * peakHeight * edge * (1 + (ridge * .5f - .55f) * roughness)
                );
            }
        });
        return heights;
    }
}
