using System.Numerics;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace ArtTool.Models;

/// <summary>
/// The renderer of a model, with sun, sky and soft shadows, into a picture with a transparent background.
/// </summary>
sealed class Renderer(Shape model, Stage stage, IReadOnlyList<Material> materials, int width, int height)
{
    /// <summary>The most steps that a ray takes towards the model.</summary>
    const int Steps = 90;

    /// <summary>The number of additional rays for a pixel on an edge.</summary>
    const int RaysMore = 4;

    const int PixelsAtOnce = Simd.Lanes / RaysMore;

    /// <summary>
    /// Tolerance for the rounding differences between eight points that are computed together and one by itself.
    /// </summary>
    const float RoundingTolerance = .02f;

    readonly (Vector3 Right, Vector3 Up, Vector3 Into) axes = stage.Axes();

    /// <summary>The tolerance for distances: a little less than half a pixel.</summary>
    readonly float near = stage.Tall / height * .4f;

    /// <summary>A distance that leads out of the model from every point in it.</summary>
    readonly float reach = model.Radius * 2 + 1;
    readonly BodyGrid bodies = new(model, height);

    /// <summary>Light at the middle of each pixel: the sun's, the sky's, and that of each lamp.</summary>
    readonly float[] shine = new float[width * height * (2 + stage.Lamps.Length)];

    static readonly (int Right, int Down)[] neighbours = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    /// <summary>The point that a ray has hit.</summary>
    struct Sample
    {
        public Vector4 Color;

        /// <summary>The number of the material, -1 for the ground or -2 for nothing.</summary>
        public int Kind;

        public Vector3 Normal;
        public float Depth;
    }

    public SKBitmap Draw()
    {
        var samples = new Sample[width * height];
        Parallel.For(0, height, y => TraceRow(y, samples));
        if (stage.Shadow > 0)
            SoftenShadow(samples);
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var rows = bitmap.GetPixels();
        Parallel.For(0, height, y =>
        {
            Span<int> edges = stackalloc int[PixelsAtOnce];
            var waiting = 0;
            for (var x = 0; x < width; x++)
                if (OnEdge(samples, x, y))
                {
                    edges[waiting++] = x;
                    if (waiting == PixelsAtOnce)
                    {
                        Refine(edges, y, samples, rows);
                        waiting = 0;
                    }
                }
                else
                    Write(rows, y * width + x, samples[y * width + x].Color);
            if (waiting > 0)
                Refine(edges[..waiting], y, samples, rows);
        });
        return bitmap;
    }

    void TraceRow(int y, Sample[] samples)
    {
        Span<float> xs = stackalloc float[Simd.Lanes];
        Span<float> ys = stackalloc float[Simd.Lanes];
        Span<Sample> found = stackalloc Sample[Simd.Lanes];
        Span<V> lights = stackalloc V[2 + stage.Lamps.Length];
        for (var x = 0; x < width; x += Simd.Lanes)
        {
            for (var i = 0; i < Simd.Lanes; i++)
            {
                xs[i] = x + i + .5f;
                ys[i] = y + .5f;
            }
            Trace(xs, ys, found, lights);
            for (var i = 0; i < Simd.Lanes && x + i < width; i++)
            {
                samples[y * width + x + i] = found[i];
                for (var k = 0; k < lights.Length; k++)
                    shine[(y * width + x + i) * lights.Length + k] = lights[k][i];
            }
        }
    }

    /// <summary>
    /// Traces more rays through edge pixels of one row, and mixes them with the ray through the middle.
    /// </summary>
    void Refine(Span<int> pixels, int y, Sample[] samples, nint rows)
    {
        Span<float> xs = stackalloc float[Simd.Lanes];
        Span<float> ys = stackalloc float[Simd.Lanes];
        Span<Sample> found = stackalloc Sample[Simd.Lanes];
        Span<V> lights = stackalloc V[2 + stage.Lamps.Length];
        for (var i = 0; i < Simd.Lanes; i++)
        {
            var ray = i % RaysMore;
            xs[i] = pixels[Math.Min(i / RaysMore, pixels.Length - 1)] + (ray + .5f) / RaysMore;
            ys[i] = y + ((ray * 2 + 1) % (RaysMore + 1) + .5f) / RaysMore;
        }
        Trace(xs, ys, found, lights, samples);
        for (var p = 0; p < pixels.Length; p++)
        {
            var color = samples[y * width + pixels[p]].Color;
            for (var i = 0; i < RaysMore; i++)
                color += found[p * RaysMore + i].Color;
            Write(rows, y * width + pixels[p], color / (RaysMore + 1));
        }
    }

    static unsafe void Write(nint rows, int pixel, Vector4 color)
    {
        var to = (byte*)rows + pixel * 4;
        for (var c = 0; c < 4; c++)
            to[c] = (byte)(Math.Clamp(color[c], 0, 1) * 255 + .5f);
    }

    /// <summary>
    /// Blurs the shadow on the ground, which would otherwise show steps, and fades it out before the edge of the
    /// picture.
    /// </summary>
    void SoftenShadow(Sample[] all)
    {
        var reach = Math.Max(2, height / 36);
        var dark = new float[all.Length];
        for (var i = 0; i < all.Length; i++)
            dark[i] = all[i].Color.W;
        foreach (var (step, count) in new[] { (1, width), (width, height) })
        {
            var from = (float[])dark.Clone();
            Parallel.For(0, all.Length, i =>
            {
                if (all[i].Kind >= 0)
                    return;
                var at = step == 1 ? i % width : i / width;
                float sum = 0;
                float weight = 0;
                for (var k = Math.Max(-reach, -at); k <= Math.Min(reach, count - 1 - at); k++)
                {
                    var j = i + k * step;
                    if (all[j].Kind >= 0)
                        continue;
                    sum += from[j];
                    weight++;
                }
                dark[i] = sum / weight;
            });
        }
        var edgeWidth = height * .14f;
        for (var i = 0; i < all.Length; i++)
        {
            if (all[i].Kind >= 0)
                continue;
            var toEdge = MathF.Min(
                MathF.Min(i % width, width - 1 - i % width),
                MathF.Min(i / width, height - 1 - i / width)
            );
            var strength = dark[i] * Math.Clamp(toEdge / edgeWidth, 0, 1);
            all[i] = new() { Color = new(0, 0, 0, strength < .01f ? 0 : strength), Kind = all[i].Kind };
        }
    }

    /// <summary>Returns whether an edge runs through the pixel. Only such pixels need more than one ray.</summary>
    bool OnEdge(Sample[] all, int x, int y)
    {
        ref var here = ref all[y * width + x];
        foreach (var (right, down) in neighbours)
        {
            int nx = x + right;
            int ny = y + down;
            if (nx < 0 || ny < 0 || nx >= width || ny >= height)
                continue;
            ref var there = ref all[ny * width + nx];
            if (here.Kind != there.Kind)
                return true;
            if (here.Kind < 0)
                continue;
            if (MathF.Abs(here.Depth - there.Depth) > near * 6 || Vector3.Dot(here.Normal, there.Normal) < .8f)
                return true;
            if ((here.Color - there.Color).LengthSquared() > .03f)
                return true;
        }
        return false;
    }

    /// <summary>Traces eight rays, each through a point of the picture.</summary>
    /// <param name="lights">Receives the light at each point: the sun's, the sky's, and that of each lamp.</param>
    /// <param name="around">The results for the middles of all pixels; null while these are traced. Most further points
    /// can take over the light of their neighbours.</param>
    void Trace(Span<float> xs, Span<float> ys, Span<Sample> found, Span<V> lights, Sample[]? around = null)
    {
        var unitsPerPixel = stage.Tall / height;
        var px = (Vector256.Create<float>(xs) - Simd.Of(width / 2f)) * Simd.Of(unitsPerPixel);
        var py = (Simd.Of(height / 2f) - Vector256.Create<float>(ys)) * Simd.Of(unitsPerPixel);
        V3 right = new(axes.Right);
        V3 up = new(axes.Up);
        V3 into = new(axes.Into);
        var plane = new V3(stage.Target) + right * px + up * py;
        V3 from;
        V3 along;
        if (stage.Eye > 0)
        {
            from = new V3(stage.Target - axes.Into * stage.Eye);
            along = (plane - from).Unit();
        }
        else
            (from, along) = (plane - into * Simd.Of(reach * 2), into);

        // Follow the rays only within the ball around the model, because nothing lies outside.
        var toMiddle = new V3(model.Center) - from;
        var atMiddle = toMiddle.Dot(along);
        var aside = toMiddle.Dot(toMiddle) - atMiddle * atMiddle;
        var room = Simd.Of(model.Radius * model.Radius * 1.02f) - aside;
        var meets = Vector256.GreaterThan(room, Simd.Zero);
        var distance = Simd.Max(atMiddle - Vector256.Sqrt(Simd.Max(room, Simd.Zero)), Simd.Zero);
        var end = atMiddle + Vector256.Sqrt(Simd.Max(room, Simd.Zero));
        var going = meets;
        var hit = V.Zero;
        for (var i = 0; i < Steps && Simd.Any(going); i++)
        {
            var toSurface = bodies.DistanceTo(from + along * distance);
            var arrived = Vector256.LessThan(toSurface, Simd.Of(near * .5f)) & going;
            hit |= arrived;
            going &= ~arrived;
            distance += Simd.Select(going, toSurface, Simd.Zero);
            going &= Vector256.LessThan(distance, end);
        }
        // A ray that is still going after the last step runs along a surface. Treat it as a hit.
        hit |= going;

        var point = from + along * distance;
        var shadeNormal = new V3(Simd.Zero, Simd.One, Simd.Zero);
        var touch = new NearestSurface { Distance = Simd.Of(1e6f) };
        var localNormal = shadeNormal;
        if (Simd.Any(hit))
        {
            shadeNormal = NormalAt(point);
            bodies.UpdateNearest(point, ref touch);
            var beside = new NearestSurface { Distance = Simd.Of(1e6f) };
            bodies.UpdateNearest(point + shadeNormal * Simd.Of(near * 2), ref beside);
            localNormal = (beside.LocalPoint - touch.LocalPoint).Unit();
        }
        // Rays that miss the model can still hit its shadow on the ground.
        var onGround = V.Zero;
        if (stage.Shadow > 0)
        {
            var toGround = -from.Y / along.Y;
            onGround = ~hit & Vector256.GreaterThan(toGround, Simd.Zero);
            point = new(
                Simd.Select(onGround, from.X + along.X * toGround, point.X),
                Simd.Select(onGround, from.Y + along.Y * toGround, point.Y),
                Simd.Select(onGround, from.Z + along.Z * toGround, point.Z)
            );
        }
        lights.Fill(Simd.One);
        var dark = hit | onGround;
        if (around != null && Simd.Any(dark))
            dark &= ~TakeNeighboursLight(around, xs, ys, hit, onGround, touch.Material, shadeNormal, distance, lights);
        if (Simd.Any(dark))
        {
            var start = point + shadeNormal * Simd.Of(near * 3);
            var (sunny, soft) = Simd.Any(hit)
                ? FindSunlit(hit, onGround, touch.Material, shadeNormal)
                : (onGround, Simd.Zero);
            sunny &= dark;
            lights[0] = Simd.Select(
                dark,
                stage.Sun == default || !Simd.Any(sunny) ? Simd.Zero : Sunlight(start, sunny),
                lights[0]
            );
            lights[1] = Simd.Select(dark, Openness(point, shadeNormal), lights[1]);
            for (var k = 0; k < stage.Lamps.Length; k++)
                lights[2 + k] = Simd.Select(
                    dark,
                    Lamplight(start, stage.Lamps[k], hit & dark, shadeNormal, soft),
                    lights[2 + k]
                );
        }
        V light = lights[0];
        V open = lights[1];
        for (var i = 0; i < Simd.Lanes; i++)
        {
            if (hit.AsInt32()[i] != 0)
            {
                var kind = (int)touch.Material[i];
                var n = shadeNormal[i];
                var color = Shade(
                    materials[kind],
                    touch.LocalPoint[i],
                    localNormal[i],
                    n,
                    along[i],
                    light[i],
                    open[i],
                    point[i],
                    lights[2..],
                    i
                );
                found[i] = new()
                {
                    Color = new(color, 1),
                    Kind = kind,
                    Normal = n,
                    Depth = distance[i],
                };
            }
            else if (onGround.AsInt32()[i] != 0)
            {
                var shadow = stage.Shadow * (1 - .75f * light[i] - .25f * open[i]);
                found[i] = new() { Color = new(0, 0, 0, shadow < .004f ? 0 : shadow), Kind = -1 };
            }
            else
                found[i] = new() { Kind = -2 };
        }
    }

    /// <summary>
    /// Gives points the light of the neighbouring pixels that show the same surface, unless a shadow ends between
    /// those.
    /// </summary>
    /// <returns>The points that have received their light.</returns>
    V TakeNeighboursLight(
        Sample[] around,
        Span<float> xs,
        Span<float> ys,
        V hit,
        V onGround,
        V material,
        in V3 normal,
        V depth,
        Span<V> lights
    )
    {
        const float alike = .08f;
        Span<float> low = stackalloc float[lights.Length];
        Span<float> high = stackalloc float[lights.Length];
        Span<float> sum = stackalloc float[lights.Length];
        Span<int> found = stackalloc int[Simd.Lanes];
        for (var i = 0; i < Simd.Lanes; i++)
        {
            var solid = hit.AsInt32()[i] != 0;
            if (!solid && onGround.AsInt32()[i] == 0)
                continue;
            var kind = solid ? (int)material[i] : -1;
            var own = normal[i];
            low.Fill(1);
            high.Clear();
            sum.Clear();
            var count = 0;
            int left = Math.Max((int)xs[i] - 1, 0);
            int right = Math.Min((int)xs[i] + 1, width - 1);
            for (var y = Math.Max((int)ys[i] - 1, 0); y <= Math.Min((int)ys[i] + 1, height - 1); y++)
            for (var x = left; x <= right; x++)
            {
                ref var other = ref around[y * width + x];
                if (
                    other.Kind != kind
                    || solid && (MathF.Abs(other.Depth - depth[i]) > near * 6 || Vector3.Dot(other.Normal, own) < .8f)
                )
                    continue;
                count++;
                var otherLights = shine.AsSpan((y * width + x) * lights.Length, lights.Length);
                for (var k = 0; k < otherLights.Length; k++)
                {
                    low[k] = MathF.Min(low[k], otherLights[k]);
                    high[k] = MathF.Max(high[k], otherLights[k]);
                    sum[k] += otherLights[k];
                }
            }
            var isSame = count > 0;
            for (var k = 0; k < lights.Length; k++)
                isSame &= high[k] - low[k] < alike;
            if (!isSame)
                continue;
            found[i] = -1;
            for (var k = 0; k < lights.Length; k++)
                lights[k] = lights[k].WithElement(i, sum[k] / count);
        }
        return Vector256.Create<int>(found).AsSingle();
    }

    /// <summary>
    /// Returns which points can be in the sun at all, and how far light wraps around the material of each.
    /// </summary>
    (V Sunny, V Soft) FindSunlit(V hit, V onGround, V material, in V3 normal)
    {
        Span<float> soft = stackalloc float[Simd.Lanes];
        for (var i = 0; i < Simd.Lanes; i++)
            soft[i] = hit.AsInt32()[i] != 0 ? materials[(int)material[i]].Soft : 0;
        var creeps = Vector256.Create<float>(soft);
        var from =
            Simd.Select(Vector256.GreaterThan(creeps, Simd.Zero), Simd.Max(creeps, Simd.Of(.3f)), Simd.Zero)
            + Simd.Of(RoundingTolerance);
        return (onGround | hit & Vector256.GreaterThan(normal.Dot(new V3(stage.SunFrom)), -from), creeps);
    }

    /// <summary>Returns the direction that points away from the surface.</summary>
    V3 NormalAt(in V3 p)
    {
        var e = Simd.Of(near);
        var m = Simd.Of(-near);
        V a = bodies.DistanceTo(p + new V3(e, m, m));
        V b = bodies.DistanceTo(p + new V3(m, m, e));
        V c = bodies.DistanceTo(p + new V3(m, e, m));
        V d = bodies.DistanceTo(p + new V3(e, e, e));
        return new V3(a - b - c + d, c + d - a - b, b + d - a - c).Unit();
    }

    /// <summary>Returns how much of the sky a point sees, estimated from the free space along its normal.</summary>
    V Openness(in V3 p, in V3 normal)
    {
        var closed = Simd.Zero;
        var weight = 1f;
        var size = stage.Tall * .012f;
        for (var i = 1; i <= 5; i++)
        {
            var h = size * i * i * .6f;
            closed +=
                (Simd.Of(h) - Simd.Min(bodies.SmoothDistanceTo(p + normal * Simd.Of(h)), Simd.Of(h)))
                * Simd.Of(weight / h);
            weight *= .75f;
        }
        return Simd.Clamp(Simd.One - closed * Simd.Of(.42f), 0, 1);
    }

    /// <summary>
    /// Returns how far a ray of light must be followed. Once it has left the model behind, nothing can shade it any
    /// more.
    /// </summary>
    /// <param name="sharp">Sharpness of the shadow. The ray is unshaded if the space beside it is free to 1/sharp of
    /// its length.</param>
    V EndOf(in V3 from, in V3 along, float sharp)
    {
        var toMiddle = new V3(model.Center) - from;
        var ahead = toMiddle.Dot(along);
        var aside = toMiddle.Dot(toMiddle) - ahead * ahead;
        var ball = Simd.Of(model.Radius * (1 + 1.3f / sharp)) + Simd.Max(ahead, Simd.Zero) * Simd.Of(1 / sharp);
        var room = ball * ball - aside;
        return Simd.Select(
            Vector256.GreaterThan(room, Simd.Zero),
            ahead + Vector256.Sqrt(Simd.Max(room, Simd.Zero)),
            Simd.Zero
        );
    }

    V Sunlight(in V3 from, V wanted)
    {
        var along = new V3(stage.SunFrom);
        var distance = Simd.Of(near * 2);
        var light = Simd.Select(wanted, Simd.One, Simd.Zero);
        // Most of the ground around a model is certainly outside its shadow, and needs no further steps.
        var toMiddle = new V3(model.Center) - from;
        var ahead = Simd.Max(toMiddle.Dot(along), Simd.Zero);
        var aside = (toMiddle - along * ahead).Length();
        if (!Simd.Any(Vector256.LessThan(aside, Simd.Of(model.Radius) + ahead * Simd.Of(.1f))))
            return light;
        var end = Simd.Min(EndOf(from, along, 11), Simd.Of(reach));
        for (var i = 0; i < 36; i++)
        {
            var going = Vector256.GreaterThan(light, Simd.Zero) & Vector256.LessThan(distance, end);
            if (!Simd.Any(going))
                break;
            var toSurface = bodies.SmoothDistanceTo(from + along * distance);
            light = Simd.Select(going, Simd.Min(light, toSurface * Simd.Of(11) / distance), light);
            distance += Simd.Clamp(toSurface, near * 2, reach * .2f);
        }
        light = Simd.Clamp(light, 0, 1);
        return light * light * (Simd.Of(3) - light - light);
    }

    /// <summary>
    /// Returns how much of a lamp's light reaches a point. The last part of the way is ignored, so that the lamp's
    /// holder casts no shadow.
    /// </summary>
    V Lamplight(in V3 from, Lamp lamp, V hit, in V3 normal, V soft)
    {
        var toLamp = new V3(lamp.At) - from;
        var along = toLamp.Unit();
        var wanted = hit & Vector256.GreaterThan(normal.Dot(along), -soft - Simd.Of(.1f + RoundingTolerance));
        if (!Simd.Any(wanted))
            return Simd.Zero;
        var end = Simd.Min(toLamp.Length() - Simd.Of(.3f), EndOf(from, along, 16));
        V distance = Simd.Of(near * 4);
        V light = Simd.Select(wanted, Simd.One, Simd.Zero);
        for (var i = 0; i < 44; i++)
        {
            var going = Vector256.LessThan(distance, end) & Vector256.GreaterThan(light, Simd.Zero);
            if (!Simd.Any(going))
                break;
            var toSurface = bodies.SmoothDistanceTo(from + along * distance);
            light = Simd.Select(going, Simd.Min(light, toSurface * Simd.Of(16) / distance), light);
            distance += Simd.Clamp(toSurface * Simd.Of(.8f), .03f, .4f);
        }
        light = Simd.Clamp(light, 0, 1);
        return light * light * (Simd.Of(3) - light - light);
    }

    Vector3 Shade(
        Material m,
        Vector3 local,
        Vector3 localNormal,
        Vector3 n,
        Vector3 into,
        float light,
        float open,
        Vector3 at,
        ReadOnlySpan<V> lamps,
        int lane
    )
    {
        var color = m.ColorAt(local, localNormal);
        if (m.Glow > 0)
            return Tone(color * m.Glow);
        var toSun = stage.SunFrom;
        var facing = Vector3.Dot(n, toSun);
        var wrapped = m.Soft > 0 ? MathF.Max(0, (facing + m.Soft) / (1 + m.Soft)) : MathF.Max(0, facing);
        var sky = Vector3.Lerp(stage.Ground, stage.Sky, n.Y * .5f + .5f) * open;
        var mirror = Vector3.Reflect(into, n);
        var edge = MathF.Pow(Math.Clamp(1 + Vector3.Dot(n, into), 0, 1), 4);

        var dull = color * (1 - m.Metal) * (stage.Sun * wrapped * light + sky);
        if (m.Soft > 0)
            dull += color * new Vector3(.5f, .12f, .06f) * m.Soft * MathF.Max(0, .4f - MathF.Abs(facing - .1f)) * light;

        // Add a highlight of the sun. Smooth surfaces also mirror a room: bright above, a light band at the horizon,
        // dark below.
        var halfway = Vector3.Normalize(toSun - into);
        var gloss = 2 / MathF.Max(m.Rough * m.Rough * m.Rough * m.Rough, .0005f);
        var glint =
            MathF.Pow(MathF.Max(0, Vector3.Dot(n, halfway)), gloss) * (gloss + 2) * .04f * light * MathF.Max(0, facing);
        var shine = Vector3.Lerp(new Vector3((.04f + .3f * edge) * (1 - m.Rough)), color, m.Metal);
        var level = mirror.Y + .12f * mirror.X;
        var blur = .12f + m.Rough * .6f;
        float Step(float at) => Math.Clamp((level - at) / blur + .5f, 0, 1);
        var room =
            Vector3.Lerp(
                stage.Ground * .25f + stage.Sun * stage.Floor,
                stage.Sky * .75f + stage.Sun * .12f,
                Step(-.05f)
            )
            + stage.Sun * .4f * Step(.45f) * (1 - Step(.85f));
        var bright = shine * (stage.Sun * glint + room * open * (m.Metal * 1.1f + .35f));
        var rim =
            stage.Rim
            * MathF.Pow(Math.Clamp(1 + Vector3.Dot(n, into), 0, 1), 2.5f)
            * MathF.Max(0, Vector3.Dot(n, stage.RimFrom))
            * (.3f + open * .7f);
        for (var k = 0; k < lamps.Length; k++)
        {
            var lamp = stage.Lamps[k];
            var toLamp = lamp.At - at;
            var distanceSquared = toLamp.LengthSquared();
            toLamp /= MathF.Sqrt(distanceSquared);
            var lampLight =
                lamp.Color * ((.12f + .88f * lamps[k][lane]) / (1 + distanceSquared / (lamp.Reach * lamp.Reach)));
            var toward = Vector3.Dot(n, toLamp);
            dull += color * (1 - m.Metal * .8f) * lampLight * MathF.Max(0, (toward + m.Soft + .1f) / (1.1f + m.Soft));
            var shiny = MathF.Pow(MathF.Max(0, Vector3.Dot(n, Vector3.Normalize(toLamp - into))), MathF.Min(gloss, 90));
            bright += shine * lampLight * shiny * (1 - m.Rough * .7f) * 2.2f * MathF.Max(0, toward);
        }
        return Tone(dull + bright + rim * (new Vector3(.35f) + .65f * color));
    }

    /// <summary>
    /// Converts light to a screen colour. Strong light is compressed, so that it doesn't turn into plain white.
    /// </summary>
    Vector3 Tone(Vector3 c)
    {
        c *= stage.Exposure * .62f;
        c = c * (c * 2.51f + new Vector3(.03f)) / (c * (c * 2.43f + new Vector3(.59f)) + new Vector3(.14f));
        c = Vector3.Lerp(c, new Vector3(Vector3.Dot(c, new(.25f, .6f, .15f))), .14f);
        return new(
            MathF.Pow(Math.Clamp(c.X, 0, 1), 1 / 2.2f),
            MathF.Pow(Math.Clamp(c.Y, 0, 1), 1 / 2.2f),
            MathF.Pow(Math.Clamp(c.Z, 0, 1), 1 / 2.2f)
        );
    }
}
