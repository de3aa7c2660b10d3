/*
 * Checks where layout groups put their children and how sizes spread through nested boxes. Tests
 * build a small tree, request sizes with RequestSize and let a frame or a forced update lay it
 * out. Places then turns the result into text, so a whole arrangement is compared at once.
 */
using System.Numerics;
using Engine;
using Xunit;

public class CanvasLayoutTests : CanvasTest
{
    static string Places(CanvasRect group)
    {
        var places = new List<string>();
        for (var i = 0; i < group.Count; i++)
        {
            var child = (CanvasRect)group[i];
            // The lower left corner of the child, seen from that of the group. The text below
            // turns it into a distance from the upper edge: in a group 200 high, a child 50 high
            // with its corner at 150 gives 0.
            var corner = child.LocalPosition + new Vector3(child.Rect.X - group.Rect.X, child.Rect.Y - group.Rect.Y, 0);
            places.Add(
                $"{corner.X:0.#},{group.Size.Y - corner.Y - child.Size.Y:0.#} {child.Size.X:0.#}x{child.Size.Y:0.#}"
            );
        }
        return string.Join(" | ", places);
    }

    static void RequestSize(CanvasRect box, Vector2 preferred, Vector2 flexible = default)
    {
        var size = box.Owner.Add<LayoutSize>();
        // Minimum and preferred size are equal, so a box does not shrink below its request.
        size.Min = preferred;
        size.Preferred = preferred;
        size.Flexible = flexible;
    }

    [Fact]
    public void A_row_divides_its_width_among_its_children()
    {
        var row = Box("row", canvas.Transform, 300, 100);
        var group = row.Owner.Add<LineGroup>();
        group.Spacing = 10;
        group.Left = 5;
        group.Right = 5;
        group.SizeWidth = true;
        group.SizeHeight = true;
        group.ChildAnchor = TextAnchor.MiddleLeft;
        RequestSize(Box("a", row), new(50, 40));
        RequestSize(Box("b", row), new(-1, -1), new(1, 1));
        RequestSize(Box("c", row), new(-1, 20), new(1, 0));
        Box("hidden", row).Owner.SetActive(false);
        GameLoop.Step(Frame);
        // Margins, two gaps and the 50 of "a" leave 300 - 10 - 20 - 50 = 220, shared equally by
        // "b" and "c". Only "b" is flexible in height and fills the row, while the others are
        // centred. Places lists the hidden box as well, so only the start is compared.
        Assert.StartsWith("5,30 50x40 | 65,0 110x100 | 185,40 110x20", Places(row));
    }

    [Fact]
    public void A_column_fits_its_texts_and_grows_with_them()
    {
        var column = Box("column", canvas.Transform, 200, 10);
        var group = column.Owner.Add<LineGroup>();
        group.Column = true;
        group.SizeWidth = true;
        group.SizeHeight = true;
        column.Owner.Add<FitSize>().Height = true;
        var label = Box("text", column).Owner.Add<Label>();
        label.Style = new() { Font = Font.Plain, Size = 20 };
        label.Text = "one";
        RequestSize(Box("below", column), new(100, 30));
        GameLoop.Step(Frame);
        // One line of 23 plus the 30 of the box below.
        Assert.Equal(53, column.Size.Y, 0.01f); // a line is 1.15 times as high as its font size
        label.Text = "one\ntwo";
        // The label knows its new height at once, but the column follows only with the next
        // layout, which ForceUpdate runs without a frame.
        Assert.Equal(46, label.PreferredHeight, 0.01f);
        Canvases.ForceUpdate();
        Assert.Equal(76, column.Size.Y, 0.01f);
    }

    [Theory]
    [InlineData(GridLimit.Flexible, 1, "0,0 | 60,0 | 120,0 | 0,60 | 60,60")]
    [InlineData(GridLimit.Columns, 2, "0,0 | 60,0 | 0,60 | 60,60 | 0,120")]
    [InlineData(GridLimit.Rows, 2, "0,0 | 0,60 | 60,0 | 60,60 | 120,0")]
    public void A_grid_fills_line_by_line(GridLimit limit, int count, string places)
    {
        // Three cells and two gaps take 170 of the 175 units, so the flexible grid breaks after
        // three. With fixed rows the cells run downwards first.
        var box = Box("grid", canvas.Transform, 175, 200);
        var grid = box.Owner.Add<GridGroup>();
        grid.Cell = new(50);
        grid.Spacing = new(10);
        grid.Limit = limit;
        grid.Count = count;
        for (var i = 0; i < 5; i++)
            Box($"{i}", box);
        GameLoop.Step(Frame);
        // Removes only the expected size, so a cell of another size would remain in the text and
        // fail.
        Assert.Equal(places, Places(box).Replace(" 50x50", ""));
    }

    sealed class Width : CanvasPart
    {
        public float LastWidth;

        protected override void WhenResized() => LastWidth = Box.Size.X;
    }

    [Fact]
    public void A_layout_that_depends_on_its_own_size_settles_within_one_frame()
    {
        var row = Box("row", canvas.Transform, 300, 100);
        row.AnchorMin = new(0, 0);
        row.AnchorMax = new(1, 0);
        row.SizeDelta = new(0, 100);
        var inner = Box("inner", row);
        inner.AnchorMin = Vector2.Zero;
        inner.AnchorMax = Vector2.One;
        inner.SizeDelta = Vector2.Zero;
        var width = inner.Owner.Add<Width>();
        canvas.Scale = 2;
        GameLoop.Step(Frame);
        // At scale 2 the canvas is 1280 / 2 = 640 units wide. Row and inner box both stretch with
        // their parents, so the change has to pass through two levels and be reported within the
        // single step.
        Assert.Equal(640, width.LastWidth);
    }
}
