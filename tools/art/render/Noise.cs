/*
 * Turns whole-number grid coordinates into repeatable random values and blends them into smooth
 * noise for textures and surface patterns. Coordinates and seed are multiplied by odd constants,
 * joined by XOR and then mixed; Hash does this for cells and bumps, while the At functions do it
 * inline, so that corners share products or fill vector lanes. At splits a position into a cell
 * and a fraction, takes a slope at the cell's corners and blends them with Ease; Layers sums
 * several such results. Nothing is kept between calls, so a result depends on the arguments alone.
 */
using System.Numerics;
using System.Runtime.Intrinsics;

namespace ArtTool.Paint;

/// <summary>Smooth random values that are the same on every machine and at every build.</summary>
static class Noise
{
    public static uint Hash(int x, int y = 0, int z = 0)
    {
        // Odd factors lose no bits, so two cells that differ in just one coordinate can't get the
        // same hash.
        var h = unchecked((uint)x * 0x9E3779B1u ^ (uint)y * 0x85EBCA77u ^ (uint)z * 0xC2B2AE3Du);
        // A product carries bits only upwards; the shifts bring the high bits down again, so that
        // the low ones depend on them too.
        h = unchecked((h ^ h >> 15) * 0x2C1B3C6Du);
        h = unchecked((h ^ h >> 12) * 0x297A2D39u);
        return h ^ h >> 15;
    }

    /// <summary>Returns a random value from 0 to 1 for a cell.</summary>
    public static float Cell(int x, int y = 0, int z = 0) => Hash(x, y, z) * (1f / uint.MaxValue);

    /// <summary>Returns a seed for a name, so that its random details stay the same at every build.</summary>
    public static int Seed(string name)
    {
        var h = 2166136261u;
        foreach (var c in name)
            h = unchecked((h ^ c) * 16777619u);
        // The mask clears the sign bit, so a seed is never negative.
        return (int)(Hash((int)h) & 0x7FFFFFFF);
    }

    /// <summary>
    /// Runs from 0 to 1 with no slope or curvature at either end, so neighbouring cells join
    /// without a crease. Halfway, .125 * (.5 * (3 - 15) + 10) gives .5.
    /// </summary>
    static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static int Floor(float v)
    {
        // The cast cuts towards zero: -1.5 becomes -1, which is greater than -1.5, so the result
        // is -2. The value must fit in an int.
        var i = (int)v;
        return v < i ? i - 1 : i;
    }

    /// <summary>
    /// Returns smooth noise from -1 to 1. With a period the pattern repeats, which makes seamless textures.
    /// </summary>
    public static float At(float x, float y, int seed = 0, int period = 0)
    {
        int ix = Floor(x);
        int iy = Floor(y);
        int jx = ix + 1;
        int jy = iy + 1;
        float fx = x - ix;
        float fy = y - iy;
        float u = Ease(fx);
        float v = Ease(fy);
        if (period > 0)
        {
            // Wraps only the corners that are hashed; the fractions above must come from the
            // unwrapped cell. With period 4, cell -1 becomes 3, and the right corner of cell 3
            // becomes 0, so the last cell meets the first.
            ix = (ix % period + period) % period;
            iy = (iy % period + period) % period;
            jx = (jx % period + period) % period;
            jy = (jy % period + period) % period;
        }
        uint left = unchecked((uint)ix * 0x9E3779B1u);
        uint right = unchecked((uint)jx * 0x9E3779B1u);
        uint low = unchecked((uint)iy * 0x85EBCA77u ^ (uint)seed * 0xC2B2AE3Du);
        uint high = unchecked((uint)jy * 0x85EBCA77u ^ (uint)seed * 0xC2B2AE3Du);
        float a = Slope(left ^ low, fx, fy);
        float b = Slope(right ^ low, fx - 1, fy);
        float c = Slope(left ^ high, fx, fy - 1);
        float d = Slope(right ^ high, fx - 1, fy - 1);
        // Blends along x and y at once: u = v = 1 leaves just d. On whole coordinates the noise is
        // 0, as the offset from the corner is 0 there.
        return (a + (b - a) * u + (c - a + (a - b - c + d) * u) * v) * 1.5f;
    }

    /// <summary>
    /// Takes one slope from each half of the hash, from -1 to 1, and returns the height of that
    /// tilted plane at the offset x, y from the corner. The hash arrives unmixed, hence the first
    /// two steps.
    /// </summary>
    static float Slope(uint h, float x, float y)
    {
        h = unchecked((h ^ h >> 15) * 0x2C1B3C6Du);
        h ^= h >> 13;
        return ((h & 0xFFFF) * (2f / 65535) - 1) * x + ((h >> 16) * (2f / 65535) - 1) * y;
    }

    /// <summary>Returns the noise at eight places, each with a seed of its own.</summary>
    public static Vector256<float> At(Vector256<float> x, Vector256<float> y, Vector256<int> seed)
    {
        // Follows the scalar version without a period. Layers picks one or the other by period and
        // count, so change both together.
        Vector256<int> ix = Floor(x);
        Vector256<int> iy = Floor(y);
        Vector256<float> fx = x - Vector256.ConvertToSingle(ix);
        Vector256<float> fy = y - Vector256.ConvertToSingle(iy);
        Vector256<float> one = Vector256<float>.One;
        Vector256<float> u = Ease(fx);
        Vector256<float> v = Ease(fy);
        Vector256<uint> left = ix.AsUInt32() * 0x9E3779B1u;
        Vector256<uint> right = (ix + Vector256<int>.One).AsUInt32() * 0x9E3779B1u;
        var own = seed.AsUInt32() * 0xC2B2AE3Du;
        Vector256<uint> low = iy.AsUInt32() * 0x85EBCA77u ^ own;
        Vector256<uint> high = (iy + Vector256<int>.One).AsUInt32() * 0x85EBCA77u ^ own;
        Vector256<float> a = Slope(left ^ low, fx, fy);
        Vector256<float> b = Slope(right ^ low, fx - one, fy);
        Vector256<float> c = Slope(left ^ high, fx, fy - one);
        Vector256<float> d = Slope(right ^ high, fx - one, fy - one);
        return (a + (b - a) * u + (c - a + (a - b - c + d) * u) * v) * 1.5f;
    }

    static Vector256<int> Floor(Vector256<float> v)
    {
        var i = Vector256.ConvertToInt32(v);
        // A true comparison sets all bits, which is -1 as an int, so adding it steps down where
        // the cast rounded up.
        return i + Vector256.LessThan(v, Vector256.ConvertToSingle(i)).AsInt32();
    }

    static Vector256<float> Ease(Vector256<float> t) =>
        t * t * t * (t * (t * 6 - Vector256.Create(15f)) + Vector256.Create(10f));

    static Vector256<float> Slope(Vector256<uint> h, Vector256<float> x, Vector256<float> y)
    {
        h = (h ^ h >>> 15) * 0x2C1B3C6Du;
        h ^= h >>> 13;
        var one = Vector256<float>.One;
        return (Vector256.ConvertToSingle((h & Vector256.Create(0xFFFFu)).AsInt32()) * (2f / 65535) - one) * x
            + (Vector256.ConvertToSingle((h >>> 16).AsInt32()) * (2f / 65535) - one) * y;
    }

    public static float At(Vector3 p, int seed = 0)
    {
        int ix = Floor(p.X);
        int iy = Floor(p.Y);
        int iz = Floor(p.Z);
        float fx = p.X - ix;
        float fy = p.Y - iy;
        float fz = p.Z - iz;
        float u = Ease(fx);
        float v = Ease(fy);
        float w = Ease(fz);
        // The eight corners of the cube side by side.
        var x = Vector256.Create(0, 1, 0, 1, 0, 1, 0, 1);
        var y = Vector256.Create(0, 0, 1, 1, 0, 0, 1, 1);
        // Bit 0 of a corner's index is its x, bit 1 its y and bit 2 its z; the blend at the end
        // relies on this order.
        var z = Vector256.Create(0, 0, 0, 0, 1, 1, 1, 1);
        // A seed shifts the hashed z by 7919 cells, while the fractions stay as they are.
        var h =
            (x + Vector256.Create(ix)).AsUInt32() * 0x9E3779B1u
            ^ (y + Vector256.Create(iy)).AsUInt32() * 0x85EBCA77u
            ^ (z + Vector256.Create(iz + seed * 7919)).AsUInt32() * 0xC2B2AE3Du;
        h = (h ^ h >>> 15) * 0x2C1B3C6Du;
        h = (h ^ h >>> 12) * 0x297A2D39u;
        h ^= h >>> 15;
        // Each axis takes its slope from ten bits of its own.
        var corners = Part(h, fx, x) + Part(h >>> 10, fy, y) + Part(h >>> 20, fz, z);
        static Vector256<float> Part(Vector256<uint> h, float at, Vector256<int> corner) =>
            (Vector256.ConvertToSingle((h & Vector256.Create(1023u)).AsInt32()) * (2f / 1023) - Vector256<float>.One)
            * (Vector256.Create(at) - Vector256.ConvertToSingle(corner));
        static float Mix(float a, float b, float t) => a + (b - a) * t;
        return 1.3f
            * Mix(
                Mix(Mix(corners[0], corners[1], u), Mix(corners[2], corners[3], u), v),
                Mix(Mix(corners[4], corners[5], u), Mix(corners[6], corners[7], u), v),
                w
            );
    }

    /// <summary>
    /// Returns the height of round bumps, one per unit, for tree crowns, boulders and tufts: 0 between them, up to 1 on
    /// them.
    /// </summary>
    public static float RoundBumps(float x, float y, int seed, int period = 0)
    {
        var best = 0f;
        int cx = Floor(x);
        int cy = Floor(y);
        for (var j = -1; j <= 1; j++)
        for (var i = -1; i <= 1; i++)
        {
            // Only the hash sees the wrapped cell. The centre below uses the unwrapped one, so the
            // bump stays beside the point.
            int px = cx + i;
            int py = cy + j;
            if (period > 0)
            {
                px = (px % period + period) % period;
                py = (py % period + period) % period;
            }
            var h = Hash(px, py, seed);
            // Centres lie .2 to .8 into their cell and radii are at most .85, so a bump two cells
            // away, at least 1.2 off, can't reach the point and 3 by 3 cells suffice.
            float dx = cx + i + .2f + (h & 255) * (.6f / 255) - x;
            float dy = cy + j + .2f + (h >> 8 & 255) * (.6f / 255) - y;
            var size = .5f + (h >> 16 & 255) * (.35f / 255);
            var near = 1 - (dx * dx + dy * dy) / (size * size);
            if (near > 0)
                best = MathF.Max(best, MathF.Sqrt(near) * (.6f + (h >> 24) * (.4f / 255)));
        }
        return best;
    }

    /// <summary>
    /// Returns the sum of several layers of noise, each finer and weaker than the one before, from -1 to 1.
    /// </summary>
    public static float Layers(float x, float y, int count, int seed = 0, int period = 0)
    {
        float sum = 0;
        float weight = 1;
        float totalWeight = 0;
        // Computes eight layers at once and uses the first "count", with the same scales, seeds
        // and weights as the loop below.
        if (period == 0 && count is > 1 and <= 8)
        {
            var finer = Vector256.Create(1f, 2, 4, 8, 16, 32, 64, 128);
            var layers = At(finer * x, finer * y, Vector256.Create(0, 1, 2, 3, 4, 5, 6, 7) + Vector256.Create(seed));
            for (var i = 0; i < count; i++)
            {
                sum += layers[i] * weight;
                totalWeight += weight;
                weight *= .5f;
            }
            return sum / totalWeight;
        }
        for (var i = 0; i < count; i++)
        {
            sum += At(x, y, seed + i, period) * weight;
            totalWeight += weight;
            x *= 2;
            y *= 2;
            // Doubles along with x and y, so that finer layers repeat over the same stretch.
            period *= 2;
            weight *= .5f;
        }
        // Three layers weigh 1 + .5 + .25 = 1.75. The count must be at least 1, as 0 / 0 gives
        // NaN.
        return sum / totalWeight;
    }

    public static float Layers(Vector3 p, int count)
    {
        float sum = 0;
        float weight = 1;
        float totalWeight = 0;
        for (var i = 0; i < count; i++)
        {
            sum += At(p, i) * weight;
            totalWeight += weight;
            // With a factor of exactly 2, whole coordinates would hit a grid corner, where noise
            // is 0, in every layer.
            p *= 2.03f;
            weight *= .5f;
        }
        return sum / totalWeight;
    }
}
