using System.Numerics;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace ArtTool.Models;

/// <summary>
/// The renderer of a model, with sun, sky and soft shadows, into a picture with a transparent background.
/// </summary>
sealed partial class Renderer(Shape model, Stage stage, IReadOnlyList<Material> materials, int width, int height)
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

    const int GroundKind = -1;
    const int NothingKind = -2;
    static readonly (int Right, int Down)[] neighbours = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    /// <summary>What a ray has hit.</summary>
    struct Sample
    {
        public Vector4 Color;

        /// <summary>
        /// The number of the material, or <see cref="GroundKind"/> or <see cref="NothingKind"/>, which are below 0.
        /// </summary>
        public int Kind;

        public Vector3 Normal;
        public float Depth;
    }

    /// <summary>What eight rays have hit.</summary>
    /// <param name="Hit">The rays that have hit the model.</param>
    /// <param name="OnGround">The rays that have hit the ground instead.</param>
    readonly record struct Surfaces(V Hit, V OnGround, V Material, V3 Point, V3 Normal, V Distance);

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
        var (from, along) = CreateRays(xs, ys);
        var hit = FollowRays(from, along, out var distance);
        var point = from + along * distance;
        var normal = new V3(Simd.Zero, Simd.One, Simd.Zero);
        var localNormal = normal;
        var touch = new NearestSurface { Distance = Simd.Of(1e6f) };
        if (Simd.Any(hit))
        {
            normal = NormalAt(point);
            bodies.UpdateNearest(point, ref touch);
            var beside = new NearestSurface { Distance = Simd.Of(1e6f) };
            bodies.UpdateNearest(point + normal * Simd.Of(near * 2), ref beside);
            localNormal = (beside.LocalPoint - touch.LocalPoint).Unit();
        }
        var onGround = stage.Shadow > 0 ? FindGround(from, along, hit, ref point) : V.Zero;
        var surfaces = new Surfaces(hit, onGround, touch.Material, point, normal, distance);
        FindLight(surfaces, xs, ys, lights, around);
        V sunlight = lights[0];
        V openness = lights[1];
        for (var i = 0; i < Simd.Lanes; i++)
        {
            if (hit.AsInt32()[i] != 0)
            {
                var kind = (int)touch.Material[i];
                var color = Shade(
                    materials[kind],
                    touch.LocalPoint[i],
                    localNormal[i],
                    normal[i],
                    along[i],
                    sunlight[i],
                    openness[i],
                    point[i],
                    lights[2..],
                    i
                );
                found[i] = new()
                {
                    Color = new(color, 1),
                    Kind = kind,
                    Normal = normal[i],
                    Depth = distance[i],
                };
            }
            else if (onGround.AsInt32()[i] != 0)
            {
                var shadow = stage.Shadow * (1 - .75f * sunlight[i] - .25f * openness[i]);
                found[i] = new() { Color = new(0, 0, 0, shadow < .004f ? 0 : shadow), Kind = GroundKind };
            }
            else
                found[i] = new() { Kind = NothingKind };
        }
    }

    /// <summary>Returns the rays through points of the picture: where they start, and their directions.</summary>
    (V3 From, V3 Along) CreateRays(Span<float> xs, Span<float> ys)
    {
        var unitsPerPixel = stage.Tall / height;
        var across = (Vector256.Create<float>(xs) - Simd.Of(width / 2f)) * Simd.Of(unitsPerPixel);
        var upwards = (Simd.Of(height / 2f) - Vector256.Create<float>(ys)) * Simd.Of(unitsPerPixel);
        var plane = new V3(stage.Target) + new V3(axes.Right) * across + new V3(axes.Up) * upwards;
        var into = new V3(axes.Into);
        if (stage.Eye <= 0)
            return (plane - into * Simd.Of(reach * 2), into);
        var eye = new V3(stage.Target - axes.Into * stage.Eye);
        return (eye, (plane - eye).Unit());
    }

    /// <summary>Returns which rays hit the model, and how long they are.</summary>
    V FollowRays(in V3 from, in V3 along, out V distance)
    {
        // Follow the rays only within the ball around the model, because nothing lies outside.
        var toMiddle = new V3(model.Center) - from;
        var atMiddle = toMiddle.Dot(along);
        var aside = toMiddle.Dot(toMiddle) - atMiddle * atMiddle;
        var room = Simd.Of(model.Radius * model.Radius * 1.02f) - aside;
        var going = Vector256.GreaterThan(room, Simd.Zero);
        distance = Simd.Max(atMiddle - Vector256.Sqrt(Simd.Max(room, Simd.Zero)), Simd.Zero);
        var end = atMiddle + Vector256.Sqrt(Simd.Max(room, Simd.Zero));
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
        return hit | going;
    }

    /// <summary>
    /// Finds the rays that miss the model but reach the ground, where they can hit the model's shadow. Moves their
    /// points there.
    /// </summary>
    static V FindGround(in V3 from, in V3 along, V hit, ref V3 point)
    {
        var toGround = -from.Y / along.Y;
        var onGround = ~hit & Vector256.GreaterThan(toGround, Simd.Zero);
        point = new(
            Simd.Select(onGround, from.X + along.X * toGround, point.X),
            Simd.Select(onGround, from.Y + along.Y * toGround, point.Y),
            Simd.Select(onGround, from.Z + along.Z * toGround, point.Z)
        );
        return onGround;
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
}
