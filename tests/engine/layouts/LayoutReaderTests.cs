using Engine;
using Xunit;

public class LayoutReaderTests
{
    const string theme = """
        # A comment
        color gold #D9B36A
        style text kind=text size=20
        style btn kind=button+image art=btn 176x54
          Text text fill bold=1
        style btn.gold btn art=gold
        """;

    static LayoutNode Read(string text) =>
        LayoutReader.Read(text, "Test.ui", LayoutReader.ReadTheme(theme, "theme.ui"));

    [Fact]
    public void Styles_bring_children_and_lines_refine_them()
    {
        var root = Read(
            """
            style wide btn.gold 400x54
            panel Test deep=4
              Close wide tr 20,16 Text=@UI_Close Text="Go away" Text.size=30
                "Text (1)" text "says \"hi\"\nand more"
              Close/Text color=gold/50 # the same child again
            """
        );
        Assert.Equal(("Test", "4"), (root.Name, root["deep"]));
        var close = root.Find("Close")!;
        Assert.Equal(
            ("gold", "button+image", "tr", 400f, 54f, 20f),
            (close["art"], close["kind"], close.Pin, close.Width, close.Height, close.Offset.X)
        );
        var text = root.Find("Close/Text")!;
        Assert.Equal(
            ("UI_Close", "Go away", "30", "1", "gold/50", true),
            (text["key"], text["text"], text["size"], text["bold"], text["color"], text.StretchWidth)
        );
        Assert.Equal("says \"hi\"\nand more", root.Find("Close/Text (1)")!["text"]);
    }

    [Fact]
    public void A_later_style_keeps_the_values_of_earlier_lines()
    {
        var close = Read(
                """
                panel Test
                  Close btn 90x30 Text.size=30
                  Close btn.gold
                    Text text
                """
            )
            .Find("Close")!;
        Assert.Equal((90f, 30f, "gold", "30"), (close.Width, close.Height, close["art"], close.Find("Text")!["size"]));
    }

    [Theory]
    [InlineData("panel Test\n  Close button", "Test.ui:2: no style 'button'")]
    [InlineData("panel Test\n  Close btn tl 24", "Test.ui:2: '24' is neither a place (24,16) nor a size (200x48)")]
    [InlineData("panel Test\n\n  Close btn 24x4o", "Test.ui:3: '24x4o' holds no number '4o'")]
    [InlineData("panel Test\n  Close btn Icon.art=x", "Test.ui:2: no child 'Icon' to set")]
    [InlineData("panel Test\n  Close btn \"open", "Test.ui:2: a quote is not closed")]
    [InlineData("panel Test\n\tClose btn", "Test.ui:2: indent with blanks, not with tabs")]
    [InlineData("Close btn", "Test.ui:1: 'Close' at the top: panel, cell, item, style or color expected")]
    [InlineData("  Close btn", "Test.ui:1: indented, but nothing stands above it")]
    [InlineData("color x #12", "Test.ui:1: colour 'x' needs a value such as #D9B36A")]
    [InlineData("style x btn", "Test.ui:1: no panel, cell or item in this file")]
    [InlineData("panel Test\npanel Other", "Test.ui:2: a second root beside 'Test'")]
    public void A_mistake_is_named_with_its_line(string text, string error) =>
        Assert.Equal(error, Assert.Throws<LayoutException>(() => Read(text)).Message);

    [Fact]
    public void A_layout_that_would_exhaust_the_memory_or_the_stack_is_refused()
    {
        var doublingStyles = Enumerable.Range(1, 15).Select(i => $"style s{i} btn\n  A s{i - 1}\n  B s{i - 1}\n");
        var tooMany = "style s0 btn\n" + string.Concat(doublingStyles) + "panel Test";
        Assert.Contains("more than 10000 objects", Assert.Throws<LayoutException>(() => Read(tooMany)).Message);
        var tooDeep = "panel Test\n  " + string.Join('/', Enumerable.Repeat("A", 1000));
        Assert.Contains("inside each other", Assert.Throws<LayoutException>(() => Read(tooDeep)).Message);
    }
}
