/*
 * Checks that canvas layouts are mirrored while Canvases.IsRightToLeft is set, and that text then
 * starts at the right with its characters still in reading order. The constructor sets this static
 * flag once the base constructor has run, and Dispose clears it again. The layout tests step one
 * frame and compare touch targets and drawn corners with positions counted from the canvas's
 * middle.
 */
using Engine;
using Xunit;

/// <summary>Tests of windows in languages that are written from right to left.</summary>
public class FromRightTests : CanvasTest
{
    // The middle of the canvas.
    const float MiddleX = 640;
    const float MiddleY = 360;

    public FromRightTests() => Canvases.IsRightToLeft = true;

    public override void Dispose()
    {
        // The flag is static, so if it stayed set, tests that run later would get mirrored
        // canvases too.
        Canvases.IsRightToLeft = false;
        base.Dispose();
    }

    [Fact]
    public void In_a_mirrored_layout_objects_show_and_take_touches_on_the_other_side()
    {
        var box = Box("box", canvas.Transform, 100, 100, x: -500);
        Paint(box, new(1, 0, 0));
        var map = Box("map", canvas.Transform, 400, 100, y: 200);
        // KeepsSides exempts the map's content from mirroring: the place at x = -150 stays left of
        // the middle, at 640 - 150 = 490.
        map.Owner.Add<KeepsSides>();
        var place = Box("place", map, 100, 100, x: -150);
        Paint(place, new(1, 0, 0));
        GameLoop.Step(Frame);

        Assert.Same(box.Owner, Pointers.At(new(MiddleX + 500, MiddleY)));
        Assert.Null(Pointers.At(new(MiddleX - 500, MiddleY)));
        Assert.Same(place.Owner, Pointers.At(new(MiddleX - 150, MiddleY + 200)));
        // Local X grows to the left here, so a pixel 10 to the left of the box's middle gives +10.
        Assert.True(box.ScreenToLocal(new(MiddleX + 500 - 10, MiddleY), camera: null, out var local));
        Assert.Equal(10, local.X, 0.01f);
    }

    [Fact]
    public void In_a_mirrored_layout_text_starts_at_the_right_but_is_not_mirrored()
    {
        var label = Box("text", canvas.Transform, 200, 40, x: 300).Owner.Add<Label>();
        label.Style.Size = 20;
        label.Style.Anchor = TextAnchor.MiddleLeft;
        label.Text = "我a"; // 20 and 10 wide
        GameLoop.Step(Frame);

        // The canvas is mirrored around MiddleX, so the label's middle lies at MiddleX - 300, and its right edge 100
        // further.
        var corners = picture
            .Drawn.SelectMany(static drawn => drawn.Corners.ToArray())
            .Select(static corner => corner.X)
            .ToList();
        // The text is 30 wide and ends at the right edge, 440, so it begins near 410.
        Assert.InRange(corners.Min(), 408, 412);
        Assert.InRange(corners.Max(), 430, 440);
        Assert.InRange(label.ToMeshPoint(new(-100, 0)).X, 99, 101);
        Assert.Equal(label.Boxes[0].Max.X, label.Boxes[1].Min.X);
    }

    [Fact]
    public void A_right_to_left_text_keeps_its_direction_after_a_foreign_name()
    {
        var label = Box("text", canvas.Transform, 400, 40).Owner.Add<Label>();
        label.Text = "ab سرب 12";
        var boxes = label.Boxes.ToArray();
        // Sorting by left edge gives the order seen on screen, where the Latin name that begins
        // the text stands at the far right.
        Assert.Equal(
            "12 برس ab",
            string.Concat(Enumerable.Range(0, 9).OrderBy(i => boxes[i].Min.X).Select(i => label.Text[i]))
        );
        // A player's own text keeps the direction in which it begins.
        label.Text = PlainText.WithOwnDirection("ab سرب 12");
        Assert.True(label.Boxes[1].Min.X < label.Boxes[4].Min.X);
    }
}
