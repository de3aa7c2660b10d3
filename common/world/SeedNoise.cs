namespace Common;

/// <summary>Random values that follow from a seed and a place alone. Whole numbers only, so every machine gets the same world.</summary>
public sealed class SeedNoise(uint seed)
{
    public uint Hash(int x, int y, int salt) => Mix(Mix(Mix(seed + (uint)salt) + (uint)x) + (uint)y);

    /// <summary>From -most to most.</summary>
    public int Signed(int x, int y, int salt, int most) => (int)(Hash(x, y, salt) % (uint)(2 * most + 1)) - most;

    /// <summary>0 to 1023, changing smoothly over cells of this many tiles.</summary>
    public int Smooth(int x, int y, int cell, int salt)
    {
        int i = x / cell, j = y / cell, right = x % cell, down = y % cell, left = cell - right, up = cell - down;
        long sum = (long)Corner(i, j) * left * up + (long)Corner(i + 1, j) * right * up
            + (long)Corner(i, j + 1) * left * down + (long)Corner(i + 1, j + 1) * right * down;
        return (int)(sum / ((long)cell * cell));

        int Corner(int cellX, int cellY) => (int)(Hash(cellX, cellY, salt) & 1023);
    }

    static uint Mix(uint h)
    {
        h = (h ^ h >> 16) * 0x7feb352d;
        h = (h ^ h >> 15) * 0x846ca68b;
        return h ^ h >> 16;
    }
}
