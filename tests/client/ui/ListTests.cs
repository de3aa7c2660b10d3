/*
 * Fills, scrolls, resizes and drags the list from the base class and compares the visible rows and
 * the position with computed values. The list reuses cells, so the content's Y tells only the
 * distance from the first cell it holds. The whole distance is itemTypeStart * CellSize + Y, for
 * lists with one column. Input goes either through the list's own methods or through Hand, which
 * acts like a mouse.
 */
using System.Numerics;
using Engine;
using Ordovan.Launch.Event;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of how lists that reuse their cells fill, scroll and move with the hand.</summary>
public class ListTests : ListTest
{
    [Fact]
    public void A_thousand_rows_need_a_handful_of_cells_and_scroll_without_garbage()
    {
        Show(1000);
        list.RefillCells();
        Steps(10);
        Assert.StartsWith("0 1 2 3", Shown);
        // Each pass covers 400 * 60 = 24000 units, or 240 rows: down, up and down again. The
        // measured pass below then goes back over rows that were already shown.
        foreach (var step in new int[] { 60, -60, 60 })
            Scroll(frames: 400, step);
        // The rows have been shown before, so no text has to be laid out again. Scrolling itself must not use new
        // memory.
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        Scroll(frames: 100, step: -60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - bytesAtStart);
        // Three cells fill the window, and a few more may serve as reserve. A count that grew with
        // the rows would mean that cells are not reused.
        Assert.InRange(Cell.Made, 3, 8);
        // The passes add up to 400 - 400 + 400 - 100 = 300 frames of 60 units, so 18000 of 100000,
        // or 0.18.
        Assert.Equal(300 * 60f / (1000 * CellSize), list.verticalNormalizedPosition, 0.01f);

        list.verticalNormalizedPosition = 0.5f;
        Steps(10);
        Assert.Equal(0.5f, list.verticalNormalizedPosition, 0.001f);
        list.verticalNormalizedPosition = 1;
        Steps(10);
        Assert.EndsWith("997 998 999", Shown);
        Assert.Equal(1, list.verticalNormalizedPosition, 0.001f);
    }

    [Fact]
    public void The_wheel_moves_a_long_list_past_its_cells_and_keeps_it_there()
    {
        Show(1000);
        list.RefillCells();
        Steps(10);
        // The second turn ends where the last cell lies less than a unit outside of the window.
        foreach (var (way, position) in new (float, float)[] { (1000, 1000), (99.5f, 1099.5f), (-700, 399.5f) })
        {
            Hand.TurnWheel(list.Owner, new(0, -way));
            Steps(10);
            // The normalized position covers the height of the rows without the window, 100000 -
            // 300 = 99700 units. The turns add up: 1000, then 1099.5, then 399.5.
            Assert.Equal(position, list.verticalNormalizedPosition * (1000 * CellSize - Window), 0.5f);
        }
    }

    void Scroll(int frames, float step)
    {
        for (; frames > 0; frames--)
        {
            // The position is read again in each frame, because the list shifts the content when
            // it exchanges cells.
            list.SetContentAnchoredPosition(content.AnchoredPosition + new Vector2(0, step));
            Steps(1);
        }
    }

    /// <summary>
    /// Skipping two of ten rows ends the view at row 7. Two rows are fewer than the window holds,
    /// so both show from the top.
    /// </summary>
    [Theory]
    [InlineData(10, 0, "7 8 9", 0)]
    [InlineData(10, 2, "5 6 7", 0)]
    [InlineData(2, 0, "0 1", 0)]
    public void A_list_can_show_its_end(int rows, int skipped, string shown, float position)
    {
        Show(rows);
        list.RefillCellsFromEnd(skipped);
        Assert.Equal((shown, position), (Shown, content.AnchoredPosition.Y));
        // The animated way must end at the same place as the immediate one.
        list.TweenRefillCellsFromEnd(skipped, sec: 0.3f);
        Steps(30);
        Assert.Equal(position, content.AnchoredPosition.Y, 0.001f);
    }

    [Fact]
    public void A_wider_window_has_more_columns_and_a_narrower_one_loses_no_entry()
    {
        Show(20, columns: 2);
        // Makes the two columns a minimum. A width of 600 fits six cells of 100, while a width of
        // 100 fits one but keeps two.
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

        // Cells of the first line share the highest Y; the one unit subtracted absorbs rounding.
        float TopLine() =>
            list.GetAllScrollBase<Cell>().Max(static cell => ((CanvasRect)cell.Owner.Transform).AnchoredPosition.Y) - 1;
    }

    [Fact]
    public void A_list_stays_at_the_requested_row_even_if_the_last_cell_overhangs()
    {
        Show(6);
        // The window now shows two and a half cells, so the last one overhangs by 50, more than
        // the threshold of 30. Cells exchanged for that reason must not move the list away from
        // row 2.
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
    public void A_grid_that_scrolls_to_an_entry_shows_its_whole_line()
    {
        Show(60, columns: 3);
        list.GoTo(14);
        // Entry 14 is in the line that starts at 14 - 14 % 3 = 12, so that entry becomes the first
        // cell.
        Assert.Equal((12, 0), (list.itemTypeStart, content.AnchoredPosition.Y));
    }

    [Fact]
    public void A_list_that_was_scrolled_before_it_first_shows_opens_there()
    {
        list.Owner.SetActive(false);
        Show(50);
        // The list is inactive here, so the request has to last until the list becomes active and
        // lays out its cells.
        list.GoTo(20);
        list.Owner.SetActive(true);
        Steps(5);
        Assert.Equal(20 * CellSize, list.itemTypeStart * CellSize + content.AnchoredPosition.Y, 1f);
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
        // Three lines of three fill the window and one more is loaded, which makes 12 cells. They
        // complete the pages that end at 6 and 12.
        Assert.Equal(12, content.Count);
        Assert.Equal("6 12 ", pages);
        Scroll(frames: 20, step: 50);
        // The start must stay a multiple of three, or entries would change columns while
        // scrolling. The end is exclusive, so end minus start is the number of cells.
        Assert.Equal(0, list.itemTypeStart % 3);
        Assert.Equal(list.itemTypeEnd - list.itemTypeStart, content.Count);
        Assert.StartsWith($"{list.itemTypeStart} {list.itemTypeStart + 1} ", Shown);
        list.RefillCellsFromEnd();
        // Of 100 entries, the last line holds 99 alone, so the three last lines have 3 + 3 + 1
        // cells.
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
        // The inner content is 900 wide in a cell of 300, so it has room to move sideways.
        inner.Content = Box("Inner", inner.Transform, 900, CellSize);
        var middle = Hand.Middle(inner.Owner);
        Hand.Drag(middle, middle + new Vector2(0, 60), frames: 12);
        Assert.InRange(content.AnchoredPosition.Y, 40, 200);
        var position = content.AnchoredPosition;
        // Ends any movement left from the first drag, which would otherwise count as an effect of
        // the second.
        list.StopMovement();
        Steps(1);
        // The first drag moved the cell along with the outer list, so its middle is looked up
        // again.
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
        // A drag of 120 can push the first row out of the window, so the rows already passed are
        // added to the content's position.
        Assert.InRange(list.itemTypeStart * CellSize + content.AnchoredPosition.Y, 110, 260);
        Assert.Equal([DispatchEventDefine.ON_BEGIN_DRAG_EVENTID, DispatchEventDefine.ON_END_DRAG_EVENTID], heard);
    }
}
