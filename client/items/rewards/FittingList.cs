namespace Ordovan.GameLogic.UI;

/// <summary>A grid that is as large as what it shows, up to two lines.</summary>
static class FittingList
{
    const int MostLines = 2;

    /// <summary>An empty one goes, together with what stands round it.</summary>
    public static void FillToFit<T>(this LoopScrollRect list, List<T> rows)
    {
        list.Transform.Parent!.Owner.SetActive(rows.Count > 0);
        if (rows.Count > 0 && list.Content?.Owner.Get<GridGroup>() is { } grid)
        {
            var (columns, lines) = (Math.Min(rows.Count, grid.Count), Math.Min((rows.Count + grid.Count - 1) / grid.Count, MostLines));
            list.Box.Size = grid.Cell * new Vector2(columns, lines) + grid.Spacing * new Vector2(columns - 1, lines - 1);
            if (list.Owner.Get<LayoutSize>() is { } wanted) wanted.Min = wanted.Preferred = list.Box.Size;
        }
        list.SetObjectsToFill(rows);
        list.RefillCells();
    }
}
