namespace ClientTests.Net;

/// <summary>Compressed blocks as a server sends them, built by hand.</summary>
static class Packed
{
    const byte Level1 = 0x47;
    const byte Level3 = 0x4F;

    /// <summary>A custom message without arguments, in 14 bytes that are not compressed.</summary>
    public static readonly byte[] Sample3 = Block(Level3, size: 14, [0, 0, 0, 0x80, .. new byte[14]]);

    public static byte[] Stored(byte[] content) => [0x44, (byte)(content.Length + 3), (byte)content.Length, .. content];

    static byte[] Block(byte flags, int size, byte[] stream) =>
        [flags, .. BitConverter.GetBytes(stream.Length + 9), .. BitConverter.GetBytes(size), .. stream];

    /// <summary>
    /// Builds a block of "abcd", four repetitions by back-reference, and plain bytes to the end, because the compressor
    /// never ends with a back-reference.
    /// </summary>
    public static byte[] Repeated(int level)
    {
        // Bit 4 of the control word is set, so the fifth step is a back-reference.
        byte[] control = [0x10, 0, 0, 0x80];
        byte[] plain = [.. "abcd"u8];
        byte[] tail = [.. "0123456789"u8];
        if (level == 3)
        {
            // Copy 16 bytes from 4 bytes back: bits 2 to 6 hold the length, stored as 14, and the distance begins at
            // bit 7.
            var code = 3 | 14 << 2 | 4 << 7;
            return Block(
                Level3,
                size: 30,
                [.. control, .. plain, (byte)code, (byte)(code >> 8), (byte)(code >> 16), .. tail]
            );
        }
        // Level 1 refers to the hash of "abc", where the match begins. The low four bits hold its length of 16, stored
        // as 14.
        var firstThree = 'a' | 'b' << 8 | 'c' << 16;
        var hash = (firstThree >> 12 ^ firstThree) & 0xFFF;
        var match = hash << 4 | 14;
        return Block(Level1, size: 30, [.. control, .. plain, (byte)match, (byte)(match >> 8), .. tail]);
    }
}
