/*
 * Checks the helpers that read settings, text tables and packed files while the game starts. Input
 * that can't be read gives a fallback or a default, while packed data that is cut short raises an
 * exception. The test of packed files builds its own archive in a temporary folder.
 */
using System.Numerics;
using Engine;
using Ordovan.Lanuch.Utils;
using Xunit;

namespace ClientTests.Core;

public class LaunchUtilsTests : ClientTest
{
    // "hello hello hello\n" packed by the xz tool.
    const string Packed = "XQAAgAD//////////wA0GUnujelPfiG2ILf//7o0AAA=";

    [Fact]
    public void Parsers_read_what_they_can_and_never_fail()
    {
        // "12a" is no number and 99999999999 doesn't fit into an int, so both give the fallback.
        Assert.Equal(
            (12, 3, 3),
            (
                LaunchUtils.IntParse(" 12 ", fallback: 3),
                LaunchUtils.IntParse("12a", fallback: 3),
                LaunchUtils.IntParse("99999999999", fallback: 3)
            )
        );
        // "2" counts as a readable false and overrides the fallback, while "yes" is unreadable and
        // leaves it.
        Assert.Equal(
            (true, false, true),
            (
                LaunchUtils.BoolParse("TRUE"),
                LaunchUtils.BoolParse("2", fallback: true),
                LaunchUtils.BoolParse("yes", fallback: true)
            )
        );
        Assert.Equal(new Vector2(4, 0), LaunchUtils.Vector2Parse("4,"));
        Assert.Equal(new Rect(1, 2, 3, 4), LaunchUtils.RectParse("1,,2,3,4"));
        Assert.Equal(new Color(1, 128 / 255f, 0), LaunchUtils.ColorParse("FF8000"));
        Assert.Equal(new Color(1, 1, 1), LaunchUtils.ColorParse("00ZZ00"));
        // Numbers of a repeated key are added up: a is 1 + 3 = 4.
        Assert.Equal(new() { ["a"] = 4, ["b"] = 2 }, LaunchUtils.FormatKeyNumber("a:1;b:2;a:3", [';'], [':']));
        // The length counts characters of two bytes, and a zero character ends the text early.
        Assert.Equal("ab", LaunchUtils.GetWideString([97, 0, 98, 0, 0, 0], start: 0, length: 3));
        Assert.Equal("", LaunchUtils.GetWideString([97, 0, 98, 0, 0, 0], start: 4, length: 3));
    }

    [Fact]
    public void The_first_text_of_a_repeated_key_counts()
    {
        var map = new Dictionary<string, string>();

        // Only the first "=" splits a line, "[n]" becomes a line break, and a key with an empty
        // value is left out.
        LaunchUtils.ReadString("a=b=c\r\nx=1[n]2\r\na=later\r\nno value=\r\n", map);

        Assert.Equal(new() { ["a"] = "b=c", ["x"] = "1\n2" }, map);
    }

    [Fact]
    public void Packed_files_are_unpacked_only_inside_their_folder()
    {
        var parentFolder = Directory.CreateTempSubdirectory().FullName;
        var folder = Directory.CreateDirectory(parentFolder + "/inside").FullName;
        var data = Convert.FromBase64String(Packed);
        // Each entry is one byte for the length of the name, the name, four bytes for the size,
        // and the data. The length counts characters, so names here must be ASCII.
        byte[] Blob(string name) =>
            [
                (byte)name.Length,
                .. System.Text.Encoding.UTF8.GetBytes(name),
                .. BitConverter.GetBytes(data.Length),
                .. data,
            ];
        Expect("lies outside of its folder");

        LaunchUtils.DecompressFilesLZMA(folder + "/", [.. Blob("sub/a.txt"), .. Blob("../b.txt")]);

        Assert.Equal("hello hello hello\n", File.ReadAllText(folder + "/sub/a.txt"));
        Assert.False(File.Exists(parentFolder + "/b.txt"));
        Assert.Throws<InvalidDataException>(() => LaunchUtils.DecompressFileLZMAByBytes(data[..^8]));
        Directory.Delete(parentFolder, recursive: true);
    }
}
