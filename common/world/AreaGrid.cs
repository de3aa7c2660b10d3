namespace Common;

/// <summary>
/// Divides the map into areas: bricks of equal size, whose coordinates are bent by a coarse grid of random shifts.
/// So the area of a tile is a formula, and the neighbours of an area follow from its number.
/// Tiles count to the right and downward; area numbers begin at 1.
/// </summary>
public sealed class AreaGrid
{
    public const int MapSize = 8192;
    public const int Columns = 179, Rows = 178;
    public const int Count = Columns * Rows;

    const int Brick = 46;
    /// <summary>Places are counted in 256ths of a tile while they are bent.</summary>
    const int Fine = 256;
    const int ShiftStep = 32, ShiftColumns = MapSize / ShiftStep + 3;
    const int MostShift = 8 * Fine;

    readonly short[] shiftX = new short[ShiftColumns * ShiftColumns], shiftY = new short[ShiftColumns * ShiftColumns];

    public AreaGrid(SeedNoise noise)
    {
        for (var j = 0; j < ShiftColumns; j++)
            for (var i = 0; i < ShiftColumns; i++)
            {
                shiftX[i + j * ShiftColumns] = (short)noise.Signed(i, j, 1, MostShift);
                shiftY[i + j * ShiftColumns] = (short)noise.Signed(i, j, 2, MostShift);
            }
    }

    public int AreaAt(int x, int y)
    {
        int across = x * Fine + Shift(shiftX, x, y), along = y * Fine + Shift(shiftY, x, y);
        var row = Math.Clamp(along / (Brick * Fine), 0, Rows - 1);
        var column = Math.Clamp((across + (row & 1) * (Brick * Fine / 2)) / (Brick * Fine), 0, LastColumn(row));
        return Number(column, row);
    }

    /// <summary>The middle tile of an area: the brick's middle, followed back through the bending.</summary>
    public (int X, int Y) Centre(int area)
    {
        var (column, row) = Place(area);
        int targetX = (column * Brick + Brick / 2 - (row & 1) * (Brick / 2)) * Fine, targetY = (row * Brick + Brick / 2) * Fine;
        int x = Tile(targetX), y = Tile(targetY);
        for (var step = 0; step < 10; step++) (x, y) = (Tile(targetX - Shift(shiftX, x, y)), Tile(targetY - Shift(shiftY, x, y)));
        return (x, y);

        static int Tile(int fine) => Math.Clamp(fine / Fine, 0, MapSize - 1);
    }

    public static (int Column, int Row) Place(int area) => ((area - 1) % Columns, (area - 1) / Columns);

    /// <summary>Up to six areas that touch this one.</summary>
    public static void Neighbours(int area, List<int> into)
    {
        into.Clear();
        var (column, row) = Place(area);
        var beside = -(row & 1);
        ReadOnlySpan<(int Column, int Row)> steps = [(-1, 0), (1, 0), (beside, -1), (beside + 1, -1), (beside, 1), (beside + 1, 1)];
        foreach (var step in steps)
        {
            int c = column + step.Column, r = row + step.Row;
            if (r is >= 0 and < Rows && c >= 0 && c <= LastColumn(r)) into.Add(Number(c, r));
        }
    }

    public static bool Exists(int area) => area >= 1 && area <= Count && Place(area) is var (column, row) && column <= LastColumn(row);

    static int Number(int column, int row) => 1 + column + row * Columns;

    /// <summary>Every second row begins half a brick earlier and holds one area more.</summary>
    static int LastColumn(int row) => Columns - 2 + (row & 1);

    static int Shift(short[] shifts, int x, int y)
    {
        int right = x % ShiftStep, down = y % ShiftStep, left = ShiftStep - right, up = ShiftStep - down, at = x / ShiftStep + y / ShiftStep * ShiftColumns;
        return (shifts[at] * left * up + shifts[at + 1] * right * up
            + shifts[at + ShiftColumns] * left * down + shifts[at + ShiftColumns + 1] * right * down) / (ShiftStep * ShiftStep);
    }
}
