/*
 * Turns a looping list by taps, swipes, the mouse wheel, drags and its own roll, and checks which
 * entry ends up in the middle. Build sets up a window with a scroll area, an item template and the
 * grid, which must have these before Init. The tests then add the data, start a movement and let
 * frames pass until it has come to rest. The results are read from midItem and from the item that
 * a stop callback has left in the field stopped.
 */
using System.Numerics;
using Engine;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of the drum: a list that the player turns, and whose middle entry is chosen.</summary>
public class DrumTests : UiTest
{
    LoopGrid drum = null!;
    SceneObject view = null!;
    /// <summary>
    /// Null until a movement has ended, which is what the waiting tests look for.
    /// </summary>
    LoopGridItem? stopped;

    public DrumTests() => Build(isHorizontal: false);

    void Build(bool isHorizontal)
    {
        var window = Box("Drum", NewCanvas().Transform, 200, 400);
        view = window.Owner;
        view.Add<CImage>();
        var scroll = view.Add<LScrollRect>();
        scroll.Horizontal = isHorizontal;
        scroll.Vertical = !isHorizontal;
        var content = Box("Content", window, 200, 400);
        scroll.Content = content;
        var template = Box("Item", content, 180, 60).Owner;
        template.Add<CImage>();
        drum = Box("Grid", content, 0, 0).Owner.Add<LoopGrid>();
        drum.mScrollRect = scroll;
        drum.mItem = template.Add<LoopGridItem>();
        drum.bOpenClickMoveToMid = true;
        if (isHorizontal)
            drum.mArrangeMent = LoopGrid.ArrangeMentType.Horizontal;
        drum.Init();
        // One callback serves all three kinds of movement, so a test needn't know which of them
        // reports the stop.
        drum.AutoRollStopCall = drum.ClickMoveStopCall = drum.DragRollStopCall = item => stopped = item;
    }

    string Shown => string.Join("", drum.Items.Select(i => i.oData));

    [Fact]
    public void A_short_list_repeats_around_the_drum()
    {
        drum.AddDataList(["0", "1", "2", "3", "4"], midIndex: 0);
        // Nine items show five entries. The middle one, at index 4, shows "0", and the entries
        // wrap around on both sides of it: 1234, 0, 1234.
        Assert.Equal((9, "123401234", "0"), (drum.MaxCount, Shown, drum.midItem!.oData));
        Assert.Equal(1, drum.midItem.Transform.LocalScale.X, 0.001f);
        Assert.InRange(drum.Items.First().Transform.LocalScale.X, 0, 0.002f);
    }

    [Fact]
    public void A_tap_brings_a_neighbour_to_the_middle_and_a_swipe_or_the_wheel_the_next()
    {
        drum.AddDataList(["0", "1", "2", "3", "4"], midIndex: 0);
        Steps(2);
        // Index 5 is the item right after the middle one, so it shows entry "1".
        Hand.Tap(drum.Items.ElementAt(5).Owner);
        Steps(20);
        Assert.Equal(("1", "1"), (drum.midItem!.oData, stopped!.oData));
        Assert.Equal(Hand.Middle(view).Y, Hand.Middle(drum.midItem.Owner).Y, 1f);
        drum.OnLeftScroll();
        Steps(20);
        Assert.Equal("2", drum.midItem.oData);
        // Two notches of the mouse wheel in the same frame count as one swipe.
        for (var notch = 0; notch < 2; notch++)
            Hand.TurnWheel(view, new(0, 60));
        Steps(20);
        Assert.Equal("1", drum.midItem.oData);
        Assert.Equal(Hand.Middle(view), Hand.Middle(drum.midItem.Owner));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(0)]
    public void The_drum_rolls_by_itself_to_a_chosen_entry(int index)
    {
        drum.AddDataList([.. Enumerable.Range(0, 12).Select(i => (object)i.ToString())], midIndex: 0);
        // With index 0, the chosen entry is already in the middle. The drum must still report a
        // stop, or the wait below would fail.
        drum.PlayAutoRollToIndex(index, reduceDelay: 0.5f);
        Assert.True(StepsUntil(() => stopped is not null));
        Assert.Equal(index.ToString(), stopped!.oData);
        Steps(2);
        Assert.Equal(Hand.Middle(view).Y, Hand.Middle(stopped.Owner).Y, 1f);
    }

    /// <summary>
    /// Drags a drum whose items are 80 apart. The numbers are the distance and the frames of the drag, and the item at
    /// which the drum must stop.
    /// </summary>
    [Theory]
    [InlineData(-25, 5, "1")]
    [InlineData(-25, 40, "1")]
    [InlineData(-90, 5, "1")]
    [InlineData(-90, 40, "1")]
    [InlineData(-170, 40, "2")]
    [InlineData(90, 40, "4")]
    public void A_horizontal_drum_follows_the_pointer_and_stops_at_the_nearest_entry(
        int distance,
        int frames,
        string expected
    )
    {
        // The constructor has already built a vertical drum, which must go before the horizontal
        // one takes its place.
        EngineObject.DestroyNow(view);
        Build(isHorizontal: true);
        drum.AddDataList(["0", "1", "2", "3", "4"], midIndex: 0);
        var middle = Hand.Middle(view);
        // 25 is less than half of 80, yet it must still bring the next entry. 90 and 170 are
        // nearest to one and two items, 80 and 160. Dragging the other way wraps from "0" to "4".
        Hand.Drag(middle, middle + new Vector2(distance, 0), frames);
        Steps(30);
        Assert.Equal((expected, expected), (drum.midItem!.oData, stopped!.oData));
        Assert.Equal(middle.X, Hand.Middle(drum.midItem.Owner).X, 1f);
    }

    [Fact]
    public void A_slow_drag_ends_on_an_item()
    {
        drum.AddDataList(["0", "1", "2", "3", "4"], midIndex: 0);
        var middle = Hand.Middle(view);
        // Which entry it ends on is left open. What counts is that the drum stops with an item in
        // the middle, not between two.
        Hand.Drag(middle, middle + new Vector2(0, 60), frames: 20);
        Assert.True(StepsUntil(() => stopped is not null));
        Steps(3);
        Assert.Equal(middle.Y, Hand.Middle(drum.midItem!.Owner).Y, 5f);
    }
}
