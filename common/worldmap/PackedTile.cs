namespace Common;

/// <summary>
/// Packs the position of a tile into one number, x * 65536 + y, as messages, records and dictionaries contain it.
/// </summary>
public static class PackedTile
{
    public static uint Pack(int x, int y) => (uint)x << 16 | (ushort)y;

    public static (int X, int Y) Unpack(uint tile) => ((int)(tile >> 16), (int)(tile & 0xFFFF));

    public static (int X, int Y) Unpack(int tile) => Unpack((uint)tile);
}
