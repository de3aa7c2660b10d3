/*
 * Checks how a scroll view follows a finger, springs back, glides, obeys the wheel and works with
 * a scroll bar. The constructor builds a vertical view with 1000 units of scrolling range, steps
 * one frame and then forgets the changes reported so far. The tests feed touches, wheel turns or a
 * velocity, step frames, and read the content's anchored position.
 */
using System.Numerics;
using Engine;
using Xunit;
using static Engine.ScrollView;

public class ScrollViewTests : CanvasTest
{
    readonly ScrollView view;
    readonly List<Vector2> reported = [];

    /// <summary>A window of 500x500 over a content of 500x1500 that is anchored to its upper edge.</summary>
    public ScrollViewTests()
    {
        var window = Box("window", canvas.Transform, 500, 500);
        Paint(window, new(0, 0, 0));
        view = window.Owner.Add<ScrollView>();
        view.Content = Box("content", window, 500, 1500);
        view.Content.AnchorMin = new(0.5f, 1);
        view.Content.AnchorMax = new(0.5f, 1);
        view.Content.Pivot = new(0.5f, 1);
        view.Horizontal = false;
        view.Content.AnchoredPosition = default;
        view.Changed.Add(reported.Add);
        GameLoop.Step(Frame);
        reported.Clear();
    }

    /// <summary>
    /// It is 0 at the top of the content and 1000 at its end, because 1500 - 500 units are hidden.
    /// Negative values mean that the content was pulled down beyond its top.
    /// </summary>
    float Position => view.Content!.AnchoredPosition.Y;

    /// <summary>Holds a finger this far below the point where the drag began.</summary>
    void DragDown(float distanceBeyondStart)
    {
        var from = Hand.Middle(view.Owner);
        Input.Feed(new Touch(Finger: 0, from, Delta: default, TouchPhase.Began));
        GameLoop.Step(Frame);
        // The first move only starts the drag, so the second one pulls the content by exactly the
        // given distance. The finger stays down, and a test that needs a release must send it.
        foreach (var distance in new[] { Pointers.DragStart, Pointers.DragStart + distanceBeyondStart })
        {
            Input.Feed(new Touch(Finger: 0, from - new Vector2(0, distance), Delta: default, TouchPhase.Moved));
            GameLoop.Step(Frame);
        }
    }

    [Theory]
    [InlineData(MovementType.Elastic, -49.55f)]
    [InlineData(MovementType.Clamped, 0)]
    [InlineData(MovementType.Unrestricted, -100)]
    public void Beyond_the_edge_a_drag_meets_resistance(MovementType movement, float expected)
    {
        view.Movement = movement;
        DragDown(100);
        Assert.Equal(expected, Position, 0.01f);
    }

    [Fact]
    public void Content_pulled_beyond_the_edge_returns_and_stops()
    {
        DragDown(300);
        for (var i = 0; i < 60; i++)
            GameLoop.Step(Frame); // hold still, or the release would throw the content further
        Input.Feed(new Touch(Finger: 0, Input.Pointer, Delta: default, TouchPhase.Ended));
        var last = Position;
        for (var i = 0; i < 90; i++)
        {
            GameLoop.Step(Frame);
            // The content may only approach the edge: it must neither turn back nor overshoot 0 by
            // more than rounding.
            Assert.InRange(Position, last - 0.001f, 0.001f);
            last = Position;
        }
        Assert.Equal(0, Position, 0.001f);
        Assert.Equal(Vector2.Zero, view.Velocity);
        var count = reported.Count;
        Assert.InRange(count, 5, 90);
        GameLoop.Step(Frame);
        // A view at rest must stop reporting changes, so one more frame adds nothing to the list.
        Assert.Equal(count, reported.Count);
    }

    [Fact]
    public void A_glide_slows_down_and_ends()
    {
        view.Velocity = new(0, 1000);
        for (var i = 0; i < 60; i++)
            GameLoop.Step(Frame);
        Assert.Equal(135, view.Velocity.Y, 1f);
        for (var i = 0; i < 240; i++)
            GameLoop.Step(Frame);
        Assert.Equal(0, view.Velocity.Y);
        // A speed of 1000 that falls to 13.5 percent each second covers about 1000 / -ln(0.135) =
        // 499 units. That is well short of the end at 1000, so the edge plays no part.
        Assert.InRange(Position, 450, 510);
    }

    [Theory]
    [InlineData(false, 0, -3, 3)]
    [InlineData(false, 3, 1, 3)] // a sideways wheel moves a view that has one axis only
    [InlineData(false, 0, 3, 0)] // clamped at the top
    [InlineData(true, 0, -3, -3)] // a horizontal view moves on with the wheel, too
    [InlineData(true, 3, 1, -3)]
    [InlineData(true, 0, 3, 0)]
    public void The_wheel_moves_a_clamped_view(bool row, float x, float y, float expected)
    {
        view.Movement = MovementType.Clamped;
        if (row)
        {
            view.Horizontal = true;
            view.Vertical = false;
            view.Content!.Size = new(1500, 500);
            // The content now hangs from its left edge, so position 0 is the start of the row and
            // scrolling onwards makes X negative.
            view.Content.AnchorMin = view.Content.AnchorMax = view.Content.Pivot = new(0, 0.5f);
        }
        Hand.TurnWheel(view.Owner, new(x, y));
        Assert.Equal(expected, row ? view.Content!.AnchoredPosition.X : Position, 0.001f);
    }

    [Fact]
    public void The_position_runs_from_0_to_1_and_moves_the_bar()
    {
        var bar = Box("bar", canvas.Transform, 10, 500, x: 300).Owner.Add<ScrollBar>();
        bar.From = Side.Bottom;
        bar.Handle = Box("handle", bar.Transform, 10, 10);
        view.VerticalBar = bar;
        Assert.Equal(1, view.NormalizedPosition.Y);
        view.NormalizedPosition = new(0, 0.25f);
        GameLoop.Step(Frame);
        // Normalized positions count from the bottom: 0.25 leaves 0.75 * 1000 = 750 units above
        // the view. The handle fills 500 / 1500 of the bar.
        Assert.Equal((750f, 0.25f, 1 / 3f), (Position, bar.Value, bar.HandleSize));
        bar.Value = 0;
        // Setting the bar moves the content at once, without another frame.
        Assert.Equal(1000, Position);
    }
}
