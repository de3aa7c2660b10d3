using System.Numerics;

namespace Engine;

public enum GridLimit
{
    Flexible,
    Columns,
    Rows,
}

/// <summary>
/// A layout group that arranges the children in equal cells. They fill the grid row by row, or column by column if the
/// number of rows is set.
/// </summary>
public class GridGroup : LayoutGroup
{
    [Saved]
    Vector2 cell = new(100),
        spacing;

    [Saved]
    GridLimit limit;

    [Saved]
    int count = 2;

    [Saved]
    bool canAddColumns;

    public Vector2 Cell
    {
        get => cell;
        set => Change(ref cell, value);
    }
    public Vector2 Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }
    public GridLimit Limit
    {
        get => limit;
        set => Change(ref limit, value);
    }

    /// <summary>The number of columns or rows, depending on <see cref="Limit"/>.</summary>
    public int Count
    {
        get => count;
        set => Change(ref count, Math.Max(1, value));
    }

    /// <summary>Whether there are more columns than <see cref="Count"/> if they fit.</summary>
    public bool CanAddColumns
    {
        get => canAddColumns;
        set => Change(ref canAddColumns, value);
    }

    /// <summary>
    /// The number of cells in a row, or in a column if the number of rows is set. For a grid without a limit it is just
    /// <see cref="Count"/>.
    /// </summary>
    public int Across => canAddColumns && limit == GridLimit.Columns ? Math.Max(count, ColumnsThatFit) : count;

    int ColumnsThatFit =>
        cell.X + spacing.X <= 0 ? 1 : Math.Max(1, (int)((Room(0) + spacing.X + 0.001f) / (cell.X + spacing.X)));

    public override LayoutNeed Need(int axis)
    {
        FindChildren();
        var (columns, rows) = Shape();
        if (axis == 1)
            return new(Length(1, rows), Length(1, rows), -1);
        // Without a limit, ask for a roughly square grid, and for at least one column.
        if (limit == GridLimit.Flexible)
            return new(Length(0, 1), Length(0, (int)MathF.Ceiling(MathF.Sqrt(Children.Count))), -1);
        return new(Length(0, columns), Length(0, columns), -1);
    }

    private protected override void Set(int axis)
    {
        FindChildren();
        var (columns, rows) = Shape();
        var lines = axis == 0 ? columns : rows;
        // The anchor also applies to a single line that isn't full.
        var start = (Room(axis) + Padding(axis) - Length(axis, Math.Min(lines, Children.Count))) * Before(axis);
        var (size, gap) = axis == 0 ? (cell.X, spacing.X) : (cell.Y, spacing.Y);
        for (var i = 0; i < Children.Count; i++)
        {
            var down = limit == GridLimit.Rows;
            var line = axis == 0 == down ? i / (down ? rows : columns) : i % (down ? rows : columns);
            PlaceChild(Children[i], axis, start + line * (size + gap), size);
        }
    }

    (int Columns, int Rows) Shape()
    {
        var cells = Children.Count;
        if (limit == GridLimit.Rows)
            return (Lines(cells, count), count);
        var columns =
            limit == GridLimit.Columns ? Across
            : cell.X + spacing.X <= 0 ? Math.Max(1, cells)
            : ColumnsThatFit;
        return (columns, Lines(cells, columns));
    }

    static int Lines(int cells, int across) => (cells + across - 1) / across;

    float Length(int axis, int lines)
    {
        var (size, gap) = axis == 0 ? (cell.X, spacing.X) : (cell.Y, spacing.Y);
        return Padding(axis) + Math.Max(0, lines * (size + gap) - gap);
    }
}
