using Common;
using HarfBuzzSharp;
using TestKit;
using Xunit;

namespace ClientTests.Content;

public sealed class FontTests
{
    /// <summary>
    /// A letter without a picture would be shown as an empty box, so different names would look alike.
    /// </summary>
    [Fact]
    public void Every_letter_that_names_may_hold_has_a_picture()
    {
        var fonts = Directory
            .GetFiles(Path.Combine(GameData.Folder, "fonts"), "*.?tf")
            .Select(static file => new Font(new Face(Blob.FromFile(file), index: 0)))
            .ToList();
        Assert.Empty(
            Enumerable
                .Range(0, char.MaxValue)
                .Where(letter =>
                    PlayerNames.IsPlain($"A{(char)letter}B")
                    && !fonts.Exists(font => font.TryGetNominalGlyph((uint)letter, out _))
                )
                .Select(static letter => $"{letter:X4}")
        );
    }
}
