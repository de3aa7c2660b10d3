/*
 * Changes the data behind a scrolling list and checks which rows its cells show and where it is
 * scrolled to. Show, from the base class, fills the list with numbered rows, and the property
 * Shown gives the numbers in the cells. A test then edits or replaces the data, asks for a refill
 * or refresh, and runs some frames before it looks. The scroll tests compare distances, so they
 * hold whichever cells the list has reused.
 */
using Engine;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of lists whose rows change while the list is there.</summary>
public class ChangingListTests : ListTest
{
    /// <summary>
    /// A row that is a new object each time the list is filled, as in windows that rebuild their rows.
    /// </summary>
    sealed class RebuiltRow(int number) : IRowAbout
    {
        /// <summary>
        /// Two rows with the same number are different objects, so only this value tells the list
        /// that they stand for the same thing.
        /// </summary>
        public object About => number;

        public override string ToString() => "row " + number;
    }

    [Fact]
    public void Changes_of_the_data_show_in_the_cells_that_are_there()
    {
        Show(3);
        list.RefillCells();
        Steps(5);
        // The removal must show at once, without a frame in between. The two changes after it get
        // frames to settle.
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
    public void A_tap_does_not_select_a_row_that_has_replaced_the_pressed_one()
    {
        Show(3);
        list.RefillCells();
        Steps(5);
        // This is the list's own data, not a copy, so reversing it below changes what the next
        // refresh shows.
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
            // A refresh that leaves the same row in the cell must not cost the player the tap.
            if (down)
                list.RefreshCells();
        });
        Hand.Tap(row);
        Assert.Equal("row 1row 1", tapped);
        button.onPress.Add(down =>
        {
            if (!down)
                return;
            // Swaps rows 0 and 1 between press and release. The cell then shows row 0, which the
            // player didn't press, so the tap must be dropped.
            rows.Reverse(0, 2);
            list.RefreshCells();
        });
        Hand.Tap(row);
        Assert.Equal(("row 1row 1", "row 0"), (tapped, row.Get<Cell>()!.Shown));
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
            // Checked after each frame, so that a jump of a single frame fails too.
            Assert.Equal(position, content.AnchoredPosition.Y, 0.01f);
        }
    }

    [Fact]
    public void A_partly_visible_line_shows_cells_that_are_added_to_it()
    {
        Show(11, columns: 3);
        // Eleven rows in three columns leave two cells in the fourth line, which is half visible.
        // The new row takes the free place in that line.
        list.Box.Size = new(Window, 3.5f * CellSize);
        list.RefillCells();
        Steps(10);
        list.AddSingleItemAtEnd("row 11");
        list.RefillCells();
        Steps(10);
        Assert.EndsWith("9 10 11", Shown);
    }

    [Fact]
    public void The_row_in_view_stays_when_others_are_added_above_and_below()
    {
        Show(50);
        list.SetObjectsToFill(Rows(from: 0, rows: 50));
        list.GoTo(5);
        Steps(5);
        // Row 5 was at the top. It now follows the rows -2 to 4, which makes its index 7, and 20
        // new rows come right after it.
        list.SetObjectsToFill(
            new List<RebuiltRow>([.. Rows(from: -2, rows: 8), .. Rows(from: 100, rows: 20), .. Rows(from: 6, rows: 44)])
        );
        list.RefreshKeepingPlace();
        Steps(5);
        Assert.Equal(7 * CellSize, list.itemTypeStart * CellSize + content.AnchoredPosition.Y, 1f);

        static List<RebuiltRow> Rows(int from, int rows) =>
            [.. Enumerable.Range(from, rows).Select(static i => new RebuiltRow(i))];
    }

    /// <summary>
    /// The third number is the new index of row 5, the one in view: 5 - from, so 4 for a list from
    /// 1 and 8 for one from -3. A list from 100 no longer has it and starts at the top.
    /// </summary>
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
        // A single row fits into the window, which counts as being at the end.
        list.SetObjectsToFill(new[] { "row 1" });
        list.RefreshCells();
        Steps(30);
        Assert.Equal(("1", true), (Shown, list.IsAtEnd));
    }
}
