/*
 * Decompresses hand-built blocks of levels 1 and 3, first intact and then randomly damaged, to
 * check that back-references expand to the right text and that bad input raises only
 * InvalidDataException.
 */
using System.Text;
using Ordovan.Core.Net;
using Xunit;

namespace ClientTests.Net;

public class QuickLZTests : ClientTest
{
    const int HeaderLength = 9;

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
            // Changes start behind the nine header bytes, so flags and sizes stay intact. The cut
            // below leaves at least one byte of the stream.
            for (var changes = 0; changes < 3; changes++)
                block[random.Next(HeaderLength, block.Length)] = (byte)random.Next(256);
            try
            {
                QuickLZ.decompress(block.AsSpan(0, random.Next(HeaderLength + 1, block.Length + 1)), new byte[30]);
            }
            catch (InvalidDataException)
            {
                // Damaged data may cause this exception, but no other one.
            }
        }
    }
}
