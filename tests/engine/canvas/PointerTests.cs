/*
 * Checks which objects hear of taps, drags and drops, by letting small components write each call
 * with their object's name into one static list. Each test builds overlapping or nested boxes on a
 * canvas, moves a simulated finger with Hand and compares the list with the expected order. The
 * constructor empties the list and boots the engine before each test, and Dispose closes it.
 */
using System.Numerics;
using Engine;
using TestKit;
using Xunit;

/// <summary>Tests of which objects receive pointer events, and in which order.</summary>
public class PointerTests : ErrorWatch
{
    static readonly List<string> heard = [];

    public PointerTests()
    {
        heard.Clear();
        GameLoop.Boot(new EngineOptions());
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    /// <summary>
    /// It has no drag handlers beyond OnInitializePotentialDrag, so a drag that starts on such an
    /// object can go to a parent that has them.
    /// </summary>
    class EventLog : Component, IPress, IRelease, IClick, IDragReady, ISelect
    {
        protected void Hear(string call) => heard.Add($"{Name} {call}");

        public void OnPointerDown(PointerData e) => Hear("down");

        public void OnPointerUp(PointerData e) => Hear("up");

        public void OnPointerClick(PointerData e) => Hear("click");

        public void OnInitializePotentialDrag(PointerData e) => Hear("ready");

        public void OnSelect() => Hear("select");

        public void OnDeselect() => Hear("deselect");
    }

    sealed class DragEventLog : EventLog, IDragBegin, IDrag, IDragEnd
    {
        public void OnBeginDrag(PointerData e) => Hear("begin");

        public void OnDrag(PointerData e) => Hear("drag");

        public void OnEndDrag(PointerData e) => Hear("end");
    }

    sealed class DropEventLog : Component, IDrop
    {
        public void OnDrop(PointerData e) => heard.Add($"{Name} drop of {e.Dragged!.Name}");
    }

    static SceneObject Canvas()
    {
        var sceneObject = new SceneObject("Canvas");
        sceneObject.Add<Canvas>();
        return sceneObject;
    }

    static SceneObject Box(string name, SceneObject parent, float x, float size = 100)
    {
        // The casts need a parent inside a canvas, since only there is the new object's transform
        // expected to be a CanvasRect.
        var sceneObject = new SceneObject(name, parent.Transform);
        ((CanvasRect)sceneObject.Transform).AnchoredPosition = new(x, 0);
        ((CanvasRect)sceneObject.Transform).SizeDelta = new(size);
        sceneObject.Add<Picture>();
        return sceneObject;
    }

    [Fact]
    public void A_tap_selects_presses_and_clicks()
    {
        var button = Box("button", Canvas(), x: 0);
        button.Add<EventLog>();
        Hand.Tap(button);
        Assert.Equal(["button select", "button down", "button ready", "button up", "button click"], heard);
        heard.Clear();
        // A press in the corner, away from the button, hits nothing that listens, so the only call
        // heard is the loss of the selection.
        Hand.Drag(new(5, 5), new(5, 5), frames: 0);
        Assert.Equal(["button deselect"], heard);
        Assert.Null(Pointers.Selected);
    }

    [Fact]
    public void Dragging_a_list_presses_no_button_in_it()
    {
        var canvas = Canvas();
        var list = Box("list", canvas, x: 0, size: 300);
        list.Add<DragEventLog>();
        var button = Box("button", list, x: 0);
        button.Add<EventLog>();
        // The bin spans 350 to 450 from the middle and the list ends at 150, so a drag of 400 from
        // the middle starts on the list and ends on the bin.
        Box("bin", canvas, x: 400).Add<DropEventLog>();
        GameLoop.Step(0.01f);
        heard.Clear();
        var from = Hand.Middle(button);
        Hand.Drag(from, from + new Vector2(400, 0), frames: 2);
        // The button hears the press first, but when the list takes over the drag, the button gets
        // its "up" at once and no "click". The two frames give two "drag" calls, and the drop
        // comes before the end of the drag.
        Assert.Equal(
            [
                "button select",
                "button down",
                "button ready",
                "list begin",
                "button up",
                "list drag",
                "list drag",
                "bin drop of list",
                "list end",
            ],
            heard
        );
    }

    [Fact]
    public void A_press_that_hardly_moves_stays_a_click()
    {
        var list = Box("list", Canvas(), x: 0, size: 300);
        list.Add<DragEventLog>();
        GameLoop.Step(0.01f);
        var middle = Hand.Middle(list);
        // The finger moves about 12.7 pixels diagonally. The list could take a drag, so the lack
        // of "begin" shows that this distance is still below the threshold.
        Hand.Drag(middle, middle + new Vector2(9, 9), frames: 3);
        Assert.Equal(["list select", "list down", "list ready", "list up", "list click"], heard);
    }

    sealed class ClickAction : Component, IClick
    {
        public Action Action = () => { };

        public void OnPointerClick(PointerData e) => Action();
    }

    [Theory]
    [InlineData("window closes")]
    [InlineData("something opens in front")]
    [InlineData("it becomes something else")]
    public void The_second_half_of_a_double_click_cannot_press_another_object(string change)
    {
        var canvas = Canvas();
        var below = Box("below", canvas, x: 0);
        var tapped = Box("tapped", canvas, x: 0);
        var above = Box("above", canvas, x: 0);
        foreach (var other in new SceneObject[] { below, above })
            other.Add<EventLog>();
        // Later siblings lie on top, so this one must be hidden at first or it would take the
        // first tap instead of the tapped box.
        above.SetActive(false);
        var taps = 0;
        // The change happens inside the first click, so the second half of the double-click meets
        // a different situation at the same spot.
        tapped.Add<ClickAction>().Action = () =>
        {
            taps++;
            if (change == "window closes")
                tapped.SetActive(false);
            else if (change == "something opens in front")
                above.SetActive(true);
            else
                Pointers.CancelTaps(tapped);
        };
        GameLoop.Step(0.01f);
        Hand.TapTwice(tapped);
        Assert.Equal(1, taps);
        // Neither neighbour may hear even a "down": the second half is swallowed whole, not just
        // its click.
        Assert.Empty(heard);
        // A new tap, after the double-click is over, must reach whatever is on top now.
        Hand.Tap(new[] { above, tapped, below }.First(static target => target.Active));
        // Only the tapped box counts taps and only the other two write to the list, so either sign
        // proves that the new tap arrived.
        Assert.True(taps == 2 || heard.Exists(static sound => sound.EndsWith("click", StringComparison.Ordinal)));
    }

    [Fact]
    public void The_topmost_object_takes_a_touch_unless_it_ignores_touches()
    {
        var canvas = Canvas();
        var below = Box("below", canvas, x: 0);
        below.Add<EventLog>();
        var above = Box("above", canvas, x: 0);
        // Hand.Tap refuses a target that another object covers, which shows that the upper box
        // blocks touches by default.
        Assert.Throws<InvalidOperationException>(() => Hand.Tap(below));
        above.Add<CanvasGroup>().TakesTouches = false;
        Hand.Tap(below);
        Assert.Contains("below click", heard);
        Assert.True(Pointers.IsOverCanvas());
    }
}
