/*
 * Checks three components that are added beside a list: ShortWindow, MoreBeyond and EmptyPlaces.
 * Each test builds the extra boxes, adds the component, fills the list through Show and
 * RefillCells, and then lets ten frames pass so that the layout settles before it measures.
 */
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of what windows add to a list: a fitting height, a sign for more entries, and empty places.</summary>
public class ListExtrasTests : ListTest
{
    /// <summary>The list has a background 400 high, and a button near the background's upper edge.</summary>
    [Theory]
    [InlineData(1, 200)]
    [InlineData(0, 320)]
    [InlineData(50, 400)]
    public void A_window_is_as_high_as_its_list_needs_and_its_button_goes_with_it(int rows, float height)
    {
        // The frame is 100 higher than the list, and that difference stays. One row needs 100 +
        // 100 = 200, fifty rows stop at the original 400, and an empty list gets 320. The button
        // stays 20 below the upper edge: at height 200 its Y is 100 - 20 = 80.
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
        // The window holds three lines of three cells. Four entries leave 9 - 4 = 5 places, while
        // a full grid and an empty one show none.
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
