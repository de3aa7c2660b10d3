namespace VexaEngine.UI.Extends;

/// <summary>An item of a drum. It holds its entry and forwards pointer events.</summary>
public sealed class LoopGridItem : CanvasPart, IClick, IEnter, IExit, IDragBegin, IDrag, IDragEnd
{
    public delegate void VoidDelegate(LoopGridItem item);

    /// <summary>Whether the player is dragging this item. The end of a drag doesn't count as a click.</summary>
    bool mIsDrag;

    /// <summary>The entry that the item shows.</summary>
    public object? oData { get; set; }

    /// <summary>Not in use: the index of the entry that the item shows.</summary>
    public int Index { get; set; } = -1;
    public bool CanClick { get; set; } = true;
    public VoidDelegate? onClick { get; set; }

    /// <summary>Not in use: called when the pointer enters the item.</summary>
    public VoidDelegate? onEnter { get; set; }

    /// <summary>Not in use: called when the pointer leaves the item.</summary>
    public VoidDelegate? onExit { get; set; }

    public void OnPointerClick(PointerData e)
    {
        if (CanClick && !mIsDrag)
            onClick?.Invoke(this);
    }

    public void OnPointerEnter(PointerData e) => onEnter?.Invoke(this);

    public void OnPointerExit(PointerData e) => onExit?.Invoke(this);

    public void OnBeginDrag(PointerData e)
    {
        mIsDrag = true;
        Drum?.OnBeginDrag(e);
    }

    public void OnDrag(PointerData e) => Drum?.OnDrag(e);

    public void OnEndDrag(PointerData e)
    {
        mIsDrag = false;
        Drum?.OnEndDrag(e);
    }

    /// <summary>
    /// The drum's scroll view. Items forward drags to it, so that a drag that starts on an item turns the drum, too.
    /// </summary>
    LScrollRect? Drum => Owner.GetAbove<LScrollRect>();
}
