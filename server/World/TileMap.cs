namespace Server.World;

/// <summary>
/// An index of things by their tile. The map is divided into blocks, so a search only looks at the blocks that it
/// touches.
/// </summary>
public sealed class TileMap<T>
    where T : class
{
    /// <summary>The power of 2 that gives the side of a block: 16 tiles.</summary>
    const int Bits = 4;

    readonly Dictionary<(int, int), List<(int X, int Y, T What)>> blocks = [];

    /// <param name="tileOf">Returns the tile of a thing.</param>
    public static TileMap<T> Of(Func<T, (int X, int Y)> tileOf, IEnumerable<T> things)
    {
        var map = new TileMap<T>();
        foreach (var thing in things)
        {
            var (x, y) = tileOf(thing);
            map.Add(x, y, thing);
        }
        return map;
    }

    public void Add(int x, int y, T what)
    {
        if (!blocks.TryGetValue((x >> Bits, y >> Bits), out var block))
            blocks[(x >> Bits, y >> Bits)] = block = [];
        block.Add((x, y, what));
    }

    public void Remove(int x, int y, T what)
    {
        if (blocks.TryGetValue((x >> Bits, y >> Bits), out var block))
            block.Remove((x, y, what));
    }

    /// <summary>
    /// Returns the things in a rectangle, including its edges. Things on the same tile keep the order in which they
    /// were added.
    /// </summary>
    public IEnumerable<T> Within(int left, int top, int right, int bottom)
    {
        for (var blockX = left >> Bits; blockX <= right >> Bits; blockX++)
        for (var blockY = top >> Bits; blockY <= bottom >> Bits; blockY++)
            if (blocks.TryGetValue((blockX, blockY), out var block))
                foreach (var (x, y, what) in block)
                    if (x >= left && x <= right && y >= top && y <= bottom)
                        yield return what;
    }
}
