using System.Numerics;
using ArtTool.Paint;
using SkiaSharp;

namespace ArtTool.Land;

/// <summary>
/// A painted landscape. It is drawn column by column, from near to far, and ground shows only where it rises above
/// everything nearer.
/// </summary>
sealed partial class LandscapeView(Landscape land, Weather air, int width, int height)
{
    const float EyeHeight = 330;
    const float Near = 260;
    const float Far = 42000;

    /// <summary>
    /// The distance that is used for the sky when edges are smoothed, in metres. It is averaged with the distances of
    /// mountains, so it must not be much larger.
    /// </summary>
    public const float SkyFar = 2 * Far;

    /// <summary>Factor on the distance of water. It makes the shore count as an edge, so that it is smoothed.</summary>
    const float BelowShore = 1.2f;

    /// <summary>Height of the horizon, from the top, as a fraction of the picture's height.</summary>
    public float Horizon { get; init; } = .46f;

    /// <summary>Tangent of half the horizontal angle of view.</summary>
    public float ViewTangent { get; init; } = .62f;

    public bool Water { get; init; } = true;

    float Focal => width / 2f / ViewTangent;

    /// <summary>The distance of what each pixel shows, in metres. The sky counts as farthest.</summary>
    public float[] Depth { get; } = new float[width * height];

    /// <summary>Paints the landscape.</summary>
    /// <param name="paint">Draws more into the view, given its colours and distances. Called before the water, so that
    /// the water mirrors it.</param>
    public SKBitmap Paint(Action<Vector3[], float[]>? paint = null)
    {
        CastShadows();
        var pixels = new Vector3[width * height];
        var depth = Depth;
        Parallel.For(0, width, x => PaintColumn(x, pixels, depth));
        Plant(pixels, depth);
        paint?.Invoke(pixels, depth);
        if (Water)
        {
            Parallel.For(0, width, x => FindMirroredRows(x, pixels, depth));
            Parallel.For(0, width, x => PaintWater(x, pixels, depth));
            for (var i = 0; i < pixels.Length; i++)
            {
                // Only water has a negative colour.
                if (pixels[i].X >= 0)
                    continue;
                pixels[i] = mirrored[i];
                depth[i] *= BelowShore;
            }
        }
        return PixelPainter.Paint(width, height, (x, y) => PixelPainter.Opaque(Tone(pixels[y * width + x])));
    }

    /// <summary>
    /// Returns the row of the picture in which an object at this column and distance stands on the ground.
    /// </summary>
    public float FootAt(float x, float distance) =>
        Horizon * height
        + (EyeHeight - MathF.Max(0, land.Height((x - width / 2f) / Focal * distance, distance, 8))) / distance * Focal;

    void PaintColumn(int x, Vector3[] pixels, float[] depth)
    {
        var across = (x + .5f - width / 2f) / Focal;
        var top = height;
        var z = Near;
        var lastY = (float)height;
        var lastZ = Near;
        var lastHeight = 0f;
        while (z < Far && top > 0)
        {
            var groundHeight = land.Height(across * z, z, Detail(z));
            var water = Water && groundHeight < 0;
            if (water)
                groundHeight = 0;
            var y = Horizon * height + (EyeHeight - groundHeight) / z * Focal;
            if (y < top)
            {
                var to = Math.Max(0, (int)MathF.Ceiling(y));
                for (var row = top - 1; row >= to; row--)
                {
                    // Interpolate between two samples, as if the ground were straight.
                    var t = lastY > y ? Math.Clamp((lastY - row) / (lastY - y), 0, 1) : 1;
                    var distance = lastZ + (z - lastZ) * t;
                    // Mark water with a negative colour until it is painted.
                    pixels[row * width + x] = water
                        ? new(-1)
                        : GroundColor(across * distance, distance, lastHeight + (groundHeight - lastHeight) * t);
                    depth[row * width + x] = distance;
                }
                top = to;
            }
            lastY = MathF.Min(y, top);
            lastZ = z;
            lastHeight = groundHeight;
            z += MathF.Max(5, z * .0035f);
        }
        for (var row = 0; row < top; row++)
        {
            pixels[row * width + x] = Sky(across, (Horizon * height - row) / Focal);
            depth[row * width + x] = float.MaxValue;
        }
    }

    static int Detail(float z) => z < 3000 ? 9 : 8;

    Vector3 GroundColor(float x, float z, float groundHeight)
    {
        var step = MathF.Max(5, z * .0016f);
        var detail = Detail(z) + 1;
        float here = land.Height(x, z, detail);
        float hx = land.Height(x + step, z, detail);
        float hz = land.Height(x, z + step, detail);
        // On a crest, use the slope of the near side, which is the visible one. The far side's would show as a row of
        // bright dots.
        if (hz < here)
            hz = 2 * here - land.Height(x, z - step, detail);
        var n = Vector3.Normalize(new(here - hx, step, here - hz));
        var steepness = 1 - n.Y;
        var variation = Noise.Layers(x * .004f, z * .004f, 3, 9);

        // Woods on gentle slopes, meadows below, rock where it is steep, snow on the heights.
        var cover = land.Cover;
        var meadow = Vector3.Lerp(cover.Meadow.From, cover.Meadow.To, variation + .5f);
        var rock = Vector3.Lerp(cover.Rock.From, cover.Rock.To, variation + .5f);
        var openShare = OpenFieldShare(z, variation);
        var color = Vector3.Lerp(
            meadow,
            cover.Wood * (1 + variation),
            WoodDensity(x, z, groundHeight, steepness, variation)
        );
        if (z < 4000)
            color *= 1 + Noise.At(x * .09f, z * .05f, 8) * .3f * (1 - z / 4000);
        if (openShare > 0)
            color = Vector3.Lerp(color, FieldColor(x, z), openShare);
        color = Vector3.Lerp(
            color,
            rock,
            Easing.Smooth(.3f, .46f, steepness + variation * .12f) * Easing.Smooth(60, 500, groundHeight)
        );
        color = Vector3.Lerp(color, rock * .95f, Easing.Smooth(700, 1000, groundHeight + variation * 260));
        var snow =
            Easing.Smooth(cover.SnowLine - 260, cover.SnowLine + 260, groundHeight + variation * 420)
            * (1 - Easing.Smooth(.3f, .55f, steepness + variation * .1f));
        color = Vector3.Lerp(color, new(.8f, .84f, .92f), snow);
        color = Vector3.Lerp(color, new(.3f, .26f, .18f), (1 - Easing.Smooth(4, 16, groundHeight)) * .8f);

        var light = Shadow(x, z) * MathF.Max(0, Vector3.Dot(n, air.SunFrom));
        // Shadows of clouds on the ground
        if (air.Shade > 0)
            light *= 1 - air.Shade * Easing.Smooth(.02f, .3f, Noise.Layers(x * .0011f + land.Seed, z * .0009f, 3, 55));
        var backLight = .25f * MathF.Max(0, Vector3.Dot(n, Vector3.Normalize(new(-air.SunFrom.X, .3f, -1))));
        var lit = color * (air.Sun * light + air.Ambient * (.55f + .45f * n.Y + backLight));
        return Haze(lit, x / z, z, groundHeight);
    }

    /// <summary>
    /// Returns the colour of the open field: short grass, worn down to the earth where armies walk, mostly in the
    /// middle, and the road.
    /// </summary>
    Vector3 FieldColor(float x, float z)
    {
        var cover = land.Cover;
        var wear = Easing.Smooth(
            -.1f,
            .4f,
            Noise.Layers(x * .011f, z * .007f, 5, 91) + .3f * MathF.Exp(-x * x / (z * z * .03f)) - .12f
        );
        var tufts = cover.Ripples
            ? Ripples(x, z)
            : Noise.At(x * .6f, z * .2f, 92) * .6f + Noise.At(x * .17f, z * .07f, 93) * .5f;
        var grass = Vector3.Lerp(cover.Field.From, cover.Field.To, Noise.Layers(x * .02f, z * .012f, 3, 94) + .5f);
        var color = Vector3.Lerp(grass * (1 + tufts * .55f), cover.Worn * (1 + tufts * .3f), wear * .85f);
        if (land.Road == 0)
            return color;
        var roadDistance =
            MathF.Abs(x - z * .1f * MathF.Sin(z * .0016f + land.Seed)) / land.Road
            + Noise.Layers(x * .03f, z * .02f, 3, 96) * .5f;
        var ruts = 1 - .22f * MathF.Exp(-MathF.Pow((roadDistance - .5f) * 6, 2));
        return Vector3.Lerp(
            color,
            cover.Worn * (1.12f + tufts * .25f) * ruts,
            1 - Easing.Smooth(.75f, 1.15f, roadDistance)
        );
    }

    /// <summary>
    /// Returns the brightness of ripples that the wind leaves in sand and snow: long waves, steep on one side.
    /// </summary>
    static float Ripples(float x, float z)
    {
        var phase = z * .055f + x * .012f + Noise.Layers(x * .006f, z * .006f, 3, 95) * 2.4f;
        var wave = phase - MathF.Floor(phase);
        var strength = Easing.Smooth(-.3f, .4f, Noise.Layers(x * .004f, z * .004f, 2, 97));
        return (MathF.Min(wave / .72f, (1 - wave) / .28f) - .5f) * .34f * strength
            + Noise.At(x * .3f, z * .16f, 93) * .14f;
    }

    /// <summary>
    /// Adds the haze between the viewer and a place to its colour. Haze is thicker in valleys, and glows towards the
    /// sun.
    /// </summary>
    public Vector3 Haze(Vector3 color, float across, float z, float groundHeight)
    {
        var valleyShare = MathF.Exp(-MathF.Max(0, groundHeight) / 420f);
        var wisps = .75f + .5f * Noise.Layers(across * 9 + 3, groundHeight * .004f + z * .0001f, 3, 21);
        var density = 1 - MathF.Exp(-(MathF.Max(0, z - 900) / air.FogDepth) * (.62f + 1.7f * valleyShare * wisps));
        var toSun = MathF.Pow(
            MathF.Max(
                0,
                Vector3.Dot(Vector3.Normalize(new(across, .02f, 1)), Vector3.Normalize(air.SunFrom with { Y = .05f }))
            ),
            10
        );
        var fog = Vector3.Lerp(air.Fog * .8f, air.Fog * .75f + air.Sun * .17f, toSun);
        return Vector3.Lerp(color, fog, Math.Clamp(density, 0, .97f));
    }

    public Vector3 Sky(float across, float up)
    {
        var viewDirection = Vector3.Normalize(new(across, up, 1));
        var t = Math.Clamp(viewDirection.Y * 2.1f, 0, 1);
        var color = Vector3.Lerp(air.Horizon, air.Zenith, MathF.Pow(t, .62f));
        var sun = MathF.Max(0, Vector3.Dot(viewDirection, air.SunFrom));
        color +=
            air.Sun
            * (.07f * MathF.Pow(sun, 10) + .22f * MathF.Pow(sun, 120) + 3f * Easing.Smooth(.99955f, .99972f, sun));
        if (air.Clouds <= 0)
            return color;
        // Paint a layer of clouds high above, in perspective. Thick parts are darker, and edges near the sun shine.
        var skyDistance = 1.2f / (MathF.Max(0, viewDirection.Y) + .085f);
        float u = across * skyDistance * 1.1f + land.Seed * 3;
        float v = skyDistance * 1.25f;
        var warp = Noise.Layers(u * .7f, v * .7f, 3, 31);
        float CloudDensity(float du, float dv) =>
            Noise.Layers((u + du) * .9f + warp * .8f, (v + dv) * 1.7f + warp * .5f, 6, 40);
        var body = CloudDensity(0, 0);
        var cover = Easing.Smooth(.55f - air.Clouds * .8f, .95f - air.Clouds * .7f, body + .12f);
        var sunStep = Vector2.Normalize(new(air.SunFrom.X - across, air.SunFrom.Y - up + .05f)) * .16f;
        var edge = Math.Clamp((body - CloudDensity(sunStep.X, -sunStep.Y)) * 2.6f + .5f, 0, 1);
        var cloud =
            Vector3.Lerp(air.CloudDark, air.CloudLit, Math.Clamp(edge * .75f + .35f * MathF.Pow(sun, 6), 0, 1))
            + air.Sun * .22f * MathF.Pow(sun, 24) * (1 - cover);
        cloud = Vector3.Lerp(cloud, air.Horizon, MathF.Exp(-viewDirection.Y * 11) * .8f);
        return Vector3.Lerp(color, cloud, cover * .92f * Easing.Smooth(.0f, .07f, viewDirection.Y));
    }
}
