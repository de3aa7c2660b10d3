using System.Numerics;
using ArtTool.Paint;
using SkiaSharp;

namespace ArtTool.Land;

/// <summary>The light, sky and haze of a view. Colours are linear.</summary>
/// <param name="Shade">How dark the shadows of clouds on the ground are; 0 for none.</param>
sealed record Weather(
    Vector3 Sun,
    Vector3 SunFrom,
    Vector3 Zenith,
    Vector3 Horizon,
    Vector3 Ambient,
    Vector3 Fog,
    float FogDepth,
    float Clouds,
    Vector3 CloudLit,
    Vector3 CloudDark,
    float Shade = 0
)
{
    static Vector3 C(string hex) => Models.Material.Hex(hex);

    /// <summary>Returns the weather for a time of day, such as "noon".</summary>
    /// <param name="sunX">Where the sun stands, -1 left to 1 right.</param>
    public static Weather Of(string time, float sunX)
    {
        Vector3 From(float up) => Vector3.Normalize(new(sunX * .75f, up, 1));
        return time switch
        {
            "day" => new(
                new Vector3(1, .93f, .8f) * 2.4f,
                Vector3.Normalize(new(sunX, .8f, -.25f)),
                C("#3D78BE"),
                C("#BCD6EA"),
                new Vector3(.36f, .5f, .72f) * .8f,
                C("#A9C6DE"),
                15000,
                .55f,
                new(1.15f, 1.1f, 1.05f),
                C("#8FA5BE")
            ),
            // The sun stands behind the viewer, and clouds cast shadows on the land.
            "noon" => new(
                new Vector3(1, .9f, .72f) * 2.1f,
                Vector3.Normalize(new(sunX, .62f, -.3f)),
                C("#2F6CB8"),
                C("#BFDDF0"),
                new Vector3(.4f, .52f, .72f) * .5f,
                C("#9FC0DA"),
                17000,
                .62f,
                new(1.2f, 1.14f, 1.06f),
                C("#8FA9C6"),
                .45f
            ),
            "dawn" => new(
                new Vector3(1, .66f, .38f) * 3.6f,
                From(.16f),
                C("#2F5590"),
                C("#FFBE7E"),
                new Vector3(.4f, .46f, .74f) * .6f,
                C("#8E9CBE"),
                19000,
                .62f,
                new(1.6f, 1.02f, .66f),
                C("#6E6A92")
            ),
            "dusk" => new(
                new Vector3(1, .48f, .26f) * 2.8f,
                From(.1f),
                C("#1B2C5C"),
                C("#E88A52"),
                new Vector3(.3f, .36f, .66f) * .42f,
                C("#5E6290"),
                19000,
                .7f,
                new(1.3f, .6f, .44f),
                C("#3F3F68")
            ),
            "night" => new(
                new Vector3(.5f, .66f, 1) * .85f,
                From(.42f),
                C("#060C1E"),
                C("#2C4668"),
                new Vector3(.2f, .3f, .55f) * .16f,
                C("#1C3150"),
                9500,
                .6f,
                new(.2f, .27f, .42f),
                C("#0C1426")
            ),
            _ => throw new ArgumentException($"a view has no time \"{time}\""),
        };
    }
}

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
    public float Wide { get; init; } = .62f;

    public bool Water { get; init; } = true;

    float Focal => width / 2f / Wide;

    readonly float[] shadows = new float[ShadowSide * ShadowSide];
    const int ShadowSide = 512;
    readonly Vector3[] mirrored = new Vector3[width * height];

    /// <summary>For each pixel of water, the row that it mirrors; -1 if that lies above the picture.</summary>
    readonly int[] shownRows = new int[width * height];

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
                if (pixels[i].X >= 0)
                    continue;
                pixels[i] = mirrored[i];
                depth[i] *= BelowShore;
            }
        }
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var to = bitmap.GetPixels();
        Parallel.For(0, height, y =>
        {
            unsafe
            {
                for (var x = 0; x < width; x++)
                {
                    var c = Tone(pixels[y * width + x]);
                    var p = (byte*)to + (y * width + x) * 4;
                    p[0] = (byte)(c.X * 255 + .5f);
                    p[1] = (byte)(c.Y * 255 + .5f);
                    p[2] = (byte)(c.Z * 255 + .5f);
                    p[3] = 255;
                }
            }
        });
        return bitmap;
    }

    /// <summary>
    /// Returns the row of the picture in which an object at this column and distance stands on the ground.
    /// </summary>
    public float FootAt(float x, float far) =>
        Horizon * height
        + (EyeHeight - MathF.Max(0, land.Height((x - width / 2f) / Focal * far, far, 8))) / far * Focal;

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
            var h = land.Height(across * z, z, Detail(z));
            var water = Water && h < 0;
            if (water)
                h = 0;
            var y = Horizon * height + (EyeHeight - h) / z * Focal;
            if (y < top)
            {
                var to = Math.Max(0, (int)MathF.Ceiling(y));
                for (var row = top - 1; row >= to; row--)
                {
                    // Interpolate between two samples, as if the ground were straight.
                    var t = lastY > y ? Math.Clamp((lastY - row) / (lastY - y), 0, 1) : 1;
                    var at = lastZ + (z - lastZ) * t;
                    pixels[row * width + x] = water
                        ? new(-1)
                        : GroundColor(across * at, at, lastHeight + (h - lastHeight) * t);
                    depth[row * width + x] = at;
                }
                top = to;
            }
            lastY = MathF.Min(y, top);
            lastZ = z;
            lastHeight = h;
            z += MathF.Max(5, z * .0035f);
        }
        for (var row = 0; row < top; row++)
        {
            pixels[row * width + x] = Sky(across, (Horizon * height - row) / Focal);
            depth[row * width + x] = float.MaxValue;
        }
    }

    static int Detail(float z) => z < 3000 ? 9 : 8;

    Vector3 GroundColor(float x, float z, float h)
    {
        var e = MathF.Max(5, z * .0016f);
        var detail = Detail(z) + 1;
        float here = land.Height(x, z, detail);
        float hx = land.Height(x + e, z, detail);
        float hz = land.Height(x, z + e, detail);
        // On a crest, use the slope of the near side, which is the visible one. The far side's would show as a row of
        // bright dots.
        if (hz < here)
            hz = 2 * here - land.Height(x, z - e, detail);
        var n = Vector3.Normalize(new(here - hx, e, here - hz));
        var steep = 1 - n.Y;
        var mottle = Noise.Layers(x * .004f, z * .004f, 3, 9);

        // Woods on gentle slopes, meadows below, rock where it is steep, snow on the heights.
        var cover = land.Cover;
        var meadow = Vector3.Lerp(cover.Meadow.From, cover.Meadow.To, mottle + .5f);
        var rock = Vector3.Lerp(cover.Rock.From, cover.Rock.To, mottle + .5f);
        var open = OpenFieldShare(z, mottle);
        var color = Vector3.Lerp(meadow, cover.Wood * (1 + mottle), WoodDensity(x, z, h, steep, mottle));
        if (z < 4000)
            color *= 1 + Noise.At(x * .09f, z * .05f, 8) * .3f * (1 - z / 4000);
        if (open > 0)
            color = Vector3.Lerp(color, FieldColor(x, z), open);
        color = Vector3.Lerp(color, rock, Smooth(.3f, .46f, steep + mottle * .12f) * Smooth(60, 500, h));
        color = Vector3.Lerp(color, rock * .95f, Smooth(700, 1000, h + mottle * 260));
        var snow =
            Smooth(cover.SnowLine - 260, cover.SnowLine + 260, h + mottle * 420)
            * (1 - Smooth(.3f, .55f, steep + mottle * .1f));
        color = Vector3.Lerp(color, new(.8f, .84f, .92f), snow);
        color = Vector3.Lerp(color, new(.3f, .26f, .18f), (1 - Smooth(4, 16, h)) * .8f);

        var light = Shadow(x, z) * MathF.Max(0, Vector3.Dot(n, air.SunFrom));
        // Shadows of clouds on the ground
        if (air.Shade > 0)
            light *= 1 - air.Shade * Smooth(.02f, .3f, Noise.Layers(x * .0011f + land.Seed, z * .0009f, 3, 55));
        var back = .25f * MathF.Max(0, Vector3.Dot(n, Vector3.Normalize(new(-air.SunFrom.X, .3f, -1))));
        var lit = color * (air.Sun * light + air.Ambient * (.55f + .45f * n.Y + back));
        return Haze(lit, x / z, z, h);
    }

    /// <summary>
    /// Returns the colour of the open field: short grass, worn down to the earth where armies walk, mostly in the
    /// middle, and the road.
    /// </summary>
    Vector3 FieldColor(float x, float z)
    {
        var cover = land.Cover;
        var worn = Smooth(
            -.1f,
            .4f,
            Noise.Layers(x * .011f, z * .007f, 5, 91) + .3f * MathF.Exp(-x * x / (z * z * .03f)) - .12f
        );
        var tufts = cover.Ripples
            ? Ripples(x, z)
            : Noise.At(x * .6f, z * .2f, 92) * .6f + Noise.At(x * .17f, z * .07f, 93) * .5f;
        var grass = Vector3.Lerp(cover.Field.From, cover.Field.To, Noise.Layers(x * .02f, z * .012f, 3, 94) + .5f);
        var color = Vector3.Lerp(grass * (1 + tufts * .55f), cover.Worn * (1 + tufts * .3f), worn * .85f);
        if (land.Road == 0)
            return color;
        var aside =
            MathF.Abs(x - z * .1f * MathF.Sin(z * .0016f + land.Seed)) / land.Road
            + Noise.Layers(x * .03f, z * .02f, 3, 96) * .5f;
        var ruts = 1 - .22f * MathF.Exp(-MathF.Pow((aside - .5f) * 6, 2));
        return Vector3.Lerp(color, cover.Worn * (1.12f + tufts * .25f) * ruts, 1 - Smooth(.75f, 1.15f, aside));
    }

    /// <summary>
    /// Returns the brightness of ripples that the wind leaves in sand and snow: long waves, steep on one side.
    /// </summary>
    static float Ripples(float x, float z)
    {
        var bent = z * .055f + x * .012f + Noise.Layers(x * .006f, z * .006f, 3, 95) * 2.4f;
        var wave = bent - MathF.Floor(bent);
        var strong = Smooth(-.3f, .4f, Noise.Layers(x * .004f, z * .004f, 2, 97));
        return (MathF.Min(wave / .72f, (1 - wave) / .28f) - .5f) * .34f * strong
            + Noise.At(x * .3f, z * .16f, 93) * .14f;
    }

    /// <summary>
    /// Adds the haze between the viewer and a place to its colour. Haze is thicker in valleys, and glows towards the
    /// sun.
    /// </summary>
    public Vector3 Haze(Vector3 color, float across, float z, float h)
    {
        var low = MathF.Exp(-MathF.Max(0, h) / 420f);
        var wisps = .75f + .5f * Noise.Layers(across * 9 + 3, h * .004f + z * .0001f, 3, 21);
        var thick = 1 - MathF.Exp(-(MathF.Max(0, z - 900) / air.FogDepth) * (.62f + 1.7f * low * wisps));
        var toSun = MathF.Pow(
            MathF.Max(
                0,
                Vector3.Dot(Vector3.Normalize(new(across, .02f, 1)), Vector3.Normalize(air.SunFrom with { Y = .05f }))
            ),
            10
        );
        var fog = Vector3.Lerp(air.Fog * .8f, air.Fog * .75f + air.Sun * .17f, toSun);
        return Vector3.Lerp(color, fog, Math.Clamp(thick, 0, .97f));
    }

    public Vector3 Sky(float across, float up)
    {
        var look = Vector3.Normalize(new(across, up, 1));
        var t = Math.Clamp(look.Y * 2.1f, 0, 1);
        var color = Vector3.Lerp(air.Horizon, air.Zenith, MathF.Pow(t, .62f));
        var sun = MathF.Max(0, Vector3.Dot(look, air.SunFrom));
        color +=
            air.Sun * (.07f * MathF.Pow(sun, 10) + .22f * MathF.Pow(sun, 120) + 3f * Smooth(.99955f, .99972f, sun));
        if (air.Clouds <= 0)
            return color;
        // A layer of clouds far above, seen in perspective; thicker parts are darker, edges near the sun shine.
        var flat = 1.2f / (MathF.Max(0, look.Y) + .085f);
        float u = across * flat * 1.1f + land.Seed * 3;
        float v = flat * 1.25f;
        var warp = Noise.Layers(u * .7f, v * .7f, 3, 31);
        float Dense(float du, float dv) =>
            Noise.Layers((u + du) * .9f + warp * .8f, (v + dv) * 1.7f + warp * .5f, 6, 40);
        var body = Dense(0, 0);
        var cover = Smooth(.55f - air.Clouds * .8f, .95f - air.Clouds * .7f, body + .12f);
        var toward = Vector2.Normalize(new(air.SunFrom.X - across, air.SunFrom.Y - up + .05f)) * .16f;
        var edge = Math.Clamp((body - Dense(toward.X, -toward.Y)) * 2.6f + .5f, 0, 1);
        var cloud =
            Vector3.Lerp(air.CloudDark, air.CloudLit, Math.Clamp(edge * .75f + .35f * MathF.Pow(sun, 6), 0, 1))
            + air.Sun * .22f * MathF.Pow(sun, 24) * (1 - cover);
        cloud = Vector3.Lerp(cloud, air.Horizon, MathF.Exp(-look.Y * 11) * .8f);
        return Vector3.Lerp(color, cloud, cover * .92f * Smooth(.0f, .07f, look.Y));
    }

    /// <summary>Finds out which row each pixel of water mirrors.</summary>
    void FindMirroredRows(int x, Vector3[] pixels, float[] depth)
    {
        float Waterline(int row) =>
            depth[row * width + x] == float.MaxValue
                ? Horizon * height
                : Horizon * height + EyeHeight / depth[row * width + x] * Focal;
        // A pixel is mirrored as far below its waterline as it stands above it. Where several meet, the nearest one
        // hides the others.
        var source = new int[height];
        for (var row = 0; row < height; row++)
        {
            if (pixels[row * width + x].X < 0)
                continue;
            var below = (int)(2 * Waterline(row) - row);
            if (below <= row || below >= height || pixels[below * width + x].X >= 0)
                continue;
            if (source[below] == 0 || depth[row * width + x] <= depth[source[below] * width + x])
                source[below] = row;
        }
        var last = 0;
        for (var row = 1; row < height; row++)
        {
            if (pixels[row * width + x].X < 0)
                last = shownRows[row * width + x] =
                    source[row] > 0 ? source[row]
                    : row > 2 * Horizon * height ? -1
                    : last;
            else if (Waterline(row) - row < 4)
                last = row;
        }
    }

    /// <summary>Paints the water with what it mirrors, distorted by small waves.</summary>
    void PaintWater(int x, Vector3[] pixels, float[] depth)
    {
        var across = (x + .5f - width / 2f) / Focal;
        for (var row = 1; row < height; row++)
        {
            if (pixels[row * width + x].X >= 0)
                continue;
            var z = depth[row * width + x];
            var wave = Noise.Layers(across * z * .02f, z * .07f, 3, 60);
            var near = height / 1440f * Math.Clamp((row / (height * Horizon) - 1) * 2.4f, 0, 1);
            var stretch = wave * 34 * near;
            // Distort sideways as well. Otherwise the reflections of upright edges would be perfectly straight.
            var sway = (int)(Noise.Layers(across * z * .008f, z * .35f, 2, 61) * 48 * near);
            var aside = Math.Clamp(x + sway, 0, width - 1);
            var above = shownRows[Math.Clamp(row + (int)stretch, 1, height - 1) * width + aside];
            if (above == 0)
                (above, aside) = (shownRows[row * width + x], x);
            var shown = above < 0 ? new(-1) : pixels[above * width + aside];
            if (shown.X < 0)
                shown = Sky(across, (row + stretch - Horizon * height) / Focal);
            var look = Vector3.Normalize(new(across, -(row - Horizon * height) / Focal, 1));
            var fresnel = .25f + .75f * MathF.Pow(1 + look.Y, 4);
            var glitter =
                MathF.Pow(
                    MathF.Max(
                        0,
                        Vector3.Dot(Vector3.Normalize(new(across + wave * .05f, -look.Y + wave * .12f, 1)), air.SunFrom)
                    ),
                    220
                ) * 1.4f;
            var deep = air.Ambient * new Vector3(.1f, .22f, .26f);
            mirrored[row * width + x] = Haze(
                Vector3.Lerp(deep, shown * .92f, fresnel) + air.Sun * glitter * .5f,
                across,
                z,
                0
            );
        }
    }

    /// <summary>Fills the coarse map that says how much sunlight reaches each place past the ridges.</summary>
    void CastShadows()
    {
        var heights = new float[ShadowSide * ShadowSide];
        Parallel.For(0, ShadowSide, j =>
        {
            for (var i = 0; i < ShadowSide; i++)
            {
                var (x, z) = Place(i, j);
                heights[j * ShadowSide + i] = land.Height(x, z, 7);
            }
        });
        Parallel.For(0, ShadowSide, j =>
        {
            for (var i = 0; i < ShadowSide; i++)
            {
                var (x, z) = Place(i, j);
                // Cells are larger far away, and need more tolerance. Otherwise a crest would cast dotted shadows on
                // itself.
                var light = 1f;
                var bias = 12 + z * .006f;
                for (var s = 1; s < 40 && light > 0; s++)
                {
                    var far = 40 * s * (1 + s * .12f);
                    var h = heights[j * ShadowSide + i] + far * air.SunFrom.Y + bias;
                    var (ci, cj) = Cell(x + air.SunFrom.X * far, z + air.SunFrom.Z * far);
                    if (ci < 0 || cj < 0 || ci >= ShadowSide || cj >= ShadowSide)
                        break;
                    light = MathF.Min(light, .5f + (h - heights[(int)cj * ShadowSide + (int)ci]) / (far * .12f));
                }
                shadows[j * ShadowSide + i] = Math.Clamp(light, 0, 1);
            }
        });
    }

    // Cells of the shadow map are small near the viewer and large far away, like the picture's perspective.
    (float X, float Z) Place(int i, int j)
    {
        var z = Near * .8f * MathF.Pow(Far / Near * 1.3f, j / (ShadowSide - 1f));
        return ((i / (ShadowSide - 1f) * 2 - 1) * Wide * 1.15f * z, z);
    }

    (float I, float J) Cell(float x, float z)
    {
        if (z <= 0)
            return (-1, -1);
        return (
            (x / (Wide * 1.15f * z) + 1) / 2 * (ShadowSide - 1),
            MathF.Log(z / (Near * .8f)) / MathF.Log(Far / Near * 1.3f) * (ShadowSide - 1)
        );
    }

    float Shadow(float x, float z)
    {
        var (i, j) = Cell(x, z);
        i = Math.Clamp(i, 0, ShadowSide - 1.01f);
        j = Math.Clamp(j, 0, ShadowSide - 1.01f);
        int ci = (int)i;
        int cj = (int)j;
        float u = i - ci;
        float v = j - cj;
        float At(int a, int b) => shadows[b * ShadowSide + a];
        return (At(ci, cj) * (1 - u) + At(ci + 1, cj) * u) * (1 - v)
            + (At(ci, cj + 1) * (1 - u) + At(ci + 1, cj + 1) * u) * v;
    }

    static float Smooth(float from, float to, float v)
    {
        var t = Math.Clamp((v - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Converts a screen colour to linear light.</summary>
    public static Vector3 Light(Vector3 c) =>
        new Vector3(MathF.Pow(c.X, 2.2f), MathF.Pow(c.Y, 2.2f), MathF.Pow(c.Z, 2.2f)) * 1.35f;

    const float Exposure = .74f;
    const float Colorful = 1.22f;
    const float Contrast = .45f;

    static Vector3 Tone(Vector3 c)
    {
        c = Vector3.Max(c, default) * Exposure;
        c = c * (c * 2.51f + new Vector3(.03f)) / (c * (c * 2.43f + new Vector3(.59f)) + new Vector3(.14f));
        c = new(
            MathF.Pow(Math.Clamp(c.X, 0, 1), 1 / 2.2f),
            MathF.Pow(Math.Clamp(c.Y, 0, 1), 1 / 2.2f),
            MathF.Pow(Math.Clamp(c.Z, 0, 1), 1 / 2.2f)
        );
        // Raise saturation and contrast a little, for a painted look.
        c = Vector3.Lerp(Grey(c), c, Colorful);
        c = Vector3.Clamp(c, default, Vector3.One);
        return Vector3.Lerp(c, c * c * (new Vector3(3) - 2 * c), Contrast);
    }

    static Vector3 Grey(Vector3 c) => new(Vector3.Dot(c, new(.3f, .59f, .11f)));

    /// <summary>Returns the linear light that <see cref="Tone"/> turns into this screen colour.</summary>
    public static Vector3 Untoned(Vector3 shown)
    {
        var c = new Vector3(Flat(shown.X), Flat(shown.Y), Flat(shown.Z));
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
