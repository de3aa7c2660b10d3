/*
 * Operates buttons, text fields, sliders and dropdowns as a player would, with taps, drags and
 * keys sent through Hand or fed straight into the input. Listeners write down what was triggered,
 * and the tests compare these records. New boxes usually need a frame before input is sent, so
 * that they are laid out and can be hit or can cover others. Much of this is about which control
 * gets a key when several could take it or something lies on top.
 */
using System.Numerics;
using Engine;
using Xunit;

public class ControlTests : CanvasTest
{
    Button MakeButton(string name, float x)
    {
        var box = Box(name, canvas.Transform, 80, 40, x);
        Paint(box, new(1, 1, 1));
        return box.Owner.Add<Button>();
    }

    /// <summary>
    /// A disabled button ignores taps. A button whose requirements are not met looks the same, but a tap tells what is
    /// missing.
    /// </summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void A_button_shows_its_state(bool lacksRequirements, int expectedClicks)
    {
        var button = MakeButton("button", x: 0);
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        // Only red differs, so the tint that is shown can be read from one number. The fourth is
        // the disabled look.
        button.Tints = [new(0.1f, 0, 0), new(0.2f, 0, 0), new(0.3f, 0, 0), new(0.4f, 0, 0)];
        Hand.Tap(button.Owner);
        // With false, the button is really disabled and only the first tap counts. With true, it
        // stays usable and merely looks disabled, so both taps count.
        button.Interactable = lacksRequirements;
        button.LooksDisabled = lacksRequirements;
        Hand.Tap(button.Owner); // still catches the touch, or the tap would hit what is behind
        // Gives the change of tint time to finish.
        for (var i = 0; i < 10; i++)
            GameLoop.Step(Frame);
        Assert.Equal((expectedClicks, 0.4f), (clicks, button.Target!.Tint.R));
    }

    [Fact]
    public void Keys_walk_through_the_controls_that_a_click_could_reach()
    {
        var pressed = new List<string>();
        foreach (var (name, x) in new (string, float)[] { ("one", -300), ("hidden", 0), ("two", 300) })
            MakeButton(name, x).Clicked.Add(() => pressed.Add(name));
        // Created last, so it lies over the button "hidden", which is smaller and in the same
        // place. The other two are 300 units to the side and stay free.
        Paint(Box("cover", canvas.Transform, 100, 100), new(0, 0, 0));
        GameLoop.Step(Frame);
        foreach (
            var key in new[]
            {
                "enter",
                "tab",
                "enter",
                "tab",
                "enter",
                "tab",
                "space",
                "shift+tab",
                "enter",
                "escape",
                "enter",
            }
        )
            Hand.Press(key);
        // The first Enter does nothing as no control is chosen yet. Tab goes from "one" to "two"
        // and round again, Shift+Tab goes back from "one" to "two", and after Escape the last
        // Enter has no target.
        Assert.Equal(["one", "two", "one", "two"], pressed);

        Hand.Press("tab");
        // Covers the buttons after one was chosen with Tab. The choice alone must not be enough
        // for Enter to press it.
        Paint(Box("list", canvas.Transform, 900, 400), new(0, 0, 0));
        GameLoop.Step(Frame);
        Hand.Press("enter");
        Assert.Equal(4, pressed.Count);
    }

    [Fact]
    public void Tab_leads_from_field_to_field()
    {
        InputField Field(float x)
        {
            var field = MakeButton($"{x}", x).Owner.Add<InputField>();
            field.Label = Box("text", field.Transform).Owner.Add<Label>();
            return field;
        }
        var first = Field(-200);
        var second = Field(200);
        GameLoop.Step(Frame);
        first.Focus();
        Hand.Type("name");
        Hand.Press("tab");
        Hand.Type("secret");
        Assert.Equal(("name", "secret", true), (first.Text, second.Text, second.Focused));

        first.Focus();
        // Text, Tab and more text arrive before the same step, so their order has to be kept or
        // the words would end up in the wrong field. The new words replace "name" and "secret", as
        // focusing a field lets typing overwrite its content.
        TextInput.ReportText("fast");
        Input.FeedKey("tab");
        TextInput.ReportText("typed");
        GameLoop.Step(Frame); // all in one slow frame
        Assert.Equal(("fast", "typed"), (first.Text, second.Text));
    }

    [Fact]
    public void Enter_and_Escape_press_a_forms_buttons_unless_something_covers_it()
    {
        var pressed = new List<string>();
        var form = Box("form", canvas.Transform, 800, 300);
        foreach (var (key, x) in new (string, float)[] { ("enter", -200), ("escape", 200) })
        {
            var button = MakeButton(key, x);
            // Keeping the world position leaves the button where MakeButton put it.
            button.Transform.SetParent(form, keepWorld: true);
            button.Owner.Add<FormKey>().on = key;
            button.Clicked.Add(() => pressed.Add(key));
        }
        var field = MakeButton("field", x: 0).Owner.Add<InputField>();
        GameLoop.Step(Frame);
        Hand.Press("enter");
        field.Focus();
        // The focused field is empty, so Escape still reaches the form's button.
        Hand.Press("escape");
        var message = Box("message", canvas.Transform, 900, 400);
        Paint(message, new(0, 0, 0));
        GameLoop.Step(Frame);
        Hand.Press("enter");
        Hand.Press("escape");
        // The two presses after the message appeared add nothing, because it covers the form.
        Assert.Equal(["enter", "escape"], pressed);

        var only = MakeButton("only", x: 0);
        only.Transform.SetParent(message, keepWorld: true);
        // One button can answer several keys, separated by commas. It lies on the message itself,
        // so it is not covered.
        only.Owner.Add<FormKey>().on = "enter,escape";
        only.Clicked.Add(() => pressed.Add("only"));
        GameLoop.Step(Frame);
        Hand.Press("enter");
        Hand.Press("escape");
        Assert.Equal(["only", "only"], pressed[2..]);
    }

    [Fact]
    public void Escape_closes_the_part_of_a_window_before_the_window_and_leaves_what_was_typed_first()
    {
        var closed = new List<string>();
        var window = Box("window", canvas.Transform, 800, 300);
        var part = Box("part", window, 400, 300);
        // Both buttons answer the same key, so the result depends only on which form comes first.
        // The part lies inside the window and has to win while it is active.
        foreach (var (form, x) in new (CanvasRect, float)[] { (window, 350), (part, 100) })
        {
            var close = MakeButton("close", x);
            close.Transform.SetParent(form, keepWorld: true);
            close.Owner.Add<FormKey>().on = "back";
            close.Clicked.Add(() =>
            {
                closed.Add(form.Name);
                form.Owner.SetActive(false);
            });
        }
        var field = MakeButton("field", x: -300).Owner.Add<InputField>();
        field.Transform.SetParent(window, keepWorld: true);
        field.Text = "half a line";
        GameLoop.Step(Frame);
        field.Focus();
        Hand.Press("escape");
        Assert.Equal(["part"], closed);
        Hand.Press("escape");
        // With the part closed, the second Escape only takes the focus from the field, as its text
        // would otherwise be lost with the window. The third one closes the window.
        Assert.Equal((1, false), (closed.Count, field.Focused));
        Hand.Press("escape");
        Assert.Equal(["part", "window"], closed);

        // An empty field has no text to lose, so the first Escape already closes the window.
        window.Owner.SetActive(true);
        field.Text = "";
        GameLoop.Step(Frame);
        field.Focus();
        Hand.Press("escape");
        Assert.Equal(["part", "window", "window"], closed);
    }

    [Fact]
    public void A_slider_follows_the_pointer_and_reports_each_value_once()
    {
        var box = Box("slider", canvas.Transform, 204, 20);
        Paint(box, new(0, 0, 0));
        var slider = box.Owner.Add<Slider>();
        var bar = Box("bar", box, 150, 16, x: 2);
        bar.AnchorMin = new(0, 0.5f);
        bar.AnchorMax = new(0, 0.5f);
        // The bar is fixed at its left end, so a change of width makes it grow to the right.
        bar.Pivot = new(0, 0.5f);
        bar.AnchoredPosition = new(2, 0);
        var reported = new List<float>();
        slider.Changed.Add(reported.Add);
        slider.Max = 10;
        slider.WholeNumbers = true;
        slider.Bar = bar;
        // The listener is already attached, so this is the first value reported. The slider is 204
        // wide with 2 units free at each end, so 3 of 10 gives 0.3 * 200 = 60.
        slider.Value = 3;
        Assert.Equal(60, bar.Size.X, 0.01f);
        GameLoop.Step(Frame);
        var middle = Hand.Middle(slider.Owner);
        // Pressing in the middle gives 5, and the drag runs far beyond the end, where the value
        // stays at 10 and is not reported again.
        Hand.Drag(middle, middle + new Vector2(500, 0), frames: 2);
        Assert.Equal([3, 5, 10], reported);
        // Lowering the maximum pulls the value down with it, which is reported like any other
        // change.
        slider.Max = 8;
        Assert.Equal((8, 8, 200), (reported[^1], slider.Value, bar.Size.X));
    }

    [Fact]
    public void A_dropdown_opens_over_everything_and_closes_by_choice_or_beside_it()
    {
        var dropdown = MakeButton("dropdown", x: 0).Owner.Add<Dropdown>();
        var template = Box("template", dropdown.Transform, 80, 400, x: 0, y: -220);
        var group = template.Owner.Add<LineGroup>();
        group.Column = true;
        group.SizeHeight = true;
        group.SizeWidth = true;
        var item = Box("item", template, 80, 30);
        item.Owner.Add<LayoutSize>().Preferred = new(80, 30);
        Paint(item, new(1, 1, 1));
        item.Owner.Add<Button>();
        // Touches pass through the text to the button of its row.
        Box("text", item).Owner.Add<Label>().TouchTarget = false;
        template.Owner.SetActive(false);
        dropdown.Template = template;
        dropdown.Options = ["red", "green", "blue"];
        // Created after the dropdown and overlapping its list, so it would catch the tap if the
        // list did not open above it.
        Paint(Box("later", canvas.Transform, 300, 300, x: 0, y: -150), new(0, 0, 0));

        var chosen = new List<int>();
        dropdown.Changed.Add(chosen.Add);
        dropdown.Open();
        GameLoop.Step(Frame);
        Hand.Tap(Row("green"));
        Assert.Equal([1], chosen);
        Assert.Null(Row("green"));
        dropdown.Open();
        // Pressing and releasing in a corner of the screen, beside the list, closes it and leaves
        // the choice as it was.
        Hand.Drag(new(5, 5), new(5, 5), frames: 0);
        Assert.Equal(1, dropdown.Value);
        Assert.Null(Row("green"));

        SceneObject Row(string text)
        {
            var labels = new List<Label>();
            canvas.Owner.ListBelow(labels);
            // Returns the row that holds the label, or null if no label has this text, which is
            // how the test sees that the list is closed.
            return labels.Find(l => l.Text == text)?.Transform.Parent!.Owner!;
        }
    }
}
