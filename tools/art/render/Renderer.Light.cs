using System.Numerics;
using System.Runtime.Intrinsics;

namespace ArtTool.Models;

// The light on the surfaces of a model, and their colours in it.
sealed partial class Renderer
{
    /// <summary>
    /// Finds the light at surfaces: the sun's, the sky's, and that of each lamp. Points without a surface count as lit.
    /// </summary>
    void FindLight(in Surfaces surfaces, Span<float> xs, Span<float> ys, Span<V> lights, Sample[]? around)
    {
        lights.Fill(Simd.One);
        var wanted = surfaces.Hit | surfaces.OnGround;
        if (around != null && Simd.Any(wanted))
            wanted &= ~TakeNeighboursLight(around, xs, ys, surfaces, lights);
        if (!Simd.Any(wanted))
            return;
        var start = surfaces.Point + surfaces.Normal * Simd.Of(near * 3);
        var (sunny, soft) = Simd.Any(surfaces.Hit) ? FindSunlit(surfaces) : (surfaces.OnGround, Simd.Zero);
        sunny &= wanted;
        var sunlight = stage.Sun == default || !Simd.Any(sunny) ? Simd.Zero : Sunlight(start, sunny);
        lights[0] = Simd.Select(wanted, sunlight, lights[0]);
        lights[1] = Simd.Select(wanted, Openness(surfaces.Point, surfaces.Normal), lights[1]);
        for (var i = 0; i < stage.Lamps.Length; i++)
        {
            var lamplight = Lamplight(start, stage.Lamps[i], surfaces.Hit & wanted, surfaces.Normal, soft);
            lights[2 + i] = Simd.Select(wanted, lamplight, lights[2 + i]);
        }
    }

    /// <summary>
    /// Gives points the light of the neighbouring pixels that show the same surface, unless a shadow ends between
    /// those.
    /// </summary>
    /// <returns>The points that have received their light.</returns>
    V TakeNeighboursLight(Sample[] around, Span<float> xs, Span<float> ys, in Surfaces surfaces, Span<V> lights)
    {
        const float alike = .08f;
        Span<float> low = stackalloc float[lights.Length];
        Span<float> high = stackalloc float[lights.Length];
        Span<float> sum = stackalloc float[lights.Length];
        Span<int> found = stackalloc int[Simd.Lanes];
        for (var i = 0; i < Simd.Lanes; i++)
        {
            var solid = surfaces.Hit.AsInt32()[i] != 0;
            if (!solid && surfaces.OnGround.AsInt32()[i] == 0)
                continue;
            var kind = solid ? (int)surfaces.Material[i] : GroundKind;
            var own = surfaces.Normal[i];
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
                    || solid
                        && (
                            MathF.Abs(other.Depth - surfaces.Distance[i]) > near * 6
                            || Vector3.Dot(other.Normal, own) < .8f
                        )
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
    (V Sunny, V Soft) FindSunlit(in Surfaces surfaces)
    {
        Span<float> soft = stackalloc float[Simd.Lanes];
        for (var i = 0; i < Simd.Lanes; i++)
            soft[i] = surfaces.Hit.AsInt32()[i] != 0 ? materials[(int)surfaces.Material[i]].Soft : 0;
        var creeps = Vector256.Create<float>(soft);
        var from =
            Simd.Select(Vector256.GreaterThan(creeps, Simd.Zero), Simd.Max(creeps, Simd.Of(.3f)), Simd.Zero)
            + Simd.Of(RoundingTolerance);
        var facesSun = Vector256.GreaterThan(surfaces.Normal.Dot(new V3(stage.SunFrom)), -from);
        return (surfaces.OnGround | surfaces.Hit & facesSun, creeps);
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

    /// <summary>Returns how much of the sun's light reaches each of the wanted points.</summary>
    V Sunlight(in V3 from, V wanted)
    {
        const float sharpness = 11;
        var along = new V3(stage.SunFrom);
        var distance = Simd.Of(near * 2);
        var light = Simd.Select(wanted, Simd.One, Simd.Zero);
        // Most of the ground around a model is certainly outside its shadow, and needs no further steps.
        var toMiddle = new V3(model.Center) - from;
        var ahead = Simd.Max(toMiddle.Dot(along), Simd.Zero);
        var aside = (toMiddle - along * ahead).Length();
        if (!Simd.Any(Vector256.LessThan(aside, Simd.Of(model.Radius) + ahead * Simd.Of(.1f))))
            return light;
        var end = Simd.Min(EndOf(from, along, sharpness), Simd.Of(reach));
        for (var i = 0; i < 36; i++)
        {
            var going = Vector256.GreaterThan(light, Simd.Zero) & Vector256.LessThan(distance, end);
            if (!Simd.Any(going))
                break;
            var toSurface = bodies.SmoothDistanceTo(from + along * distance);
            light = Simd.Select(going, Simd.Min(light, toSurface * Simd.Of(sharpness) / distance), light);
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
        const float sharpness = 16;
        var toLamp = new V3(lamp.At) - from;
        var along = toLamp.Unit();
        var wanted = hit & Vector256.GreaterThan(normal.Dot(along), -soft - Simd.Of(.1f + RoundingTolerance));
        if (!Simd.Any(wanted))
            return Simd.Zero;
        var end = Simd.Min(toLamp.Length() - Simd.Of(.3f), EndOf(from, along, sharpness));
        V distance = Simd.Of(near * 4);
        V light = Simd.Select(wanted, Simd.One, Simd.Zero);
        for (var i = 0; i < 44; i++)
        {
            var going = Vector256.LessThan(distance, end) & Vector256.GreaterThan(light, Simd.Zero);
            if (!Simd.Any(going))
                break;
            var toSurface = bodies.SmoothDistanceTo(from + along * distance);
            light = Simd.Select(going, Simd.Min(light, toSurface * Simd.Of(sharpness) / distance), light);
            distance += Simd.Clamp(toSurface * Simd.Of(.8f), .03f, .4f);
        }
        light = Simd.Clamp(light, 0, 1);
        return light * light * (Simd.Of(3) - light - light);
    }

    Vector3 Shade(
        Material material,
        Vector3 local,
        Vector3 localNormal,
        Vector3 normal,
        Vector3 into,
        float sunlight,
        float openness,
        Vector3 point,
        ReadOnlySpan<V> lamps,
        int lane
    )
    {
        var color = material.ColorAt(local, localNormal);
        if (material.Glow > 0)
            return Tone(color * material.Glow);
        var toSun = stage.SunFrom;
        var facing = Vector3.Dot(normal, toSun);
        var wrapped =
            material.Soft > 0 ? MathF.Max(0, (facing + material.Soft) / (1 + material.Soft)) : MathF.Max(0, facing);
        var sky = Vector3.Lerp(stage.Ground, stage.Sky, normal.Y * .5f + .5f) * openness;
        var mirror = Vector3.Reflect(into, normal);
        var edge = MathF.Pow(Math.Clamp(1 + Vector3.Dot(normal, into), 0, 1), 4);

        var dull = color * (1 - material.Metal) * (stage.Sun * wrapped * sunlight + sky);
        if (material.Soft > 0)
            dull +=
                color
                * new Vector3(.5f, .12f, .06f)
                * material.Soft
                * MathF.Max(0, .4f - MathF.Abs(facing - .1f))
                * sunlight;

        // Add a highlight of the sun. Smooth surfaces also mirror a room: bright above, a light band at the horizon,
        // dark below.
        var halfway = Vector3.Normalize(toSun - into);
        var gloss = 2 / MathF.Max(material.Rough * material.Rough * material.Rough * material.Rough, .0005f);
        var glint =
            MathF.Pow(MathF.Max(0, Vector3.Dot(normal, halfway)), gloss)
            * (gloss + 2)
            * .04f
            * sunlight
            * MathF.Max(0, facing);
        var shine = Vector3.Lerp(new Vector3((.04f + .3f * edge) * (1 - material.Rough)), color, material.Metal);
        var level = mirror.Y + .12f * mirror.X;
        var blur = .12f + material.Rough * .6f;
        float Step(float at) => Math.Clamp((level - at) / blur + .5f, 0, 1);
        var room =
            Vector3.Lerp(
                stage.Ground * .25f + stage.Sun * stage.Floor,
                stage.Sky * .75f + stage.Sun * .12f,
                Step(-.05f)
            )
            + stage.Sun * .4f * Step(.45f) * (1 - Step(.85f));
        var bright = shine * (stage.Sun * glint + room * openness * (material.Metal * 1.1f + .35f));
        var rim =
            stage.Rim
            * MathF.Pow(Math.Clamp(1 + Vector3.Dot(normal, into), 0, 1), 2.5f)
            * MathF.Max(0, Vector3.Dot(normal, stage.RimFrom))
            * (.3f + openness * .7f);
        for (var k = 0; k < lamps.Length; k++)
        {
            var lamp = stage.Lamps[k];
            var toLamp = lamp.At - point;
            var distanceSquared = toLamp.LengthSquared();
            toLamp /= MathF.Sqrt(distanceSquared);
            var lampLight =
                lamp.Color * ((.12f + .88f * lamps[k][lane]) / (1 + distanceSquared / (lamp.Reach * lamp.Reach)));
            var toward = Vector3.Dot(normal, toLamp);
            dull +=
                color
                * (1 - material.Metal * .8f)
                * lampLight
                * MathF.Max(0, (toward + material.Soft + .1f) / (1.1f + material.Soft));
            var shiny = MathF.Pow(
                MathF.Max(0, Vector3.Dot(normal, Vector3.Normalize(toLamp - into))),
                MathF.Min(gloss, 90)
            );
            bright += shine * lampLight * shiny * (1 - material.Rough * .7f) * 2.2f * MathF.Max(0, toward);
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
