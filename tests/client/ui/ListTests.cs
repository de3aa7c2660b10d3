using System.Numerics;
using Engine;
using Ordovan.Launch.Event;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of lists that reuse their cells. The window is 300 high, and a cell 100.</summary>
public class ListTests : UiTest
{
    const int Window = 300;
    const int CellSize = 100;

    public sealed class Cell : ScrollCellBase
    {
        public static int Made;
        Label text = null!;

        public override void Init()
        {
            Made++;
            text = Owner.Get<Label>()!;
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            text.Text = value!.ToString()!;
        }

        public string Shown => text.Text;
    }

    /// <summary>
    /// A row that is a new object each time the list is filled, as in windows that rebuild their rows.
    /// </summary>
    sealed class RebuiltRow(int number) : IRowAbout
    {
        public object About => number;

        public override string ToString() => "row " + number;
    }

    readonly LoopVerticalScrollRect list;
    readonly CanvasRect content;

    public ListTests()
    {
        Cell.Made = 0;
        var window = Box("List", NewCanvas().Transform, Window, Window);
        window.Owner.Add<CImage>();
        list = window.Owner.Add<LoopVerticalScrollRect>();
        list.Horizontal = false;
        list.Vertical = true;
        content = Box("Content", window, 0, 0);
        content.AnchorMin = new(0, 1);
        content.AnchorMax = new(1, 1);
        content.Pivot = new(0.5f, 1);
        content.Owner.Add<FitSize>().Height = true;
        list.Content = content;

        var template = Box("Template", window, Window, CellSize);
        template.Owner.Add<Label>();
        template.Owner.SetActive(false);
        var pools = Box("Pools", window, 1, 1);
        pools.Owner.SetActive(false);
        list.PrefabPool = pools.Owner.Add<ScrollRectPool>();
        list.PrefabPool.PoolName = "Cell";
        list.PrefabPool.poolObjectPrefab = template.Owner;
        template.Owner.SetActive(true);
        template.SetParent(pools);
        pools.Owner.SetActive(true);
        template.Owner.SetActive(false);
        list.SetCellClass<Cell>();
    }

    void Show(int rows, int columns = 1)
    {
        if (columns == 1)
            content.Owner.Add<LineGroup>().Column = true;
        else
        {
            var grid = content.Owner.Add<GridGroup>();
            grid.Limit = GridLimit.Columns;
            grid.Count = columns;
            grid.Cell = new(CellSize, CellSize);
        }
        list.SetObjectsToFill(Enumerable.Range(0, rows).Select(i => "row " + i).ToList());
    }

    string Shown => string.Join(" ", list.GetAllScrollBase<Cell>().Select(c => c.Shown["row ".Length..]));

    [Fact]
    public void A_tap_does_not_select_a_row_that_has_replaced_the_pressed_one()
    {
        Show(3);
        list.RefillCells();
        Steps(5);
        var rows = (List<string>)list.ObjectData!;
        var row = content[1].Owner;
        var tapped = "";
        row.Get<Label>()!.TouchTarget = true;
        var button = row.Add<CPressButton>();
        button.Clicked.Add(() => tapped += row.Get<Cell>()!.Shown);
        Hand.Tap(row);
        Assert.Equal("row 1", tapped);
        button.onPress.Add(down =>
        {
            if (down)
                list.RefreshCells();
        });
        Hand.Tap(row);
        Assert.Equal("row 1row 1", tapped);
        button.onPress.Add(down =>
        {
            if (!down)
                return;
            rows.Reverse(0, 2);
            list.RefreshCells();
        });
        Hand.Tap(row);
        Assert.Equal(("row 1row 1", "row 0"), (tapped, row.Get<Cell>()!.Shown));
    }

    [Fact]
    public void A_thousand_rows_need_a_handful_of_cells_and_scroll_without_garbage()
    {
        Show(1000);
        list.RefillCells();
        Steps(10);
        Assert.StartsWith("0 1 2 3", Shown);
        foreach (var step in new int[] { 60, -60, 60 })
            Scroll(frames: 400, step);
        // The rows have been shown before, so no text has to be laid out again. Scrolling itself must not use new
        // memory.
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        Scroll(frames: 100, step: -60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - bytesAtStart);
        Assert.InRange(Cell.Made, 3, 8);
        Assert.Equal(300 * 60f / (1000 * CellSize), list.verticalNormalizedPosition, 0.01f);

        list.verticalNormalizedPosition = 0.5f;
        Steps(10);
        Assert.Equal(0.5f, list.verticalNormalizedPosition, 0.001f);
        list.verticalNormalizedPosition = 1;
        Steps(10);
        Assert.EndsWith("997 998 999", Shown);
        Assert.Equal(1, list.verticalNormalizedPosition, 0.001f);
    }

    void Scroll(int frames, float step)
    {
        for (; frames > 0; frames--)
        {
            list.SetContentAnchoredPosition(content.AnchoredPosition + new Vector2(0, step));
            Steps(1);
        }
    }

    [Theory]
    [InlineData(10, 0, "7 8 9", 0)]
    [InlineData(10, 2, "5 6 7", 0)]
    [InlineData(2, 0, "0 1", 0)]
    public void A_list_can_show_its_end(int rows, int skipped, string shown, float position)
    {
        Show(rows);
        list.RefillCellsFromEnd(skipped);
        Assert.Equal((shown, position), (Shown, content.AnchoredPosition.Y));
        list.TweenRefillCellsFromEnd(skipped, sec: 0.3f);
        Steps(30);
        Assert.Equal(position, content.AnchoredPosition.Y, 0.001f);
    }

    [Theory]
    [InlineData(1, 0), InlineData(2, 90), InlineData(5, 90)]
    public void A_list_stays_at_its_end_when_a_row_is_added(int rows, float position)
    {
        const int gap = 45;
        Show(rows);
        content.Owner.Get<LineGroup>()!.Spacing = gap;
        list.RefillCellsFromEnd();
        Steps(5);
        list.AddSingleItemAtEnd("row " + rows);
        list.RefillCellsFromEnd();
        for (var i = 0; i < 30; i++)
        {
            Steps(1);
            Assert.Equal(position, content.AnchoredPosition.Y, 0.01f);
        }
    }

    [Fact]
    public void A_partly_visible_line_shows_cells_that_are_added_to_it()
    {
        Show(11, columns: 3);
        list.Box.Size = new(Window, 3.5f * CellSize);
        list.RefillCells();
        Steps(10);
        list.AddSingleItemAtEnd("row 11");
        list.RefillCells();
        Steps(10);
        Assert.EndsWith("9 10 11", Shown);
    }

    [Fact]
    public void A_wider_window_has_more_columns_and_a_narrower_one_loses_no_entry()
    {
        Show(20, columns: 2);
        content.Owner.Get<GridGroup>()!.CanAddColumns = true;
        list.RefillCells();
        foreach (
            var (width, columns) in new (int, int)[] { (Window, 3), (6 * CellSize, 6), (CellSize, 2), (Window, 3) }
        )
        {
            list.Box.Size = new(width, Window);
            Steps(10);
            Assert.StartsWith("0 1 2 3 4 5", Shown);
            Assert.Equal(
                columns,
                list.GetAllScrollBase<Cell>()
                    .Count(first => ((CanvasRect)first.Owner.Transform).AnchoredPosition.Y >= TopLine())
            );
        }

        float TopLine() =>
            list.GetAllScrollBase<Cell>().Max(static cell => ((CanvasRect)cell.Owner.Transform).AnchoredPosition.Y) - 1;
    }

    [Fact]
    public void A_list_stays_at_the_requested_row_even_if_the_last_cell_overhangs()
    {
        Show(6);
        list.Box.Size = new(Window, 250);
        list.threshold = 30;
        list.GoTo(2);
        Steps(30);
        Assert.Equal(2 * CellSize, list.itemTypeStart * CellSize + content.AnchoredPosition.Y, 1f);
        // The list must also be able to go back to the first row.
        list.GoTo(0);
        Steps(30);
        Assert.Equal((0, 0), (list.itemTypeStart, MathF.Round(content.AnchoredPosition.Y)));
    }

    [Fact]
    public void Changes_of_the_data_show_in_the_cells_that_are_there()
    {
        Show(3);
        list.RefillCells();
        Steps(5);
        list.RemoveSingleItem(1);
        Assert.Equal("0 2", Shown);
        list.AddSingleItemAtEnd("row 3");
        list.FreshSingleItem("row 9", idx: 0);
        Steps(2);
        Assert.Equal("9 2 3", Shown);
        list.SelectedIndex = 1;
        list.RefreshCells();
        Assert.Equal("row 2", list.SelectedTransform!.Owner.Get<Label>()!.Text);
        list.ClearCells(bDestroyCell: true);
        Assert.Equal(("", 0), (Shown, list.PrefabPool!.InUse));
        list.SetObjectsToFill(new[] { "row 5" });
        Steps(2);
        Assert.Equal("5", Shown);
    }

    [Fact]
    public void Changes_to_a_hidden_list_show_when_it_reappears()
    {
        Show(3);
        list.RefillCells();
        Steps(5);
        list.Owner.SetActive(false);
        list.SetObjectsToFill(new[] { "row 8", "row 9" });
        list.RefreshCells();
        list.Owner.SetActive(true);
        Steps(1);
        Assert.Equal("8 9", Shown);
    }

    [Fact]
    public void A_list_that_was_scrolled_before_it_first_shows_opens_there()
    {
        list.Owner.SetActive(false);
        Show(50);
        list.GoTo(20);
        list.Owner.SetActive(true);
        Steps(5);
        Assert.Equal(20 * CellSize, list.itemTypeStart * CellSize + content.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void The_row_in_view_stays_when_others_are_added_above_and_below()
    {
        Show(50);
        list.SetObjectsToFill(Rows(from: 0, rows: 50));
        list.GoTo(5);
        Steps(5);
        list.SetObjectsToFill(
            new List<RebuiltRow>([.. Rows(from: -2, rows: 8), .. Rows(from: 100, rows: 20), .. Rows(from: 6, rows: 44)])
        );
        list.RefreshKeepingPlace();
        Steps(5);
        Assert.Equal(7 * CellSize, list.itemTypeStart * CellSize + content.AnchoredPosition.Y, 1f);

        static List<RebuiltRow> Rows(int from, int rows) =>
            [.. Enumerable.Range(from, rows).Select(static i => new RebuiltRow(i))];
    }

    [Theory]
    [InlineData(0, 50, 5, false)]
    [InlineData(1, 49, 4, false)]
    [InlineData(-3, 53, 8, true)]
    [InlineData(100, 50, 0, true)]
    public void A_refilled_list_stays_at_the_row_that_it_showed(int from, int rows, int first, bool rebuilt)
    {
        List<object> Rows(int from, int rows) =>
            [.. Enumerable.Range(from, rows).Select(i => rebuilt ? (object)new RebuiltRow(i) : "row " + i)];
        Show(50);
        list.SetObjectsToFill(Rows(from: 0, rows: 50));
        list.GoTo(5);
        Steps(5);
        list.Fill(Rows(from, rows));
        Steps(5);
        Assert.Equal(first * CellSize, list.itemTypeStart * CellSize + content.AnchoredPosition.Y, 1f);
    }

    [Theory]
    [InlineData(1, "36 37 38 39")]
    [InlineData(3, "36 37 38 39")]
    public void A_list_that_gets_shorter_while_it_shows_its_end_shows_the_new_end(int columns, string end)
    {
        Show(50, columns);
        Assert.False(list.IsAtEnd);
        list.RefillCellsFromEnd();
        Steps(5);
        list.SetObjectsToFill(Enumerable.Range(0, 40).Select(i => "row " + i).ToList());
        list.RefreshCells();
        Steps(30);
        Assert.EndsWith(end, Shown);
        Assert.True(list.IsAtEnd && content.Size.Y >= Window);
        list.SetObjectsToFill(new[] { "row 1" });
        list.RefreshCells();
        Steps(30);
        Assert.Equal(("1", true), (Shown, list.IsAtEnd));
    }

    [Fact]
    public void A_grid_loads_whole_lines_and_reports_each_new_page()
    {
        Show(100, columns: 3);
        var pages = "";
        list.SetPageItemNum(6);
        list.SetNewEndDelegate(end => pages += end + " ");
        list.RefillCells();
        Steps(10);
        Assert.Equal(12, content.Count);
        Assert.Equal("6 12 ", pages);
        Scroll(frames: 20, step: 50);
        Assert.Equal(0, list.itemTypeStart % 3);
        Assert.Equal(list.itemTypeEnd - list.itemTypeStart, content.Count);
        Assert.StartsWith($"{list.itemTypeStart} {list.itemTypeStart + 1} ", Shown);
        list.RefillCellsFromEnd();
        Assert.Equal("93 94 95 96 97 98 99", Shown);
    }

    [Fact]
    public void A_drag_across_an_inner_lists_direction_moves_the_outer_one()
    {
        Show(50);
        list.RefillCells();
        Steps(10);
        content[1].Owner.Add<CImage>();
        var inner = content[1].Owner.Add<LoopHorizontalScrollRect>();
        inner.Content = Box("Inner", inner.Transform, 900, CellSize);
        var middle = Hand.Middle(inner.Owner);
        Hand.Drag(middle, middle + new Vector2(0, 60), frames: 12);
        Assert.InRange(content.AnchoredPosition.Y, 40, 200);
        var position = content.AnchoredPosition;
        list.StopMovement();
        Steps(1);
        middle = Hand.Middle(inner.Owner);
        Hand.Drag(middle, middle - new Vector2(60, 0), frames: 12);
        Assert.Equal(position.Y, content.AnchoredPosition.Y, 15f);
        Assert.InRange(inner.Content.AnchoredPosition.X, -200, -40);
    }

    [Fact]
    public void A_drag_moves_the_list_and_is_reported()
    {
        Show(50);
        list.RefillCells();
        Steps(10);
        var heard = new List<int>();
        foreach (
            var id in new int[] { DispatchEventDefine.ON_BEGIN_DRAG_EVENTID, DispatchEventDefine.ON_END_DRAG_EVENTID }
        )
            list.AddEventListener(id, e => heard.Add(e.type));
        var middle = Hand.Middle(list.Owner);
        Hand.Drag(middle, middle + new Vector2(0, 120), frames: 12);
        Assert.InRange(list.itemTypeStart * CellSize + content.AnchoredPosition.Y, 110, 260);
        Assert.Equal([DispatchEventDefine.ON_BEGIN_DRAG_EVENTID, DispatchEventDefine.ON_END_DRAG_EVENTID], heard);
    }

    /// <summary>The list has a background 400 high, and a button near the background's upper edge.</summary>
    [Theory]
    [InlineData(1, 200)]
    [InlineData(0, 320)]
    [InlineData(50, 400)]
    public void A_window_is_as_high_as_its_list_needs_and_its_button_goes_with_it(int rows, float height)
    {
        var frame = Box("Frame", list.Transform.Parent!, Window, 400);
        var button = Box("Close", list.Transform.Parent!, 20, 20);
        button.AnchoredPosition = new(0, 180);
        frame.Owner.Add<ShortWindow>();
        Show(rows);
        list.RefillCells();
        Steps(10);
        Assert.Equal(
            (height, height - 100, height / 2 - 20),
            (frame.Size.Y, list.Box.Size.Y, button.AnchoredPosition.Y)
        );
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(50, true)]
    public void A_sign_for_more_entries_shows_until_the_end_of_the_list_is_in_view(int rows, bool hasMore)
    {
        var sign = Box("More", list.Transform, CellSize, CellSize).Owner;
        list.Owner.Add<MoreBeyond>();
        Show(rows);
        list.RefillCells();
        Steps(10);
        Assert.Equal(hasMore, sign.Active);
        list.RefillCellsFromEnd();
        Steps(10);
        Assert.False(sign.Active);
    }

    [Theory]
    [InlineData(4, 5)]
    [InlineData(9, 0)]
    [InlineData(12, 0)]
    [InlineData(0, 0)]
    public void Free_cells_of_a_grid_show_as_empty_places(int entries, int emptyPlaces)
    {
        Box("Place", list.Transform, CellSize, CellSize).Owner.SetActive(false);
        Show(entries, columns: 3);
        list.Owner.Add<EmptyPlaces>();
        list.RefillCells();
        Steps(10);
        var shown = Enumerable
            .Range(0, list.Transform.Count)
            .Select(i => list.Transform[i].Owner)
            .Where(static child => child.Active);
        Assert.Equal(
            emptyPlaces,
            shown.Count(static child => child.Name.StartsWith("Place", StringComparison.Ordinal))
        );
    }
}
