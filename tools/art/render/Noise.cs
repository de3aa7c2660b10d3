using System.Numerics;

namespace ArtTool.Paint;

/// <summary>Smooth random values that are the same on every machine and at every build.</summary>
static class Noise
{
    public static uint Hash(int x, int y = 0, int z = 0)
    {
        var h = unchecked((uint)x * 0x9E3779B1u ^ (uint)y * 0x85EBCA77u ^ (uint)z * 0xC2B2AE3Du);
        h = unchecked((h ^ h >> 15) * 0x2C1B3C6Du);
        h = unchecked((h ^ h >> 12) * 0x297A2D39u);
        return h ^ h >> 15;
    }

    /// <summary>0 to 1, one value a cell.</summary>
    public static float Cell(int x, int y = 0, int z = 0) => Hash(x, y, z) * (1f / uint.MaxValue);

    /// <summary>A number for a name, so that what is drawn at random stays the same for it.</summary>
    public static int Seed(string name)
    {
        var h = 2166136261u;
        foreach (var c in name) h = unchecked((h ^ c) * 16777619u);
        return (int)(Hash((int)h) & 0x7FFFFFFF);
    }

    static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);
    static int Floor(float v) { var i = (int)v; return v < i ? i - 1 : i; }

    /// <summary>-1 to 1. With a period the pattern repeats, so that its tiles join.</summary>
    public static float At(float x, float y, int seed = 0, int period = 0)
    {
        int ix = Floor(x), iy = Floor(y), jx = ix + 1, jy = iy + 1;
        float fx = x - ix, fy = y - iy, u = Ease(fx), v = Ease(fy);
        if (period > 0)
        {
            ix = (ix % period + period) % period; iy = (iy % period + period) % period;
            jx = (jx % period + period) % period; jy = (jy % period + period) % period;
        }
        uint left = unchecked((uint)ix * 0x9E3779B1u), right = unchecked((uint)jx * 0x9E3779B1u);
        uint low = unchecked((uint)iy * 0x85EBCA77u ^ (uint)seed * 0xC2B2AE3Du), high = unchecked((uint)jy * 0x85EBCA77u ^ (uint)seed * 0xC2B2AE3Du);
        float a = Slope(left ^ low, fx, fy), b = Slope(right ^ low, fx - 1, fy), c = Slope(left ^ high, fx, fy - 1), d = Slope(right ^ high, fx - 1, fy - 1);
        return (a + (b - a) * u + (c - a + (a - b - c + d) * u) * v) * 1.5f;
    }

    static float Slope(uint h, float x, float y)
    {
        h = unchecked((h ^ h >> 15) * 0x2C1B3C6Du);
        h ^= h >> 13;
        return ((h & 0xFFFF) * (2f / 65535) - 1) * x + ((h >> 16) * (2f / 65535) - 1) * y;
    }

    public static float At(Vector3 p, int seed = 0)
    {
        int ix = Floor(p.X), iy = Floor(p.Y), iz = Floor(p.Z);
        float fx = p.X - ix, fy = p.Y - iy, fz = p.Z - iz, u = Ease(fx), v = Ease(fy), w = Ease(fz);
        float Corner(int dx, int dy, int dz)
        {
            var h = Hash(ix + dx, iy + dy, iz + dz + seed * 7919);
            return ((h & 1023) * (2f / 1023) - 1) * (fx - dx) + ((h >> 10 & 1023) * (2f / 1023) - 1) * (fy - dy)
                + ((h >> 20 & 1023) * (2f / 1023) - 1) * (fz - dz);
        }
        static float Mix(float a, float b, float t) => a + (b - a) * t;
        return 1.3f * Mix(
            Mix(Mix(Corner(0, 0, 0), Corner(1, 0, 0), u), Mix(Corner(0, 1, 0), Corner(1, 1, 0), u), v),
            Mix(Mix(Corner(0, 0, 1), Corner(1, 0, 1), u), Mix(Corner(0, 1, 1), Corner(1, 1, 1), u), v), w);
    }

    /// <summary>Round heads side by side, one a unit: tree crowns, boulders, tufts. 0 between them, up to 1 on them.</summary>
    public static float Heads(float x, float y, int seed, int period = 0)
    {
        var best = 0f;
        int cx = Floor(x), cy = Floor(y);
        for (var j = -1; j <= 1; j++)
            for (var i = -1; i <= 1; i++)
            {
                int px = cx + i, py = cy + j;
                if (period > 0) { px = (px % period + period) % period; py = (py % period + period) % period; }
                var h = Hash(px, py, seed);
                float dx = cx + i + .2f + (h & 255) * (.6f / 255) - x, dy = cy + j + .2f + (h >> 8 & 255) * (.6f / 255) - y;
                var size = .5f + (h >> 16 & 255) * (.35f / 255);
                var near = 1 - (dx * dx + dy * dy) / (size * size);
                if (near > 0) best = MathF.Max(best, MathF.Sqrt(near) * (.6f + (h >> 24) * (.4f / 255)));
            }
        return best;
    }

    /// <summary>Several layers, each finer and weaker: -1 to 1.</summary>
    public static float Layers(float x, float y, int count, int seed = 0, int period = 0)
    {
        float sum = 0, weight = 1, all = 0;
        for (var i = 0; i < count; i++)
        {
            sum += At(x, y, seed + i, period) * weight; all += weight;
            x *= 2; y *= 2; period *= 2; weight *= .5f;
        }
        return sum / all;
    }

    public static float Layers(Vector3 p, int count, int seed = 0)
    {
        float sum = 0, weight = 1, all = 0;
        for (var i = 0; i < count; i++) { sum += At(p, seed + i) * weight; all += weight; p *= 2.03f; weight *= .5f; }
        return sum / all;
    }
}
