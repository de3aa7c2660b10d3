using System.Buffers.Binary;

namespace Outside.Battle;

/// <summary>
/// A rectangular obstacle. In a <see cref="BattleGround"/> its edges are in 65536ths of a unit, for <see
/// cref="BattleGround.Write"/> in whole units.
/// </summary>
public readonly record struct Block(int X0, int Z0, int X1, int Z1)
{
    internal bool Contains(int x, int z) => x > X0 && x < X1 && z > Z0 && z < Z1;
}

/// <summary>
/// The battlefield: its size and its obstacles. Figures walk around obstacles past their outer corners, so the
/// distances between all corners are computed once in advance. All lengths are in 65536ths of a unit, except those for
/// <see cref="Write"/>.
/// </summary>
public sealed class BattleGround
{
    const int FileMark = 0x314D4E42; // "BNM1"
    const int HeaderNumbers = 4;
    const int NumbersOfBlock = 4;
    const int MaxBlocks = 16;
    const int MaxSize = 1000 * Fixed.One;
    const int Margin = Fixed.One / 16;
    const int CornerReach = Fixed.One / 32;
    const long NoRoute = long.MaxValue / 4;

    readonly Block[] blocks;
    readonly (int X, int Z)[] corners;
    readonly long[,] distances;

    public int Width { get; }
    public int Height { get; }

    BattleGround(int width, int height, Block[] blocks)
    {
        Width = width;
        Height = height;
        this.blocks = blocks;
        corners =
        [
            .. blocks
                .SelectMany(CornersOf)
                .Where(at => Math.Abs(at.X) <= width / 2 && Math.Abs(at.Z) <= height / 2 && IsFree(at.X, at.Z)),
        ];
        distances = new long[corners.Length, corners.Length];
        for (var i = 0; i < corners.Length; i++)
        for (var j = 0; j < corners.Length; j++)
            distances[i, j] = i == j ? 0 : Straight(corners[i], corners[j]);
        // Replace each distance by that of the shortest way past other corners.
        for (var middle = 0; middle < corners.Length; middle++)
        for (var i = 0; i < corners.Length; i++)
        for (var j = 0; j < corners.Length; j++)
            distances[i, j] = Math.Min(distances[i, j], distances[i, middle] + distances[middle, j]);

        long Straight((int X, int Z) from, (int X, int Z) to) =>
            IsClear(from.X, from.Z, to.X, to.Z) ? Fixed.Length(from.X - to.X, from.Z - to.Z) : NoRoute;
    }

    /// <summary>
    /// Returns the corners of an obstacle, moved a little outwards so that a path past them doesn't touch it.
    /// </summary>
    static (int X, int Z)[] CornersOf(Block box) =>
        [
            (box.X0 - Margin, box.Z0 - Margin),
            (box.X1 + Margin, box.Z0 - Margin),
            (box.X0 - Margin, box.Z1 + Margin),
            (box.X1 + Margin, box.Z1 + Margin),
        ];

    /// <summary>
    /// Returns a battlefield as a file. The size and the obstacles are given in whole units. The file begins with a
    /// mark and its length, so a reader finds the end without further information.
    /// </summary>
    public static byte[] Write(int width, int height, params ReadOnlySpan<Block> blocks)
    {
        int[] numbers =
        [
            FileMark,
            (HeaderNumbers + blocks.Length * NumbersOfBlock) * sizeof(int),
            width * Fixed.One,
            height * Fixed.One,
        ];
        foreach (var box in blocks)
            numbers = [.. numbers, box.X0 * Fixed.One, box.Z0 * Fixed.One, box.X1 * Fixed.One, box.Z1 * Fixed.One];
        var bytes = new byte[numbers.Length * sizeof(int)];
        for (var i = 0; i < numbers.Length; i++)
            BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(i * sizeof(int)), numbers[i]);
        return bytes;
    }

    /// <summary>Parses a file in the format of <see cref="Write"/>. Returns null if it is invalid.</summary>
    public static BattleGround? Read(byte[]? bytes)
    {
        const int header = HeaderNumbers * sizeof(int);
        if (bytes is null || bytes.Length < header || Number(0) != FileMark)
            return null;
        var length = Number(1);
        if (length < header || length > bytes.Length)
            return null;
        var blocks = new Block[(length / sizeof(int) - HeaderNumbers) / NumbersOfBlock];
        if (Number(2) is <= 0 or > MaxSize || Number(3) is <= 0 or > MaxSize || blocks.Length > MaxBlocks)
            return null;
        for (var i = 0; i < blocks.Length; i++)
        {
            var offset = HeaderNumbers + i * NumbersOfBlock;
            blocks[i] = new(Number(offset), Number(offset + 1), Number(offset + 2), Number(offset + 3));
        }
        return new(Number(2), Number(3), blocks);

        int Number(int index) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(index * sizeof(int)));
    }

    internal bool IsFree(int x, int z)
    {
        foreach (var box in blocks)
            if (box.Contains(x, z))
                return false;
        return true;
    }

    /// <summary>
    /// Returns the next point on a figure's path to its target: the target itself, or the corner of an obstacle in
    /// between.
    /// </summary>
    internal (int X, int Z) NextPoint(int x, int z, int toX, int toZ)
    {
        if (IsClear(x, z, toX, toZ))
            return (toX, toZ);
        var nextCorner = (toX, toZ);
        var bestRoute = (Length: long.MaxValue, Z: 0, Distance: 0);
        for (var i = 0; i < corners.Length; i++)
        {
            var distanceToCorner = Fixed.Length(corners[i].X - x, corners[i].Z - z);
            if (distanceToCorner < CornerReach || !IsClear(x, z, corners[i].X, corners[i].Z))
                continue;
            for (var j = 0; j < corners.Length; j++)
            {
                if (!IsClear(corners[j].X, corners[j].Z, toX, toZ))
                    continue;
                var length = distanceToCorner + distances[i, j] + Fixed.Length(corners[j].X - toX, corners[j].Z - toZ);
                // Of equally long routes, take the one whose first corner has the lowest Z, then the one that is
                // nearest in X. So the figures of a mirrored battle take the mirrored routes.
                var route = (length, corners[i].Z, Math.Abs(corners[i].X - x));
                if (route.CompareTo(bestRoute) < 0)
                    (nextCorner, bestRoute) = (corners[i], route);
            }
        }
        return nextCorner;
    }

    /// <summary>Returns whether no obstacle is on the straight line between two points.</summary>
    bool IsClear(int x0, int z0, int x1, int z1)
    {
        foreach (var box in blocks)
        {
            if (
                Math.Max(x0, x1) <= box.X0
                || Math.Min(x0, x1) >= box.X1
                || Math.Max(z0, z1) <= box.Z0
                || Math.Min(z0, z1) >= box.Z1
            )
                continue;
            long dx = x1 - x0;
            long dz = z1 - z0;
            var a = Side(box.X0, box.Z0);
            var b = Side(box.X1, box.Z0);
            var c = Side(box.X0, box.Z1);
            var d = Side(box.X1, box.Z1);
            // If all corners are on the same side of the line, it passes the obstacle.
            if (a >= 0 && b >= 0 && c >= 0 && d >= 0 || a <= 0 && b <= 0 && c <= 0 && d <= 0)
                continue;
            return false;

            // Positive on one side of the line, negative on the other, and 0 on the line itself.
            long Side(int x, int z) => dx * (z - z0) - dz * (x - x0);
        }
        return true;
    }
}
