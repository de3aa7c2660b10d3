namespace Common;

/// <summary>
/// The division of the map into areas: six-sided cells of equal size, which a grid of random shifts distorts. So the
/// area of a tile can be computed by a formula, and the neighbours of an area follow from its number. Tiles count to
/// the right and downward, and area numbers begin at 1.
/// </summary>
public sealed class AreaGrid
{
    /// <summary>The width and height of the map, in tiles.</summary>
    public const int MapSize = 8192;

    // The number of areas across and down the map.
    public const int Columns = 179;
    public const int Rows = 178;

    /// <summary>The number of areas, which is also the highest id.</summary>
    public const int Count = Columns * Rows;

    /// <summary>The number of sides of a cell, and the largest number of neighbours that an area can have.</summary>
    internal const int Sides = 6;

    // The directions in which an area has neighbours.
    const int Left = 0;
    const int Right = 1;
    internal const int UpperLeft = 2;
    internal const int UpperRight = 3;
    internal const int LowerLeft = 4;
    internal const int LowerRight = 5;

    /// <summary>The distance in tiles between the middles of two cells in a row, and between two rows.</summary>
    const int Cell = 46;

    /// <summary>The number of steps per tile in which positions are computed.</summary>
    public const int StepsPerTile = 256;

    const int ShiftStep = 16;
    const int ShiftColumns = MapSize / ShiftStep + 3;

    // The largest distances by which the random shifts move a point of the grid. In every second row, every second
    // point can move far. All others only differ a little from the mean of their neighbours.
    const int LargeShift = 7 * StepsPerTile;
    const int SmallShift = 7 * StepsPerTile / 4;

    readonly short[] shiftX = new short[ShiftColumns * ShiftColumns];
    readonly short[] shiftY = new short[ShiftColumns * ShiftColumns];

    public AreaGrid(SeedNoise noise)
    {
        FillShifts(shiftX, noise, salt: 1);
        FillShifts(shiftY, noise, salt: 2);
    }

    public static bool IsOnMap(int x, int y) => x is >= 0 and < MapSize && y is >= 0 and < MapSize;

    public int AreaAt(int x, int y) => CellAt(PositionOfTile(x, y));

    /// <summary>Converts a tile to a position on the grid before its distortion, in 256ths of a tile.</summary>
    internal (int X, int Y) PositionOfTile(int x, int y) =>
        (x * StepsPerTile + Shift(shiftX, x, y), y * StepsPerTile + Shift(shiftY, x, y));

    /// <summary>Returns the cell whose middle is nearest to a position on the grid before its distortion.</summary>
    internal static int CellAt((int X, int Y) position)
    {
        const int half = Cell * StepsPerTile / 2;
        var row = Math.Clamp(position.Y / (Cell * StepsPerTile), 0, Rows - 1);
        var nextRow = Math.Clamp(row + (position.Y - row * Cell * StepsPerTile > half ? 1 : -1), 0, Rows - 1);
        int cellInRow = InRow(position.X, row);
        int cellInNextRow = InRow(position.X, nextRow);
        return SquaredDistance(cellInNextRow, position) < SquaredDistance(cellInRow, position)
            ? cellInNextRow
            : cellInRow;

        static int InRow(int x, int row) =>
            Number(Math.Clamp((x + (row & 1) * half) / (Cell * StepsPerTile), 0, LastColumn(row)), row);
    }

    /// <summary>Returns the middle of a cell on the grid before its distortion, in 256ths of a tile.</summary>
    internal static (int X, int Y) Middle(int area)
    {
        var (column, row) = Place(area);
        return (
            (column * Cell + Cell / 2 - (row & 1) * (Cell / 2)) * StepsPerTile,
            (row * Cell + Cell / 2) * StepsPerTile
        );
    }

    static long SquaredDistance(int area, (int X, int Y) position)
    {
        var (x, y) = Middle(area);
        return (long)(position.X - x) * (position.X - x) + (long)(position.Y - y) * (position.Y - y);
    }

    /// <summary>Returns the tile in the middle of an area.</summary>
    public (int X, int Y) Centre(int area) => TileOf(Middle(area));

    /// <summary>
    /// Returns the tile for a position on the grid before its distortion. No formula leads back from there, so the
    /// search comes closer step by step.
    /// </summary>
    internal (int X, int Y) TileOf((int X, int Y) position)
    {
        int x = Tile(position.X);
        int y = Tile(position.Y);
        for (var step = 0; step < 16; step++)
            (x, y) = (Tile(position.X - Shift(shiftX, x, y)), Tile(position.Y - Shift(shiftY, x, y)));
        return (x, y);

        static int Tile(int fine) => Math.Clamp(fine / StepsPerTile, 0, MapSize - 1);
    }

    public static (int Column, int Row) Place(int area) => ((area - 1) % Columns, (area - 1) / Columns);

    /// <summary>Lists the areas that touch this one, which are six at most.</summary>
    public static void GetNeighbours(int area, List<int> neighbours)
    {
        neighbours.Clear();
        for (var side = 0; side < Sides; side++)
        {
            var neighbour = Neighbour(area, side);
            if (neighbour != 0)
                neighbours.Add(neighbour);
        }
    }

    public static bool Exists(int area)
    {
        if (area is < 1 or > Count)
            return false;
        var (column, row) = Place(area);
        return column <= LastColumn(row);
    }

    /// <summary>
    /// Returns the neighbour in one direction, from <see cref="Left"/> to <see cref="LowerRight"/>. Returns 0 at the
    /// map's edge.
    /// </summary>
    internal static int Neighbour(int area, int direction)
    {
        var (column, row) = Place(area);
        // Every second row is shifted to the left by half a cell.
        var (neighbourColumn, neighbourRow) = direction switch
        {
            Left => (column - 1, row),
            Right => (column + 1, row),
            UpperLeft or UpperRight => (column - (row & 1) + direction - UpperLeft, row - 1),
            _ => (column - (row & 1) + direction - LowerLeft, row + 1),
        };
        return neighbourRow is >= 0 and < Rows && neighbourColumn >= 0 && neighbourColumn <= LastColumn(neighbourRow)
            ? Number(neighbourColumn, neighbourRow)
            : 0;
    }

    static int Number(int column, int row) => 1 + column + row * Columns;

    /// <summary>
    /// Returns the last column of a row. Every second row is shifted to the left by half a cell, and has room for one
    /// more.
    /// </summary>
    static int LastColumn(int row) => Columns - 2 + (row & 1);

    static void FillShifts(short[] shifts, SeedNoise noise, int salt)
    {
        for (var row = 0; row < ShiftColumns; row += 2)
        for (var column = 0; column < ShiftColumns; column += 2)
            shifts[column + row * ShiftColumns] = (short)noise.Signed(column, row, salt, LargeShift);
        // Now fill the points between these, from the nearest of them on each side.
        for (var row = 0; row < ShiftColumns; row++)
        for (var column = 0; column < ShiftColumns; column++)
        {
            if (column % 2 == 0 && row % 2 == 0)
                continue;
            int left = EvenBefore(column);
            int right = EvenAfter(column);
            int top = EvenBefore(row) * ShiftColumns;
            int bottom = EvenAfter(row) * ShiftColumns;
            var mean = (shifts[left + top] + shifts[right + top] + shifts[left + bottom] + shifts[right + bottom]) / 4;
            shifts[column + row * ShiftColumns] = (short)(mean + noise.Signed(column, row, salt, SmallShift));
        }

        static int EvenBefore(int index) => index - index % 2;
        static int EvenAfter(int index) => Math.Min(EvenBefore(index + 1), EvenBefore(ShiftColumns - 1));
    }

    static int Shift(short[] shifts, int x, int y)
    {
        int right = x % ShiftStep;
        int down = y % ShiftStep;
        int left = ShiftStep - right;
        int up = ShiftStep - down;
        int index = x / ShiftStep + y / ShiftStep * ShiftColumns;
        return (
                shifts[index] * left * up
                + shifts[index + 1] * right * up
                + shifts[index + ShiftColumns] * left * down
                + shifts[index + ShiftColumns + 1] * right * down
            ) / (ShiftStep * ShiftStep);
    }
}
