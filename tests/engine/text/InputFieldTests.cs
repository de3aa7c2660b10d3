/*
 * Plays keys, typed text, composition and mouse drags into an InputField, and checks its text, its
 * label and the notifications it sends. The constructor builds a canvas with one field and its
 * label, and Dispose closes the engine again. Do feeds a short script of input and then runs one
 * frame, so the assertions see the state after that frame.
 */
using Engine;
using TestKit;
using Xunit;

public class InputFieldTests : ErrorWatch
{
    readonly InputField field;
    readonly List<string> changes = [];
    readonly List<string> ends = [];

    public InputFieldTests()
    {
        GameLoop.Boot(new EngineOptions());
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        var box = new SceneObject("Input", canvas.Transform);
        box.Add<Picture>();
        field = box.Add<InputField>();
        field.Box.Size = new(100, 30);
        field.Label = new SceneObject("Text", box.Transform).Add<Label>();
        field.Label.Box.Size = new(100, 30);
        field.Label.Style.Size = 20;
        field.Changed.Add(changes.Add);
        field.Ended.Add(ends.Add);
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    /// <summary>Types the words in quotes and presses the others as keys, all within one frame.</summary>
    static void Do(string steps)
    {
        // Spaces separate the steps, so a space to type is written as an underscore: 'one_two' is
        // reported as "one two".
        foreach (var step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (step[0] == '\'')
                TextInput.ReportText(step.Trim('\'').Replace('_', ' '));
            else
                Input.FeedKey(step);
        GameLoop.Step(0.01f);
    }

    /// <summary>
    /// An accented letter or an emoji with its skin tone counts as one character. In the last row
    /// backspace removes the e with its accent, and left passes the whole emoji.
    /// </summary>
    [Theory]
    [InlineData("'one_two' left backspace 'x'", "one txo")]
    [InlineData("'one_two' ctrl+left 'a_'", "one a two")]
    [InlineData("'one_two' home ctrl+delete 'a'", "atwo")]
    [InlineData("'abc' shift+left shift+left 'x'", "ax")]
    [InlineData("'abc' ctrl+a ctrl+x 'd' ctrl+v ctrl+v", "dabcabc")]
    [InlineData("'a' 'b' 'c' '_' 'd' ctrl+z ctrl+z", "abc")]
    [InlineData("'a' '_' 'b' ctrl+z ctrl+z ctrl+y", "a ")]
    [InlineData("'👍🏽e\u0301' backspace left 'x'", "x👍🏽")]
    public void Editing_keys_work_as_usual(string steps, string text)
    {
        field.Focus();
        Do(steps);
        Assert.Equal(text, field.Text);
    }

    [Fact]
    public void The_caret_stays_in_the_middle_of_a_full_field()
    {
        // Cuts the written text so that it has at most 5 characters together with the rest. X does
        // not fit into "abcde", so backspace removes the c; "zY" then finds one free place, which
        // takes z and drops Y.
        field.CutToFit = static (written, rest) => written[..Math.Clamp(5 - rest.Length, 0, written.Length)];
        field.Focus();
        Do("'abcde' left left 'X' backspace 'zY'");
        Assert.Equal("abzde", field.Text);
        Do("ctrl+z ctrl+z");
        Assert.Equal("abcde", field.Text);
    }

    /// <summary>
    /// The emoji takes two UTF-16 units, but after seven digits only one of the 8 places is left,
    /// so it is dropped whole rather than cut in half.
    /// </summary>
    [Theory]
    [InlineData(TypedKind.Whole, "'-' '1a2.5-'", "-125")]
    [InlineData(TypedKind.Whole, "'\u06F1\u06F2\uFF15'", "125")]
    [InlineData(TypedKind.Decimal, "'1.2.5'", "1.25")]
    [InlineData(TypedKind.Any, "'0123456' '789'", "01234567")]
    [InlineData(TypedKind.Any, "'a\u06F1\u0662'", "a12")]
    [InlineData(TypedKind.Any, "'0123456' '👍'", "0123456")]
    public void A_field_only_takes_characters_that_its_kind_and_length_allow(TypedKind kind, string steps, string text)
    {
        field.Kind = kind;
        field.Limit = 8;
        field.Focus();
        Do(steps);
        Assert.Equal(text, field.Text);
    }

    [Fact]
    public void A_focused_field_has_the_keyboard_to_itself_until_it_is_left()
    {
        field.Focus();
        Do("'a' b escape");
        Assert.False(field.Focused || Input.KeyDown("b") || Input.KeyDown("escape"));
        Assert.Null(TextInput.CaretArea);
        Do("b 'x'");
        Assert.True(Input.KeyDown("b"));
        Assert.Equal("a", field.Text);
        // Text set from code sends Changed but not Ended, so ends still holds only the value from
        // the escape.
        field.Text = "written";
        Assert.Equal(["a", "written"], changes);
        Assert.Equal(["a"], ends);
    }

    [Fact]
    public void Composed_text_shows_at_the_caret_and_joins_when_committed()
    {
        field.Focus();
        Do("'ab' left");
        TextInput.Compose("ni", caret: 2);
        // Backspace during a composition must not delete the a before the caret. The label shows
        // the unfinished text, but Text does not contain it.
        Do("backspace");
        Assert.Equal(("ab", "anib"), (field.Text, field.Label!.Text));
        TextInput.Compose(text: "", caret: 0);
        Do("'你'");
        Assert.Equal("a你b", field.Text);
        Assert.Equal(["ab", "a你b"], changes);
    }

    [Fact]
    public void A_secret_is_neither_shown_nor_copied()
    {
        Host.Clipboard = "before";
        field.Kind = TypedKind.Secret;
        field.Focus();
        Do("'open' ctrl+a ctrl+c ctrl+x");
        Assert.Equal(("before", "open", "••••"), (Host.Clipboard, field.Text, field.Label!.Text));
    }

    [Fact]
    public void The_mouse_places_the_caret_and_selects()
    {
        field.Text = "one two";
        GameLoop.Step(0.01f);
        var left = Hand.Middle(field.Owner).X - 50;
        var y = Hand.Middle(field.Owner).Y;
        // A letter is 10 wide, so 31 lies just after "one" and 71 at the end. The drag selects "
        // two", and the typed space replaces it. The test does not call Focus, so the drag has to
        // focus the field too.
        Hand.Drag(new(left + 31, y), new(left + 71, y));
        Do("'_'");
        Assert.Equal("one ", field.Text);
    }
}
