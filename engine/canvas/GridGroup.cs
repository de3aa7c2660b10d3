using System.Numerics;

namespace Engine;

/// <summary>Whether the number of columns or rows is fixed.</summary>
public enum GridLimit
{
    /// <summary>As many columns as fit into the width.</summary>
    Flexible,

    /// <summary>A fixed number of columns.</summary>
    Columns,

    /// <summary>A fixed number of rows.</summary>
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
    public int CellsPerLine => canAddColumns && limit == GridLimit.Columns ? Math.Max(count, ColumnsThatFit) : count;

    int ColumnsThatFit
    {
        get
        {
            if (cell.X + spacing.X <= 0)
                return 1;
            const float rounding = 0.001f;
            return Math.Max(1, (int)((GetInnerSize(Axis.Horizontal) + spacing.X + rounding) / (cell.X + spacing.X)));
        }
    }

    public override LayoutNeed Need(Axis axis)
    {
        FindChildren();
        var (columns, rows) = CountColumnsAndRows();
        if (axis == Axis.Horizontal && limit == GridLimit.Flexible)
        {
            // Without a limit, ask for a roughly square grid, and for at least one column.
            var columnsInSquare = (int)MathF.Ceiling(MathF.Sqrt(Children.Count));
            return new(GetLength(axis, lines: 1), GetLength(axis, columnsInSquare));
        }
        var length = GetLength(axis, axis == Axis.Horizontal ? columns : rows);
        return new(length, length);
    }

    private protected override void Set(Axis axis)
    {
        FindChildren();
        var (columns, rows) = CountColumnsAndRows();
        var lineCount = axis == Axis.Horizontal ? columns : rows;
        // The anchor also applies to a single line that isn't full.
        var start =
            (GetInnerSize(axis) + Padding(axis) - GetLength(axis, Math.Min(lineCount, Children.Count)))
            * GetShareBefore(axis);
        var (size, gap) = axis == Axis.Horizontal ? (cell.X, spacing.X) : (cell.Y, spacing.Y);
        var fillsColumns = limit == GridLimit.Rows;
        var cellsPerLine = fillsColumns ? rows : columns;
        for (var i = 0; i < Children.Count; i++)
        {
            var line = (axis == Axis.Horizontal) == fillsColumns ? i / cellsPerLine : i % cellsPerLine;
            PlaceChild(Children[i], axis, start + line * (size + gap), size);
        }
    }

    (int Columns, int Rows) CountColumnsAndRows()
    {
        var cells = Children.Count;
        if (limit == GridLimit.Rows)
            return (CountLines(cells, count), count);
        int columns;
        if (limit == GridLimit.Columns)
            columns = CellsPerLine;
        else
            columns = cell.X + spacing.X <= 0 ? Math.Max(1, cells) : ColumnsThatFit;
        return (columns, CountLines(cells, columns));
    }

    static int CountLines(int cells, int cellsPerLine) => (cells + cellsPerLine - 1) / cellsPerLine;

    float GetLength(Axis axis, int lines)
    {
        var (size, gap) = axis == Axis.Horizontal ? (cell.X, spacing.X) : (cell.Y, spacing.Y);
        return Padding(axis) + Math.Max(0, lines * (size + gap) - gap);
    }
}
