namespace VexaEngine.UI.Extends;

// Adds and removes cells while the list moves, one line at a time. A line is a single cell or a row of a grid.
public abstract partial class LoopScrollRect
{
    /// <summary>
    /// The margin that keeps <see cref="threshold"/>, the distance outside of the viewport at which cells are removed,
    /// larger than any line. Otherwise a long line would be removed as soon as it is added.
    /// </summary>
    const float LineMargin = 1.1f;

    /// <summary>The cached value of <see cref="contentSpacing"/>, or -1 before its first use.</summary>
    float m_ContentSpacing = -1;

    /// <summary>The cached value of <see cref="contentConstraintCount"/>, or 0 before its first use.</summary>
    int m_ContentConstraintCount;

    /// <summary>The number of entries in a page.</summary>
    int mFreshItemAmouts = 5;
    GridGroup? m_GridLayout;

    /// <summary>
    /// Called when new cells at the start reach the first entry of a page, with the index of that entry.
    /// </summary>
    Action<int>? mNewStartItem;

    /// <summary>
    /// Called when new cells at the end reach the last entry of a page, with the index after that entry.
    /// </summary>
    Action<int>? mNewEndItem;

    /// <summary>How far a line must be outside of the window before its cells are removed.</summary>
    [Saved]
    public float threshold { get; set; } = 100;

    /// <summary>
    /// Whether the list is anchored at its far end. Lines that are added or removed there then move the content, and
    /// refills count from that end.
    /// </summary>
    [Saved]
    public bool reverseDirection { get; set; }

    [Saved]
    public float rubberScale { get; set; } = 1;

    protected override int LiveCells => Content?.Count ?? 0;
    protected override float RubberScale => rubberScale;

    /// <summary>The direction in which the list scrolls.</summary>
    protected abstract Axis Axis { get; }

    /// <summary>Returns the size of a cell in the scroll direction, including the gap after it.</summary>
    protected abstract float GetSize(CanvasRect cell);

    /// <summary>Returns the part of a vector in the scroll direction.</summary>
    protected float GetDimension(Vector2 v) => Axis == Axis.Vertical ? v.Y : v.X;

    /// <summary>Returns how far the content moves when <paramref name="size"/> is added at its start.</summary>
    protected Vector2 GetVector(float size) => Axis == Axis.Vertical ? new(0, size) : new(-size, 0);

    Vector2 AlongAxis(Vector2 v) => Axis == Axis.Vertical ? v with { X = 0 } : v with { Y = 0 };

    // ---------- paging: callbacks for owners that load their data page by page

    public void SetNewStartDelegate(Action<int>? d) => mNewStartItem = d;

    /// <summary>
    /// Sets the callback that loads further entries. It is called at the end of each page, with the index of the next
    /// entry.
    /// </summary>
    public void SetNewEndDelegate(Action<int>? d) => mNewEndItem = d;

    /// <summary>Sets how many entries a page has. The paging callbacks are called once per page.</summary>
    public void SetPageItemNum(int n) => mFreshItemAmouts = Math.Max(1, n);

    // ---------- layout settings, cached on first use

    protected GridGroup? Grid
    {
        get
        {
            _ = contentSpacing;
            return m_GridLayout;
        }
    }

    /// <summary>The gap between two lines.</summary>
    protected float contentSpacing
    {
        get
        {
            if (m_ContentSpacing >= 0)
                return m_ContentSpacing;
            if (Content is null)
                return 0;
            m_GridLayout = Content.Owner.Get<GridGroup>();
            if (m_GridLayout?.Limit == (Axis == Axis.Vertical ? GridLimit.Rows : GridLimit.Columns))
                LogHelper.LogError("[LoopHorizontalScrollRect] unsupported GridLayoutGroup constraint");
            return m_ContentSpacing = m_GridLayout is not null
                ? GetDimension(m_GridLayout.Spacing)
                : Content.Owner.Get<LineGroup>()?.Spacing ?? 0;
        }
    }

    /// <summary>The total padding before the first entry and after the last one.</summary>
    protected int Edges
    {
        get
        {
            if (Content?.Owner.Get<LayoutGroup>() is not { } group)
                return 0;
            return Axis == Axis.Vertical ? group.Top + group.Bottom : group.Left + group.Right;
        }
    }

    /// <summary>The number of cells in a line.</summary>
    protected int contentConstraintCount
    {
        get
        {
            if (m_ContentConstraintCount > 0)
                return m_ContentConstraintCount;
            if (Content is null)
                return 1;
            if (Grid is { Limit: GridLimit.Flexible })
                LogHelper.LogWarning("[LoopScrollRect] Flexible not supported yet");
            return m_ContentConstraintCount = Grid?.CellsPerLine ?? 1;
        }
    }

    /// <summary>
    /// Rearranges the cells when the width of the list has changed and another number of them fits into a line.
    /// </summary>
    protected void AdaptColumns()
    {
        if (Grid is not { CanAddColumns: true } grid || grid.CellsPerLine == contentConstraintCount)
            return;
        m_ContentConstraintCount = grid.CellsPerLine;
        itemTypeStart -= itemTypeStart % m_ContentConstraintCount;
        Rebind();
    }

    // ---------- lines: each method returns the size of its line, or 0 when nothing has changed

    protected float NewItemAtEnd()
    {
        if (itemTypeEnd >= totalCount)
            return 0;
        var size = 0f;
        // If the last line isn't full, only complete it. Otherwise add a new line.
        for (
            var missingCells = contentConstraintCount - LiveCells % contentConstraintCount;
            missingCells > 0 && itemTypeEnd < totalCount;
            missingCells--
        )
        {
            if (CreateCell(itemTypeEnd) is not { } cell)
                return size;
            itemTypeEnd++;
            size = Math.Max(size, GetSize(cell));
        }
        if (itemTypeEnd % mFreshItemAmouts == 0)
            mNewEndItem?.Invoke(itemTypeEnd);
        if (reverseDirection)
            Shift(-GetVector(size));
        return size;
    }

    protected float NewItemAtStart()
    {
        if (itemTypeStart < contentConstraintCount)
            return 0;
        var size = 0f;
        for (var remainingCells = contentConstraintCount; remainingCells > 0; remainingCells--)
        {
            if (CreateCell(itemTypeStart - 1) is not { } cell)
                return size;
            itemTypeStart--;
            cell.IndexInParent = 0;
            size = Math.Max(size, GetSize(cell));
        }
        if (itemTypeStart % mFreshItemAmouts == 0)
            mNewStartItem?.Invoke(itemTypeStart);
        if (!reverseDirection)
            Shift(GetVector(size));
        return size;
    }

    protected float DeleteItemAtStart()
    {
        if (itemTypeEnd >= totalCount - 1)
            return 0;
        var size = 0f;
        for (var remainingCells = contentConstraintCount; remainingCells > 0 && LiveCells > 0; remainingCells--)
        {
            size = Math.Max(size, GetSize((CanvasRect)Content![0]));
            RemoveCell(Content[0], destroy: false);
            itemTypeStart++;
        }
        if (!reverseDirection)
            Shift(-GetVector(size));
        return size;
    }

    protected float DeleteItemAtEnd()
    {
        if (itemTypeStart < contentConstraintCount)
            return 0;
        var size = 0f;
        for (var remainingCells = contentConstraintCount; remainingCells > 0 && LiveCells > 0; remainingCells--)
        {
            size = Math.Max(size, GetSize((CanvasRect)Content![LiveCells - 1]));
            RemoveCell(Content[LiveCells - 1], destroy: false);
            itemTypeEnd--;
            if (itemTypeEnd % contentConstraintCount == 0)
                break;
        }
        if (reverseDirection)
            Shift(GetVector(size));
        return size;
    }

    /// <summary>
    /// Adapts <see cref="threshold"/> to the size of a new line. Returns false for 0, which means that there was no
    /// line.
    /// </summary>
    protected bool OnLineAdded(float size)
    {
        if (threshold < size)
            threshold = size * LineMargin;
        return size > 0;
    }
}
