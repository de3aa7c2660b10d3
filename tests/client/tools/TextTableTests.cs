/*
 * Reads one small table and checks what a key finds in it.
 */
using Ordovan.GameLogic.Manager;
using Xunit;

namespace ClientTests.Tools;

public sealed class TextTableTests : ClientTest
{
    [Theory]
    [InlineData("k1", "one")]
    [InlineData("k2", "a=b")]
    [InlineData("x", "y")]
    [InlineData("k3", null)]
    [InlineData("k4", "line\ntwo")]
    public void A_line_is_a_key_and_its_text(string key, string? text)
    {
        var table = new TextTable();
        // Only the first "=" after a key splits the line, a leading one is skipped, and the first
        // k1 wins.
        table.Read("k1=one\r\nk2=a=b\r\n\r\n=x=y\r\nk3=\r\nk1=other\r\nk4=line[n]two\r\n");
        Assert.Equal(text != null, table.TryGet(key, out var found));
        Assert.Equal(text, found);
    }
}
