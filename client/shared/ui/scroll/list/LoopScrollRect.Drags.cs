namespace VexaEngine.UI.Extends;

// Drags and the mouse wheel. Listeners get each event first, even if it doesn't move the list. If the list is in a cell
// of another one, it passes movements across its own direction on to that outer list.
public abstract partial class LoopScrollRect
{
    /// <summary>The outer list that handles the current drag, or null if this list does.</summary>
    ScrollView? outer;

    public Signal OnBeginDragEvent { get; } = new();

    /// <summary>Sent after a drag, with the index after the last entry that has a cell.</summary>
    public Signal<int> OnEndDragEvent { get; } = new();

    public override void OnBeginDrag(PointerData e)
    {
        RaisePointerEvent(DispatchEventDefine.ON_BEGIN_DRAG_EVENTID, e);
        outer = FindOuterList(e.Position - e.PressPosition);
        if (outer is not null)
        {
            outer.OnBeginDrag(e);
            return;
        }
        if (e.Button == PointerButton.Primary && Content is not null)
            OnBeginDragEvent.Raise();
        base.OnBeginDrag(e);
    }

    public override void OnDrag(PointerData e)
    {
        RaisePointerEvent(DispatchEventDefine.ON_DRAG_EVENTID, e);
        if (outer is not null)
            outer.OnDrag(e);
        else
            base.OnDrag(e);
    }

    public override void OnEndDrag(PointerData e)
    {
        RaisePointerEvent(DispatchEventDefine.ON_END_DRAG_EVENTID, e);
        if (outer is not null)
        {
            outer.OnEndDrag(e);
            outer = null;
            return;
        }
        if (e.Button == PointerButton.Primary)
            OnEndDragEvent.Raise(itemTypeEnd);
        base.OnEndDrag(e);
    }

    public override void OnScroll(PointerData e)
    {
        RaisePointerEvent(DispatchEventDefine.ON_SCROLL_EVENTID, e);
        if (FindOuterList(e.Wheel) is { } outerList)
        {
            outerList.OnScroll(e);
            return;
        }
        base.OnScroll(e);
        // Each update adds only one line. If a fast turn has moved the list past its cells, add lines until they cover
        // the viewport or there are no more entries. Otherwise it would take this for the end of the list, and spring
        // back to the start.
        for (
            var cells = (-1, -1);
            OffsetAfter(move: default) != default && cells != (itemTypeStart, itemTypeEnd);
            UpdateBounds(updateItems: true)
        )
            cells = (itemTypeStart, itemTypeEnd);
    }

    /// <summary>Returns the outer list if the movement is across this list's own direction, otherwise null.</summary>
    ScrollView? FindOuterList(Vector2 movement) =>
        (Axis == Axis.Vertical) == Math.Abs(movement.X) > Math.Abs(movement.Y)
            ? Transform.Parent?.Owner.GetAbove<ScrollView>()
            : null;

    /// <summary>
    /// Sends a pointer event. It is only created when there are listeners, so that other lists scroll without producing
    /// garbage.
    /// </summary>
    void RaisePointerEvent(int type, PointerData e)
    {
        if (HasEventListener(type))
            m_EventDispatcher.Raise(type, e);
    }
}
