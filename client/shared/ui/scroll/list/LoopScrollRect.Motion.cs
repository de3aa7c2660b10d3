namespace VexaEngine.UI.Extends;

// Scroll positions. Cells only exist in and near the viewport, so the length of the whole list is estimated from them.
public abstract partial class LoopScrollRect
{
    const float MinMove = 0.01f;
    const float EndTolerance = 1;

    /// <summary>How far the top entry can lie above the viewport, in units of the canvas.</summary>
    const float TopTolerance = 5;

    /// <summary>The animation that <see cref="TweenRefillCellsFromEnd"/> has started, or null.</summary>
    Routine? easing;

    /// <summary>Shows the end of the list, or the position <paramref name="offset"/> entries before it.</summary>
    /// <param name="offsetAnc">The offset that <see cref="GetTopCell"/> returned, to restore exactly the same
    /// position.</param>
    public void RefillCellsFromEnd(int offset = 0, Vector2? offsetAnc = null)
    {
        if (Content is null)
            return;
        pendingEntry = null;
        StopEasing();
        Content.AnchoredPosition = FillFromEnd(offset) + AlongAxis(offsetAnc ?? default);
    }

    /// <summary>
    /// Returns the first cell that begins within the viewport, and its distance from the viewport's edge.
    /// </summary>
    public ScrollCellBase? GetTopCell(out Vector2 offsetAnc)
    {
        offsetAnc = default;
        if (Content is null)
            return null;
        var view = ViewRect.Rect;
        for (var i = 0; i < LiveCells; i++)
        {
            var cell = (CanvasRect)Content[i];
            var corner = ViewRect.PointToLocal(cell.PointToWorld(new(cell.Rect.X, cell.Rect.Y + cell.Rect.Height, 0)));
            if (!IsTop(corner, view))
                continue;
            offsetAnc = Axis == Axis.Vertical ? new(0, corner.Y - view.Y - view.Height) : new(corner.X - view.X, 0);
            return cell.Owner.Get<ScrollCellBase>();
        }
        return null;
    }

    /// <summary>
    /// Returns the entry of the first cell that begins within the viewport, or null if there is none.
    /// </summary>
    /// <param name="offsetAnc">The distance of its cell from the start of the viewport.</param>
    public object? GetTopObjectData(out Vector2 offsetAnc) => GetTopCell(out offsetAnc)?.GetData();

    bool IsTop(Vector3 corner, Rect view) =>
        Axis == Axis.Vertical ? corner.Y <= view.Y + view.Height + TopTolerance : corner.X > view.X;

    /// <summary>
    /// Removes all cells, creates those that cover the viewport, and returns the new position of the content.
    /// </summary>
    Vector2 FillFromEnd(int offset)
    {
        StopMovement();
        var first = Math.Clamp(reverseDirection ? offset : totalCount - offset, 0, totalCount);
        // The last line of a grid can be incomplete. The lines before it must start at the same entries as usual.
        var cellsInCutLine = first % contentConstraintCount;
        itemTypeStart = itemTypeEnd = first - cellsInCutLine;
        RemoveCells(destroy: false);
        var neededSize = GetDimension(ViewRect.Size);
        var filledSize = cellsInCutLine > 0 && !reverseDirection ? NewItemAtEnd() : 0;
        filledSize += AddLines(neededSize - filledSize, reverseDirection ? NewItemAtEnd : NewItemAtStart);
        // Calculate the content's new length now. With the old one, the next frame would pull the list back.
        Canvases.LayOutNow(Content!);
        var overflow = Math.Max(0, filledSize - contentSpacing + Edges - neededSize) * (reverseDirection ? -1 : 1);
        return GetPosition(overflow);
    }

    /// <summary>Jumps to a distant position without creating the cells in between.</summary>
    void JumpTo(float position, float entrySize)
    {
        var first = GetLineStart((int)(position / entrySize));
        FillFrom(first, hiddenSize: position - first * entrySize);
    }

    /// <summary>Returns the first entry of the line that contains this one.</summary>
    int GetLineStart(int entry)
    {
        entry = Math.Clamp(entry, 0, totalCount - 1);
        return entry - entry % contentConstraintCount;
    }

    /// <summary>
    /// Removes all cells and creates those from a line on. If there are too few entries after it to fill the viewport,
    /// shows the end of the list.
    /// </summary>
    /// <param name="first">The first entry of the line.</param>
    /// <param name="hiddenSize">How much of the line lies before the viewport.</param>
    void FillFrom(int first, float hiddenSize)
    {
        StopMovement();
        itemTypeStart = itemTypeEnd = first;
        RemoveCells(destroy: false);
        var neededSize = GetDimension(ViewRect.Size) + hiddenSize;
        if (AddLines(neededSize, NewItemAtEnd) < neededSize)
            RefillCellsFromEnd();
        else
            Content!.AnchoredPosition = GetPosition(hiddenSize);
    }

    /// <summary>Returns the position of the content when its start lies this far before the viewport.</summary>
    Vector2 GetPosition(float hiddenSize) =>
        Content!.AnchoredPosition - AlongAxis(Content.AnchoredPosition) + GetVector(hiddenSize);

    /// <summary>Adds lines until they have the needed size, or the list has no more entries.</summary>
    /// <returns>The size of the added lines.</returns>
    float AddLines(float neededSize, Func<float> addLine)
    {
        var size = 0f;
        while (size < neededSize)
        {
            var lineSize = addLine();
            if (!OnLineAdded(lineSize))
                break;
            size += lineSize;
        }
        return size;
    }

    void StopEasing()
    {
        Stop(easing);
        IsMovedByCode = false;
    }

    protected override void WhenDisabled() => StopEasing();

    // ---------- position: 0 is the start of the list, 1 its end

    public float verticalNormalizedPosition
    {
        get => GetNormalizedPosition(Axis.Vertical);
        set => SetNormalizedPosition(value, Axis.Vertical);
    }

    /// <summary>
    /// Whether the last entry is completely visible. This is also true for a list that is shorter than its viewport,
    /// although its position is 0.
    /// </summary>
    public bool IsAtEnd
    {
        get
        {
            UpdateBounds(updateItems: true);
            if (itemTypeEnd < totalCount)
                return false;
            var view = ViewBounds;
            var content = ContentBounds;
            return Axis == Axis.Vertical
                ? content.Center.Y - content.Half.Y >= view.Center.Y - view.Half.Y - EndTolerance
                : content.Center.X + content.Half.X <= view.Center.X + view.Half.X + EndTolerance;
        }
    }

    protected override float GetNormalizedPosition(Axis axis)
    {
        UpdateBounds(updateItems: true);
        if (totalCount <= 0 || itemTypeEnd <= itemTypeStart)
            return 0.5f;
        var (scrolledSize, scrollRange) = EstimateExtent(axis);
        if (scrollRange > 0)
            return scrolledSize / scrollRange;
        return scrolledSize > 0 ? 1 : 0;
    }

    protected override void SetNormalizedPosition(float value, Axis axis)
    {
        if (totalCount <= 0 || itemTypeEnd <= itemTypeStart || Content is null)
            return;
        if (!Canvases.IsLayingOut)
            Canvases.ForceUpdate();
        UpdateBounds(updateItems: true);
        var (scrolledSize, scrollRange) = EstimateExtent(axis);
        var distance = value * scrollRange - scrolledSize;
        if (Math.Abs(distance) <= MinMove)
            return;
        if (axis == Axis && Math.Abs(distance) > GetDimension(ViewRect.Size) && !reverseDirection)
        {
            JumpTo(value * scrollRange, (scrollRange + GetDimension(ViewRect.Size)) / totalCount);
            return;
        }
        Content.AnchoredPosition += axis == Axis.Vertical ? new(0, distance) : new Vector2(-distance, 0);
        Velocity = axis == Axis.Vertical ? Velocity with { Y = 0 } : Velocity with { X = 0 };
        UpdateBounds(updateItems: true);
    }

    /// <summary>
    /// Estimates how much of the list lies before the viewport, and how much longer than the viewport the whole list
    /// is.
    /// </summary>
    (float ScrolledSize, float ScrollRange) EstimateExtent(Axis axis)
    {
        var view = ViewBounds;
        var content = ContentBounds;
        var start =
            axis == Axis.Vertical
                ? content.Center.Y + content.Half.Y - view.Center.Y - view.Half.Y
                : view.Center.X - view.Half.X - content.Center.X + content.Half.X;
        var (viewSize, size) =
            axis == Axis.Vertical ? (view.Half.Y * 2, content.Half.Y * 2) : (view.Half.X * 2, content.Half.X * 2);
        var entry = size / (itemTypeEnd - itemTypeStart);
        return (start + entry * itemTypeStart, entry * totalCount - viewSize);
    }
}
