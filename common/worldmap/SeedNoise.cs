namespace Common;

/// <summary>
/// Random values that only depend on a seed and a place. They use whole numbers, so that every machine generates the
/// same world.
/// </summary>
public sealed class SeedNoise(uint seed)
{
    public uint Hash(int x, int y, int salt) => Mix(Mix(Mix(seed + (uint)salt) + (uint)x) + (uint)y);

    /// <summary>Returns a value from minus the limit to the limit.</summary>
    public int Signed(int x, int y, int salt, int limit) => (int)(Hash(x, y, salt) % (uint)(2 * limit + 1)) - limit;

    /// <summary>The highest value of <see cref="Smooth"/>.</summary>
    public const int MaxSmooth = 1023;

    /// <summary>
    /// Returns a value from 0 to <see cref="MaxSmooth"/> that changes smoothly over cells of this many tiles.
    /// </summary>
    public int Smooth(int x, int y, int cell, int salt)
    {
        // Up to this cell size all values fit into 32 bits, which is faster. This method runs for each tile of the map.
        const int maxFastCell = 512;
        int i = x / cell;
        int j = y / cell;
        int right = x - i * cell;
        int down = y - j * cell;
        int upperLeft = Corner(i, j);
        int upperRight = Corner(i + 1, j);
        int lowerLeft = Corner(i, j + 1);
        int lowerRight = Corner(i + 1, j + 1);
        if (cell <= maxFastCell)
        {
            var area = cell * cell;
            // Ease in and out, otherwise the edges of the cells would be visible.
            right = right * right * (3 * cell - 2 * right) / area;
            down = down * down * (3 * cell - 2 * down) / area;
            return (
                    (upperLeft * (cell - right) + upperRight * right) * (cell - down)
                    + (lowerLeft * (cell - right) + lowerRight * right) * down
                ) / area;
        }
        var wideArea = (long)cell * cell;
        right = (int)((long)right * right * (3 * cell - 2 * right) / wideArea);
        down = (int)((long)down * down * (3 * cell - 2 * down) / wideArea);
        long upper = upperLeft * (cell - right) + upperRight * right;
        long lower = lowerLeft * (cell - right) + lowerRight * right;
        return (int)((upper * (cell - down) + lower * down) / wideArea);

        int Corner(int cellX, int cellY) => (int)(Hash(cellX, cellY, salt) & MaxSmooth);
    }

    static uint Mix(uint h)
    {
        h = (h ^ h >> 16) * 0x7feb352d;
        h = (h ^ h >> 15) * 0x846ca68b;
        return h ^ h >> 16;
    }
}
