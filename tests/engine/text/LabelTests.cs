/*
 * Checks how a Label breaks lines, orders text of both directions, takes out tags and measures
 * itself. The tests read the label's Boxes, which are indexed like the characters of its text; a
 * default box means that the character is not drawn. LinesOf and FromLeftToRight turn these boxes
 * back into strings, so the expected results can be written as readable text. The constructor
 * boots the engine and makes the canvas on which Make places its labels, and Dispose closes the
 * engine.
 */
using System.Numerics;
using Engine;
using TestKit;
using Xunit;

/// <summary>
/// Tests of labels. They use <see cref="Font.Plain"/>: at size 20 a letter is 10 wide, an ideograph 20, and a line 23
/// high.
/// </summary>
public class LabelTests : ErrorWatch
{
    readonly SceneObject canvas;

    public LabelTests()
    {
        GameLoop.Boot(new EngineOptions());
        canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    Label Make(string text, float width = 1000, float height = 1000)
    {
        var label = new SceneObject("Text", canvas.Transform).Add<Label>();
        label.Box.Size = new(width, height);
        label.Style.Size = 20;
        label.Text = text;
        return label;
    }

    static string[] LinesOf(Label label)
    {
        var lines = new List<string>();
        var boxes = label.Boxes;
        for (var i = 0; i < boxes.Length; i++)
        {
            if (boxes[i] == default)
                continue;
            // A line without drawn characters has no box, so skipped line numbers are filled with
            // empty strings: "one\n\ntwo" gives "one", "" and "two".
            while (lines.Count <= boxes[i].Line)
                lines.Add("");
            lines[boxes[i].Line] += label.Text[i];
        }
        return [.. lines.Select(l => l.TrimEnd())];
    }

    /// <summary>
    /// A full stop must not begin a line: the second line of "我们的军队，来了。" has room for four
    /// ideographs at 80, but 了 moves down together with its 。 instead. A word is broken inside if
    /// it is wider than the line, as "abcdefgh" is at 50.
    /// </summary>
    [Theory]
    [InlineData("one two three", 80, "one two", "three")]
    [InlineData("one two  three", 70, "one two", "three")]
    [InlineData("well-known 1-2", 60, "well-", "known", "1-2")]
    [InlineData("one\n\ntwo", 80, "one", "", "two")]
    [InlineData("abcdefgh", 50, "abcde", "fgh")]
    [InlineData("ab cdefgh", 50, "ab", "cdefg", "h")]
    [InlineData("我们的军队，来了。", 80, "我们的军", "队，来", "了。")]
    [InlineData("我们的军队来了，快开门。", 200, "我们的军队来了，", "快开门。")]
    [InlineData("我们的军队已经来到城门。", 200, "我们的军队已经来", "到城门。")]
    [InlineData("同盟「王国」ダョー", 80, "同盟「王", "国」", "ダョー")]
    [InlineData("城を築くと、英雄が現れます。", 200, "城を築くと、英雄が", "現れます。")]
    [InlineData("新しい荷物を受け取れる。", 160, "新しい荷物を", "受け取れる。")]
    [InlineData("ab cd !", 50, "ab", "cd !")]
    [InlineData("ab (0 / 2)", 80, "ab", "(0 / 2)")]
    [InlineData("cd (5 m)", 50, "cd", "(5 m)")]
    [InlineData("cd « ab »", 60, "cd", "« ab »")]
    [InlineData("ab »cd« ef", 50, "ab", "»cd«", "ef")]
    [InlineData("می\u200Cروند می\u200Cروند", 80, "می\u200Cروند", "می\u200Cروند")]
    [InlineData("<color=#FF0000>one</color> two", 50, "one", "two")]
    public void Lines_break_as_the_language_allows(string text, float width, params string[] lines) =>
        Assert.Equal(lines, LinesOf(Make(text, width)));

    [Theory]
    [InlineData("abc", "abc")]
    [InlineData("גבא", "אבג")]
    [InlineData("ab גב, cd", "ab בג, cd")]
    [InlineData("גב ab cd!", "!ab cd בג")]
    [InlineData("קל 12:45 בג", "גב 12:45 לק")]
    [InlineData("ab (גב) 7", "ab (בג) 7")]
    [InlineData("גב (ab) ג", "ג )ab( בג")]
    [InlineData("سعر +5 (-7)", ")-7( +5 رعس")]
    [InlineData("سعر 1,250$ ab", "ab $1,250 رعس")]
    [InlineData("سعر 5K / 12 گ +5%", "+5% گ 5K / 12 رعس")]
    public void Lines_of_both_directions_are_drawn_in_reading_order(string text, string fromLeftToRight) =>
        Assert.Equal(fromLeftToRight, FromLeftToRight(PlainText.WithOwnDirection(text)));

    /// <summary>
    /// Without WithOwnDirection the first text runs from left to right although it begins with
    /// Hebrew. Its exclamation mark stays at the right end, whereas the same text in the test above
    /// has it at the left.
    /// </summary>
    [Theory]
    [InlineData("גב ab cd!", "בג ab cd!")]
    [InlineData("גב!", "!בג")]
    public void The_games_text_keeps_its_direction_after_foreign_names(string text, string fromLeftToRight) =>
        Assert.Equal(fromLeftToRight, FromLeftToRight(text));

    string FromLeftToRight(string text)
    {
        // Sorting by the left edge gives the drawn order only within a single line, so the text
        // relies on the large default width of Make.
        var boxes = Make(text).Boxes.ToArray();
        return string.Concat(
            Enumerable
                .Range(0, text.Length)
                .OrderBy(i => boxes[i].Min.X)
                .Select(i => text[i])
                .Where(static letter => letter is not ('\u200E' or '\u200F'))
        );
    }

    /// <summary>
    /// An opening tag is taken out even if it is never closed, but a closing tag without an opening
    /// one stays visible as text.
    /// </summary>
    [Theory]
    [InlineData("<b>a</b>b", "ab")]
    [InlineData("a<color=#12345>b</color>", "a<color=#12345>b</color>")]
    [InlineData("1 < 2 > 0 <size=x>", "1 < 2 > 0 <size=x>")]
    [InlineData("<size=40>a</size></size>", "a</size>")]
    [InlineData("<color=#FFFFFF>a", "a")]
    public void Only_whole_tags_are_taken_out(string text, string shown)
    {
        var boxes = Make(text).Boxes.ToArray();
        Assert.Equal(shown, string.Concat(text.Where((_, i) => boxes[i] != default)));
    }

    [Fact]
    public void Text_typed_by_players_never_becomes_a_tag()
    {
        const string name = "<size=40>a</b>";
        var text = "<b>" + PlainText.Escape(name) + "</b>";
        var boxes = Make(text).Boxes.ToArray();
        // The outer tags have no boxes and drop out here. What remains is the escaped name, which
        // must be unescaped before it can equal the typed one.
        Assert.Equal(name, PlainText.Unescape(string.Concat(text.Where((_, i) => boxes[i] != default))));
    }

    [Fact]
    public void Sizes_are_right_at_once_and_in_inactive_objects_too()
    {
        canvas.SetActive(false);
        var label = Make("one two", width: 40);
        // No frame runs before this, so the sizes must be right as soon as they are read. The
        // width 70 is that of the unwrapped text, 7 characters of 10, while the height 46 is two
        // lines of 23 at the width of 40.
        Assert.Equal(new Vector2(70, 46), new Vector2(label.PreferredWidth, label.PreferredHeight));
        label.Text = "我<quad name=x size=30 width=2 />";
        // The picture is 30 high and 2 × 30 = 60 wide, so at a width of 40 it goes to a second
        // line. The preferred width ignores this wrap: 20 + 60 = 80.
        Assert.Equal(new Vector2(80, 30 + 23), new Vector2(label.PreferredWidth, label.PreferredHeight));
        label.Box.Size = new(label.PreferredWidth, 10);
        // The first character of the tag carries the picture's box, and the one after it has none.
        Assert.Equal(60, label.Boxes[1].Max.X - label.Boxes[1].Min.X);
        Assert.Equal(default, label.Boxes[2]);
        label.Text = "<size=9999>a</size>";
        Assert.InRange(label.PreferredHeight, 100, 400);
    }

    [Fact]
    public void Text_keeps_to_its_rectangle()
    {
        var label = Make("one two six", width: 40, height: 50);
        label.Style.Anchor = TextAnchor.LowerRight;
        label.Restyle();
        // Two lines take 46 of the height 50. A third would need 69, so "six" is left out.
        Assert.Equal(["one", "two"], LinesOf(label));
        Assert.Equal(new Vector2(20, -25), new Vector2(label.Boxes[6].Max.X, label.Boxes[6].Min.Y));

        label.Style.BestFit = true;
        label.Restyle();
        Assert.Equal(["one", "two", "six"], LinesOf(label));
        // Three lines at size 14 take 3 × 16.1 = 48.3 of the height 50; size 15 would need 51.75.
        Assert.Equal(14 * 1.15f, label.Boxes[0].Max.Y - label.Boxes[0].Min.Y, 0.01f);

        label.Style.BestFit = false;
        label.Box.Size = new(40, 5);
        // The first line stays even though the height of 5 is less than its 23.
        Assert.Equal(["one"], LinesOf(label));
    }
}
