namespace VexaEngine.UI.Extends;

/// <summary>A horizontal list. A grid in it has a fixed number of rows.</summary>
public class LoopHorizontalScrollRect : LoopScrollRect
{
    protected override Axis Axis => Axis.Horizontal;

    /// <summary>How far outside of the window the list still keeps cells.</summary>
    protected virtual float forceExtendWidth => 0;

    protected override float GetSize(CanvasRect cell) =>
        contentSpacing + (Grid?.Cell.X ?? Canvases.Preferred(cell, Axis.Horizontal));

    protected override bool UpdateItems(Bounds view, Bounds content)
    {
        var left = view.Center.X - view.Half.X - forceExtendWidth;
        var right = view.Center.X + view.Half.X + forceExtendWidth;
        var first = content.Center.X - content.Half.X;
        var last = content.Center.X + content.Half.X;
        var changed = false;
        if (right > last)
            changed |= OnLineAdded(NewItemAtEnd());
        else if (right < last - threshold)
            changed |= DeleteItemAtEnd() > 0;
        if (left < first)
            changed |= OnLineAdded(NewItemAtStart());
        else if (left > first + threshold)
            changed |= DeleteItemAtStart() > 0;
        return changed;
    }
}
