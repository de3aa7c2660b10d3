namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. A grid that fills the width of its rectangle by widening its gaps, its padding or its cells.
/// </summary>
public sealed class CAutoGridLayoutGroup : GridGroup, IDiscrete
{
    /// <summary>The part that adapts to the width of the grid: the gaps, the number of columns, or the cells.</summary>
    public enum ConstraintType
    {
        /// <summary>
        /// The number of columns and the size of the cells are fixed. The gaps between the cells fill the width.
        /// </summary>
        ConstraintCountWithConstraintSize,

        /// <summary>The size of the cells is fixed. The grid has as many columns as fit into the width.</summary>
        FlexibleCountWithConstraintSize,

        /// <summary>The number of columns is fixed. The cells are widened until they fill the width.</summary>
        ConstraintCountWithFlexibleSize,
    }

    const int MinPadding = -100;

    [Saved]
    public ConstraintType constraintType { get; set; } = ConstraintType.FlexibleCountWithConstraintSize;

    /// <summary>The minimum gap between two columns.</summary>
    [Saved]
    public float MinSpaceX { get; set; } = 1;

    /// <summary>
    /// Whether the edges get the same gap as the columns. A single row gets it only if it is centred.
    /// </summary>
    [Saved]
    public bool AutoExpand { get; set; } = true;

    public TextAnchor childAlignment
    {
        get => ChildAnchor;
        set
        {
            ChildAnchor = value;
            AutoLayout();
        }
    }

    public void AutoLayout()
    {
        var width = Box.Size.X;
        var children = Box.Count;
        var innerWidth = width - Left - Right;
        switch (constraintType)
        {
            case ConstraintType.ConstraintCountWithConstraintSize:
                if (children > 0)
                    Spacing = Spacing with
                    {
                        X = (width - ((CanvasRect)Box[0]).Size.X * children - Left - Right) / children,
                    };
                break;
            case ConstraintType.FlexibleCountWithConstraintSize:
                FitColumns(width, children);
                break;
            case ConstraintType.ConstraintCountWithFlexibleSize when Limit == GridLimit.Rows && children > 0:
                Cell = Cell with { X = innerWidth / children * Count - Spacing.X };
                break;
            case ConstraintType.ConstraintCountWithFlexibleSize when Limit == GridLimit.Columns:
                Cell = Cell with { X = innerWidth / Count - Spacing.X };
                break;
        }
    }

    public bool Discrete() => true;

    protected override void WhenCreated() => AutoLayout();

    protected override void WhenResized() => AutoLayout();

    void FitColumns(float width, int children)
    {
        var step = Cell.X + MinSpaceX;
        var fittingColumns = Math.Max(1, (int)(width / step));
        if (fittingColumns >= children && ChildAnchor != TextAnchor.MiddleCenter || !AutoExpand)
        {
            if (Left < MinPadding)
                Left = 0;
            if (Right < MinPadding)
                Right = 0;
            var innerWidth = width - Left - Right;
            Spacing = Spacing with { X = innerWidth / Math.Max(1, (int)(innerWidth / step)) - Cell.X };
        }
        else
        {
            var visibleColumns = Math.Max(1, Math.Min(children, fittingColumns));
            var gap = (width - step * visibleColumns) / (visibleColumns + 1);
            Spacing = Spacing with { X = gap };
            Left = Right = (int)gap;
        }
        Limit = GridLimit.Columns;
        Count = fittingColumns;
    }
}
