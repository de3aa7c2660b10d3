namespace VexaEngine.UI.Extends;

/// <summary>A vertical list. Its entries can form a grid with several columns.</summary>
public class LoopVerticalScrollRect : LoopScrollRect
{
    /// <summary>How far the cells must extend beyond the viewport. If they don't, new ones are added.</summary>
    const float MinReserve = 1;

    protected override Axis Axis => Axis.Vertical;

    /// <summary>The height at which all entries are visible, if each is as high as its layout says.</summary>
    public float FullHeight
    {
        get
        {
            var cell = Grid?.Cell.Y ?? (PrefabPool?.Template?.Transform as CanvasRect)?.Size.Y ?? 0;
            var lines = (totalCount + contentConstraintCount - 1) / contentConstraintCount;
            return lines * (cell + contentSpacing) - contentSpacing + Edges;
        }
    }

    protected override float GetSize(CanvasRect cell)
    {
        if (Grid is { } grid)
            return contentSpacing + grid.Cell.Y;
        // A cell that grows with its text only has its final size after it has been laid out.
        if (cell.Owner.Get<FitSize>() is not null)
            Canvases.LayOutNow(cell);
        return contentSpacing + cell.Size.Y;
    }

    protected override bool UpdateItems(Bounds view, Bounds content)
    {
        AdaptColumns();
        var top = view.Center.Y + view.Half.Y;
        var bottom = view.Center.Y - view.Half.Y;
        var first = content.Center.Y + content.Half.Y;
        var last = content.Center.Y - content.Half.Y;
        var changed = false;
        if (bottom < last + MinReserve)
            changed |= OnLineAdded(NewItemAtEnd());
        else if (bottom > last + threshold)
            changed |= DeleteItemAtEnd() > 0;
        if (top > first - MinReserve)
            changed |= OnLineAdded(NewItemAtStart());
        else if (top < first - threshold)
            changed |= DeleteItemAtStart() > 0;
        return changed;
    }
}
