using System.Text;
using Ordovan.Core.Net;
using Xunit;

namespace ClientTests.Net;

/// <summary>Blocks as a packing server sends them, put together by hand.</summary>
static class Packed
{
    const byte Level1 = 0x47, Level3 = 0x4F;

    /// <summary>A custom message without arguments, in 14 plain bytes.</summary>
    public static readonly byte[] Sample3 = Block(Level3, 14, [0, 0, 0, 0x80, .. new byte[14]]);

    public static byte[] Stored(byte[] content) => [0x44, (byte)(content.Length + 3), (byte)content.Length, .. content];

    static byte[] Block(byte flags, int size, byte[] stream) =>
        [flags, .. BitConverter.GetBytes(stream.Length + 9), .. BitConverter.GetBytes(size), .. stream];

    /// <summary>"abcd", four times more by references, then plain to the end: the packer never ends with a reference.</summary>
    public static byte[] Repeated(int level)
    {
        // Bit 4 of the control word: the fifth step is a reference.
        byte[] control = [0x10, 0, 0, 0x80];
        byte[] plain = [.. "abcd"u8], tail = [.. "0123456789"u8];
        if (level == 3)
        {
            // 16 bytes from 4 back: length 16 in bits 2 to 6 as 14, distance from bit 7 on.
            var code = 3 | 14 << 2 | 4 << 7;
            return Block(Level3, 30, [.. control, .. plain, (byte)code, (byte)(code >> 8), (byte)(code >> 16), .. tail]);
        }
        // The hash of "abc", where a match of 16 begins: 14 in the low four bits.
        var three = 'a' | 'b' << 8 | 'c' << 16;
        var hash = (three >> 12 ^ three) & 0xFFF;
        var match = hash << 4 | 14;
        return Block(Level1, 30, [.. control, .. plain, (byte)match, (byte)(match >> 8), .. tail]);
    }
}

public class QuickLZTests : ClientTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void References_are_followed(int level)
    {
        var target = new byte[30];
        QuickLZ.decompress(Packed.Repeated(level), target);
        Assert.Equal("abcdabcdabcdabcdabcd0123456789", Encoding.ASCII.GetString(target));
    }

    [Fact]
    public void Damaged_blocks_end_in_one_kind_of_error()
    {
        var random = new Random(3);
        for (var i = 0; i < 20_000; i++)
        {
            var block = Packed.Repeated(i % 2 == 0 ? 1 : 3);
            for (var changes = 0; changes < 3; changes++) block[random.Next(9, block.Length)] = (byte)random.Next(256);
            try
            {
                QuickLZ.decompress(block.AsSpan(0, random.Next(10, block.Length + 1)), new byte[30]);
            }
            catch (InvalidDataException)
            {
                // as promised
            }
        }
    }
}
