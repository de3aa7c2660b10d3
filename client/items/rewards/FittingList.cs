namespace Ordovan.GameLogic.UI;

/// <summary>
/// The size of a grid: as large as its content, up to two lines. If there are more, part of the third one shows that
/// the list can be scrolled.
/// </summary>
static class FittingList
{
    const float MaxLines = 2;
    const float PartOfNextLine = 0.4f;

    /// <summary>Fills the list and fits its size. An empty list is hidden together with its surroundings.</summary>
    public static void FillToFit<T>(this LoopScrollRect list, List<T> rows)
    {
        list.Transform.Parent!.Owner.SetActive(rows.Count > 0);
        if (rows.Count > 0 && list.Content?.Owner.Get<GridGroup>() is { } grid)
        {
            var maxColumns = grid.Count;
            var columns = Math.Min(rows.Count, maxColumns);
            var lines = (float)((rows.Count + maxColumns - 1) / maxColumns);
            if (lines > MaxLines)
                lines = MaxLines + PartOfNextLine;
            list.Box.Size =
                grid.Cell * new Vector2(columns, lines)
                + grid.Spacing * new Vector2(columns - 1, MathF.Ceiling(lines) - 1);
            if (list.Owner.Get<LayoutSize>() is { } layoutSize)
                layoutSize.Min = layoutSize.Preferred = list.Box.Size;
        }
        list.Fill(rows);
    }
}
