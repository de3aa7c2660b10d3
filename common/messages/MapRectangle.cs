namespace Common;

/// <summary>A rectangle of tiles. Its last column and row belong to it.</summary>
public readonly record struct MapRectangle(int Left, int Top, int Right, int Bottom)
{
    /// <summary>Creates a rectangle from its first and its last tile, both as x * 65536 + y.</summary>
    public static MapRectangle Of(int first, int last)
    {
        var (left, top) = PackedTile.Unpack(first);
        var (right, bottom) = PackedTile.Unpack(last);
        return new(left, top, right, bottom);
    }

    public static MapRectangle Around(int x, int y, int reach) =>
        new(Math.Max(0, x - reach), Math.Max(0, y - reach), x + reach, y + reach);

    // The first and the last tile, as x * 65536 + y.
    public int First => (int)PackedTile.Pack(Left, Top);
    public int Last => (int)PackedTile.Pack(Right, Bottom);

    public bool Contains(int x, int y) => x >= Left && x <= Right && y >= Top && y <= Bottom;
}
