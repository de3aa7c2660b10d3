using Engine;
using TestKit;
using Xunit;

public sealed class GlyphAtlasTests : ErrorWatch
{
    readonly GameWindow window = new("Test", 200, 60, offScreen: true);

    public GlyphAtlasTests() => GameLoop.Boot(new EngineOptions { Graphics = window.Graphics });

    public override void Dispose()
    {
        GameLoop.Close();
        window.Dispose();
        base.Dispose();
    }

    static byte[] FontFile(string name) => File.ReadAllBytes(Path.Combine(GameData.Root, "content/fonts", name));

    [Fact]
    public void Text_stays_as_it_is_while_other_glyphs_fill_the_texture_again_and_again()
    {
        var font = Font.FromFile(FontFile("DroidSansFallbackFull.ttf"))!;
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var unchanged = new SceneObject("Kept", canvas.Transform).Add<Label>();
        unchanged.Style = new()
        {
            Font = font,
            Size = 20,
            Wrap = false,
        };
        unchanged.Text = "军队 kept";
        GameLoop.Step(0.1f);
        var firstPicture = Draw.Screenshot().GetAll();
        Assert.Contains(firstPicture, p => p.R > 200);

        var other = new SceneObject("Other", canvas.Transform).Add<Label>();
        other.Box.AnchoredPosition = new(10_000, 0);
        for (var size = 60; size < 72; size++)
        {
            other.Style = new()
            {
                Font = font,
                Size = size,
                Wrap = false,
            };
            other.Text = string.Concat(Enumerable.Range(0x4E00, 400).Select(c => (char)c));
            GameLoop.Step(0.1f);
            Assert.Equal(firstPicture, Draw.Screenshot().GetAll());
        }
    }

    [Fact]
    public void Chinese_and_Japanese_write_shared_characters_each_in_their_own_way()
    {
        var font = Font.FromFile(FontFile("NotoSansCJK-Regular.otf"))!;
        var label = new SceneObject("Text", new SceneObject("Canvas").Add<Canvas>().Transform).Add<Label>();
        label.Style = new() { Font = font, Size = 40 };
        label.Text = "直骨";
        Assert.Equal(3, new[] { "zh-Hans", "zh-Hant", "ja" }.Select(DrawText).Distinct().Count());
        Fonts.Language = "";

        string DrawText(string language)
        {
            Fonts.Language = language;
            GameLoop.Step(0.1f);
            return string.Join(' ', Draw.Screenshot().GetAll().Select(p => p.R));
        }
    }

    [Theory]
    [InlineData("12.5% 2K", "\u06F1\u06F2\u066B\u06F5\u066A \u06F2K")]
    [InlineData("7 v1.2", "\u06F7 v1.2")]
    public void Persian_has_digits_of_its_own_except_in_foreign_words(string text, string drawn)
    {
        var label = new SceneObject("Text", new SceneObject("Canvas").Add<Canvas>().Transform).Add<Label>();
        label.Style = new() { Font = Font.FromFile(FontFile("NotoSansArabic-Regular.ttf")), Size = 30 };
        var plain = DrawText(text);
        Fonts.Language = "fa";
        Assert.Equal(DrawText(drawn), DrawText(text));
        Assert.NotEqual(plain, DrawText(text));
        Fonts.Language = "";

        string DrawText(string text)
        {
            label.Text = text;
            GameLoop.Step(0.1f);
            return string.Join(' ', Draw.Screenshot().GetAll().Select(p => p.R));
        }
    }

    [Fact]
    public void An_invalid_font_is_refused() =>
        Assert.Null(Font.FromFile("This is no font, though it is long enough for a header."u8));
}
